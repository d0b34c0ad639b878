#include <algorithm>

#include "BagSelectOnePopup.ui.h"
#include "Dropgroup.tables.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "brimvale/global/model/ItemInfo.h"
#include "brimvale/global/model/Items.h"

class BagSelectOnePopupLogic : public BagSelectOnePopupBase {
    Items choices;
    std::vector<ItemControl*> icons;
    int choice = 0;

    void updateView() override {
        choices = dropgroup_CharChooseBoxTemplateVO.getBonusInfo(arg.dropgroupid);
        icons.clear();
        view->Row_choices->removeAllChildren();
        for (int place = 0; place < std::ssize(choices); ++place) {
            choices[place].callback = [this, place] { choose(place); };
            icons.push_back(view->Row_choices->addChild(GlobalFunc::getItemView(choices[place])));
        }
        view->Button_take->setEnabled(!choices.empty());
        if (!choices.empty()) choose(std::min(choice, static_cast<int>(choices.size()) - 1));
    }

    void choose(int place) {
        choice = place;
        for (int i = 0; i < std::ssize(icons); ++i) icons[i]->Image_choose->setVisible(i == choice);
        const auto info = GlobalFunc::getItemInfo(choices[choice].type, choices[choice].id);
        view->Text_name->setString(info.itemname);
        view->Text_desc->setString(info.desc);
    }

    void onButton_takeClick() override {
        const auto callback = arg.callback;
        close();  // first: what follows may open the next dialog
        if (callback) callback(choice);
    }
};
LOGIC(BagSelectOnePopup)
