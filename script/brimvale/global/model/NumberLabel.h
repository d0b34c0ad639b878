#pragma once

class LabelAtlas;
namespace ui {
class Node;
}

// Numbers in large golden digits: ranks and battle power.
LabelAtlas* createLabelAtlas(long long number);
LabelAtlas* getRankNum(int rank, int other);    // one rank, or all between two
ui::Node* createZhanliLabel(long long number);  // a smaller one, with its unit
