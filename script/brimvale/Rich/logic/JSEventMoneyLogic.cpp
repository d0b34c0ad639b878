#include "Encounter.ui.h"
#include "Rewards.ui.h"
#include "Rich.tables.h"

class JSEventMoneyLogic : public JSEventMoneyBase {
    static constexpr int take = 0;

    bool isReady() const { return !arg.event.eventParam.empty() && arg.event.eventParam[0] == 1; }

    void updateView() override {
        const auto& offers = rich_RichDiscoverChargeTemplateVO;
        const int offer = arg.event.eventTempId;
        view->Text_ItemDec->setString(l_lang->getText("JSEventMoneyLogic0", {offers.getMoney(offer)}));
        view->ListView_CZ->update({offers.getBonuses(offer)});
        view->Node_foot->update({arg.event, [this](auto& event) { view->update({event}); }});
        const bool isDone = arg.event.eventStatus != 0;
        l_lang->setString(view->Button_Buy, isDone ? "ChkinHaohuaLogic0" : isReady() ? "ActGMMainCellLogic8" : "DinnerscenceLogic5");
        view->Button_Buy->setEnabled(!isDone);
        view->Node_foot->Button_delete->setEnabled(!isReady());
    }

    void onButton_BuyClick() override {
        if (isReady()) {
            view->Node_foot->logic->operate(take);
            return rest(view->Button_Buy, GC_RICH_DISCOVER_EVENT_UPDATE);
        }
        open("VipMainView");
        close();
        close("JSMain");
    }
};
LOGIC(JSEventMoney)
