#pragma once

// What lies under a module, and what closes it. 0: nothing does.
enum BgEnum {
    BG_NONE = 1,
    BG_TREE,         // the back key closes it
    BG_STONE,        // only its own buttons close it
    BG_TRANSPARENT,  // a tap beside it closes it, and the back key
    BG_FULL,         // the same
    BG_NOTCLOSE,     // only its own buttons close it
};

const char* getBgByType(int bgType);  // the background's layout; null: none
bool darkensScreen(int bgType);       // it is a window: what lies beneath can be seen
bool closesOnTap(int bgType);         // a tap beside the module
bool canCloseByPhoneBack(int bgType);
