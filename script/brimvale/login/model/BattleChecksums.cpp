#include "brimvale/login/model/BattleChecksums.h"

#include <sstream>

#include "base/HostConfig.h"
#include "engine/platform/Files.h"

void readRemoteMd5File(const std::string& name, const std::function<void()>& done) {
    CDN_BATTLE_CONFIG_MD5S.clear();
    std::istringstream lines(files().read(hostConfig.DOWNLOAD_PATH + name).value_or(""));
    for (std::string file, text; lines >> file >> text;) CDN_BATTLE_CONFIG_MD5S[file] = text;
    done();
}
