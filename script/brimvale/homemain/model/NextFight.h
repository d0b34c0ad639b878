#pragma once

#include <functional>
#include <string>

// Where the golden button of the home screen leads.
struct Step {
    std::string what, where;
    std::string picture;  // an icon
    std::function<void()> go;
};

// The next fight that the player can have now: there is food and energy for it. Without either, how to get some.
Step nextFight();
