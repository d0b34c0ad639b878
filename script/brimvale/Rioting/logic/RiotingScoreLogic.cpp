#include <algorithm>

#include "CounsellorListNone.ui.h"
#include "Item.ui.h"
#include "Rewards.ui.h"
#include "Rioting.tables.h"
#include "RiotingScore.ui.h"
#include "Stars.ui.h"
#include "base/util/Records.h"
#include "engine/platform/Log.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_MixBattle.h"

class RiotingScoreLogic : public RiotingScoreBase {
    struct Attack {
        MeleeMember member;
        int stars;
    };

    void setView() override {
        on(g_signal_memberData_back, [this] { initData(l_profile->mixBattle->getMemberData()); });
    }
    void updateView() override { send(CG_CROSS_BIG_RANGE_BATTLE_RANK_LIST{}); }

    void initData(const GCCrossBigRangeBattleRankListMessage& melee) {
        std::vector<Attack> attacks;
        const auto add = [&](int64_t defender, int stars) {
            if (const auto* found = findBy(melee.defMemberList, &GCCrossBigRangeBattleRankListMessage::DefMemberList::roleId, defender))
                attacks.push_back({MeleeMember::of(*found), stars});
        };
        add(melee.roleAtkId1, melee.roleAtkStar1);
        add(melee.roleAtkId2, melee.roleAtkStar2);

        view->Node_none->setVisible(attacks.empty());
        view->Node_bonus->setVisible(!attacks.empty());
        if (!attacks.empty()) showBonus(bestRank(attacks));
        asynLoadListView(view->ListView_1, std::move(attacks), [](auto& attack, int index) {
            return create(RiotingScoreCell{attack.member, attack.stars, index + 1});
        });
    }
    // Who has taken no star is paid as for the last defender.
    static int bestRank(const std::vector<Attack>& attacks) {
        int best = 0;
        for (const Attack& attack : attacks)
            if (attack.stars > 0 && (best == 0 || attack.member.rank < best)) best = attack.member.rank;
        return best ? best : static_cast<int>(rioting_RiotingRankBounsTemplateVO.getMaxValueColumn("id", 31));
    }
    void showBonus(int rank) {
        view->Row_win->update({share(rank, 1)});
        view->Row_draw->update({share(rank, 0.7)});
        view->Row_fail->update({share(rank, 0.3)});
    }
    static Items share(int rank, double part) {
        Items items;
        for (const auto& bonus : rioting_RiotingRankBounsTemplateVO.getRankBonus(rank))
            items.push_back({.type = bonus.type, .id = bonus.id, .rangeCount = formatText("%s", {bonus.count * part})});
        return items;
    }
};
LOGIC(RiotingScore)

class RiotingScoreCellLogic : public RiotingScoreCellBase {
    void updateView() override {
        const MeleeMember& member = arg.member;
        view->Text_name->setString(l_lang->getText("RiotingScoreCellLogic0", {arg.number}));
        view->Panel_1->update({.isshowdetail = false, .icon = member.icon, .quality = member.quality});
        view->Text_member->setString(member.roleName);
        view->Text_24->setString(member.rank);
        view->Node_stars->update({static_cast<double>(arg.stars), 3});
    }
};
LOGIC(RiotingScoreCell)
