#include "GameClient.h"

#include "Options.h"
#include "base/GlobalConfig.h"
#include "base/HostConfig.h"
#include "base/ServerSwitches.h"
#include "base/Services.h"
#include "brimvale/scene/LoginScene.h"
#include "console/ldebug.h"
#include "engine/platform/Settings.h"
#include "engine/scene/Director.h"
#include "mvc/framework/ModuleControl.h"
#include "mvc/framework/init.h"
#include "mvc/instance/command/Command.h"
#include "mvc/instance/model/BattleChecksums.h"
#include "network/login.h"
#include "profile/EndOfLogin.h"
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
    if (options.practice) {  // what an operator's settings switch on
        LOCAL_CHECKDOT_SWITCH = true;
        GOLD_COST_CONFIRM = Switch::on;
    }
    if (options.host.empty()) return;
    hostConfig.AREA_LIST_URL.clear();  // it would name another server
    l_global->server.serverIp = options.host;
    l_global->server.port = options.port;
}

static void openSamples(const std::vector<std::string>& modules) {
    for (const std::string& module : modules) l_command->createModule(module, ModuleControl::sampleOf(module));
}

// With an account the player is in the game at once, a new one with a role of its name. The module that was asked for opens there.
class QuickStart : public ui::Node, SignalListener {
public:
    explicit QuickStart(const Options& options) {
        on(GC_ROLE_LIST, [name = options.account](auto& list) {
            if (list.roleList.empty()) send(CG_CREATE_ROLE{1, 1, name});
        });
        on(g_signal_GC_LOGIN_NOTIC_FINISHED,
           [modules = options.open] { director().scheduler.once(0, [modules] { openSamples(modules); }); });
        after(0, [] { l_profile->login->loadAccount([] { l_profile->login->login(); }); });
    }
};

static void openLogin(const Options& options) {
    auto* scene = new LoginScene;
    if (!options.account.empty())
        scene->addChild(new QuickStart(options));
    else
        scene->after(0, [modules = options.open] { openSamples(modules); });
    director().replaceScene(scene);
}

void GameClient::start(const Options& options) {
    startServices();
    apply(options);
    placeBand(director().screen);
    if (options.console) ldebug::start({.port = options.console});
    l_sdk->initSDK([options] { readRemoteMd5File("md5_battle_" + hostConfig.LOCALETYPE + ".zip", [options] { openLogin(options); }); });
}
