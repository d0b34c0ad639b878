#include "GlobalTab.ui.h"
#include "Quest.tables.h"
#include "QuestMainView.ui.h"
#include "Rewards.ui.h"
#include "brimvale/quest/model/QuestRows.h"
#include "mvc/instance/command/ListLoader.h"
#include "network/player.h"
#include "profile/Profile_DailyTask.h"

class QuestMainViewLogic : public QuestMainViewBase {
    using Tasks = Profile_DailyTask;
    Tasks& tasks = *l_profile->dailyTask;
    int page = 0;  // 0: none yet

    void setView() override {
        on({g_signal_Receive_Update_Back, g_signal_Bonuses_Update_Back, GC_QUEST_REMOVE, GC_DAILY_QUEST_LIST, GC_MAIN_QUEST_LIST,
            GC_OPEN_NEW_FUNC_LIST},
           [this] { updateView(); });
    }
    void updateView() override {
        if (!page) page = pageToShow();
        view->Tabs->update({l_lang->getTexts("QuestMainViewTab", 1, 2), [this](int tab) { choose(tab); }, page,
                            [this](int tab) {
                                if (tab == 2) return hasReward(tasks.getAchievementsList());
                                return hasReward(tasks.getDailyList()) || hasReward(tasks.getBonuses());
                            }});
        choose(page);
    }
    // To begin with: the last one, unless a reward waits on the other alone.
    int pageToShow() const {
        const bool today = hasReward(tasks.getDailyList()) || hasReward(tasks.getBonuses()), ever = hasReward(tasks.getAchievementsList());
        const bool isEver = today == ever ? tasks.currentQuestType == Tasks::achieve : ever;
        return isEver ? 2 : 1;
    }
    static bool hasReward(const Tasks::Quests& quests) {
        return std::ranges::any_of(quests, [](const QuestState& quest) { return quest.status == Tasks::reached; });
    }

    void choose(int tab) {
        page = tab;
        const bool isToday = tab == 1;
        tasks.currentQuestType = isToday ? Tasks::daily : Tasks::achieve;
        view->Row_points->setVisible(isToday);
        view->List_daily->setVisible(isToday);
        view->List_main->setVisible(!isToday);
        if (isToday) showBoxes();
        asynLoadListView(isToday ? view->List_daily : view->List_main, tasks.getCurrentData(true), [isToday](auto& quest) {
            const auto& quests = quest_QuestTemplateVO;
            const std::string title = quests.getTitle(quest.questID);
            return create(rowOf(quest, isToday ? l_lang->getText("QuestMainViewLogic0", {title, quests.getScore(quest.questID)}) : title));
        });
    }
    void showBoxes() {
        view->Text_points->setString(tasks.getScore());
        view->Bar_boxes->update(barOf(tasks.getBonuses(), tasks.getScore()));
    }
};
LOGIC(QuestMainView)
