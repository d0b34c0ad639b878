#include "Babel.tables.h"
#include "BabelJNMJ.ui.h"

class BabelJNMJLogic : public BabelJNMJBase {
    void updateView() override {
        view->Text_choice->setString(l_lang->getText("BabelJNMJLogic0", {arg.key}));
        view->Text_report->setString(babel_TowerChooseBubbleTemplateVO.getDetailBubble(arg.id));
    }
    void onBtn_closeClick() override { close(); }
};
LOGIC(BabelJNMJ)
