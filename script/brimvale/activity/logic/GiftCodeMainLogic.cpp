/*
 * Sends the typed gift code to the server without its surrounding blanks; if nothing is left, it
 * alerts the player instead.
 */
#include "GiftCodeMain.ui.h"
#include "base/util/StringUtil.h"
#include "network/activity.h"
#include "network/item.h"

class GiftCodeMainLogic : public GiftCodeMainBase {
    void onBtn_takeClick() override {
        const std::string code = StringUtil::trim(view->Text_code->getString());
        if (code.empty()) return alert("GiftCodeMainLogic0");
        send(CG_EXCHANGE_GIFT{code});
        rest(view->Btn_take, GC_GAIN_ITEM_POPUP);
    }
};
LOGIC(GiftCodeMain)
