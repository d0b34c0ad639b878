/*
 * Walks a node tree by recursion until a name or a tag fits, and gives back the root itself when
 * it fits or is null.
 */
#include "mvc/framework/NodeSearch.h"

#include <ranges>

// Every named widget of every screen is sought through here when the screen opens.
static ui::Node* seekBeneath(const ui::Node& root, ui::Name name) {
    const auto lastFirst = root.getChildren() | std::views::reverse;
    for (auto& child : lastFirst)
        if (child->isNamed(name)) return child.get();
    // A second pass, so that a match among these children wins over a deeper one.
    for (auto& child : lastFirst)
        if (ui::Node* found = seekBeneath(*child, name)) return found;
    return nullptr;
}

ui::Node* seekNodeByName(ui::Node* root, ui::Name name) { return !root || root->isNamed(name) ? root : seekBeneath(*root, name); }

ui::Node* seekNodeByTag(ui::Node* root, int tag) {
    if (!root || root->getTag() == tag) return root;
    for (auto& child : root->getChildren())
        if (ui::Node* found = seekNodeByTag(child.get(), tag)) return found;
    return nullptr;
}
