#include "CShopMainView.ui.h"
#include "Item.ui.h"
#include "brimvale/global/model/ItemInfo.h"
#include "brimvale/shop/model/PriceOnButton.h"
#include "brimvale/shop/model/ShopFunc.h"
#include "profile/Profile_CommonShop.h"
#include "profile/Profile_Role.h"

class CShopCellLogic : public CShopCellBase {
    void setView() override {
        on({GC_BATTLE_SHOP_UPDATE, g_signal_Property_change_number}, [this] { refresh(); });
    }

    void updateView() override {
        const auto [type, id, count] = Profile_CommonShop::getItemsByshopItemId(arg.shopType, arg.goodsId);
        view->ProjectNode_1->update({.type = type, .id = id, .count = static_cast<int64_t>(count)});
        view->Text_name->setString(GlobalFunc::getItemInfo(type, id).itemname);
        refresh();
    }

    void refresh() {
        showOnButton(*view->Node_price, ShopFunc::priceOf(Profile_CommonShop::getItemCostByShopItemId(arg.shopType, arg.goodsId)));
        const auto condition = Profile_CommonShop::checkIsCanBuy(arg.shopType, arg.goodsId);
        const int limit = Profile_CommonShop::getItemCanBuyNum(arg.shopType, arg.goodsId);
        const auto* bought = l_profile->commonshop->getShopItemBuyInfo(arg.shopType, arg.goodsId);
        const int left = limit - (bought ? bought->curCount : 0);
        const std::string rest = limit < Profile_CommonShop::unlimited ? l_lang->getText("CShopCellLogic0", {left}) : "";
        view->Text_limit->setString(condition.passes ? rest : condition.message);
        view->Btn_buy->setEnabled(condition.passes && left > 0 && (!bought || bought->canBuy));
    }

    void onBtn_buyClick() override { ShopFunc::askHowMany(arg.shopType, arg.goodsId); }
};
LOGIC(CShopCell)
