#include <algorithm>

#include "QuestRow.ui.h"
#include "Rewards.ui.h"
#include "brimvale/global/model/GlobalFunc.h"

class QuestRowLogic : public QuestRowBase {
    bool isReady() const { return arg.have >= arg.need; }

    void updateView() override {
        constexpr float margin = 16;
        const float height = view->getContentSize().height;
        view->setContentSize({arg.width, height});
        view->Image_1->setContentSize({arg.width, height});
        view->Image_1->setPosition(arg.width / 2, height / 2);
        view->Row_all->setContentSize({arg.width - 2 * margin, height});
        view->Row_all->setPosition(margin, height / 2);

        view->Text_what->setString(arg.text);
        view->Text_have->setVisible(arg.need > 0);
        view->Text_have->setString(l_lang->getText(
            "QuestRowLogic0", {GlobalFunc::getBigNumberDec(std::min(arg.have, arg.need)), GlobalFunc::getBigNumberDec(arg.need)}));
        view->Row_rewards->update({arg.rewards});
        view->Img_taken->setVisible(arg.isTaken);
        view->Button_get->setVisible(!arg.isTaken && (isReady() || arg.go || !arg.isOpen));
        view->Button_get->setEnabled(arg.isOpen);
        view->Button_get->setString(l_lang->getText(!arg.isOpen ? "CwarQuestCellLogic0" : isReady() ? "ActGMMainCellLogic8" : "ActGMMainCellLogic9"));
    }

    void onButton_getClick() override {
        if (isReady() && !arg.answer.empty()) rest(view->Button_get, arg.answer);
        const auto act = isReady() ? arg.take : arg.go;  // it may fill the row anew
        if (act) act();
    }
};
LOGIC(QuestRow)
