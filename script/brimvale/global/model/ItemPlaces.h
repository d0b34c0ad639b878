#pragma once

#include <vector>

#include "profile/Jump.h"

// Where something can be got: at the short cuts that the tables name for it, and in the shops that sell it.
struct ItemPlace {
    int shortCut;  // funcshow_FuncFastInTemplateVO
    int func;      // the function of the game that must be open (kGameFuncType); 0: none
    Jump jump;

    bool isOpen() const;  // the player can go there

    static std::vector<ItemPlace> find(int type, int id);
};
