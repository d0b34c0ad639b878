#include "GameClient.h"

#include "Options.h"
#include "base/GlobalConfig.h"
#include "base/HostConfig.h"
#include "base/Services.h"
#include "brimvale/homemain/model/LoadingView.h"
#include "brimvale/login/model/BattleChecksums.h"
#include "brimvale/scene/LoginScene.h"
#include "engine/platform/Settings.h"
#include "engine/scene/Director.h"
#include "mvc/framework/ModuleControl.h"
#include "mvc/framework/SignalListener.h"
#include "mvc/framework/init.h"
#include "mvc/instance/command/Command.h"
#include "mvc/instance/model/signal/Signal.h"
#include "network/MessageService.h"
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

// Nobody logs in yet: the player only sees whether the server answers.
static void connect() {
    static SignalListener login;
    for (const int end : {g_signal_Socket_Connected, g_signal_Socket_Failure}) login.on(end, [] { l_loadingView->removeLoading(); });
    l_messageService->init(l_global->server.serverIp, l_global->server.port);
}

static void openLogin(const Options& options) {
    auto* scene = new LoginScene;
    const std::string& module = options.open;
    if (!module.empty()) scene->after(0, [module] { l_command->createModule(module, ModuleControl::sampleOf(module)); });
    if (!options.host.empty()) scene->after(0, connect);
    director().replaceScene(scene);
}

void GameClient::start(const Options& options) {
    startServices();
    apply(options);
    placeBand(director().screen);
    l_sdk->initSDK([options] { readRemoteMd5File("md5_battle_" + hostConfig.LOCALETYPE + ".zip", [options] { openLogin(options); }); });
}
