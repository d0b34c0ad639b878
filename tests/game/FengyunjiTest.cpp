#include "GameTest.h"
#include "TestTables.h"
#include "base/Services.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "mvc/framework/SignalListener.h"
#include "network/system.h"
#include "profile/Profile.h"
#include "profile/Profile_Fengyunji.h"

struct FengyunjiTest : GameTest, SignalListener {
    Profile_Fengyunji& chronicle = *l_profile->Fengyunji;
};

TEST_F(FengyunjiTest, AChapterIsDoneWithItsLastQuest) {
    const TestTables tables(
        "create table History_FengyunTemplateVO as select 1 key union select 2 union select 3;"
        "create table History_FengyunQuestTemplateVO as select 11 key, 1 typeId union select 21, 2 union select 22, 2");
    std::string changes;
    on(g_signal_EXCHANGE_STATUS_RENWU, [&](const GCFengyunQuestMessage& quest) { changes += std::to_string(quest.questTempId) + " "; });
    receive(GCSystemFuncChangeMessage{.funcIndex = kSysFuncTypeSwitch::FENGYUNJI, .funcOpen = 1});
    EXPECT_FALSE(chronicle.isWarn());
    receive(GCFengyunQuestMessage{22, 2, 5});
    receive(GCFengyunQuestListMessage{{{11, 3}, {21, 2}, {22, 1, 4}, {99, 2}}});
    EXPECT_FALSE(chronicle.isWarn());
    receive(GCFengyunQuestMessage{22, 2, 5});
    EXPECT_TRUE(chronicle.isWarn());
    EXPECT_EQ(chronicle.getListData().questList[2].currentCount, 5);
    receive(GCFengyunQuestMessage{77, 2, 5});
    EXPECT_EQ(changes, "22 22 77 ");
    EXPECT_EQ(chronicle.getUpdateData().questTempId, 77);

    receive(GCSystemFuncChangeMessage{.funcIndex = kSysFuncTypeSwitch::FENGYUNJI, .funcOpen = 0});
    EXPECT_FALSE(chronicle.isWarn());
    chronicle.setselectId(2);
    l_profile->clear();
    EXPECT_EQ(chronicle.getselectId(), std::nullopt);
}
