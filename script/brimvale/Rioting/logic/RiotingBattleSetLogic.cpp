#include "CShopMainView.ui.h"
#include "CounsellorListNone.ui.h"
#include "GlobalHelp.ui.h"
#include "Person.ui.h"
#include "Rewards.ui.h"
#include "Rioting.tables.h"
#include "RiotingBattleSet.ui.h"
#include "RiotingCankan.ui.h"
#include "RiotingScore.ui.h"
#include "Riotinglog.ui.h"
#include "Stars.ui.h"
#include "base/util/CommonUtil.h"
#include "brimvale/enum/kShopType.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_MixBattle.h"

class RiotingBattleSetLogic : public RiotingBattleSetBase {
    enum List { defenders = 1, attackers };
    const int phase = l_profile->mixBattle->getActionStatus();
    int memberListType = defenders;

    static const GCCrossBigRangeBattleRankListMessage& data() { return l_profile->mixBattle->getMemberData(); }

    void setView() override {
        on(g_signal_memberData_back, [this] { initMemberList(); });
        on(GC_CROSS_BIG_RANGE_BATTLE_STATUS, [this] {
            if (l_profile->mixBattle->getActionStatus() != phase) close();  // the gate leads to the next one
        });
    }
    void updateView() override {
        if (l_profile->mixBattle->getActionStatus() != phase) return close();  // it has ended during a fight
        memberListType = defenders;
        initPanel();
        send(CG_CROSS_BIG_RANGE_BATTLE_RANK_LIST{});
    }
    void initPanel() {
        const bool isTheirs = memberListType == defenders;
        l_lang->setString(view->Text_31, isTheirs ? "BattleEngine1" : "RiotingBattleSetLogic0");
        l_lang->setString(view->Button_4, isTheirs ? "RiotingBattleSetLogic0" : "BattleEngine1");
    }

    void initMemberList() {
        initPanel();
        auto members = memberListType == defenders ? inOrder(data().defMemberList) : inOrder(data().atkMemberList);
        view->Node_none->setVisible(members.empty());
        asynLoadListView(view->ListView_1, std::move(members), [](auto& member, int index) {
            return create(RiotingBattleSetCard{member, index + 1});
        });
        view->Text_reward->setString(data().selfSumStars);
        view->Text_if1->setString(data().opponentSumStars);
        view->Text_count->setString(data().surplusBattleNum);
    }
    template <class Record>
    static std::vector<MeleeMember> inOrder(const std::vector<Record>& records) {
        std::vector<MeleeMember> members;
        for (const Record& record : records) members.push_back(MeleeMember::of(record));
        CommonUtil::tableSortAsc(members, &MeleeMember::rank);
        return members;
    }

    void onButton_4Click() override {
        if (!l_profile->mixBattle->areMembersKnown) return;
        memberListType = memberListType == defenders ? attackers : defenders;
        initMemberList();
    }
    void onButton_3Click() override { open(RiotingScore{}); }
    void onButton_9Click() override { open(Riotinglog{}); }
    void onButton_10Click() override { open(CShopMainView{kShopType::kRiotingShop}); }
    void onButton_14Click() override {  // the same rules as at the sign-up
        open(GlobalHelp{l_lang->getTexts("RiotingBattleSignLogic", 3, 12)});
    }
};
LOGIC(RiotingBattleSet)

class RiotingBattleSetCardLogic : public RiotingBattleSetCardBase {
    void updateView() override {
        const MeleeMember& member = arg.member;
        const bool isTheirs = member.maxStars >= 0;
        view->Node_person->update({member.icon, member.quality, member.roleName, member.roleAtk,
                                   isTheirs ? l_lang->getText("ASGYaoqingLogic0", {member.rank}) : ""});
        view->Node_stars->setVisible(isTheirs);
        view->Node_stars->update({static_cast<double>(member.maxStars), 3});
        view->Image_bonus->setVisible(isTheirs);
        view->Row_bonus->setVisible(isTheirs);
        if (isTheirs) view->Row_bonus->update({rioting_RiotingRankBounsTemplateVO.getRankBonus(member.rank)});
    }
    void onNode_personClick() override {
        if (arg.member.maxStars >= 0) return open(RiotingCankan2{arg.member, arg.place});
        open(RiotingChak{arg.member.roleId});
    }
};
LOGIC(RiotingBattleSetCard)
