// The server tells all of a feature again with each answer, and answers late. No screen asks it without end, waits for what never comes,
// or is closed by an answer that was meant for the one before.
#include <map>
#include <set>
#include <sstream>

#include "AllModules.h"
#include "PracticeTest.h"
#include "base/HostConfig.h"
#include "base/Services.h"
#include "brimvale/homemain/model/LoadingView.h"
#include "mvc/framework/ModuleControl.h"
#include "mvc/instance/command/Command.h"

namespace {

struct BadMannersTest : PracticeTest {
    // Late answers come, too.
    void hear(int seconds) {
        for (; seconds > 0; --seconds) {
            advance(0.2f);
            practice.pass(1);
        }
        advance(0.1f);
    }
    // Requests that come again and again
    std::set<std::string> findEndless() {
        constexpr int seconds = 5;
        hostConfig.LOG_MESSAGES = true;
        testing::internal::CaptureStdout();
        hear(seconds);
        std::map<std::string, int> asked;
        std::istringstream log(testing::internal::GetCapturedStdout());
        hostConfig.LOG_MESSAGES = false;
        for (std::string line; std::getline(log, line);)
            if (line.starts_with("> ")) ++asked[line];
        std::set<std::string> endless;
        for (const auto& [request, times] : asked)
            if (times >= seconds - 1) endless.insert(request);
        return endless;
    }
};

TEST_F(BadMannersTest, HarmNoScreen) {
    enter();
    practice.obey("repeat");
    practice.obey("late");
    std::set<std::string> reported;  // a store goes on asking when the screen has closed
    for (const char* module : allModules()) {
        const auto open = [&] { l_command->createModule(module, ModuleControl::sampleOf(module)); };
        showScene();
        open();
        if (!isOpen(module)) continue;
        for (const std::string& request : findEndless())
            EXPECT_FALSE(reported.insert(request).second) << module << " asks without end: " << request;
        const bool stays = isOpen(module);
        l_command->destoryModule(module);
        open();
        hear(2);
        EXPECT_TRUE(isOpen(module) || !stays) << module << " is closed by an answer to the one before";
        l_command->destoryModule(module);
        hear(2);
        EXPECT_FALSE(l_loadingView->isLoading()) << module << " has closed, and the client still waits";
        EXPECT_EQ(takeErrors(), "") << module;
    }
}

}  // namespace
