#include "mvc/instance/model/cfg2profile/GameTable.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <unordered_map>
#include <utility>

#include "base/Services.h"
#include "brimvale/language/Lang.h"
#include "engine/platform/Log.h"
#include "mvc/instance/model/cfg2profile/ClientDataProxy.h"
#include "mvc/instance/model/cfg2profile/TableQuery.h"
#include "mvc/instance/model/cfg2profile/TableRow.h"

// The number that a text is, if it is nothing else.
static double toNumber(const std::string& text) {
    char* end = nullptr;
    const double number = std::strtod(text.c_str(), &end);
    return end != text.c_str() && *end == '\0' && std::isfinite(number) ? number : NAN;
}

static std::string quoted(std::string_view name) { return '"' + std::string(name) + '"'; }

GameTable::Key::Key(double number) : value(std::trunc(number) == number && std::fabs(number) < 1e18 ? static_cast<int64_t>(number) : INT64_MIN) {}
double GameTable::Key::parse(std::string_view digits) { return toNumber(std::string(digits)); }

// What has been read of a table. It stays for the rest of the run.
class GameTable::Held {
public:
    explicit Held(const GameTable& t) : table(t) {}

    Row& row(Key key) {
        Row& row = rows.try_emplace(key.value, table).first->second;
        if (!row.isRead && open()) read(row, key);
        return row;
    }
    std::vector<int64_t>& keyList();
    double max(std::string_view column, double otherwise);

    Answer answer;

private:
    bool open();
    void read(Row& row, Key key);
    void check(const TableQuery& query) { complain(query.whatIsWrong()); }
    void complain(const std::string& reason);

    const GameTable& table;
    sqlite3* database = nullptr;
    std::unique_ptr<TableQuery> byKey;
    std::vector<int> places;  // of the file's columns in the table
    std::unordered_map<int64_t, Row> rows;
    std::vector<int64_t> keys;
    bool hasKeys = false, hasComplained = false;
};

// False while no file has the table: it may still be downloaded. A file that cannot be read counts as an empty table.
bool GameTable::Held::open() {
    if (byKey) return true;
    database = dataProxy->getdb(table.name);
    if (!database) {
        complain("there is no file that holds it");
        return false;
    }
    byKey = std::make_unique<TableQuery>(database, "select * from " + quoted(table.name) + " where key = ? limit 1");
    for (int column = 0; column < byKey->columns(); ++column) places.push_back(table.findColumn(byKey->name(column)));
    check(*byKey);
    return true;
}

void GameTable::Held::complain(const std::string& reason) {
    if (reason.empty() || std::exchange(hasComplained, true)) return;
    printError("table %s cannot be read: %s", table.name, reason);
}

void GameTable::Held::read(Row& row, Key key) {
    row.isRead = true;
    byKey->ask(key.value);
    const bool isThere = byKey->next();
    check(*byKey);
    if (!isThere) return;
    row.cells.resize(table.columns.size());
    for (int column = 0; column < byKey->columns(); ++column) {
        if (places[column] < 0 || byKey->isNull(column)) continue;
        Row::Cell& cell = row.cells[places[column]];
        const bool isNumber = table.columns[places[column]].type == Int;
        if (isNumber) cell.number = byKey->isText(column) ? toNumber(byKey->text(column)) : byKey->number(column);
        if (!isNumber || std::isnan(cell.number)) cell.text = std::make_unique<std::string>(byKey->text(column));
    }
}

std::vector<int64_t>& GameTable::Held::keyList() {
    if (hasKeys || !open()) return keys;
    hasKeys = true;
    TableQuery query(database, "select key from " + quoted(table.name));
    while (query.next()) keys.push_back(static_cast<int64_t>(query.number(0)));
    check(query);
    return keys;
}

double GameTable::Held::max(std::string_view column, double otherwise) {
    if (!open() || table.findColumn(column) < 0) return otherwise;
    TableQuery query(database, "select max(" + quoted(column) + ") from " + quoted(table.name));
    const bool isThere = query.next() && !query.isNull(0);
    check(query);
    return isThere ? query.number(0) : otherwise;
}

GameTable::Held& GameTable::hold() const {
    if (!held) {
        held = new Held(*this);
        dataProxy->readers.push_back(this);
    }
    return *held;
}

void GameTable::forget() const { delete std::exchange(held, nullptr); }

std::vector<int64_t>& GameTable::getKeyList() const { return hold().keyList(); }
GameTable::Row& GameTable::getRowData(Key key) const { return hold().row(key); }
double GameTable::getMaxValueColumn(std::string_view column, double otherwise) const { return hold().max(column, otherwise); }
void GameTable::answerInstead(Answer answer) const { hold().answer = std::move(answer); }

int GameTable::findColumn(std::string_view column) const {
    const auto found = std::ranges::find(columns, column, &Column::name);
    return found == columns.end() ? -1 : static_cast<int>(found - columns.begin());
}

// "getCostBonusId0" is the getter of "cost_bonusId0".
static bool isGetter(std::string_view getter, std::string_view column) {
    if (!getter.starts_with("get")) return false;
    getter.remove_prefix(3);
    for (bool begins = true; const char letter : column) {
        if (letter != '_') {
            if (getter.empty() || getter[0] != (begins && letter >= 'a' && letter <= 'z' ? letter - 'a' + 'A' : letter)) return false;
            getter.remove_prefix(1);
        }
        begins = letter == '_';
    }
    return getter.empty();
}

Value GameTable::get(std::string_view getter, Key key) const {
    const auto found = std::ranges::find_if(columns, [&](const Column& column) { return isGetter(getter, column.name); });
    if (found == columns.end()) return {};
    const int column = static_cast<int>(found - columns.begin());
    return found->type == Int ? Value(number(key, column)) : Value(found->type == Lang ? lang(key, column) : text(key, column));
}

bool GameTable::has(std::string_view getter) const {
    return std::ranges::any_of(columns, [&](const Column& column) { return isGetter(getter, column.name); });
}

double GameTable::number(Key key, int column) const {
    Held& known = hold();
    if (column < 0) return 0;
    if (known.answer)
        if (const Value other = known.answer(columns[column].name, key); !other.isNull()) return other.toDouble();
    const Row& row = known.row(key);
    return row.cells.empty() || std::isnan(row.cells[column].number) ? 0 : row.cells[column].number;
}

const std::string& GameTable::text(Key key, int column) const {
    static const std::string none;
    const Row& row = hold().row(key);
    return column < 0 || row.cells.empty() || !row.cells[column].text ? none : *row.cells[column].text;
}

std::string GameTable::lang(Key key, int column) const {
    if (Held& known = hold(); known.answer && column >= 0)
        if (const Value other = known.answer(columns[column].name, key); !other.isNull()) return other.toText();
    return l_lang->getText(text(key, column));
}

std::vector<GameTable::Bonus> GameTable::bonuses(Key key, int column, int count) const {
    std::vector<Bonus> found;
    for (const int end = column + count * 3; column < end; column += 3) {
        const Bonus bonus{static_cast<int>(number(key, column)), static_cast<int>(number(key, column + 1)), number(key, column + 2)};
        if (bonus.type != 0 && bonus.id != 0) found.push_back(bonus);
    }
    return found;
}

std::map<std::string, double> GameTable::amends(Key key, int column, int count) const {
    std::map<std::string, double> sums;
    for (const int end = column + count * 2; column < end; column += 2)
        if (!text(key, column).empty()) sums[text(key, column)] += std::strtod(text(key, column + 1).c_str(), nullptr);
    return sums;
}
