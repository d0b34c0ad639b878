#include "engine/layout/Kinds.h"

#include <unordered_map>

#include "engine/layout/Box.h"
#include "engine/text/TextField.h"

namespace ui {

using Make = Widget* (*)(const LayoutItem&);

static Widget* makePanel(const LayoutItem&) {
    auto* panel = new Widget;
    panel->setAnchorPoint({});
    return panel;
}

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

static Widget* makeBox(const LayoutItem& item) {
    const bool row = item.kind == "row";
    auto* box = new Box(row ? Box::row : item.kind == "grid" ? Box::grid : Box::column, item.gap, item.columns);
    box->setSide(((row ? item.edge.y : item.edge.x) + 1) / 2);
    return box;
}

// What grows with its text grows away from the edge at which it stands.
static void anchor(Widget& widget, const LayoutItem& item) {
    if (item.anchor) return widget.setAnchorPoint(*item.anchor);
    if (dynamic_cast<Text*>(&widget) || dynamic_cast<Box*>(&widget))
        widget.setAnchorPoint({(item.edge.x + 1) / 2, (item.edge.y + 1) / 2});
}

static Make findKind(std::string_view kind) {
    static const std::unordered_map<std::string_view, Make> kinds = {
        {"node", makePanel}, {"panel", makePanel}, {"text", makeText}, {"field", makeField},
        {"row", makeBox},    {"column", makeBox},  {"grid", makeBox},
    };
    const auto found = kinds.find(kind);
    return found == kinds.end() ? nullptr : found->second;
}

Widget* makeWidget(const LayoutItem& item) {
    const Make make = findKind(item.kind);
    Widget* widget = make ? make(item) : Layout::game.module(item.kind);
    if (!item.look.empty()) Layout::game.dress(*widget, item);
    anchor(*widget, item);
    widget->setName(item.name);
    if (item.size != Size{}) widget->setContentSize(item.size);
    widget->setScale(item.scale.x, item.scale.y);
    widget->setRotation(item.turn);
    widget->setOpacity(item.opacity);
    widget->setLocalZOrder(item.z);
    widget->setVisible(!item.hidden);
    widget->setClippingEnabled(item.clip);
    if (item.click || item.touch) widget->setTouchEnabled(true);
    if (item.off) widget->setTouchEnabled(false);
    if (item.through) widget->setSwallowTouches(false);
    return widget;
}

}  // namespace ui
