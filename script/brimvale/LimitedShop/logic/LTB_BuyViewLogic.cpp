#include "CounsellorListNone.ui.h"
#include "Globalyesorno.ui.h"
#include "Item.ui.h"
#include "LTB_BuyView.ui.h"
#include "LTB_Main.ui.h"
#include "LimitedBuy.tables.h"
#include "base/TagEnum.h"
#include "brimvale/global/model/ItemInfo.h"
#include "brimvale/shop/model/ShopFunc.h"
#include "mvc/instance/command/ListLoader.h"
#include "mvc/instance/model/cfg2profile/TableRow.h"
#include "profile/Profile_LimitedShop.h"

class LTB_BuyViewLogic : public LTB_BuyViewBase {
    void updateUI() override {
        const auto& sale = l_profile->limitedShop->getLimitedShopInfo();
        view->Points->update({sale.points});
        view->Node_none->setVisible(sale.items.empty());
        asynLoadListView(view->ListView_1, sale.items,
                         [](auto& item, int index) {
                             return create(LTB_ShopItem{{item.itemId, index, item.hasBought}});
                         },
                         {.columns = 2});
    }
};
LOGIC(LTB_BuyView)

class LTB_ShopItemLogic : public LTB_ShopItemBase {
    void updateView() override {
        const auto& goods = limitedBuy_LimitbuyShopItemTemplateVO;
        const int id = arg.good.id;
        const int type = goods.getBonusListBonusType0(id), thing = goods.getBonusListBonusId0(id);
        view->ProjectNode_1->update({.type = type, .id = thing, .count = static_cast<int64_t>(goods.getBonusListBonusCount0(id))});
        view->Text_4->setString(GlobalFunc::getItemInfo(type, thing).itemname);

        constexpr int full = 10;
        const double discount = goods.getDiscount(id);
        view->Text_zhekou->setVisible(discount != full);
        view->Row_before->setVisible(discount != full);
        view->Text_zhekou->setString(ShopFunc::discountText(discount));

        const std::string money = GlobalFunc::getItemInfo(TagEnum::CURRENCY, goods.getCurrencyType(id)).icon;
        for (auto* icon : {view->Image_20, view->Image_20_Copy}) icon->loadTexture(money);
        view->Text_YJnum->setString(goods.getOldPrice(id));
        strike(*view->Text_YJnum);
        view->Text_XJnum->setString(goods.getCurrentPrice(id));

        // Goods that this client doesn't know would be bought at a price that nobody has seen.
        view->Btn_buy->setVisible(!arg.good.hasBought && !goods.getRowData(id).isEmpty());
        view->Img_meile->setVisible(arg.good.hasBought);
    }
    void strike(const ui::Text& price) {
        const ui::Size size = price.getContentSize();
        view->Img_HongXian->setContentSize({size.width + 8, 2});
        view->Img_HongXian->setPosition(size.width / 2, size.height / 2);
    }

    void onBtn_buyClick() override {
        constexpr int gold = 1;
        const auto& goods = limitedBuy_LimitbuyShopItemTemplateVO;
        if (goods.getCurrencyType(arg.good.id) != gold) return buy(arg.good);
        const std::string question = l_lang->getText("GeneralShopCellLogic2", {goods.getCurrentPrice(arg.good.id)});
        open(Globalyesorno{.dis = question, .callback = [good = arg.good] { buy(good); }});
    }
    // The server only hears of the place, where something else may stand by now.
    static void buy(const SaleGood& good) {
        if (!LTBModel::isOnSale(good)) return alert("LTB_ShopItemLogic0");
        send(CG_BUY_LIMIT_SHOP_ITEM{good.index});
    }
};
LOGIC(LTB_ShopItem)
