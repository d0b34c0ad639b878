#include "mvc/instance/model/BattleChecksums.h"

#include <sstream>

#include "base/HostConfig.h"
#include "engine/platform/Files.h"
#include "engine/platform/Log.h"

void readRemoteMd5File(const std::string& name, const std::function<void()>& done) {
    CDN_BATTLE_CONFIG_MD5S.clear();
    std::istringstream lines(files().read(hostConfig.DOWNLOAD_PATH + name).value_or(""));
    for (std::string file, text; lines >> file >> text;) CDN_BATTLE_CONFIG_MD5S[file] = text;
    done();
}

bool checkFileMd5() {
    if (!hostConfig.IS_DOWNLOAD_PACKAGE) return true;
    std::string changed;
    for (const auto& [name, text] : CDN_BATTLE_CONFIG_MD5S) {
        const std::string downloaded = hostConfig.DOWNLOAD_PATH + name;
        const std::string checksum = Files::md5(files().exists(downloaded) ? downloaded : files().find(name));
        if (checksum != text.substr(0, text.find('_'))) changed += "\n" + name + " is modify!";
    }
    if (!changed.empty()) printInfo("errConfigFiles%s", changed);
    return changed.empty();
}
