#pragma once

#include <vector>

#include "base/Signal.h"

// The floor that the player has chosen among those of a tomb.
inline constexpr Signal<int> g_signal_update_ceng{"update_ceng"};

// A floor has been played.
struct FloorResult {
    bool win = false;
    int storey = 0;
};
inline constexpr Signal<FloorResult> g_signal_update_MausoLevel_MainView{"update_MausoLevel_MainView"};

// The tombs are towers of floors, which count from 1. Who has won the last floor of one may enter the next.
namespace TombFloors {

std::vector<int> keysOf(int tomb);
int keyOf(int tomb, int floor);
int count(int tomb);
int cleared(int tomb);
bool isOpen(int tomb);
int next(int tomb);  // the floor that the player goes to, if he doesn't choose another

}  // namespace TombFloors
