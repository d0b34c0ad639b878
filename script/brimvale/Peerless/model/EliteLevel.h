#pragma once

#include <string>

#include "base/Signal.h"

// Which elite levels of the peerless stages the player may fight at.
namespace EliteLevel {

std::string lockOf(int level);  // what has to be done before; empty when it is open
int farthestOpen();             // the first one if none is
bool isBeaten(int level);
int triesLeft();  // today
bool canFight();  // at one of them, today

}  // namespace EliteLevel

struct EliteChoice {
    int level;
};
inline constexpr Signal<EliteChoice> g_signal_onPeerlessEliteChoose{"onPeerlessEliteChoose"};
