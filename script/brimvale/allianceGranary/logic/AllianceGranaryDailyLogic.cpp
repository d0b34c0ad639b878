#include <algorithm>

#include "AllianceGranaryDaily.ui.h"
#include "GlobalTab.ui.h"
#include "QuestRow.ui.h"
#include "Robgrain.tables.h"
#include "base/util/Records.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_GuildGranary.h"

class AllianceGranaryDailyLogic : public AllianceGranaryDailyBase {
    Profile_GuildGranary& granary = *l_profile->guildGranary;
    bool isGuilds = false;

    void setView() override {
        on(g_signal_SHOW_FOOD_QUEST, [this] { setPage(); });
    }
    void requestMsg() override { granary.askFoodWarQuest(); }
    void updateView() override {
        view->Tabs->update({l_lang->getTexts("AllianceGranaryDailyTab", 1, 2), [this](int tab) { turnTo(tab == 2); }, isGuilds ? 2 : 1,
                            [this](int tab) { return hasReady(questsOf(tab == 2)); }});
        setPage();
    }
    static std::vector<int> questsOf(bool guilds) {
        return guilds ? Profile_GuildGranary::getGuildQuest() : Profile_GuildGranary::getSelfQuest();
    }

    bool hasReady(const std::vector<int>& quests) const {
        return std::ranges::any_of(quests, [this](int quest) { return granary.isQuestCanGet(quest); });
    }
    bool isTaken(int quest) const { return contains(granary.getHasGetQuest(), quest); }

    void setPage() {
        view->Text_food1->setString(granary.getSelfFood());
        view->Text_food2->setString(granary.getGuildFood());
        auto quests = questsOf(isGuilds);
        std::ranges::sort(quests);
        std::ranges::stable_partition(quests, [this](int quest) { return !isTaken(quest); });
        view->Button_12->setEnabled(hasReady(quests));
        asynLoadListView(view->ListView_1, std::move(quests), [this](int quest) { return create(row(quest)); });
    }
    QuestRow row(int quest) {
        const auto need = static_cast<int64_t>(robgrain_FoodWarQuestTemplateVO.getFoodValue(quest));
        return {.text = l_lang->getText(isGuilds ? "AllianceGranaryDailyCellLogic3" : "AllianceGranaryDailyCellLogic1", {need}),
                .have = isGuilds ? granary.getGuildFood() : granary.getSelfFood(),
                .need = need,
                .rewards = robgrain_FoodWarQuestTemplateVO.getBonuses(quest),
                .isTaken = isTaken(quest),
                .take = [this, quest] {
                    if (granary.isQuestCanGet(quest)) granary.getFoodWarQuest(quest);
                }};
    }
    void turnTo(bool guilds) {
        isGuilds = guilds;
        setPage();
    }
    void onButton_12Click() override { granary.getFoodWarQuest(Profile_GuildGranary::allQuests); }
};
LOGIC(AllianceGranaryDaily)
