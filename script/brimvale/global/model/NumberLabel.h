#pragma once

class LabelAtlas;
namespace ui {
class Node;
}

// Numbers in large golden digits: ranks and battle power.
LabelAtlas* createLabelAtlas(long long number);
ui::Node* createZhanliLabel(long long number);  // a smaller one, with its unit
