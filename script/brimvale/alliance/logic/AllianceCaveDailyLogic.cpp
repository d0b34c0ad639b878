/*
 * Lists the cave quests with their progress and lets the player collect rewards singly or all at
 * once. Opening asks the server for the state; each reply replaces the stored message whole and
 * redraws. The claim buttons just send requests, so a quest counts as taken once the next reply
 * says so.
 */
#include <algorithm>

#include "AllianceCave.tables.h"
#include "AllianceCaveDaily.ui.h"
#include "QuestRow.ui.h"
#include "base/util/Records.h"
#include "mvc/instance/command/ListLoader.h"
#include "network/guildCave.h"

class AllianceCaveDailyLogic : public AllianceCaveDailyBase {
    static constexpr const auto& table = allianceCave_GuildCaveQuestTemplateVO;
    GCGuildCaveQuestMessage state;

    void setView() override {
        on(GC_GUILD_CAVE_QUEST, [this](auto& news) {
            state = news;
            updateView();
        });
    }
    void requestMsg() override { send(CG_GUILD_CAVE_QUEST{}); }

    // The message names quests by table id while this class works with row keys, hence the getId
    // before the search.
    bool isTaken(int64_t quest) const { return contains(state.quests, static_cast<int>(table.getId(quest))); }
    bool isReady(int64_t quest) const { return !isTaken(quest) && state.attackTimes >= table.getTimes(quest); }

    void updateView() override {
        auto quests = table.getKeyList();
        // Stable, so the table's order survives within both groups: 1 2 3 4 with 1 and 3 taken
        // becomes 2 4 1 3.
        std::ranges::stable_partition(quests, [this](int64_t quest) { return !isTaken(quest); });
        view->Text_countNum->setString(state.attackTimes);
        view->Button_2->setEnabled(std::ranges::any_of(quests, [this](int64_t quest) { return isReady(quest); }));
        asynLoadListView(view->ListView_1, quests, [this](int64_t quest) { return create(row(quest)); });
    }
    QuestRow row(int64_t quest) const {
        const auto need = static_cast<int64_t>(table.getTimes(quest));
        return {.text = l_lang->getText("AllianceCaveDailyCellLogic0", {need}),
                .have = state.attackTimes,
                .need = need,
                .rewards = table.getBonuses(quest),
                .isTaken = isTaken(quest),
                .take = [id = static_cast<int>(table.getId(quest))] { send(CG_GET_GUILD_CAVE_QUEST{id}); }};
    }

    void onButton_2Click() override {
        // Sent where a single row's request puts its quest id.
        constexpr int all = -1;
        send(CG_GET_GUILD_CAVE_QUEST{all});
        rest(view->Button_2, GC_GUILD_CAVE_QUEST);
    }
};
LOGIC(AllianceCaveDaily)
