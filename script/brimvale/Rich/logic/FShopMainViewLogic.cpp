#include "BaguaMain.ui.h"
#include "Item.ui.h"
#include "Price.ui.h"
#include "Rich.tables.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "brimvale/global/model/ItemInfo.h"
#include "brimvale/global/model/Payment.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_Bagua.h"

class FShopMainViewLogic : public FShopMainViewBase {
    void updateView() override {
        asynLoadListView(view->List_goods, rich_RichChooseCardShopTemplateVO.getKeyList(),
                         [](int64_t goods) { return create(FShopRow{static_cast<int>(goods)}); });
    }
};
LOGIC(FShopMainView)

class FShopRowLogic : public FShopRowBase {
    void setView() override {
        on(GC_RICH_CHOOSE_CARD_INFO, [this] { showLeft(); });
    }
    void updateView() override {
        const auto& shop = rich_RichChooseCardShopTemplateVO;
        const int type = static_cast<int>(shop.getBonusType(arg.goods)), id = static_cast<int>(shop.getBonusId(arg.goods));
        view->Item_goods->update({.type = type, .id = id, .count = static_cast<int64_t>(shop.getBonusCount(arg.goods))});
        GlobalFunc::showName(view->Text_name, type, id);
        view->Price_goods->update({costs()});
        showLeft();
    }
    Items costs() const { return rich_RichChooseCardShopTemplateVO.getCosts(arg.goods); }
    void showLeft() {
        const int left = static_cast<int>(rich_RichChooseCardShopTemplateVO.getBuyCount(arg.goods)) -
                         l_profile->bagua->getBaGuaShopBuyItemCount(arg.goods);
        view->Text_left->setString(l_lang->getText("ActGMMainCellLogic4", {left}));
        view->Button_buy->setEnabled(left > 0);
    }
    void onButton_buyClick() override {
        pay(costs(), [goods = arg.goods] { Profile_Bagua::requireShopBuy(goods, 1); });
    }
};
LOGIC(FShopRow)
