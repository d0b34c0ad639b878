#include "GameClient.h"

#include "Options.h"
#include "base/GlobalConfig.h"
#include "base/HostConfig.h"
#include "base/Services.h"
#include "brimvale/login/model/BattleChecksums.h"
#include "brimvale/scene/LoginScene.h"
#include "engine/platform/Settings.h"
#include "engine/scene/Director.h"
#include "mvc/framework/ModuleControl.h"
#include "mvc/framework/init.h"
#include "mvc/instance/command/Command.h"
#include "sdk/SdkManager.h"

using ui::director;

// Layouts are 960 points wide: this band lies in the middle of the screen.
static void placeBand(ui::Screen& screen) {
    screen.minX = (screen.width - 960) / 2;
    screen.maxX = screen.width - screen.minX;
}

static void apply(const Options& options) {
    if (options.agree) settings().setText("isreadprivacy", "true");
    if (!options.account.empty()) settings().setText("uname", options.account);
    if (options.host.empty()) return;
    l_global->server.serverIp = options.host;
    l_global->server.port = options.port;
}

static void openLogin(const std::string& module) {
    auto* scene = new LoginScene;
    if (!module.empty()) scene->after(0, [module] { l_command->createModule(module, ModuleControl::sampleOf(module)); });
    director().replaceScene(scene);
}

void GameClient::start(const Options& options) {
    startServices();
    apply(options);
    placeBand(director().screen);
    l_sdk->initSDK(
        [module = options.open] { readRemoteMd5File("md5_battle_" + hostConfig.LOCALETYPE + ".zip", [module] { openLogin(module); }); });
}
