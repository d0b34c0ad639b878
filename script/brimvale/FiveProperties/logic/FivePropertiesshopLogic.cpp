#include "CShopBuyConfirmView.ui.h"
#include "FivePropertiesshop.ui.h"
#include "Item.ui.h"
#include "Property.tables.h"
#include "ShopStall.ui.h"
#include "base/theme/Palette.h"
#include "base/util/BigNumber.h"
#include "base/util/Records.h"
#include "brimvale/FiveProperties/model/FivePropertiesFunc.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "brimvale/global/model/ItemInfo.h"
#include "brimvale/shop/model/PriceOnButton.h"
#include "brimvale/shop/model/ShopFunc.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_BaguaZhen.h"

class FivePropertiesshopLogic : public FivePropertiesshopBase {
    void setView() override {
        view->Node_stall->update({62009});
        on({g_signal_bagauzhen_shopdata_back, g_signal_five_properties_databack}, [this] { updateView(); });
        on(GC_WXGB_BUYGOOD_RESPOND, [this] { requestMsg(); });
    }
    void requestMsg() override { send(CG_WXBG_BUYGOOD_OPEN{}); }

    void updateView() override {
        const int difficulty = std::max(l_profile->baguazhen->getPanelInfo().difficulty, 1);
        view->Title->setString(l_lang->getText("FivePropertiesshopLogic7", {FivePropertiesFunc::nameOf(difficulty)}));
        asynLoadListView(view->ListView_1, property_WxbgShopTemplateVO.keysWith("difficulty", difficulty),
                         [](int64_t goods) { return create(FivePropertiesshopitem{static_cast<int>(goods)}); }, {.columns = 3});
    }
};
LOGIC(FivePropertiesshop)

class FivePropertiesshopitemLogic : public FivePropertiesshopitemBase {
    const Property_WxbgShopTemplateVO& rows = property_WxbgShopTemplateVO;

    Item goods() const { return Items(rows.getGoodType(arg.goods), rows.getGoodId(arg.goods), rows.getGoodCount(arg.goods)).front(); }
    std::vector<Profile_CommonShop::Cost> price() const {
        return {{{static_cast<int>(rows.getCurrenyType(arg.goods)), static_cast<int>(rows.getCurrenyId(arg.goods)),
                  rows.getCurrenyCount(arg.goods)}}};
    }
    int limit() const { return static_cast<int>(rows.getLimitTimes(arg.goods)); }
    // The server counts by thing, whichever difficulty's shop has sold it.
    int bought() const {
        const auto* use = findBy(l_profile->baguazhen->getShopData().itemUseInfo, &GoodsUse::itemIndex, rows.getGoodId(arg.goods));
        return use ? use->itemUseNum : 0;
    }

    void updateView() override {
        view->Panel_itemIcon->update(goods());
        GlobalFunc::showName(view->Text_ItemName, goods().type, goods().id);
        showOnButton(*view->Node_price, ShopFunc::priceOf(price()));
        view->Text_count->setString(l_lang->getText("CShopCellLogic0", {limit() - bought()}));
        if (bought() >= limit()) view->Text_count->setTextColor(palette::red);
        view->Button_select->setEnabled(bought() < limit());
        constexpr int full = 10;  // tenths of the price
        const bool isReduced = rows.getSale(arg.goods) != full;
        view->Text_num2->setVisible(isReduced);
        view->Text_num2->setString(
            l_lang->getText("FivePropertiesshopitemLogic0", {GlobalFunc::getBigNumberDec(rows.getNoSaleCount(arg.goods))}));
        view->Text_14->setVisible(isReduced);
        view->Text_14->setString(ShopFunc::discountText(rows.getSale(arg.goods)));
    }
    void onButton_selectClick() override {
        if (l_profile->baguazhen->getStatus().status == Profile_BaguaZhen::closed) return alert("HomeMainViewLogic0");
        open(CShopBuyConfirmView{.itemdata = goods(),
                                 .totalBuynum = limit(),
                                 .curBuynum = bought(),
                                 .costdata = price(),
                                 .callback = [goods = arg.goods](int count) {
                                     send(CG_WXBG_BUYGOOD{goods, count});
                                 }});
    }
};
LOGIC(FivePropertiesshopitem)
