#pragma once

#include <cstdint>

namespace town {

// Numbers that look like chance and are the same each time, so that a picture can be drawn again.
class Chance {
public:
    explicit Chance(unsigned seed) : state(seed * 2654435761u + 1) {}
    float share() {  // from 0 to 1
        state ^= state << 13, state ^= state >> 17, state ^= state << 5;
        return static_cast<float>(state >> 8) / (1 << 24);
    }
    float between(float least, float most) { return least + (most - least) * share(); }

private:
    uint32_t state;
};

}  // namespace town
