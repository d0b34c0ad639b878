#include "mvc/framework/init.h"

#include <ctime>

#include "Globalyesorno.ui.h"
#include "base/GlobalConfig.h"
#include "base/HostConfig.h"
#include "base/Services.h"
#include "base/TagEnum.h"
#include "base/theme/Theme.h"
#include "base/widget/TextRules.h"
#include "brimvale/guide/model/GuideModel.h"
#include "brimvale/homemain/model/LoadingView.h"
#include "brimvale/language/Lang.h"
#include "engine/platform/Device.h"
#include "engine/platform/Log.h"
#include "engine/platform/Settings.h"
#include "engine/scene/Director.h"
#include "mvc/framework/Framework.h"
#include "mvc/framework/LayoutGame.h"
#include "mvc/instance/Sound/SoundManager.h"
#include "mvc/instance/command/Command.h"
#include "mvc/instance/command/InFront.h"
#include "mvc/instance/command/Turns.h"
#include "mvc/instance/model/MsgSendAndRevFunc.h"
#include "mvc/instance/model/cfg2profile/Cfg2Profile.h"
#include "network/MessageService.h"
#include "profile/Profile.h"
#include "sdk/SdkManager.h"

using AppEvent = ui::Director::AppEvent;

static void bindServices() {
    // A service may call those above it while it starts.
    l_lang = new Lang;
    l_soundMananegr = new SoundManager;
    l_cfg2profile = new Cfg2Profile;
    l_framework = new Framework;
    l_command = new Command;
    l_global = new GlobalConfig;
    l_messageService = new MessageService;
    l_msgSender = new MsgSendAndRevFunc;
    l_profile = new Profile;
    if (!l_sdk) l_sdk = new SdkManager;  // a phone's host brings its own
    l_guideModel = new GuideModel;
    l_loadingView = new LoadingView;
}

void endServices() {
    ui::director().end();
    turns::clear();
    const auto end = [](auto*&... services) { (delete std::exchange(services, nullptr), ...); };
    end(l_loadingView, l_guideModel, l_sdk, l_profile, l_msgSender, l_messageService, l_global, l_command, l_framework, l_cfg2profile,
        l_soundMananegr, l_lang);
}

// At home, where nothing is left to close, the key leads out of the game.
static void goBack() {
    const bool isHome = l_command->isOpen({"HomeMainView"}) && !isCovered(TagEnum::headTag);
    if (l_command->popModule() || !isHome) return;
    const Globalyesorno question{.dis = l_lang->getText("SysSettingLayerLogic1"), .callback = [] { device().quit(); }};
    l_command->createModule(Globalyesorno::module, question);
}

static void followApplication() {
    auto& director = ui::director();
    director.onAppEvent(AppEvent::background, [] { settings().flush(); });  // the system may end us there
    director.onAppEvent(AppEvent::background, [] { l_soundMananegr->enterBackground(); });
    director.onAppEvent(AppEvent::foreground, [] { l_soundMananegr->enterForeground(); });
    director.onAppEvent(AppEvent::back, goBack);
    // Not `emit`, which may let them wait: there are no frames in the background.
    director.onAppEvent(AppEvent::background, [] { l_framework->messageHandout(g_signal_ENTER_BACKGROUND_EVENT); });
    director.onAppEvent(AppEvent::foreground, [] { l_framework->messageHandout(g_signal_ENTER_FOREGROUND_EVENT); });
}

void startServices() {
    if (l_framework) return;
    if (hostConfig.reportError) reportErrorsTo([](const std::string& error) { hostConfig.reportError(error, traceback()); });
    bindServices();
    if (!device().isPhone()) hostConfig.DEFAULT_FONTNAME = "image/font/font.ttf";
    std::srand(static_cast<unsigned>(std::time(nullptr)));
    followApplication();
    useTextRules();
    useLayouts();
    ui::pictures().setStandIn(drawPicture);
}
