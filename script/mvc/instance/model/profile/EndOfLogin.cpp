#include "profile/EndOfLogin.h"

#include <algorithm>
#include <utility>

#include "LoginNotice.ui.h"
#include "base/GlobalConfig.h"
#include "base/HostConfig.h"
#include "base/ServerSwitches.h"
#include "base/Services.h"
#include "brimvale/enum/kChatScope.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/guide/model/GuideModel.h"
#include "brimvale/homemain/model/LoadingView.h"
#include "engine/platform/Device.h"
#include "engine/platform/Settings.h"
#include "engine/scene/Director.h"
#include "mvc/framework/ModuleControl.h"
#include "mvc/framework/init.h"
#include "mvc/instance/command/Command.h"
#include "mvc/instance/command/Turns.h"
#include "network/Session.h"
#include "network/activity.h"
#include "network/chat.h"
#include "network/guide.h"
#include "network/guild.h"
#include "network/login.h"
#include "profile/Notifications.h"
#include "profile/Profile.h"
#include "profile/Profile_Alliance.h"
#include "profile/Profile_Common.h"
#include "profile/Profile_Login.h"
#include "profile/Profile_Role.h"
#include "sdk/SdkManager.h"

EndOfLogin::EndOfLogin() {
    on(GC_LOGIN_NOTIC_FINISHED, [this] { onLoginFinished(); });
}

static void countForRating() {
    const std::string account = settings().text("uname");
    const bool asksLater = settings().integer(account + "ignoreComment") == 1;
    if (!hostConfig.USEDSDK || GO_MARKET_SWITCH != Switch::on || l_profile->role->getComment() != 0 || !asksLater) return;
    settings().add(account + "enterTime", 1);
    settings().flush();
    l_profile->role->goMarket();
}

// Those who are past the tutorial don't get it again on another device.
static std::string finishGuides() {
    auto& done = l_guideModel->guideInfo;
    for (const auto& [first, last] : {std::pair(1, 14), {16, 30}, {1007, 1007}, {1011, 1013}, {1016, 1030}})
        for (int guide = first; guide <= last; ++guide) done.push_back(guide);
    std::ranges::sort(done);
    done.erase(std::unique(done.begin(), done.end()), done.end());
    std::string ids;
    for (const int guide : done) ids += (ids.empty() ? "" : ",") + std::to_string(guide);
    return ids;
}

static SdkManager::RoleData makeRoleData() {
    const Profile_Role& role = *l_profile->role;
    return {.roleId = role.getRoleCharacterId(),
            .roleName = role.getName(),
            .roleLevel = role.getLevel(),
            .zoneId = l_global->server.serverId,
            .zoneName = l_global->server.name,
            .userBalances = role.getChongZhijinbi(),
            .userVipLevel = role.getVip(),
            .userGang = role.getGuildName(),
            .roleCreateTime = role.getRoleCreateTime() / 1000,
            .playerGender = role.getPlayerId() == 1001 ? 0 : 1,
            .goldLeft = role.getGold()};
}

// What open screens had asked for may be lost with the connection before. So may what their pages had.
static void askAgain(ui::Node* node) {
    if (auto* module = dynamic_cast<ModuleControl*>(node)) module->askAgain();
    const auto present = node->getChildren();
    for (const auto& child : present) askAgain(child.get());
}
void EndOfLogin::askAgain() {
    for (const std::string& module : l_command->getAllModule())
        if (auto* screen = l_command->getModuleByName(module)) ::askAgain(screen);
}

void EndOfLogin::onLoginFinished() {
    Profile_Login& login = *l_profile->login;
    if (hostConfig.IS_DOWNLOAD_PACKAGE && ANTIADDICTIONSWITCH == Switch::on) login.playTime.start();
    if (login.isConfigDataErro) send(CG_CLIENT_TABLE_ERROR{true});
    countForRating();
    if (l_profile->role->getLevel() > 6) send(CG_CLIENT_GUIDE_INFO{finishGuides()});
    if (!l_command->isOpen({"BattleView"})) l_guideModel->trigger(GuideModel::Condition::ENTER_CITY);
    l_loadingView->removeLoading();
    send(CG_FOUNDATION_SERVER_COUNT{});
    emit(g_signal_GC_LOGIN_NOTIC_FINISHED);
    showNoticePage();

    l_sdk->sendReport("entermain", 1);
    l_sdk->setRoleData(makeRoleData());
    if (!std::exchange(isFollowing, true)) followApplication();

    ui::director().touches.setEnabled(true);
    if (l_command->isOpen({"ChatMainView"}))
        for (const int scope : {kChatScope::COUNTRY, kChatScope::GUILD, kChatScope::PRIVATE}) send(CG_CACHE_CHATS{scope});
    if (l_profile->alliance->getGuildInfo().level == 0 && l_profile->common->isGameFuncOpen(kGameFuncType::kGuild))
        send(CG_GUILD_DETAIL_PANEL{});
    close("ASGroupon_Group");
}

void EndOfLogin::followApplication() {
    on(g_signal_ENTER_BACKGROUND_EVENT, [] {
        setupNotifications();
        l_profile->login->playTime.savePlayTime();
    });
    if (device().platform() == Platform::Android) setupNotifications();
}

// At most once in a while, and not at the first login.
void EndOfLogin::showNoticePage() {
    constexpr double pause = 14400;
    const double now = l_global->time();
    if (lastNotice == 0) lastNotice = now - pause;
    if (now - lastNotice <= pause) return;
    lastNotice = now;
    if (GAMENNOTICEURL.size() > 10) inTurn([] { open(LoginNotice{GAMENNOTICEURL}); });
}
