#include <algorithm>

#include "AllianceLiveMainView.ui.h"
#include "GL_StarBox.ui.h"
#include "Quest.tables.h"
#include "Rewards.ui.h"
#include "base/util/Records.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/quest/model/QuestRows.h"
#include "mvc/instance/command/Command.h"
#include "mvc/instance/command/ListLoader.h"
#include "network/guildActivity.h"
#include "profile/Jump.h"
#include "profile/Profile_Alliance.h"
#include "profile/Profile_DailyTask.h"
#include "profile/Profile_Role.h"

class AllianceLivegerenLogic : public AllianceLivegerenBase {
    using Tasks = Profile_DailyTask;
    Tasks& tasks = *l_profile->dailyTask;

    void setView() override {
        on(g_signal_Daily_Task_Change, [this] {
            updateView();
            emit(g_signal_FuncWarnRefresh, kHomeFuncWarnType::kAlliance);
        });
        on(GC_UPDATE_GUILD_ACT, [this] { updateView(); });
    }
    void updateView() override {
        view->Text_point->setString(l_profile->alliance->getPersonalLive());
        showBoxes();
        asynLoadListView(view->dailyquestlist, tasks.getQuestByType(Tasks::alliance_daily, true),
                         [](auto& quest) { return create(row(quest)); });
    }

    void showBoxes() {
        const auto& quests = quest_QuestTemplateVO;
        const int level = l_profile->role->getLevel();
        RewardBar bar{.have = l_profile->alliance->getPersonalLive()};
        for (const int64_t id : quests.keysWith("type", Tasks::alliacne_bonus)) {
            const auto* box = findBy(tasks.getQuestByType(Tasks::alliacne_bonus), &QuestState::questID, static_cast<int>(id));
            if (!box || level < quests.getMinLevel(id) || level > quests.getMaxLevel(id)) continue;
            const auto need = static_cast<int64_t>(quests.getTargetParams(id));
            if (box->status != Tasks::underWay) bar.have = std::max(bar.have, need);  // the points may come later than the quest
            bar.boxes.push_back(
                {need, box->status == Tasks::rewarded, [id = box->questID](BoxState state) {
                     open(GL_StarBox{quest_QuestTemplateVO.getBonuses(id), state, [id] { Tasks::sendQuestGetMessage(id); }});
                 }});
        }
        view->Bar_boxes->update(bar);
    }

    static QuestRow row(const QuestState& quest) {
        const auto& quests = quest_QuestTemplateVO;
        const int id = quest.questID;
        return rowOf(quest, l_lang->getText("AllianceLivegerenCellLogic0", {quests.getTitle(id), quests.getScore(id)}), goTo);
    }
    // The guild's hall lies beneath this screen.
    static void goTo(const std::string& way) {
        if (way == "AllianceMainView") return (void)l_command->destoryModule(AllianceLiveMainView::module);
        Jump(way).go();
    }
};
LOGIC(AllianceLivegeren)
