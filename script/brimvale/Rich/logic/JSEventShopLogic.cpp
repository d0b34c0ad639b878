#include "Encounter.ui.h"
#include "Item.ui.h"
#include "Price.ui.h"
#include "Rich.tables.h"
#include "brimvale/enum/kConstantsNumberType.h"
#include "brimvale/global/model/ItemInfo.h"
#include "brimvale/global/model/Payment.h"
#include "network/login.h"
#include "network/system.h"
#include "profile/Profile_Common.h"

class JSEventShopLogic : public JSEventShopBase {
    enum Operation { NOTHING, BUY, REFRESH };
    Operation asked = NOTHING;  // and not answered yet
    bool hasBought = false;     // one thing is all that he sells

    static Items refreshCost() {
        return Items::gold(l_profile->common->numberConstantValue(kConstantsNumberType::RICH_DISCOVER_SHOP_REFRESH_COST));
    }
    Items price() const { return Items::gold(static_cast<int64_t>(rich_RichDiscoverShopTemplateVO.getTruePrice(arg.event.eventTempId))); }

    void setView() override {
        on({GC_FAILED_MSG, GC_LOGIC_OPERATE_FAIL, GC_LOGIN_NOTIC_FINISHED}, [this] { asked = NOTHING; });
    }
    void updateView() override {
        view->Node_foot->update({arg.event, [this](auto& event) {
                                     hasBought = hasBought || std::exchange(asked, NOTHING) == BUY;
                                     view->update({event});
                                     rest(view->Button_Refresh);
                                 }});
        const auto& offers = rich_RichDiscoverShopTemplateVO;
        const int offer = arg.event.eventTempId;
        const Item thing = Items(offers.getBonusType(offer), offers.getBonusId(offer), offers.getBonusCount(offer)).front();
        view->Panel_item->update(thing);
        GlobalFunc::showName(view->Text_ItemName, thing.type, thing.id);
        view->Text_cost1Num->setString(l_lang->getText("JSEventShopLogic0", {offers.getShowPrice(offer)}));
        view->Text_CostNum->update({price()});
        view->Text_BuyNum->setString(l_lang->getText("JSEventShopLogic1", {offers.getScore(offer)}));
        view->Text_shuaxinNum->update({refreshCost()});
        const bool isThere = arg.event.eventStatus == 0 && !hasBought;
        view->Button_Buy->setEnabled(isThere && thing.type);  // this client has no price for unknown goods
        view->Button_Refresh->setEnabled(isThere);
    }

    void ask(ui::Button* button, const Items& costs, Operation what) {
        pay(costs, {GC_RICH_DISCOVER_EVENT_UPDATE, button}, [this, what, offer = arg.event.eventTempId, held = ui::Weak<ui::Node>(view)] {
            if (!held) return;
            if (arg.event.eventTempId != offer) return alert("LTB_ShopItemLogic0");  // the request names the trader, not his goods
            asked = what;
            view->Node_foot->logic->operate(what);
        });
    }
    void onButton_BuyClick() override { ask(view->Button_Buy, price(), BUY); }
    void onButton_RefreshClick() override { ask(view->Button_Refresh, refreshCost(), REFRESH); }
};
LOGIC(JSEventShop)
