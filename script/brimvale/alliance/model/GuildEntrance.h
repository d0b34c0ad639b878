#pragma once

#include "brimvale/homemain/model/StreetHouse.h"

// The houses in the guild's grounds and outside, and the ways into its war and its raid. Who can't enter is told why.
namespace GuildEntrance {
StreetHouse house(const std::string& module, const char* id, const char* sign, std::function<void()> enter,
                  std::function<bool()> hasNews = {},
                  bool isLit = true);  // named by the module's text of this id
bool hasNewsOutside();                 // one of the houses outside the gate has
bool hasNewsOfRaid();
void enterWar();
void enterRaid();
}  // namespace GuildEntrance
