#include "FightRow.ui.h"
#include "base/util/CommonUtil.h"
#include "brimvale/global/model/ServerLabel.h"

class FightRowLogic : public FightRowBase {
    void updateView() override {
        view->Text_time->setString(CommonUtil::timeStampConvertToDate(arg.time));
        view->Text_what->setString(arg.text);
        if (arg.serverId) showServerName(view->Text_server, arg.serverId);
        l_lang->setString(view->Text_result, arg.hasWon ? "FightRowLogic1" : "FightRowLogic0");
    }
};
LOGIC(FightRow)
