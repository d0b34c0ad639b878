#include "AlertTxt.ui.h"
#include "brimvale/global/model/FreePlace.h"
#include "engine/scene/Director.h"

// Each message is a line on the layer itself: it stays when the next message opens the module anew, and moves up. The module is
// open as long as there is a line.
class AlertTxtLogic : public AlertTxtBase {
    bool isBack = false;  // from a battle: the line is there already

    void removeSlot() override { isBack = true; }
    void updateView() override {
        if (std::exchange(isBack, false)) return;
        ui::Node* layer = view->getParent();
        auto* line = create(AlertTxtLine{arg.text, arg.color});
        const auto before = linesOn(*layer);
        const ui::Vec2 center = ui::director().screen.center(), besideTheTap = center + ui::Vec2{0, 70};
        // A new line takes the place of the newest one, and those before it make room.
        const ui::Vec2 place = before.empty() ? findFreePlace(line->Image_1->getContentSize(), besideTheTap) : before.back()->getPosition();
        const float room = line->getContentSize().height + 4, way = place.y > 1.5f * center.y ? -room : room;
        for (ui::Node* other : before) other->run(ui::moveBy(0.15f, {0, way}));

        layer->addChild(line);
        line->setAnchorPoint({0.5f, 0.5f});
        line->setPosition(place);
        line->setCascadeOpacity(true);
        line->run(ui::sequence(ui::delay(1.6f), ui::fadeOut(0.4f), ui::call([line] { end(*line); })));
    }

    static void end(ui::Node& line) {
        const ui::Ref<ui::Node> layer(line.getParent());
        line.removeFromParent();
        if (linesOn(*layer).empty()) close("AlertTxt");
    }

    static std::vector<ui::Node*> linesOn(const ui::Node& layer) {
        std::vector<ui::Node*> lines;
        for (auto& child : layer.getChildren())
            if (dynamic_cast<AlertTxtLine::Control*>(child.get())) lines.push_back(child.get());
        return lines;
    }
};
LOGIC(AlertTxt)

class AlertTxtLineLogic : public AlertTxtLineBase {
    void updateView() override {
        constexpr float widest = 560;
        view->Txt->setTextColor(arg.color);
        view->Txt->setString(arg.text);
        if (view->Txt->getContentSize().width > widest) view->Txt->setContentSize({widest, 0});
        view->setContentSize({view->getContentSize().width, view->Image_1->getContentSize().height});
    }
};
LOGIC(AlertTxtLine)
