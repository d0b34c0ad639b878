#include "GoodsCard.ui.h"
#include "brimvale/global/model/ItemInfo.h"
#include "brimvale/global/model/Payment.h"
#include "brimvale/shop/model/PriceOnButton.h"

class GoodsCardLogic : public GoodsCardBase {
    void updateView() override {
        view->Button_buy->setVisible(!arg.isSold && !arg.goods.empty());  // this client has no price for unknown goods
        if (arg.goods.empty()) return;
        GlobalFunc::showName(view->Text_name, arg.goods[0].type, arg.goods[0].id);
        view->Item_goods->update(arg.goods[0]);
        view->Text_note->setVisible(!arg.note.empty());
        view->Text_note->setString(arg.note);
        showOnButton(*view->Node_price, arg.price);
        view->Node_price->setVisible(!arg.isSold);
        view->Button_buy->setEnabled(arg.canBuy);
        view->Text_sold->setVisible(arg.isSold);
    }
    void onButton_buyClick() override {
        if (arg.buy) pay(arg.price, arg.buy);
    }
};
LOGIC(GoodsCard)
