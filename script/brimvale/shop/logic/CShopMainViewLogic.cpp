#include "CShopMainView.ui.h"
#include "GlobalTab.ui.h"
#include "base/Services.h"
#include "base/TagEnum.h"
#include "mvc/instance/ModuleConfig.h"
#include "profile/Profile.h"
#include "profile/Profile_CommonShop.h"

class CShopMainViewLogic : public CShopMainViewBase {
    int tab = 1;

    void setView() override {
        on(g_signal_REFLASH_CSHOP_WARN, [this] { showGoods(); });
    }

    void updateView() override {
        view->Text_title->setString(Profile_CommonShop::getShopTitle(arg.shopType));
        showMoney();
        showGoods();
        l_profile->commonshop->getShopDataByType(arg.shopType);
    }

    void showMoney() {
        view->Row_money->removeAllChildren();
        for (const auto& [id, cost] : Profile_CommonShop::getAllCostTypeByShopType(arg.shopType)) {
            const std::string counter = "IcoCapita" + std::to_string(id);
            if (cost.type == TagEnum::CURRENCY && findModule(counter)) view->Row_money->addChild(create(counter));
        }
    }

    void showGoods() {
        showTabs();
        view->ListView_goods->removeAllItems();
        const auto* shop = l_profile->commonshop->getShopDataByShopType(arg.shopType);
        if (!shop) return;
        auto* goods = new ui::Box(ui::Box::grid, 10, 2);
        for (const ShopBuyInfo& each : shop->buyInfoList)
            if (Profile_CommonShop::getItemTapsIndex(arg.shopType, each.goodsId) == tab)
                goods->addChild(create(CShopCell{arg.shopType, each.goodsId}));
        view->ListView_goods->pushBackCustomItem(goods);
    }

    void showTabs() {
        view->Row_taps->removeAllChildren();
        int place = 0;
        for (const std::string& name : Profile_CommonShop::getShopTapsData(arg.shopType)) {
            ++place;
            view->Row_taps->addChild(create(GlobalTab{name, place == tab, [this, place] { choose(place); }}));
        }
    }
    void choose(int place) {
        tab = place;
        showGoods();
    }
};
LOGIC(CShopMainView)
