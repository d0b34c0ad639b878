/*
 * Answers from the type alone, without any state, how a module's background looks and what closes
 * it; 0, BG_NONE and unknown values get no layout, no darkening and no closing by tap or back key.
 */
#include "mvc/instance/view/BgEnum.h"

const char* getBgByType(int bgType) {
    switch (bgType) {
        case BG_TREE: return "image/global/GlobalBackImage1.csb";
        case BG_FULL: return "image/global/GlobalBackImage2.csb";
        case BG_STONE:
        case BG_TRANSPARENT:
        case BG_NOTCLOSE: return "image/global/panelbg.csb";
        default: return nullptr;
    }
}

bool darkensScreen(int bgType) { return bgType == BG_STONE || bgType == BG_TRANSPARENT || bgType == BG_NOTCLOSE; }

bool closesOnTap(int bgType) { return bgType == BG_FULL || bgType == BG_TRANSPARENT; }

bool canCloseByPhoneBack(int bgType) { return closesOnTap(bgType) || bgType == BG_TREE; }
