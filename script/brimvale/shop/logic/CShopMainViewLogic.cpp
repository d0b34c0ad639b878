#include "CShopMainView.ui.h"
#include "GlobalTab.ui.h"
#include "ShopStall.ui.h"
#include "base/TagEnum.h"
#include "mvc/instance/ModuleConfig.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_CommonShop.h"

class CShopMainViewLogic : public CShopMainViewBase {
    int tab = 1;

    void setView() override {
        view->Node_stall->update({62005});
        on(g_signal_REFLASH_CSHOP_WARN, [this] { showGoods(); });
    }

    void updateView() override {
        view->Title->setString(Profile_CommonShop::getShopTitle(arg.shopType));
        view->Tabs->update({Profile_CommonShop::getShopTapsData(arg.shopType), [this](int chosen) { choose(chosen); }, tab,
                            [this](int page) { return l_profile->commonshop->hasNews(arg.shopType, page); }});
        showMoney();
        showGoods();
        send(CG_BATTLE_SHOP_INFO{arg.shopType});  // ranks and levels decide what is on sale
    }

    void showMoney() {
        view->Row_money->removeAllChildren();
        for (const auto& [id, cost] : Profile_CommonShop::getAllCostTypeByShopType(arg.shopType)) {
            const std::string counter = "IcoCapita" + std::to_string(id);
            if (cost.type == TagEnum::CURRENCY && findModule(counter)) view->Row_money->addChild(create(counter));
        }
    }

    void showGoods() {
        asynLoadListView(view->ListView_goods, l_profile->commonshop->getGoods(arg.shopType, tab),
                         [this](int goodsId) {
                             return create(CShopCell{arg.shopType, goodsId});
                         },
                         {.columns = 4});
    }

    void choose(int chosen) {
        tab = chosen;
        view->ListView_goods->jumpToTop();
        showGoods();
    }
};
LOGIC(CShopMainView)
