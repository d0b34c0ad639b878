#include "mvc/instance/model/cfg2profile/ClientDataProxy.h"

#include <sqlite3.h>

#include <utility>

#include "base/HostConfig.h"
#include "engine/platform/Device.h"
#include "engine/platform/Files.h"
#include "engine/platform/Log.h"
#include "mvc/instance/model/BattleChecksums.h"
#include "mvc/instance/model/cfg2profile/Cfg2Profile.h"
#include "mvc/instance/model/cfg2profile/TableData.h"

static const std::string sharedName = "config/config.txt";

std::unique_ptr<ClientDataProxy> dataProxy = std::make_unique<ClientDataProxy>();

ClientDataProxy::~ClientDataProxy() {
    for (const GameTable* const* table = cfg2profileAuto; *table; ++table) delete std::exchange((*table)->data, nullptr);
}

sqlite3* ClientDataProxy::getdb(const std::string& table) {
    const auto bound = db.find(table);
    if (bound != db.end()) return bound->second;
    sqlite3* found = choose("config/" + table + ".txt");
    if (found) db[table] = found;
    return found;
}

sqlite3* ClientDataProxy::choose(const std::string& name) {
    const std::string downloaded = hostConfig.DOWNLOAD_PATH + name;
    if (hostConfig.IS_DOWNLOAD_PACKAGE && files().exists(downloaded)) {
        checkDownConfig(name);
        return open(downloaded);
    }
    if (!config && files().exists(sharedName)) {
        if (device().platform() == Platform::Android) copyFromPackage();
        config = open(files().find(sharedName));
    }
    if (config) return config;
    const auto packaged = files().read(name);
    return packaged && Files::write(downloaded, *packaged) ? open(downloaded) : nullptr;
}

sqlite3* ClientDataProxy::open(const std::string& path) {
    sqlite3* database = nullptr;
    const int result = sqlite3_open_v2(path.c_str(), &database, SQLITE_OPEN_READONLY | SQLITE_OPEN_NOMUTEX, nullptr);
    opened.emplace_back(database, sqlite3_close);
    if (result != SQLITE_OK) return nullptr;
    // Nobody writes, so the file need not be locked anew for each row. That would take longer than reading it.
    sqlite3_exec(database, "pragma locking_mode = exclusive", nullptr, nullptr, nullptr);
    return database;
}

// What lies in an Android package can only be read whole: it is copied out, over the copy of an earlier run.
void ClientDataProxy::copyFromPackage() {
    const std::string copy = hostConfig.DOWNLOAD_PATH + sharedName;
    const std::string before = Files::md5(copy);
    if (const auto packaged = files().read("assets/cached_res/" + sharedName)) Files::write(copy, *packaged);
    configmd5 = Files::md5(copy);
    if (!before.empty() && before != configmd5)
        modifyConfig = formatText("try to change local config.txt,but revert by us! %s was %s, is %s", {sharedName, before, configmd5});
}

// Only tells: the file is read in any case.
void ClientDataProxy::checkDownConfig(const std::string& name) {
    const auto listed = CDN_BATTLE_CONFIG_MD5S.find(name);
    if (listed == CDN_BATTLE_CONFIG_MD5S.end()) return;
    const std::string expected = listed->second.substr(0, listed->second.find('_')), actual = Files::md5(hostConfig.DOWNLOAD_PATH + name);
    if (expected.empty()) return;
    if (actual != expected) printInfo("not match cdn file when read this config: %s is %s, not %s", name, actual, expected);
    if (!modifyConfig.empty()) writeInfo(std::exchange(modifyConfig, {}));
}

void ClientDataProxy::checkBaseConfig(const std::string& table) {
    const std::string name = "config/" + table + ".txt";
    const auto bound = db.find(table);
    const bool isServed = bound != db.end() && bound->second == config && CDN_BATTLE_CONFIG_MD5S.contains(name);
    if (device().platform() != Platform::Android || tryToChangeLocalConfig || !isServed) return;
    const std::string now = Files::md5(hostConfig.DOWNLOAD_PATH + sharedName);
    printInfo("check   file      %s: %s, was %s", name, now, configmd5);
    tryToChangeLocalConfig = now != configmd5;
}
