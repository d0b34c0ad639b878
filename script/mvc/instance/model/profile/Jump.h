#pragma once

#include <string>

// Ways that the game's tables tell: a module, and behind a comma what to open it with, as in "CShopMainView,5".
struct Jump {
    Jump() = default;
    explicit Jump(const std::string& way);
    bool isThere() const;  // the screen, not whether the player may go there
    void go() const;       // opens it, or tells the player why not

    std::string module, parameter;
};
