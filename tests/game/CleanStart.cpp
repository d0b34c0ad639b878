#include <gtest/gtest.h>

#include "base/HostConfig.h"
#include "base/ServerSwitches.h"
#include "base/util/TimeUtil.h"
#include "brimvale/login/model/AntiAddictionInfo.h"
#include "engine/platform/Settings.h"
#include "engine/scene/Director.h"
#include "mvc/framework/Tips.h"
#include "mvc/framework/init.h"
#include "mvc/instance/ModuleConfig.h"
#include "mvc/instance/model/BattleChecksums.h"
#include "network/LoginProxy.h"
#include "network/Session.h"

namespace {

// Each test, whatever its fixture, finds the client as if it had just been started.
struct CleanStart : testing::EmptyTestEventListener {
    void OnTestProgramStart(const testing::UnitTest&) override { modules = moduleConfig(); }
    void OnTestStart(const testing::TestInfo&) override { startServices(); }
    void OnTestEnd(const testing::TestInfo&) override {
        endServices();
        moduleConfig() = modules;
        const auto forget = [](auto&... values) { ((values = {}), ...); };
        forget(ui::director().screen, ui::director().touches, settings(), session, hostConfig, TimeUtil::serverAhead,
               CommonUtil::showTipList, LoginProxy::AREA_DATA, antiAddictionInfo, CDN_BATTLE_CONFIG_MD5S);
        forget(MESSAGECRYPTO, CLOSE_REFRESH_SWITCH, SHIELDEMOJISWITCH, GOLD_COST_CONFIRM, LOCAL_PUSH_SWITCH, ANTIADDICTIONSWITCH,
               GO_MARKET_SWITCH, WEI_XIN_SHARE_SWITCH, CMB_ACTION, SHOW_GUIDE_BATTLE, CHOOSEOLDUSERSWITCH, LOCAL_CHECKDOT_SWITCH,
               GAMENNOTICEURL, WEBCHARGE, SHIELDDEVICELIST, NEEDSHIELDPLAPORMLIST);
    }
    ModuleTable modules;
};

const bool cleans = (testing::UnitTest::GetInstance()->listeners().Append(new CleanStart), true);

}  // namespace
