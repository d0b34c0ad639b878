#include "MausoleumMain.ui.h"
#include "PracticeTest.h"
#include "base/Services.h"
#include "mvc/instance/command/Command.h"

namespace {

TEST_F(PracticeTest, WhoLeavesATombAndComesBackAtOnceStays) {
    enter();
    for (int visit = 0; visit < 2; ++visit) {
        l_command->destoryModule("MausoleumMain");
        l_command->createModule(MausoleumMain::module, MausoleumMain{true, 1});
        comes([] { return false; }, 3 * (1 - visit) + 0.1f);
    }
    comes([] { return false; }, 3);
    EXPECT_TRUE(isOpen("MausoleumMain"));
}

}  // namespace
