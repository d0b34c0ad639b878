#pragma once

#include <string>

// What a screen `is` that asks before the player leaves it, since he would lose something.
class AsksFirst {
public:
    virtual ~AsksFirst() = default;
    virtual bool mayLeave() = 0;  // false: it has asked, and closes itself
};

// The player leaves a module: by its way out, by a tap beside it, or with the phone's back key.
void leaveModule(const std::string& module);
