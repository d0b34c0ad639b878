#include <algorithm>

#include "ArenaMain.ui.h"
#include "ArenaRank.ui.h"
#include "ArenaRecord.ui.h"
#include "ArenaquickSet.ui.h"
#include "CShopMainView.ui.h"
#include "FormationMain.ui.h"
#include "GlobalTalk.ui.h"
#include "Globalbuyanduse.ui.h"
#include "Item.ui.h"
#include "Talk.tables.h"
#include "base/TagEnum.h"
#include "base/util/CommonUtil.h"
#include "brimvale/Peerless/model/PeerlessBgView.h"
#include "brimvale/asg/model/ASGFunc.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "mvc/instance/command/Command.h"
#include "mvc/instance/command/ListLoader.h"
#include "mvc/instance/command/Turns.h"
#include "profile/Profile_Arena.h"
#include "profile/Profile_Battle.h"
#include "profile/Profile_CommonShop.h"
#include "profile/Profile_Formation.h"
#include "profile/Profile_Role.h"

class ArenaMainLogic : public ArenaMainBase {
    static constexpr int fightCost = 2, best = 10, mayFightBest = 20;
    int myRank = 0;
    int shownRank = -1;  // around which the rivals were shown last
    bool __lockFightClick = false;
    ui::Weak<ui::Node> talkPanel;

    void setView() override {
        view->addChild(new PeerlessBgView("1001"), -1);
        dot(view->btn_buzhen, [] { return l_profile->formation->canFieldHero(); });
        on(GC_SWEEP_ARENA_RESULT, [](auto& result) {
            if (!l_command->isOpen({"Arenaquick"})) inTurn([result] { open(Arenaquick{result}); });
        });
        on(GC_ARENA_INFO, [this](auto& info) { showArena(info); });
        on(GC_RANK_CHANGE, [] { send(CG_ARENA_INFO{}); });
        on(g_signal_ZhanliUpdate, [this](auto& change) {
            if (change.oldValue == l_profile->role->getBattlePower()) return;
            showPower();
            after(0.5f, [] { send(CG_ARENA_INFO{}); });  // for his own card, and whom he can beat now
        });
        showWhile(view->warn, [] { return l_profile->commonshop->isShowRedWarn(kShopType::kArenaShop); });
    }
    void updateView() override {
        __lockFightClick = false;  // its time stands still during a fight
        send(CG_ARENA_INFO{});
        send(CG_BATTLE_SHOP_INFO{kShopType::kArenaShop});  // for its dot: a better rank is offered more
    }

    void showArena(const GCArenaInfoMessage& info) {
        myRank = info.selfRankInfo.rank;
        showPlayer();
        showRivals(info.challengeList);
        showRecord(info.selfRankInfo.historyMaxRank);
        armTalk();
        if (arg.isAutoClose) goToShop();
    }

    // Whoever was sent here for the shop had to come by: what it sells depends on the rank.
    void goToShop() {
        onBtn_shopClick();
        close();
    }

    void showPlayer() {
        const auto& role = *l_profile->role;
        view->PlayerHero->update({.type = TagEnum::HERO, .id = role.getIcon(), .isshowdetail = false, .quality = role.getQuality()});
        view->Text_NoRank->setString(ASGFunc::getRankText(myRank));
        view->ProjectNode_6->update({myRank});
        showPower();
    }
    void showPower() { view->Text_ZhanLi->setString(GlobalFunc::getBigNumberDec(l_profile->role->getBattlePower())); }

    static void showRecord(int best) {
        const int last = std::exchange(l_profile->arena->player_history_MaxRank, best);
        if (best < last && best <= 1000) inTurn([best, last] { open(ArenaRecord{best, last}); });
    }

    // Who may not fight the best ten sees three of them.
    void showRivals(std::vector<ArenaChallenger> rivals) {
        std::erase_if(rivals, [this](auto& rival) { return myRank > mayFightBest && rival.rank > 3 && rival.rank <= best; });
        for (ArenaChallenger& rival : rivals)
            if (rival.rank == myRank) rival.firstAtk = l_profile->role->getBattlePower();
        CommonUtil::tableSortAsc(rivals, &ArenaChallenger::rank);
        const auto better = std::ranges::count_if(rivals, [this](auto& rival) { return rival.rank < myRank; });
        const float place = myRank <= 3 ? 0 : 100.f * (better + 1) / std::max<size_t>(1, rivals.size());
        const auto build = [this, count = std::ssize(rivals), next = nextRival(rivals)](const ArenaChallenger& rival, int index) {
            const auto fight = [this, name = rival.name](int rank) { doFight(rank, name); };
            auto* card = create(ArenaMainPlayer{rival, myRank, fight, rival.rank == next});
            card->setTag(rival.rank);
            card->setName("ListView_" + std::to_string(count - index));  // the guide counts from the last one, which is 1
            return card;
        };
        const auto goToRank = [this, place, rank = myRank] {
            if (std::exchange(shownRank, rank) == rank) return;  // the player may have scrolled
            view->neikuang2->jumpToPercentHorizontal(place);
        };
        asynLoadListView(view->neikuang2, std::move(rivals), build, {.onDone = goToRank});
    }

    // The rank of the nearest one above the player who isn't stronger than he is. 0: there is none.
    int nextRival(const std::vector<ArenaChallenger>& rivals) const {
        int next = 0;
        for (const ArenaChallenger& rival : rivals)
            if (rival.rank < myRank && rival.firstAtk <= l_profile->role->getBattlePower()) next = std::max(next, rival.rank);
        return next;
    }

    // From time to time one of the others in sight says something: those above the player one thing, those below him another.
    void armTalk() {
        removeNode(talkPanel);
        after(10, [this] { talk(); });
    }
    void talk() {
        constexpr int arenaTalk = 4;
        auto others = view->neikuang2->getItems();
        std::erase_if(others, [this](auto* card) {
            const float middle = card->convertToScreen({115, 0}).x;
            return card->getTag() == myRank || middle < 0 || middle > view->getContentSize().width;
        });
        const auto& texts = talk_TalkTempalteVO.keysWith("funcId", arenaTalk);
        if (others.empty() || texts.size() < 2) return armTalk();
        ui::Node* speaker = *CommonUtil::tableRandom(others);
        const int64_t text = texts[speaker->getTag() < myRank ? 0 : 1];
        auto* bubble = speaker->addChild(create(GlobalTalk{talk_TalkTempalteVO.getContentId(text), [this] { armTalk(); }}), 100);
        bubble->setPosition(115, 262);
        talkPanel = bubble;
    }

    void doFight(int targetRank, const std::string& name) {
        if (targetRank == myRank) return;
        if (myRank > mayFightBest && targetRank <= best) return alert("ArenaMainLogic0");  // energy wouldn't help
        if (l_profile->role->getToken() < fightCost) return open(Globalbuyanduse{});
        if (__lockFightClick || !l_profile->battle->expect(name)) return;
        __lockFightClick = true;
        after(2, [this] { __lockFightClick = false; });
        send(CG_CHALLENGE_BATTLE{myRank, targetRank});
    }

    void onBtn_shopClick() override { open(CShopMainView{kShopType::kArenaShop}); }
    void onBtn_buzhenClick() override { open(FormationMain{}); }
    void onBtn_paimingClick() override { open(ArenaRank{myRank}); }
    void onButton_7Click() override { help({"ArenaMainLogic1"}); }
};
LOGIC(ArenaMain)
