#include "AllianceBattleReward.ui.h"
#include "Alliancewar.tables.h"
#include "QuestRow.ui.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_AllianceBattle.h"

class AllianceBattleRewardLogic : public AllianceBattleRewardBase {
    void setView() override {
        on(GC_GUILD_WAR_QUEST_LIST, [this] { updateList(); });
    }
    void requestMsg() override { send(CG_GUILD_WAR_QUEST_LIST{}); }
    void updateList() {
        asynLoadListView(view->ListView_1, l_profile->allianceBattle->guildWarQuest, [](auto& quest) {
            const auto& rows = alliancewar_GuildWarQuestTemplateVO;
            return create(QuestRow{.text = rows.getQuestContent(quest.id),
                                   .have = quest.curValue,
                                   .need = static_cast<int64_t>(rows.getQuestParam(quest.id)),
                                   .rewards = rows.getBonuses(quest.id),
                                   .isTaken = quest.isGet,
                                   .take = [id = quest.id] { send(CG_GUILD_WAR_QUEST_BONUS{id}); }});
        });
    }
};
LOGIC(AllianceBattleReward)
