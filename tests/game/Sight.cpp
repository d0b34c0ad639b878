#include "Sight.h"

#include <algorithm>

#include "engine/layout/LayoutItem.h"
#include "engine/scene/Director.h"
#include "engine/widget/Button.h"
#include "engine/widget/ScrollView.h"

using namespace ui;

namespace {

// A widget as it is seen: its box on the screen, and the part of the screen in which it may show.
struct Seen {
    const Node* node;
    const ImageView* ground;  // the picture on which it stands
    Rect box, window;
    bool scrolls;  // a finger can bring it into the window
};

Rect onScreen(const Node& node, const Rect& box) { return node.toScreen().bounds(box); }

Rect boxOf(const Node& node) {
    const Size size = node.Node::getContentSize();
    return onScreen(node, {0, 0, size.width, size.height});
}

void collect(const Node& node, Seen above, std::vector<Seen>& seen) {
    if (!node.isVisible()) return;
    above.node = &node;
    above.box = boxOf(node);
    seen.push_back(above);
    if (auto* image = dynamic_cast<const ImageView*>(&node)) above.ground = image;
    if (dynamic_cast<const ScrollView*>(&node)) above.scrolls = true;
    if (node.isClippingEnabled()) above.window = above.window.intersect(above.box);
    for (const Node* child : node.drawOrder()) collect(*child, above, seen);
}

bool sticksOut(const Rect& box, const Rect& of) {
    constexpr float spare = 1;
    return box.x < of.x - spare || box.maxX() > of.maxX() + spare || box.y < of.y - spare || box.maxY() > of.maxY() + spare;
}

std::string nameOf(const Node& node) {
    if (!node.getName().empty()) return node.getName().text();
    const auto* text = dynamic_cast<const Text*>(&node);
    return text ? '"' + text->getString() + '"' : "a widget without a name";
}

// Letters do not fill their line's height.
Rect letters(const Rect& line) { return {line.x + 1, line.y + line.height * 0.25f, line.width - 2, line.height * 0.5f}; }

class Inspection {
public:
    Inspection() {
        const Rect screen{0, 0, director().screen.width, director().screen.height};
        collect(*director().runningScene(), {nullptr, nullptr, {}, screen, false}, seen);
    }

    std::vector<std::string> faults() {
        for (const Seen& s : seen) {
            if (auto* text = dynamic_cast<const Text*>(s.node)) checkText(*text, s);
            else if (auto* button = dynamic_cast<const Button*>(s.node)) checkButton(*button, s);
        }
        for (size_t i = 0; i < texts.size(); ++i)
            for (size_t k = i + 1; k < texts.size(); ++k) checkOverlap(texts[i], texts[k]);
        return std::move(found);
    }

private:
    void fault(const Node& node, const std::string& what) { found.push_back(nameOf(node) + " " + what); }

    void checkText(const Text& text, const Seen& s) {
        if (text.getString().empty() && text.getTag() != filledLater) return fault(text, "is empty");
        if (s.scrolls || text.getString().empty()) return;
        texts.push_back(s);
        if (sticksOut(letters(s.box), s.window)) return fault(text, "is cut off");
        if (!s.ground) return;
        const Rect ground = boxOf(*s.ground);
        const float middle = s.box.y + s.box.height / 2;
        const bool standsOnIt = middle > ground.y && middle < ground.maxY();
        if (standsOnIt && (s.box.x < ground.x - 1 || s.box.maxX() > ground.maxX() + 1)) fault(text, "is wider than " + nameOf(*s.ground));
    }

    void checkButton(const Button& button, const Seen& s) {
        const float room = const_cast<Button&>(button).getTitle().getContentSize().width;
        const bool inside = const_cast<Button&>(button).getTitle().getPosition() == Vec2{};
        if (inside && room > button.getContentSize().width) fault(button, "is too narrow for its title");
        if (s.scrolls) return;
        if (sticksOut(s.box, s.window)) return fault(button, "is off the screen");
        if (!button.isEnabled()) return;
        const Vec2 center{s.box.x + s.box.width / 2, s.box.y + s.box.height / 2};
        for (const Vec2 way : {Vec2{}, Vec2{-0.3f, -0.3f}, Vec2{0.3f, -0.3f}, Vec2{-0.3f, 0.3f}, Vec2{0.3f, 0.3f}}) {
            const auto touched = TouchDispatcher::nodesAt(director().runningScene(), center + Vec2{way.x * s.box.width, way.y * s.box.height});
            const bool reached = std::ranges::any_of(touched, [&](const auto& node) { return node.get() == &button; });
            if (!reached) return fault(button, "is covered" + (touched.empty() ? "" : " by " + nameOf(*touched.front())));
        }
    }

    void checkOverlap(const Seen& below, const Seen& above) {
        const Rect shared = letters(below.box).intersect(letters(above.box));
        if (shared.width > 2 && shared.height > 2) fault(*above.node, "lies on " + nameOf(*below.node));
    }

    std::vector<Seen> seen, texts;  // in the order in which they are drawn
    std::vector<std::string> found;
};

}  // namespace

std::vector<std::string> findFaults() { return Inspection().faults(); }
