/*
 * Ranks the guild's members by attack, the strongest first. Opening the page asks for the member
 * panel; the list is built from the alliance profile when the member list signal or a successful
 * kick arrives.
 */
#include <algorithm>

#include "RiotingCankan.ui.h"
#include "Riotinglist.ui.h"
#include "brimvale/friend/model/Ranked.h"
#include "mvc/instance/command/ListLoader.h"
#include "network/guild.h"
#include "profile/Profile_Alliance.h"

class RiotinglistLogic : public RiotinglistBase {
    void setView() override {
        on({g_signal_updateMemberList, GC_KICK_GUILD_MEMBER_SUCC}, [this] { showMembers(); });
    }
    void requestMsg() override { send(CG_GUILD_MEMBER_PANEL{}); }

    void showMembers() {
        std::vector<RoleBrief> members;
        // An entry can hold several characters and its first one stands for it; entries without
        // any are skipped, so front() has something to return.
        for (const auto& entry : l_profile->alliance->getGuildMemberList())
            if (!entry.characters.empty()) members.push_back(entry.characters.front());
        std::ranges::stable_sort(members, std::ranges::greater{}, &RoleBrief::firstAtk);
        asynLoadListView(view->ListView_1, std::move(members), [](auto& member, int index) {
            RankRow row = ranked(member, {{l_lang->getText("RankPower"), member.firstAtk}});
            // The index counts from 0. Members of equal attack get different ranks and keep the
            // order of the member list, because the sort is stable.
            row.rank = index + 1;
            row.note = l_lang->getText("ActGMMainCellLogic1", {member.level});
            row.head.callback = [id = member.charId] { open(RiotingChak{id}); };
            return create(row);
        });
    }
};
LOGIC(Riotinglist)
