/*
 * Asks how many of some goods the player wants, for a purchase or for a festival exchange. It
 * shows the goods, what is left of the limit and the total price, which follows the number chosen.
 * It sends nothing itself: the number goes to arg.callback after the dialog has closed. The flag
 * isFestivalAct changes the wording as well as the way the limit is worked out.
 */
#include <algorithm>
#include <climits>

#include "GlobalCount.ui.h"
#include "Price.ui.h"
#include "Rewards.ui.h"
#include "ShopBuyActiveView.ui.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "brimvale/global/model/ItemInfo.h"
#include "profile/ItemCount.h"
#include "profile/Profile_Wing.h"

class ShopBuyActiveViewLogic : public ShopBuyActiveViewBase {
    int count = 1;

    void updateView() override {
        const bool isOne = arg.goods.size() == 1, isExchange = arg.isFestivalAct;
        view->Title->setString(l_lang->getText(isExchange ? "ShopBuyActiveViewLogic3" : "ShopBuyActiveView_Title"));
        view->buy_icon->update({arg.goods});
        // Name, amount owned and description describe a single thing, so a bundle shows just its
        // icons.
        view->Node_one->setVisible(isOne);
        view->Text_desc->setVisible(isOne && !isExchange);
        if (isOne) showGoods(arg.goods.front());

        view->Text_6_Copy->setString(l_lang->getText(isExchange     ? "ShopBuyActiveViewLogic2"
                                                     : arg.isPerson ? "ShopBuyActiveViewLogic1"
                                                                    : "ShopBuyActiveViewLogic0"));
        view->canBuyCnt->setString(isExchange ? std::to_string(left()) : formatText("%d/%d", {arg.cur, arg.max}));
        view->Row_price->setVisible(!isExchange && !arg.price.empty());
        view->btnBuy->setString(l_lang->getText(isExchange ? "ActjeDHMainCellLogic0" : "ActGMMainCellLogic11"));
        view->btnBuy->setEnabled(left() > 0);
        // The limit is handed over as a function, so it can be worked out afresh from what the
        // player owns at that moment.
        view->buyCnt->update({[this] { return std::min(left(), affordable()); }, [this](int chosen) { choose(chosen); }});
    }

    void showGoods(const Item& goods) {
        constexpr int heroFlag = 15;
        // Type 15 is looked up among the wings by arg.templateId, not counted as an item by the id
        // of the goods.
        const int64_t own =
            goods.type == heroFlag ? l_profile->wing->checkHasWingById(arg.templateId) : ShopFunc::getItemCount(goods.id, goods.type);
        GlobalFunc::showName(view->itemName, goods.type, goods.id);
        view->curCnt->setString(l_lang->getText("CShopBuyConfirmViewLogic0", {GlobalFunc::getBigNumberDec(own)}));
        view->Text_desc->setString(GlobalFunc::getItemInfo(goods.type, goods.id).desc);
    }

    int left() const {
        // In an exchange with max 5, targetValue 10 and cur 7, 3 are left. In a purchase with max
        // 5 and cur 7, the -2 becomes 0, which disables the button. The 64-bit subtraction can't
        // overflow.
        const int64_t most =
            arg.isFestivalAct ? std::min<int64_t>(arg.max, int64_t{arg.targetValue} - arg.cur) : int64_t{arg.max} - arg.cur;
        return static_cast<int>(std::clamp<int64_t>(most, 0, INT_MAX));
    }
    int affordable() const {
        int64_t most = INT_MAX;
        if (!arg.isFestivalAct)
            for (const Item& cost : arg.price)
                if (cost.count > 0) most = std::min(most, ShopFunc::getItemCount(cost.id, cost.type) / cost.count);
        return static_cast<int>(most);
    }

    void choose(int chosen) {
        count = chosen;
        // Starts from the price of one each time; multiplying the last total would make 3 and then
        // 2 cost six times as much.
        Items all = arg.price;
        for (Item& cost : all) cost.count *= count;
        view->Text_11_Copy->update({all});
    }

    void onBtnBuyClick() override {
        // Callback and number are copied out, since neither member may be relied on after close().
        const auto callback = arg.callback;
        const int chosen = count;
        close();  // first: what follows may open the next dialog
        if (callback) callback(chosen);
    }
};
LOGIC(ShopBuyActiveView)
