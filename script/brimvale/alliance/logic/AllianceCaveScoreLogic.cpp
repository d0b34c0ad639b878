/*
 * Lists the guild members' scores and attacks in the cave, with the player's own numbers above. It
 * draws straight from the server's answer and keeps nothing.
 */
#include "AllianceCaveScore.ui.h"
#include "brimvale/friend/model/Ranked.h"
#include "mvc/instance/command/ListLoader.h"
#include "network/guildCave.h"

class AllianceCaveScoreLogic : public AllianceCaveScoreBase {
    void setView() override {
        on(GC_GUILD_CAVE_MEMBER_SCORE, [this](auto& scores) { updateList(scores); });
    }
    void requestMsg() override { send(CG_GUILD_CAVE_MEMBER_SCORE{}); }

    void updateList(const GCGuildCaveMemberScoreMessage& scores) {
        // Zeros first, so a player who isn't in the list doesn't see the numbers of an earlier
        // answer.
        view->Text_fight->setString(0);
        view->Text_score->setString(0);
        for (const auto& member : scores.guildMembers) {
            if (member.character.charId != l_profile->role->getRoleUUID()) continue;
            view->Text_fight->setString(member.attackTimes);
            view->Text_score->setString(member.selfScore);
        }
        asynLoadListView(view->ListView_1, scores.guildMembers, [](auto& member, int index) {
            RankRow row = ranked(member.character, {{l_lang->getText("RankScore"), member.selfScore},
                                                    {l_lang->getText("AllianceCaveScoreLogic0"), member.attackTimes}});
            // The rank is the position in the message, counted from 1; nothing is sorted here, so
            // the server's order decides.
            row.rank = index + 1;
            return create(row);
        });
    }
};
LOGIC(AllianceCaveScore)
