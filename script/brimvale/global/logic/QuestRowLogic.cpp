#include <algorithm>

#include "QuestRow.ui.h"
#include "Rewards.ui.h"
#include "base/theme/Styles.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "brimvale/global/model/RowWidth.h"

class QuestRowLogic : public QuestRowBase {
    bool isReady() const { return arg.have >= arg.need; }

    void updateView() override {
        fitWidth(*view, arg.width);
        view->Text_what->setString(arg.text);
        view->Text_have->setVisible(arg.need > 0);
        view->Text_have->setString(l_lang->getText(
            "QuestRowLogic0", {GlobalFunc::getBigNumberDec(std::min(arg.have, arg.need)), GlobalFunc::getBigNumberDec(arg.need)}));
        view->Row_rewards->update({arg.rewards});
        fitText();
        view->Img_taken->setVisible(arg.isTaken);
        showButton();
        view->Img_way->setVisible(!arg.isTaken && !view->Button_get->isVisible() && arg.need > 1);
        GlobalFunc::setPart(view->Bar_have, arg.have, arg.need);
    }

    // The text has the room that rewards and button leave.
    void fitText() {
        constexpr float gaps = 2 * 18;
        const auto width = [](const ui::Node* node) { return node->getContentSize().width; };
        view->Text_what->setContentSize({width(view->Row_all) - width(view->Row_rewards) - width(view->Panel_state) - gaps, 0});
    }

    // What can be taken glows.
    void showButton() {
        view->Button_get->setVisible(!arg.isTaken && (isReady() || arg.go || !arg.isOpen));
        redress(*view->Button_get, isReady() && arg.isOpen ? "small_golden" : "small");
        view->Button_get->setEnabled(arg.isOpen);
        view->Button_get->setString(caption());
    }

    std::string caption() const {
        if (arg.isOpen) return l_lang->getText(isReady() ? "ActGMMainCellLogic8" : "ActGMMainCellLogic9");
        return arg.opensAt ? l_lang->getText("ActGMMainCellLogic1", {arg.opensAt}) : l_lang->getText("CwarQuestCellLogic0");
    }

    void onButton_getClick() override {
        if (isReady() && !arg.answer.empty()) rest(view->Button_get, arg.answer);
        const auto act = isReady() ? arg.take : arg.go;  // it may fill the row anew
        if (act) act();
    }
};
LOGIC(QuestRow)
