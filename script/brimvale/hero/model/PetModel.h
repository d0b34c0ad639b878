#pragma once

#include <cstdint>
#include <optional>
#include <vector>

// A counsellor as screens show it.
struct PetView {
    int64_t petUUID;
    int petTempID, heroId, quality, level;
    int magic_compute_level, connect_god_level;  // its stars, and how close it is to the gods
    int battleState;                             // 2: it assists a hero, 3: it is free
};

class PetModel {
public:
    static std::optional<PetView> getPetByUUID(int64_t uuid);  // nothing: the player doesn't have it
    static std::vector<PetView> getOrderPetsList();            // those who assist, then the others; the best first
};
