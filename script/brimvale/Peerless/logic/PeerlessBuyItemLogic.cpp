#include "Item.ui.h"
#include "PeerlessBuyItem.ui.h"
#include "Price.ui.h"
#include "brimvale/global/model/Payment.h"
#include "profile/Profile_Kingdom.h"

class PeerlessBuyItemLogic : public PeerlessBuyItemBase {
    void setView() override {
        on(g_signal_ON_DATE_UPDATE_KINGDOM_VIEW,
           [this] { l_profile->kingdom->getInfo().status >= Profile_Kingdom::FINISH_BONUS ? updateView() : close(); });
    }
    void updateView() override {
        const auto& run = l_profile->kingdom->getInfo();
        const BonusEntry& bonus = run.finishBonus;
        const bool isBought = run.status == Profile_Kingdom::FINISHED;
        view->Text_22->setString(run.curStar);
        view->Cost1->setString(run.showPrice);
        view->Node_price->update({Items::gold(run.realPrice)});
        view->ItemImg->update(
            {.type = bonus.bonusType, .id = bonus.bonusId, .count = bonus.bonusCount, .isshowname = bonus.bonusType != 0});
        l_lang->setString(view->Btn_buy, isBought ? "FundMainCell1Logic1" : "PeerlessBuyItem_Btn_buy");
        view->Btn_buy->setEnabled(!isBought);
    }
    void onBtn_buyClick() override {
        const auto after = arg._callback;
        const int price = l_profile->kingdom->getInfo().realPrice;
        close();
        pay(Items::gold(price), [] { send(CG_BUY_FINISH_BONUS{}); });
        if (after) after();
    }
    void onNode_BackClick() override {
        const auto after = arg._callback;
        close();
        if (after) after();
    }
};
LOGIC(PeerlessBuyItem)
