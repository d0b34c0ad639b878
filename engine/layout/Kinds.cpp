/*
 * Turns a layout line into a widget in two stages. `findKind` looks up a function that creates the
 * right class and sets what only that class has; a kind that isn't in the table is asked of the
 * game as a module. `makeWidget` then applies what all widgets share: look, anchor, size,
 * visibility and touch. Where the widget goes is left to the caller, which also takes over the raw
 * pointer.
 */
#include "engine/layout/Kinds.h"

#include <unordered_map>

#include "engine/layout/Box.h"
#include "engine/layout/Plate.h"
#include "engine/text/TextField.h"
#include "engine/widget/Button.h"
#include "engine/widget/CheckBox.h"
#include "engine/widget/LoadingBar.h"
#include "engine/widget/PageView.h"
#include "engine/widget/Panel.h"

namespace ui {

using Make = Widget* (*)(const LayoutItem&);

template <class T>
static Widget* make(const LayoutItem&) {
    return new T;
}

static Widget* makePanel(const LayoutItem& item) {
    auto* panel = new Panel;
    panel->setBackgroundColor(item.color);
    return panel;
}

// A picture with borders given in `around` becomes a `Plate`, any other a plain `ImageView`.
static Widget* makeImage(const LayoutItem& item) { return item.around ? new Plate(*item.around) : new ImageView; }

static Widget* makeText(const LayoutItem& item) {
    auto* text = new Text;
    text->setAlignment(item.align == 'r' ? AlignX::right : item.align == 'c' ? AlignX::center : AlignX::left);
    return text;
}

static Widget* makeField(const LayoutItem& item) {
    auto* field = new TextField;
    field->setMaxLength(item.max);
    field->setPasswordEnabled(item.password);
    return field;
}

static Widget* makeCheckBox(const LayoutItem& item) {
    auto* box = new CheckBox;
    box->setSelected(item.ticked);
    return box;
}

static Widget* makeBar(const LayoutItem& item) {
    auto* bar = new LoadingBar;
    bar->setPercent(item.percent);
    return bar;
}

static Widget* makeScroll(const LayoutItem& item) {
    auto* scroll = new ScrollView(item.size);
    scroll->setInnerContainerSize(item.content);
    if (item.across) scroll->setDirection(ScrollView::horizontal);
    return scroll;
}

static Widget* makeList(const LayoutItem& item) {
    auto* list = new ListView;
    list->setItemsMargin(item.gap);
    if (item.across) list->setDirection(ScrollView::horizontal);
    return list;
}

static Widget* makeBox(const LayoutItem& item) {
    const bool row = item.kind == "row";
    auto* box = new Box(row ? Box::row : item.kind == "grid" ? Box::grid : Box::column, item.gap, item.columns);
    // An edge runs from -1 to 1, a side from 0 to 1, so -1 becomes 0 and the middle 0.5. Only the
    // edge across the box's direction counts here.
    box->setSide(((row ? item.edge.y : item.edge.x) + 1) / 2);
    return box;
}

static Make findKind(std::string_view kind) {
    static const std::unordered_map<std::string_view, Make> kinds = {
        {"node", makePanel},       {"panel", makePanel}, {"image", makeImage}, {"text", makeText}, {"button", make<Button>},
        {"check", makeCheckBox},   {"bar", makeBar},     {"field", makeField}, {"list", makeList}, {"scroll", makeScroll},
        {"pages", make<PageView>}, {"row", makeBox},     {"column", makeBox},  {"grid", makeBox},
    };
    const auto found = kinds.find(kind);
    return found == kinds.end() ? nullptr : found->second;
}

// What grows with its text grows away from the edge at which it stands.
static void anchor(Widget& widget, const LayoutItem& item) {
    if (item.anchor) return widget.setAnchorPoint(*item.anchor);
    // A text at the right edge gets (1 + 1) / 2 = 1 as its anchor, so a longer text reaches
    // further left.
    if (dynamic_cast<Text*>(&widget) || dynamic_cast<Box*>(&widget)) widget.setAnchorPoint({(item.edge.x + 1) / 2, (item.edge.y + 1) / 2});
}

Widget* makeWidget(const LayoutItem& item) {
    const Make make = findKind(item.kind);
    Widget* widget = make ? make(item) : Layout::game.module(item.kind);
    // The look comes before the line's own values, so that a size given in the line has the last
    // word.
    if (!item.look.empty()) Layout::game.dress(*widget, item);
    anchor(*widget, item);
    widget->setName(item.name);
    // Without a size the widget keeps its own. For a `Box` this matters: setting even a zero size
    // would fix it, and it would no longer grow with its children.
    if (item.size != Size{}) widget->setContentSize(item.size);
    widget->setScale(item.scale.x, item.scale.y);
    widget->setRotation(item.turn);
    widget->setOpacity(item.opacity);
    widget->setLocalZOrder(item.z);
    widget->setVisible(!item.hidden);
    if (item.later) widget->setTag(filledLater);
    if (item.clip) widget->setClippingEnabled(true);
    if (item.click || item.touch) widget->setTouchEnabled(true);
    // This comes after `click` and `touch`, so a line that has both ends up switched off.
    if (item.off) widget->setTouchEnabled(false);
    if (item.through) widget->setSwallowTouches(false);
    return widget;
}

}  // namespace ui
