#include <gtest/gtest.h>

#include <csignal>
#include <cstdio>

#include "base/HostConfig.h"
#include "base/ServerSwitches.h"
#include "base/util/TimeUtil.h"
#include "brimvale/login/model/AntiAddictionInfo.h"
#include "engine/platform/Log.h"
#include "engine/platform/Settings.h"
#include "engine/scene/Director.h"
#include "mvc/framework/Tips.h"
#include "mvc/framework/init.h"
#include "mvc/instance/ModuleConfig.h"
#include "mvc/instance/model/BattleChecksums.h"
#include "network/LoginProxy.h"
#include "network/Session.h"

namespace {

// What fails in a helper, as in tap(), ends the test. It would go on with a screen that isn't there, and take all tests behind it along.
struct EndAtFatalFailure : testing::EmptyTestEventListener {
    void OnTestPartResult(const testing::TestPartResult& result) override {
        if (result.fatally_failed()) throw testing::AssertionException(result);
    }
};

// Each test, whatever its fixture, finds the client as if it had just been started.
struct CleanStart : testing::EmptyTestEventListener {
    void OnTestProgramStart(const testing::UnitTest&) override {
        modules = moduleConfig();
        testing::UnitTest::GetInstance()->listeners().Append(new EndAtFatalFailure);  // only now, behind the one that prints
    }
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

// Whoever dies says in which test.
void tellTest(int signal) {
    const auto* test = testing::UnitTest::GetInstance()->current_test_info();
    if (test) std::fprintf(stderr, "%s.%s has died:\n%s", test->test_suite_name(), test->name(), traceback().c_str());
    std::signal(signal, SIG_DFL);  // the fault comes again at once, and ends all
}

const bool isSetUp = [] {
    testing::UnitTest::GetInstance()->listeners().Append(new CleanStart);
    struct sigaction known {};
    sigaction(SIGSEGV, nullptr, &known);
    if (known.sa_handler == SIG_DFL) std::signal(SIGSEGV, tellTest);  // else a sanitizer knows more
    return true;
}();

}  // namespace
