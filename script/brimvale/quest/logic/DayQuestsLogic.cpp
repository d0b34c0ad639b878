#include "DayQuests.ui.h"
#include "Quest.tables.h"
#include "Rewards.ui.h"
#include "brimvale/quest/model/QuestRows.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Jump.h"
#include "profile/Profile_DailyTask.h"

class DayQuestsLogic : public DayQuestsBase {
    using Tasks = Profile_DailyTask;
    Tasks& tasks = *l_profile->dailyTask;
    bool isOfCountries() const { return arg.type == Tasks::cwar_daily; }

    void setView() override {
        on({g_signal_Daily_Task_Change, g_signal_Receive_Update_Back, g_signal_Bonuses_Update_Back, GC_WORLD_WAR_DAILY_QUEST_LIST},
           [this] { updateView(); });
    }
    void updateView() override {
        view->Row_points->setVisible(isOfCountries());
        view->Text_points->setString(tasks.getCWarScore());
        view->Bar_boxes->update(barOf(tasks.getCWarBonuses(), tasks.getCWarScore()));
        const auto& quests = isOfCountries() ? tasks.getCWarCurrentData(true) : tasks.getQuestByType(arg.type, true);
        asynLoadListView(view->List_quests, quests, [this](auto& quest) {
            QuestRow row = rowOf(quest, quest_QuestTemplateVO.getTitle(quest.questID), [this](auto& way) { go(way); });
            return create(row);
        });
    }
    void go(const std::string& way) {
        close();
        Jump(way).go();
    }
};
LOGIC(DayQuests)
