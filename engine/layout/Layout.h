#pragma once

#include <functional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "engine/layout/LayoutItem.h"

namespace ui {

class ListView;
class Node;
class Widget;

// What stands where on one screen. The build makes a file for each module from its layout text. A file is read once; after that
// screens are built from memory.
class Layout {
public:
    static Layout* find(std::string_view module);  // null, and an error, when there is none

    // Gives it the layout's size. One that fills is as large as the screen; rows that are made for its whole width are as wide as the list
    // that is being filled, see RowsFor.
    void prepareRoot(Node& root) const;

    // Adds the widgets to the root. `added` hears of each before its children come, with the place of its name among `fields`.
    using Added = std::function<void(Widget& widget, const LayoutItem& item)>;
    void build(Node& root, std::span<const char* const> fields = {}, const Added& added = {});

    // What the game brings: its looks, its texts, and modules that stand inside others.
    struct Game {
        void (*dress)(Widget& widget, const LayoutItem& item);
        void (*caption)(Widget& widget, const std::string& key);
        Widget* (*module)(const std::string& name);
    };
    inline static Game game{};

private:
    Layout(std::string_view module, std::string_view text);
    void numberFields(std::span<const char* const> fields);

    const std::string module;
    LayoutItem root;
    std::vector<LayoutItem> items;  // each parent before its children
    bool numbered = false;
};

// While it lasts, what is built becomes a row of this list.
class RowsFor {
public:
    explicit RowsFor(const ListView& list);
    ~RowsFor();
    RowsFor(const RowsFor&) = delete;
    RowsFor& operator=(const RowsFor&) = delete;

private:
    const float before;
};

// The node tree of a layout that has no logic, such as a background. Takes a path too: "image/global/panelbg.csb".
Widget* createLayout(std::string_view name);

}  // namespace ui
