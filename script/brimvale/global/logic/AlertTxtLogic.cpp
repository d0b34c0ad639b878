#include "AlertTxt.ui.h"
#include "engine/scene/Director.h"
#include "profile/Profile_Login.h"

// Each message is a line on the layer itself: it stays when the next message opens the module anew, and moves up. The module is
// open as long as there is a line.
class AlertTxtLogic : public AlertTxtBase {
    bool isBack = false;  // from a battle: the line is there already

    void removeSlot() override { isBack = true; }
    void updateView() override {
        if (std::exchange(isBack, false)) return;
        ui::Node* layer = view->getParent();
        for (ui::Node* line : linesOn(*layer)) line->run(ui::moveBy(0.15f, {0, line->getContentSize().height + 4}));

        auto* line = layer->addChild(create(AlertTxtLine{arg.text, arg.color}));
        line->setAnchorPoint({0.5f, 0.5f});
        line->setPosition(ui::director().screen.center() + ui::Vec2{0, 70});  // beside what the player has just tapped
        line->setCascadeOpacity(true);
        line->run(ui::sequence(ui::delay(1.6f), ui::fadeOut(0.4f), ui::call([line, text = arg.text] { end(*line, text); })));
    }

    static void end(ui::Node& line, const std::string& text) {
        const ui::Ref<ui::Node> layer(line.getParent());
        line.removeFromParent();
        if (linesOn(*layer).empty()) close("AlertTxt");
        showNextMessage(text);
    }

    // Messages of the server to everybody come one after the other.
    static void showNextMessage(const std::string& ended) {
        auto& messages = l_profile->login->showSystemMessageList;
        if (messages.empty() || messages.back() != ended) return;
        messages.pop_back();
        if (!messages.empty()) open(AlertTxt{messages.back()});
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
        view->Txt->setTextColor(arg.color);
        view->Txt->setString(arg.text);
    }
};
LOGIC(AlertTxtLine)
