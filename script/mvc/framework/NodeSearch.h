#pragma once

#include <typeinfo>

#include "engine/scene/Node.h"

// The node itself or one beneath it. Children come before their own children, and the last one added before the others: of
// two nodes with one name, the one on top is found. Null when there is none, or no root.
ui::Node* seekNodeByName(ui::Node* root, ui::Name name);

ui::Node* seekNodeByTag(ui::Node* root, int tag);  // the first one, each before its children

// The first one that is exactly of this type: a search for a ScrollView finds no ListView.
template <class T>
T* seekNodeByType(ui::Node* root) {
    if (!root || typeid(*root) == typeid(T)) return static_cast<T*>(root);
    for (auto& child : root->getChildren())
        if (typeid(*child) == typeid(T)) return static_cast<T*>(child.get());
    for (auto& child : root->getChildren())
        if (T* found = seekNodeByType<T>(child.get())) return found;
    return nullptr;
}
