#include <algorithm>

#include "CShopBuyConfirmView.ui.h"
#include "CShopMainView.ui.h"
#include "GlobalCount.ui.h"
#include "Item.tables.h"
#include "Price.ui.h"
#include "brimvale/enum/kQualityFontColor3b.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "brimvale/global/model/ItemInfo.h"
#include "brimvale/global/model/Payment.h"
#include "brimvale/shop/model/ShopFunc.h"
#include "network/item.h"
#include "profile/Profile_Role.h"

class CShopBuyConfirmViewLogic : public CShopBuyConfirmViewBase {
    int count = 1;

    void setView() override {
        on({g_signal_Property_change_number, GC_ITEM_UPDATE}, [this] { showOwn(); });
    }

    void updateView() override {
        const auto info = GlobalFunc::getItemInfo(arg.itemdata.type, arg.itemdata.id);
        view->Item_goods->update(arg.itemdata);
        view->Text_name->setString(info.itemname);
        view->Text_name->setTextColor(kQualityFontColor3b(info.qulity));
        const int left = arg.totalBuynum - arg.curBuynum;
        view->Text_limit->setVisible(arg.totalBuynum < Profile_CommonShop::unlimited);
        view->Text_limit->setString(l_lang->getText("CShopCellLogic0", {left}));
        view->Node_count->update({[this, left] { return std::min(left, ShopFunc::affordable(arg.costdata)); },
                                  [this](int chosen) {
                                      count = chosen;
                                      showOwn();
                                  }});
    }

    void showOwn() {
        const int id = arg.itemdata.id;
        const std::string own = GlobalFunc::getBigNumberDec(ShopFunc::getItemCount(id, arg.itemdata.type));
        const double whole = arg.isSuiPian ? item_ItemTemplateVO.getComposeNeedCount(id) : 0;
        view->Text_own->setString(l_lang->getText(whole > 0 ? "CShopBuyConfirmViewLogic1" : "CShopBuyConfirmViewLogic0", {own, whole}));
        view->Node_price->update({ShopFunc::priceOf(arg.costdata, count)});
    }

    void onButton_yesClick() override {
        const Items price = ShopFunc::priceOf(arg.costdata, count);
        if (!canPay(price)) return;
        close();  // first: what follows may open the next dialog
        if (arg.callback) payNow(price, [this] { arg.callback(count); });
    }
};
LOGIC(CShopBuyConfirmView)
