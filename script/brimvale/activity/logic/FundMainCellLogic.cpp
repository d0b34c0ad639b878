/*
 * Shows two funds on two tabs, a personal one that is bought and one whose rewards depend on how
 * many have bought it. The main cell keeps the chosen tab and tells its page to showContent, at
 * each choice and again after a bonus has been collected. Both pages list their rows through
 * showBonuses, and each row is a FundCell1 that works out its own state and sends its own claim.
 * The second page first asks the server for the count and builds its list when that arrives.
 */
#include "FundMainCell.ui.h"
#include "GlobalTab.ui.h"
#include "Globalyesorno.ui.h"
#include "Item.ui.h"
#include "Price.ui.h"
#include "base/effect/EffectManager.h"
#include "base/widget/LabelAtlas.h"
#include "brimvale/enum/kConstantsNumberType.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "brimvale/global/model/ItemInfo.h"
#include "brimvale/global/model/NumberLabel.h"
#include "brimvale/global/model/Payment.h"
#include "mvc/instance/command/ListLoader.h"
#include "network/activity.h"
#include "profile/Profile_Activity.h"
#include "profile/Profile_Common.h"
#include "profile/Profile_Role.h"

class FundMainCellLogic : public FundMainCellBase {
    // Counts from 1, as the tabs do, and is kept so that a redraw stays on the tab the player
    // chose.
    int chosen = 1;

    void setView() override {
        on(g_signal_GetFundBonusSucc, [this] { page()->showContent(); });
        const auto hasNews = [](int tab) {
            const auto& fund = *l_profile->activity;
            return tab == 1 ? fund.isShowSingleFoundationWarn() : fund.isShowQuanMinFoundationWarn();
        };
        view->Tabs->update({{l_lang->getText("FundMainCell_Button_kaifujijin"), l_lang->getText("FundMainCell_Button_quanminfuli")},
                            [this](int tab) { choose(tab); },
                            chosen,
                            hasNews});
    }
    void updateView() override { choose(chosen); }

    ActFundPage* page() const {
        ModuleControl* pages[] = {view->ProjectNode_gerenjiangli, view->ProjectNode_quanfujiangli};
        // Tab 2 takes index 1. The page is reached through ActFundPage, so the callers needn't
        // know which of the two it is.
        return pages[chosen - 1]->calls<ActFundPage>();
    }
    void choose(int tab) {
        // Must be set before page() is called below, or the content of the tab just left would be
        // refreshed.
        chosen = tab;
        view->ProjectNode_gerenjiangli->setVisible(tab == 1);
        view->ProjectNode_quanfujiangli->setVisible(tab == 2);
        page()->showContent();
    }

    void onImage_wenhaoClick() override { help({"FundMainCellLogic0", "FundMainCellLogic1", "FundMainCellLogic2"}); }
};
LOGIC(FundMainCell)

static void showBonuses(ui::ListView* list, int type) {
    asynLoadListView(list, ActivityModel::getFundBonusListByType(type),
                     [](auto& row) {
                         auto* cell = ModuleControl::create(FundCell1::module);
                         cell->init(Argument(FundCell1{row}));
                         return cell;
                     },
                     {.columns = 2});
}

class FundMainCell1Logic : public FundMainCell1Base {
    static int constant(int key) { return l_profile->common->numberConstantValue(key); }
    static int neededVip() { return constant(kConstantsNumberType::FOUNDATION_VIP); }
    static Items price() { return Items::gold(constant(kConstantsNumberType::FOUNDATION_COST)); }

    void setView() override {
        // Redrawing the offer is enough, because the rows in the list listen to the same signal
        // themselves.
        on(g_signal_Property_change_number, [this] { showOffer(); });
        const ui::Size size = view->Image_jinyuanbao->getContentSize();
        // Added here and not in showContent, which runs at each choice of the tab and would stack
        // up another effect each time.
        view->Image_jinyuanbao->addChild(EffectManager("30").play(1, 8).node.get(), 100)->setPosition(size.width / 2, size.height / 2);
    }

    void showContent() override {
        showOffer();
        showBonuses(view->ListView_liebiaorongqi, ActivityModel::FundBonusRow::personal);
    }

    void showOffer() {
        const bool isBought = l_profile->role->haveFundBought(), isVip = l_profile->role->getVip() >= neededVip();
        view->Text_VIP2->setString(l_lang->getText("chongzhiVIP", {neededVip()}));
        // The VIP hint is for those it still holds back: it goes once the level is reached or the
        // fund is bought.
        view->Image_103->setVisible(!isBought && !isVip);
        view->Node_price->setVisible(!isBought);
        view->Node_price->update({price()});
        view->Button_goumai->setString(l_lang->getText(isBought ? "FundMainCell1Logic1" : "FundMainCell1_Button_goumai"));
        view->Button_goumai->setEnabled(!isBought && isVip);
    }

    void onButton_goumaiClick() override {
        if (l_profile->role->getVip() < neededVip()) return alert("FundMainCell1Logic2");
        if (!canPay(price())) return;
        // The callback keeps its own copy of the price, so what is paid after the confirmation is
        // what was worked out at the tap. The order for the fund is sent from within payNow, not
        // before it.
        open(Globalyesorno{.dis = l_lang->getText("ActGMMainCellLogic10", {price().front().count}),
                           .callback = [price = price()] { payNow(price, [] { send(CG_BUY_FOUNDATION{}); }); }});
    }
};
LOGIC(FundMainCell1)

class FundMainCell2Logic : public FundMainCell2Base {
    void setView() override {
        on(g_signal_GetFundServerCount, [this](int count) { showCount(count); });
    }
    // Nothing is drawn yet: the digits and the list follow in showCount.
    void showContent() override { send(CG_FOUNDATION_SERVER_COUNT{}); }

    void showCount(int count) {
        count = std::max(0, count);
        // One number for each panel, with leading zeros: 57 gives 0, 0, 5, 7. The first place
        // takes all the thousands, so 12345 gives 12, 3, 4, 5.
        const int digits[] = {count / 1000, count / 100 % 10, count / 10 % 10, count % 10};
        for (int place = 0; place < 4; ++place) refill(view->Panel_num[place], createLabelAtlas(digits[place]));
        showBonuses(view->ListView_liebiaorongqi, ActivityModel::FundBonusRow::ofAll);
    }
};
LOGIC(FundMainCell2)

class FundCell1Logic : public FundCell1Base {
    void setView() override {
        on(g_signal_Property_change_number, [this] { updateView(); });  // the fund is bought, or the level reached
    }
    void updateView() override {
        const auto& row = arg.row;
        const bool isPersonal = row.type == ActivityModel::FundBonusRow::personal, isTaken = l_profile->activity->hasGetBonus(row.id);
        view->Panel_item->update({.type = row.bonusType, .id = row.bonusId, .count = row.bonusCount});
        view->Text_wupinming->setString(GlobalFunc::getItemInfo(row.bonusType, row.bonusId).itemname);
        view->Text_tiaojian->setString(l_lang->getText(isPersonal ? "ActGMMainCellLogic1" : "FundCell1Logic1", {row.condition}));
        view->Btn_get->setVisible(!isTaken);
        // A personal row needs the fund bought and the level reached; a row for all compares the
        // number of purchases instead, so a condition of 50 is met from 50 on, whether or not this
        // player has bought.
        view->Btn_get->setEnabled(isPersonal ? l_profile->role->haveFundBought() && l_profile->role->getLevel() >= row.condition
                                             : l_profile->activity->getFundBuyNum() >= row.condition);
        view->Image_yiling->setVisible(isTaken);
    }
    void onBtn_getClick() override {
        // The row isn't marked as taken here; hasGetBonus decides that at the next redraw.
        send(CG_FOUNDATION_GET_BONUS{arg.row.id});
        rest(view->Btn_get, GC_FOUNDATION_GET_BONUS);
    }
};
LOGIC(FundCell1)

class FundTwoCellLogic : public FundTwoCellBase {
    void updateView() override {
        // Holds a pair of rows; with a single one, as at the end of an odd list, the right half is
        // hidden. Without rows, cell1 is left as it was.
        view->cell2->setVisible(arg.rows.size() == 2);
        if (!arg.rows.empty()) view->cell1->update({arg.rows[0]});
        if (arg.rows.size() == 2) view->cell2->update({arg.rows[1]});
    }
};
LOGIC(FundTwoCell)
