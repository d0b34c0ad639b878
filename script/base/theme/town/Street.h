#pragma once

#include <string>

#include "base/theme/town/Valley.h"

namespace town {

// The two streets of a district, each in its own light. The houses of its features are laid over them; where a screen has no room for all,
// the streets go on to the right.
struct Street {
    Stage stage;
    District district;
    int houses;

    std::string picture() const;
    float width() const;         // of both streets, in points of the ground
    Vec2 foot(int house) const;  // where a house stands
    int upper() const;           // so many stand in the upper street, the others in the lower one

private:
    int columns() const;
    int lowerPlaces(int columns) const;
};
ui::Pictures::Drawn drawStreet(std::string_view picture);

}  // namespace town
