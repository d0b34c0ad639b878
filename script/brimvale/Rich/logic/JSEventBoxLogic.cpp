#include <array>

#include "Encounter.ui.h"
#include "Price.ui.h"
#include "Rich.tables.h"
#include "brimvale/global/model/Payment.h"
#include "profile/Profile_Fuguoqiangbing.h"

class JSEventBoxLogic : public JSEventBoxBase {
    Items price() const { return Items::gold(static_cast<int64_t>(rich_RichDiscoverTreasureTemplateVO.getCost(arg.event.eventTempId))); }
    enum State { CLOSED, OPENED, GONE };
    int stateOf(size_t box) const {
        const auto& states = arg.event.eventParam;
        return box < states.size() ? states[box] : states.empty() ? CLOSED : GONE;
    }
    bool isOpened(size_t box) const { return stateOf(box) == OPENED; }

    void updateView() override {
        view->Text_needGoldNum->update({price()});
        view->Text_getjifen->setString(
            l_lang->getText("JSEventShopLogic1", {rich_RichDiscoverTreasureTemplateVO.getScore(arg.event.eventTempId)}));
        view->Node_foot->update({arg.event, [this](auto& event) {
                                     const std::array before{isOpened(0), isOpened(1)};
                                     view->update({event});
                                     for (const size_t box : {0, 1})
                                         if (isOpened(box) && !before[box]) burst(box == 0 ? view->Image_Box1 : view->Image_Box2);
                                 }});
        showBoxes();
    }

    static void burst(ui::ImageView* box) {
        const ui::Size size = box->getContentSize();
        box->addChild(Profile_Fuguoqiangbing::getBoxEffect().node)->setPosition(size.width / 2, size.height / 2);
    }
    void showBoxes() {
        if (isOpened(0)) view->Image_Box1->loadTexture("image/ui/global/box/openbox1.png");
        if (isOpened(1)) view->Image_Box2->loadTexture("image/ui/global/box/openbox4.png");
        view->Button_Open1->setVisible(stateOf(0) == CLOSED);
        view->Button_Open2->setVisible(stateOf(1) == CLOSED);
        for (auto* button : {view->Button_Open1, view->Button_Open2}) button->setEnabled(arg.event.eventStatus == 0);
        view->Image_YLQ1->setVisible(stateOf(0) != CLOSED);
        view->Image_YLQ2->setVisible(stateOf(1) != CLOSED);
    }

    void onButton_Open1Click() override {
        view->Node_foot->logic->operate(1);
        rest(view->Button_Open1, GC_RICH_DISCOVER_EVENT_UPDATE);
    }
    void onButton_Open2Click() override {
        pay(price(), {GC_RICH_DISCOVER_EVENT_UPDATE, view->Button_Open2}, [this, held = ui::Weak<ui::Node>(view)] {
            if (held) view->Node_foot->logic->operate(2);
        });
    }
};
LOGIC(JSEventBox)
