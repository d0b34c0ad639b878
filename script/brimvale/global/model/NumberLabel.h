#pragma once

namespace ui {
class Text;
}

// Numbers in large digits: ranks and battle power.
ui::Text* createLabelAtlas(long long number);
ui::Text* getRankNum(int rank, int other);      // one rank, or all between two
ui::Text* createZhanliLabel(long long number);  // a smaller one, with its unit
