/*
 * Reads layouts and builds trees of widgets from them. `find` parses a module's text once and
 * keeps it; `prepareRoot` must size the root before `build`, since children are placed by the real
 * size of their holder. `build` goes through the lines in order with a stack of holders, makes
 * each widget, sizes it, places it and makes it the holder for deeper lines. Each holder also
 * knows the size it was designed for, so that fixed places can be shifted when the real one
 * differs.
 */
#include "engine/layout/Layout.h"

#include <map>
#include <memory>

#include "engine/layout/Box.h"
#include "engine/layout/Kinds.h"
#include "engine/layout/Plate.h"
#include "engine/platform/Files.h"
#include "engine/platform/Log.h"
#include "engine/scene/Director.h"
#include "engine/widget/ListView.h"
#include "engine/widget/Panel.h"

namespace ui {

Layout::Layout(std::string_view m, std::string_view text) : module(m) {
    bool first = true;
    while (!text.empty()) {
        // The last line may lack a newline; then its end is the end of the text.
        const size_t end = std::min(text.find('\n'), text.size());
        if (first)
            root = readRoot(text.substr(0, end));
        else
            items.push_back(readItem(text.substr(0, end)));
        first = false;
        text.remove_prefix(std::min(end + 1, text.size()));
    }
}

Layout* Layout::find(std::string_view module) {
    // The map is never destroyed, and each layout has its own allocation, so returned pointers
    // stay valid as others are added. Failures aren't kept: the next call reads the file again.
    static auto& known = *new std::map<std::string, std::unique_ptr<Layout>, std::less<>>;
    if (const auto found = known.find(module); found != known.end()) return found->second.get();
    const std::string name(module);
    const auto text = files().read("layout/" + name);
    constexpr std::string_view end = "\nend\n";
    if (!text || !text->ends_with(end)) {
        printError(text ? "the layout of %s is cut short" : "%s has no layout", name);
        return nullptr;
    }
    return (known[name] = std::unique_ptr<Layout>(new Layout(name, std::string_view(*text).substr(0, text->size() - end.size())))).get();
}

void Layout::numberFields(std::span<const char* const> fields) {
    // The first call decides the numbers for good; a later list of fields changes nothing.
    if (std::exchange(numbered, true)) return;
    for (LayoutItem& item : items)
        for (size_t i = 0; i < fields.size(); ++i)
            if (item.name == Name(fields[i])) item.field = static_cast<int>(i);
}

static float listWidth = 0;

// The old width comes back in the destructor, so these objects can be nested. A horizontal list
// sets 0, which leaves rows as designed.
RowsFor::RowsFor(const ListView& list)
    : before(std::exchange(listWidth, list.getDirection() == ScrollView::vertical ? list.getContentSize().width : 0)) {}
RowsFor::~RowsFor() { listWidth = before; }

static float widthOfRow(float designed) {
    constexpr float wholeScreen = 880, free = 12;
    // In a list 1000 wide, a row designed for 900 becomes 988, one of 990 stays because it fits
    // within the 12, and one of 300 stays because it never was meant to span the screen.
    const bool suits = designed <= listWidth && designed >= listWidth - free;
    return listWidth == 0 || designed < wholeScreen || suits ? designed : listWidth - free;
}

void Layout::prepareRoot(Node& node) const {
    node.setContentSize(root.fill ? director().screen.size() : Size{widthOfRow(root.size.width), root.size.height});
}

// Building

// Its own size; some nodes without one tell that of their content.
static Size sizeOf(const Node& node) { return node.Node::getContentSize(); }

namespace {

// A widget that gets children. Their places count on `size`. When it is larger or smaller, they keep their distance from its
// middle, or from the edge at which they stand.
struct Holder {
    Node* node;
    Size size;
    bool arranges = false;  // it places its children itself
    Box* box = nullptr;
    // Designed 200 wide but really 260, a holder shifts its children by 30, which keeps their
    // distance from the middle.
    Vec2 shift() const {
        const Size real = sizeOf(*node);
        return {(real.width - size.width) / 2, (real.height - size.height) / 2};
    }
};

}  // namespace

// As large as the holder, but for the direction in which the line gives a size. What fills it from one edge on leaves its margin free
// at the other.
static Size filled(const LayoutItem& item, Size holder) {
    const auto length = [](float given, float whole, float margin, float edge) {
        // In a holder of 400 with a margin of 20, a centred item gets 360 and one at an edge 380.
        return given > 0 ? given : whole - (edge == 0 ? 2 : 1) * margin;
    };
    return {length(item.size.width, holder.width, item.margin.x, item.edge.x),
            length(item.size.height, holder.height, item.margin.y, item.edge.y)};
}

// Large enough to leave nothing of the holder free, in its own proportions.
static void cover(Node& node, Size holder) {
    const Size size = sizeOf(node);
    // The larger factor wins: 400 x 200 over a holder of 800 x 600 gives max(2, 3) = 3, so 1200 x
    // 600. The node needs a size of its own beforehand.
    const float scale = std::max(holder.width / size.width, holder.height / size.height);
    node.setContentSize({size.width * scale, size.height * scale});
}

static float placeAlong(float edge, float margin, float holder, float length) {
    // Gives the middle of the node. For a length of 100 in 400 with a margin of 10, the edges -1,
    // 0 and 1 give 60, 200 and 340.
    return holder / 2 + edge * (holder / 2 - margin - length / 2);
}

static void place(Node& node, const LayoutItem& item, const Holder& holder) {
    // With an anchor, `at` is where the anchor point goes; without one it is the middle of the
    // box.
    if (item.at && item.anchor) return node.setPosition(*item.at + holder.shift());
    const Rect box = node.getBoundingBox();
    const Size around = sizeOf(*holder.node);
    // `filled` has already taken the margin off the length; counting it here again would push the
    // node away from its edge.
    const Vec2 margin{item.fill && item.size.width == 0 ? 0 : item.margin.x, item.fill && item.size.height == 0 ? 0 : item.margin.y};
    const Vec2 center = item.at ? *item.at + holder.shift()
                                : Vec2{placeAlong(item.edge.x, margin.x, around.width, box.width),
                                       placeAlong(item.edge.y, margin.y, around.height, box.height)};
    node.setPosition(node.getPosition() + center - Vec2{box.x + box.width / 2, box.y + box.height / 2});
}

static void addTo(const Holder& holder, Widget& widget, const LayoutItem& item) {
    holder.node->addChild(&widget);
    if (!holder.arranges) place(widget, item, holder);
    // Children after the first are placed again when the plate grows. The weak reference allows
    // for a child that is gone by then, and `item` stays valid because it lives in the kept
    // layout.
    if (auto* plate = dynamic_cast<Plate*>(holder.node); plate && plate->getChildren().front().get() != &widget)
        plate->onGrown([plate, &item, it = Weak<Node>(&widget)] {
            if (it) place(*it.get(), item, {plate, sizeOf(*plate)});
        });
    // The first child that wants to the far end takes those after it along.
    if (holder.box && holder.box->endsAt(item.edge)) holder.box->breakBefore(&widget);
}

static Holder toHolder(Widget& widget, Size designed) {
    if (auto* scroll = dynamic_cast<ScrollView*>(&widget))
        return {scroll->getInnerContainer(), scroll->getInnerContainerSize(), dynamic_cast<ListView*>(scroll) != nullptr};
    auto* box = dynamic_cast<Box*>(&widget);
    // The box rests until `closeDownTo` wakes it, so it arranges itself once and not for every
    // child.
    if (box) box->setResting(true);
    return {&widget, designed, box != nullptr, box};
}

void Layout::build(Node& rootNode, std::span<const char* const> fields, const Added& added) {
    numberFields(fields);
    std::vector<Holder> holders{{&rootNode, root.size}};
    const auto closeDownTo = [&](size_t depth) {
        for (; holders.size() > depth; holders.pop_back())
            if (holders.back().box) holders.back().box->setResting(false);
    };
    for (const LayoutItem& item : items) {
        // An item of depth d belongs to the holder at index d, and index 0 is the root. For the
        // depths 0, 1, 1, 0 the third line drops the second's holder and the fourth drops all but
        // the root. Inner boxes wake first, so outer ones measure finished sizes.
        closeDownTo(item.depth + 1);
        const Holder& holder = holders.back();
        const Ref<Widget> widget(makeWidget(item));
        if (item.cover) cover(*widget, sizeOf(*holder.node));
        if (item.fill) widget->setContentSize(filled(item, sizeOf(*holder.node)));
        // The designed size follows the holder's designed size, not the real one: with 400
        // designed, 500 real and a margin of 20 in the middle, the widget is 460 wide, but its
        // children count on 360 and shift by 50.
        const Size designed = item.fill ? filled(item, holder.size) : sizeOf(*widget);
        if (item.caption) game.caption(*widget, module + "_" + item.name.text());
        addTo(holder, *widget, item);
        if (added) added(*widget, item);
        // `holder` points into this vector and may be invalid after the push, so it is used only
        // before.
        holders.push_back(toHolder(*widget, designed));
    }
    closeDownTo(1);
}

Widget* createLayout(std::string_view name) {
    auto* root = new Panel;
    // Only the bare name counts: "a/menu.x" asks for "menu". Without a slash, `npos + 1` is 0 and
    // nothing is removed. If there is no such layout, the caller gets an empty panel.
    name.remove_prefix(name.rfind('/') + 1);
    if (Layout* layout = Layout::find(name.substr(0, name.find('.')))) {
        layout->prepareRoot(*root);
        layout->build(*root);
    }
    return root;
}

}  // namespace ui
