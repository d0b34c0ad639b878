#include <algorithm>

#include "FormationMain.ui.h"
#include "Hero.tables.h"
#include "Item.ui.h"
#include "Kingdom.tables.h"
#include "PeerlessEliteMain.ui.h"
#include "Person.ui.h"
#include "Rewards.ui.h"
#include "brimvale/Peerless/model/EliteLevel.h"
#include "brimvale/Peerless/model/PeerlessLocalData.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "brimvale/global/model/Payment.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_Battle.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_Kingdom.h"
#include "profile/Profile_Role.h"

class PeerlessEliteMainLogic : public PeerlessEliteMainBase {
    int chosen = 0, farthest = 0;

    void setView() override {
        on({g_signal_Daily_Data_Info, g_signal_Property_change_number, g_signal_ON_DATE_UPDATE_KINGDOM_VIEW}, [this] { refresh(); });
    }
    void updateView() override {
        const auto& levels = PeerlessLocalData::getLevelList();
        const auto build = [this](int64_t level) {
            return create(PeerlessEliteHeadCell{static_cast<int>(level), [this](int tapped) { choose(tapped); }});
        };
        refresh();
        asynLoadListView(view->ListView_1, levels, build, {.onDone = [this] { scrollToChosen(); }});
    }

    // A level that has just opened is the next one; otherwise the player's choice stays.
    void refresh() {
        const int now = EliteLevel::farthestOpen();
        choose(std::exchange(farthest, now) == now ? chosen : now);
    }
    void choose(int level) {
        chosen = level;
        emit(g_signal_onPeerlessEliteChoose, {level});
        showLevel();
    }
    void scrollToChosen() {
        view->ListView_1->jumpToItem(static_cast<size_t>(std::max(chosen - 1, 0)));
        emit(g_signal_onPeerlessEliteChoose, {chosen});
    }

    void showLevel() {
        const auto& levels = kingdom_KingdomEliteChallengeVO;
        const double hero = levels.getShowHeroId(chosen);
        view->Image_Hero->update({hero_HeroTemplateVO.getBodyId(hero), hero_HeroTemplateVO.getName(hero)});
        view->Row_CostFrist->update({levels.getFirstWinBonus(chosen)});
        view->Image_YiLingQu->setVisible(EliteLevel::isBeaten(chosen));
        view->Panel_5->update({levels.getPassBonus(chosen)});
        view->Text_cishu->setString(EliteLevel::triesLeft());
    }

    void onButton_fightClick() override {
        if (const std::string lock = EliteLevel::lockOf(chosen); !lock.empty()) return alert(lock);
        if (EliteLevel::triesLeft() <= 0) return alert("PeerlessEliteMainLogic0");
        if (l_profile->battle->expect()) l_profile->kingdom->requestEliteFight(chosen);
    }
    void onButton_AddClick() override {
        const auto& bought = l_profile->character->getDailyDataInfoByType(DailyCounter::KINGDOM_ELITE_BUY_COUNT);
        if (bought.curCount <= 0) return alert("AssaultBuyTimesLogic0");
        const int price = Profile_Character::getBuyNextCost(DailyCounter::KINGDOM_ELITE_BUY_COUNT, bought.maxCount - bought.curCount);
        pay(Items::gold(price), [] { l_profile->kingdom->buyEliteCount(); });
    }
    void onBtn_BuZhenClick() override { open(FormationMain{}); }
};
LOGIC(PeerlessEliteMain)

class PeerlessEliteHeadCellLogic : public PeerlessEliteHeadCellBase {
    void setView() override {
        on(g_signal_onPeerlessEliteChoose, [this](auto& choice) {
            view->Image_bgselect->setVisible(choice.level == arg.level);
            showLock();
        });
    }
    void updateView() override {
        const auto hero = PeerlessLocalData::getLevelHeroHeadIdByLevel(arg.level);
        if (!hero) return;
        view->Image_head->update({.isshowdetail = false, .icon = hero->head, .quality = hero_HeroTemplateVO.getHeroQuality(hero->hero)});
        view->Text_name->setString(hero_HeroTemplateVO.getName(hero->hero));
        showLock();
    }
    void showLock() {
        const std::string lock = EliteLevel::lockOf(arg.level);
        view->Text_1_Copy->setVisible(!lock.empty());
        view->Text_1_Copy->setString(lock);
    }
    void onButton_1Click() override {
        if (arg.callback) arg.callback(arg.level);
    }
};
LOGIC(PeerlessEliteHeadCell)
