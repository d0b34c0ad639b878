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
#include "profile/Profile.h"
#include "profile/Profile_Login.h"
#include "sdk/SdkManager.h"

using ui::director;

// Layouts are 960 points wide: this band lies in the middle of the screen.
static void placeBand(ui::Screen& screen) {
    screen.minX = (screen.width - 960) / 2;
    screen.maxX = screen.width - screen.minX;
}

static void apply(const Options& options) {
    hostConfig.LOG_MESSAGES = options.messages;
    if (options.agree) settings().setText("isreadprivacy", "true");
    if (!options.account.empty()) settings().setText("uname", options.account);
    if (options.host.empty()) return;
    l_global->server.serverIp = options.host;
    l_global->server.port = options.port;
}

static void openSample(const std::string& module) { l_command->createModule(module, ModuleControl::sampleOf(module)); }

// With an account the player is in the game at once, and a module that was asked for opens there.
static void logIn() {
    l_profile->login->loadAccount([] { l_profile->login->login(); });
}

static void openAtHome(const std::string& module) {
    static ui::Scheduler::Timer timer;
    timer = director().scheduler.every(0, [module] {
        if (!l_command->getModuleByName("HomeMainView")) return;
        director().scheduler.cancel(timer);
        openSample(module);
    });
}

static void openLogin(const Options& options) {
    auto* scene = new LoginScene;
    const std::string& module = options.open;
    if (!options.account.empty()) scene->after(0, logIn);
    if (!module.empty()) options.account.empty() ? scene->after(0, [module] { openSample(module); }) : openAtHome(module);
    director().replaceScene(scene);
}

void GameClient::start(const Options& options) {
    startServices();
    apply(options);
    placeBand(director().screen);
    l_sdk->initSDK([options] { readRemoteMd5File("md5_battle_" + hostConfig.LOCALETYPE + ".zip", [options] { openLogin(options); }); });
}
