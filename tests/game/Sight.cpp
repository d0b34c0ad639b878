#include "Sight.h"

#include <algorithm>

#include "engine/layout/LayoutItem.h"
#include "engine/scene/Director.h"
#include "engine/widget/Button.h"
#include "engine/widget/ScrollView.h"

using ui::Button, ui::ImageView, ui::Node, ui::Rect, ui::ScrollView, ui::Size, ui::Text, ui::TouchDispatcher, ui::Vec2, ui::director,
    ui::filledLater;

namespace {

// A widget as it is seen: its box on the screen, and the part of the screen in which it may show.
struct Seen {
    Node* node;
    const ImageView* ground;   // the picture on which it stands
    const ScrollView* scroll;  // what moves it: a finger can bring it into the window
    Rect box, window;
    bool movesX = false, movesY = false;  // the finger can, be it with all that lies in an outer list
};

Rect onScreen(const Node& node, const Rect& box) { return node.toScreen().bounds(box); }

Rect boxOf(const Node& node) {
    const Size size = node.Node::getContentSize();
    return onScreen(node, {0, 0, size.width, size.height});
}

void collect(Node& node, Seen above, std::vector<Seen>& seen) {
    if (!node.isVisible() || node.getOpacity() == 0) return;
    above.node = &node;
    above.box = boxOf(node);
    seen.push_back(above);
    if (auto* image = dynamic_cast<const ImageView*>(&node)) above.ground = image;
    if (auto* scroll = dynamic_cast<const ScrollView*>(&node)) {
        above.scroll = scroll;
        above.movesX |= scroll->getDirection() != ScrollView::vertical;
        above.movesY |= scroll->getDirection() != ScrollView::horizontal;
        if (above.movesX) above.ground = nullptr;  // what slides across it needs no room on it
    }
    if (node.isClippingEnabled()) above.window = above.window.intersect(above.box);
    for (Node* child : node.drawOrder()) collect(*child, above, seen);
}

bool isWider(const Rect& box, const Rect& than) { return box.x < than.x - 1 || box.maxX() > than.maxX() + 1; }
bool isHigher(const Rect& box, const Rect& than) { return box.y < than.y - 1 || box.maxY() > than.maxY() + 1; }

// What lies outside for good: no finger can bring it into the window.
bool isOutside(const Rect& box, const Seen& s) { return (!s.movesX && isWider(box, s.window)) || (!s.movesY && isHigher(box, s.window)); }

bool isWithin(const Node* node, const Node* holder) {
    if (!holder) return true;
    while (node && node != holder) node = node->getParent();
    return node;
}

std::string nameOf(const Node& node) {
    if (!node.getName().empty()) return node.getName().text();
    const auto* text = dynamic_cast<const Text*>(&node);
    return text ? '"' + text->getString() + '"' : "a widget without a name";
}

// Letters do not fill their line's height.
Rect letters(const Rect& line) { return {line.x + 1, line.y + line.height * 0.25f, line.width - 2, line.height * 0.5f}; }

// Nor does a picture reach the edges of its box everywhere.
Rect body(const Rect& box) { return {box.x + box.width * 0.08f, box.y + box.height * 0.08f, box.width * 0.84f, box.height * 0.84f}; }

class Inspection {
public:
    explicit Inspection(Node& root) {
        const Rect screen{0, 0, director().screen.width, director().screen.height};
        collect(root, {nullptr, nullptr, nullptr, {}, screen}, seen);
    }

    std::vector<std::string> faults() {
        for (const Seen& s : seen) {
            if (auto* text = dynamic_cast<const Text*>(s.node))
                checkText(*text, s);
            else if (auto* button = dynamic_cast<Button*>(s.node))
                checkButton(*button, s);
        }
        for (size_t i = 0; i < texts.size(); ++i)
            for (size_t k = i + 1; k < texts.size(); ++k) checkOverlap(texts[i], texts[k]);
        for (const Seen& text : texts)
            for (const Seen& s : seen)
                if (dynamic_cast<const ImageView*>(s.node)) checkTouch(text, s);
        return std::move(found);
    }

private:
    void fault(const Node& node, const std::string& what) { found.push_back(nameOf(node) + " " + what); }

    void checkText(const Text& text, const Seen& s) {
        if (text.getString().empty()) {
            if (text.getTag() != filledLater) fault(text, "is empty");
            return;
        }
        texts.push_back(s);
        if (isOutside(letters(s.box), s)) return fault(text, "is cut off");
        const bool isInSight = s.window.intersect(s.box).width > 0;  // else it waits on another page
        if (!s.ground || !isInSight) return;
        const Rect ground = boxOf(*s.ground);
        const float middle = s.box.y + s.box.height / 2;
        const bool standsOnIt = middle > ground.y && middle < ground.maxY();
        if (standsOnIt && isWider(s.box, ground)) fault(text, "is wider than " + nameOf(*s.ground));
    }

    void checkButton(Button& button, const Seen& s) {
        const bool titleInside = button.getTitle().getPosition() == Vec2{};
        if (titleInside && button.getTitle().getContentSize().width > button.getContentSize().width)
            fault(button, "is too narrow for its title");
        if (isOutside(s.box, s)) return fault(button, "is off the screen");
        if (!button.isEnabled()) return;
        for (const Vec2 part : {Vec2{0.5f, 0.5f}, Vec2{0.2f, 0.2f}, Vec2{0.8f, 0.2f}, Vec2{0.2f, 0.8f}, Vec2{0.8f, 0.8f}})
            if (const Node* cover = coverAt({s.box.x + part.x * s.box.width, s.box.y + part.y * s.box.height}, button, s))
                return fault(button, "is covered by " + nameOf(*cover));
    }

    // What takes a button's touch there. What does not move with the button covers it only until the finger moves it.
    static const Node* coverAt(Vec2 point, const Button& button, const Seen& s) {
        if (!s.window.contains(point)) return nullptr;
        const auto touched = TouchDispatcher::nodesAt(director().runningScene(), point);
        if (std::ranges::any_of(touched, [&](const auto& node) { return node.get() == &button; })) return nullptr;
        const Node* cover = touched.empty() ? nullptr : touched.front().get();
        return isWithin(cover, s.scroll) ? cover : nullptr;
    }

    // A picture that ends within a text is not its ground. A text on a plate of its own may lie over others, and so may one with an
    // outline.
    void checkTouch(const Seen& text, const Seen& picture) {
        if (static_cast<const Text*>(text.node)->getOutlineWidth() > 0) return;
        if (text.scroll != picture.scroll || isWithin(text.node, picture.node)) return;
        if (text.ground && !isWithin(picture.node, text.ground)) return;
        const Rect line = letters(text.box), within = line.intersect(picture.box), shared = line.intersect(body(picture.box));
        const bool isGround = within.width > line.width - 2 && within.height > line.height - 1;
        if (shared.width > 2 && shared.height > 2 && !isGround) fault(*text.node, "touches " + nameOf(*picture.node));
    }

    void checkOverlap(const Seen& below, const Seen& above) {
        if (below.scroll != above.scroll) return;
        const Rect shared = letters(below.box).intersect(letters(above.box));
        if (shared.width > 2 && shared.height > 2) fault(*above.node, "lies on " + nameOf(*below.node));
    }

    std::vector<Seen> seen, texts;  // in the order in which they are drawn
    std::vector<std::string> found;
};

}  // namespace

std::vector<std::string> findFaults(Node* root) { return Inspection(root ? *root : *director().runningScene()).faults(); }
