#include <algorithm>

#include "Item.ui.h"
#include "PeerlessThreeStar.ui.h"
#include "Rewards.ui.h"
#include "brimvale/enum/kActType.h"
#include "brimvale/enum/kQualityFontColor3b.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "engine/platform/Log.h"
#include "profile/Profile_Activity.h"

class PeerlessThreeStarLogic : public PeerlessThreeStarBase {
    std::vector<PeerlessThreeStarBattle> stages;  // still to be shown

    void updateView() override {
        const auto& result = arg.rdata;
        stages.clear();
        for (const auto& [place, won] : {std::pair{1, &result.bonus1}, {2, &result.bonus2}, {3, &result.bonus3}})
            if (!won->empty()) stages.push_back({*won, place});
        view->List_bonus->removeAllItems();
        showNext();
    }
    void showNext() {
        if (stages.empty()) return showBox();
        view->List_bonus->pushBackCustomItem(create(stages.front()));
        stages.erase(stages.begin());
        after(1, [this] { showNext(); });
    }
    void showBox() {
        view->List_bonus->pushBackCustomItem(create(PeerlessThreeStarBox{arg.rdata.chapterBonus}));
        after(0.1f, [this] { view->List_bonus->scrollToPercentVertical(100, 0.5f); });
    }

    void onButton_endClick() override {
        const auto goOn = arg.finishShowCallBack;
        close();  // first: what comes next opens only when this is over
        if (goOn) goOn();
    }
};
LOGIC(PeerlessThreeStar)

class PeerlessThreeStarBattleLogic : public PeerlessThreeStarBattleBase {
    void updateView() override {
        view->Text_Rank->setString(l_lang->getText(formatText("PeerlessThreeStarBattleLogic%d", {arg.rowIdx})));
        showReward(0, view->Node_cishu1, view->Cost_1, view->Luck1);
        showReward(1, view->Node_cishu2, view->Cost_2, view->Luck2);
        view->Img_SBJL->setVisible(l_profile->activity->checkGMActRedWarn(kActType::KINGDOM_MULT_BONUS));
    }
    void showReward(size_t place, ui::Node* row, ItemControl* icon, ui::Text* luck) {
        row->setVisible(place < arg.message.size());
        if (place >= arg.message.size()) return;
        const BonusEntry& won = arg.message[place];
        icon->update({.type = won.bonusType, .id = won.bonusId, .count = won.bonusCount});
        showLuck(luck, won.extraInfo);
    }
    // Its level is one digit at a certain place; nothing else of that text is known.
    static void showLuck(ui::Text* label, const std::string& info) {
        constexpr size_t place = 8;
        const int level = info.size() > place && info[place] >= '0' && info[place] <= '9' ? info[place] - '0' : 0;
        label->setVisible(level > 0);
        if (level <= 0) return;
        label->setString(l_lang->getText("BS_sanguowushuang_MianViewLogic0", {level == 1 ? 1.25 : level == 2 ? 1.5 : 2}));
        label->setTextColor(kQualityFontColor3b(std::min(level, 3) + 2));
    }
};
LOGIC(PeerlessThreeStarBattle)

class PeerlessThreeStarBoxLogic : public PeerlessThreeStarBoxBase {
    void updateView() override { view->ListItem->update({arg.message}); }
};
LOGIC(PeerlessThreeStarBox)

class PeerlessThreeStarTotalLogic : public PeerlessThreeStarTotalBase {
    void updateView() override {
        auto won = GlobalFunc::addUp(arg.sweep.bonus);
        view->Text_cost3Num->setString(take(won, 3));
        view->Text_cost6Num->setString(take(won, 6));
        view->ListView_total->update({won});
    }
    static int take(std::vector<BonusEntry>& won, int currency) {
        const auto found =
            std::ranges::find_if(won, [&](auto& one) { return one.bonusType == TagEnum::CURRENCY && one.bonusId == currency; });
        if (found == won.end()) return 0;
        const int count = found->bonusCount;
        won.erase(found);
        return count;
    }
    void onButton_yesClick() override {
        const auto closed = arg.closed;
        close();
        if (closed) closed();
    }
};
LOGIC(PeerlessThreeStarTotal)
