#include <sqlite3.h>

#include "Bench.h"
#include "Hero.tables.h"
#include "engine/platform/Files.h"
#include "mvc/instance/model/cfg2profile/Cfg2Profile.h"
#include "mvc/instance/model/cfg2profile/ClientDataProxy.h"

static constexpr int levels = 100;

static void ask() {
    for (int level = 1; level <= levels; ++level) hero_HeroLevelUpTemplateVO.getRaidCoin(level);
}

static void askSqlite(sqlite3* database) {
    sqlite3_stmt* query = nullptr;
    sqlite3_prepare_v2(database, "select raidCoin from Hero_HeroLevelUpTemplateVO where key = ?", -1, &query, nullptr);
    for (int level = 1; level <= levels; ++level) {
        sqlite3_bind_int(query, 1, level);
        if (sqlite3_step(query) == SQLITE_ROW) sqlite3_column_double(query, 0);
        sqlite3_reset(query);
    }
    sqlite3_finalize(query);
}

static void forget() { dataProxy = std::make_unique<ClientDataProxy>(); }

static const Figure again("a cell of a table, asked again", 50, "ns", [] {
    const double times = 1000;
    ask();
    const double spent = milliseconds([&] {
        for (int time = 0; time < times; ++time) ask();
    });
    return spent * 1e6 / times / levels;
});

static const Figure first("cells asked for the first time, against plain SQLite", 1.2, "times", [] {
    sqlite3* database = nullptr;
    sqlite3_open_v2(files().find("config/config.txt").c_str(), &database, SQLITE_OPEN_READONLY, nullptr);
    askSqlite(database);
    forget();
    hero_HeroTemplateVO.getKeyList();  // both have opened the file
    const double own = milliseconds(ask), plain = milliseconds([&] { askSqlite(database); });
    sqlite3_close(database);
    return own / plain;
});

static const Figure opening("the file of the tables is opened", Figure::noLimit, "ms", [] {
    forget();
    return milliseconds(ask);
});

static const Figure start("the readers of all tables start", 1, "ms", [] {
    return milliseconds([] {
        forget();
        Cfg2Profile().find("item_ItemTemplateVO");
    });
});

static const Figure memory("memory of the readers of all tables", 1, "MB", [] {
    double bytes = 0;
    for (const GameTable* const* table = cfg2profileAuto; *table; ++table) {
        bytes += sizeof(*table) + sizeof(**table) + (*table)->columns.size_bytes();
        for (const auto& column : (*table)->columns) bytes += std::char_traits<char>::length(column.name) + 1;
    }
    return bytes / 1e6;
});
