#pragma once

#include <string>

#include "engine/scene/Node.h"

// Hills that live: at night lanterns rise over them, by day mist drifts between them. It is as large as the screen.
class Scenery : public ui::Node {
public:
    explicit Scenery(const std::string& timeOfDay);  // "dawn", "morning", "dusk" or "night"
    static const char* timeOfDay();                  // where the player is

private:
    void addLantern(int number);
    void addMist(int number);
};
