#include "LTB_BuyView.ui.h"
#include "LTB_FuLi.ui.h"
#include "LTB_Main.ui.h"
#include "LTB_Recharge.ui.h"
#include "LimitedBuy.tables.h"
#include "brimvale/LimitedShop/model/LTBModel.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "profile/Profile_Common.h"
#include "profile/Profile_LimitedShop.h"

class LTB_MainLogic : public LTB_MainBase {
    struct Tab {
        ui::Button* button;
        ModuleControl* panel;
    };
    std::vector<Tab> tabs;
    int chosen = -1;
    bool hasNewGoods = false;

    void setView() override {
        tabs = {{view->Btn_Limit, view->Panel_goods}, {view->Btn_chongzhi, view->Panel_offer}, {view->Btn_Allfuli, view->Panel_presents}};
        on(g_signale_GC_LIMIT_BUY, [this] { showSale(); });
        on(g_signal_FuncWarnRefresh, [this](kHomeFuncWarnType kind) {
            if (kind == kHomeFuncWarnType::kLimitedShop) lookForNewGoods();
        });
        dot(view->Btn_Limit, [this] { return hasNewGoods; });
        dot(view->Btn_chongzhi, [] { return l_profile->limitedShop->checkLismitedChargeWarn(); });
        dot(view->Btn_Allfuli, [] { return Profile_LimitedShop::checkAllFuliWarn(); });
        choose(0);
    }
    void requestMsg() override { send(CG_REQUEST_LIMIT_BUY{}); }
    void destoryModule() override { l_profile->limitedShop->limitShopWarnShowed(); }

    void choose(int tab) {
        chosen = tab;
        for (int i = 0; i < std::ssize(tabs); ++i) {
            tabs[i].button->setEnabled(i != chosen);
            tabs[i].panel->setVisible(i == chosen);
        }
    }

    void showSale() {
        for (const Tab& tab : tabs) tab.panel->calls<SalePanel>()->updateUI();
        showSecondMoney();
        lookForNewGoods();
    }

    // What the last of the goods costs, unless that is gold, which always stands there.
    void showSecondMoney() {
        constexpr int gold = 1;
        view->Node_1->removeAllChildren();
        const auto& items = l_profile->limitedShop->getLimitedShopInfo().items;
        const int currency =
            items.empty() ? gold : static_cast<int>(limitedBuy_LimitbuyShopItemTemplateVO.getCurrencyType(items.back().itemId));
        if (currency == gold) return;
        if (auto* counter = LTBModel::addCurrencyNodeByType(currency)) view->Node_1->addChild(counter);
    }

    // They are announced once in a login, until the next thing happens.
    void lookForNewGoods() {
        hasNewGoods = Profile_LimitedShop::checkGoodsRefreshWarn();
        if (hasNewGoods) l_profile->common->LIMIT_BUY_SHOP_ITEM_REFRESH_BEENSHOW = true;
    }

    void onBtn_LimitClick() override {
        choose(0);
        l_profile->limitedShop->limitShopWarnShowed();
    }
    void onBtn_chongzhiClick() override { choose(1); }
    void onBtn_AllfuliClick() override { choose(2); }
};
LOGIC(LTB_Main)

class SalePointsLogic : public SalePointsBase {
    void updateView() override {
        view->Bar1->setPercent(arg.points);
        view->BarNumber->setString(arg.points);
    }
};
LOGIC(SalePoints)
