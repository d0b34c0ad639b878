#include "GameTest.h"
#include "Globalyesornomark.ui.h"
#include "base/ServerSwitches.h"
#include "base/Services.h"
#include "brimvale/global/model/GoldConfirm.h"
#include "mvc/instance/Sound/SoundManager.h"
#include "mvc/instance/command/Command.h"

struct GoldConfirmTest : GameTest {
    int spent = 0;

    GoldConfirmTest() {
        GOLD_COST_CONFIRM = Switch::on;
        l_soundMananegr->setIsShowConstConfirm(true);
    }
    GlobalyesornomarkControl* spend() {
        showConstMoneyConfirmDialog(30, [this] { ++spent; });
        return dynamic_cast<GlobalyesornomarkControl*>(l_command->getModuleByName("Globalyesornomark"));
    }
};

TEST_F(GoldConfirmTest, GoldIsSpentOnlyAfterAYes) {
    tap(spend()->Button_no);
    EXPECT_EQ(spent, 0);
    tap(spend()->Button_yes);
    EXPECT_EQ(spent, 1);
    auto* dialog = spend();
    EXPECT_EQ(dialog->Text_1->getString(), "Spend 30 gold?");
    tap(dialog->CheckBox_1);
    tap(dialog->Button_yes);
    EXPECT_FALSE(spend()) << "the player doesn't want to be asked again";
    EXPECT_EQ(spent, 3);
}

TEST_F(GoldConfirmTest, TheServerCanSwitchTheQuestionOff) {
    GOLD_COST_CONFIRM = Switch::off;
    EXPECT_FALSE(spend());
    EXPECT_EQ(spent, 1);
}
