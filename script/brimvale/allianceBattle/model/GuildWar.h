#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "network/guildWar.h"

// What several screens of the guild war ask.
namespace GuildWar {

bool isLeader();                                 // the player may sign the guild up, post guards and set an enemy on fire
bool mayFight();                                 // his level is high enough
bool mayEnter();                                 // leaders see the war at any level
int64_t getFullDefence();                        // of a guild whose gates all stand
float getPercent(int64_t part, int64_t of);      // 0 to 100
std::vector<GuildWarGuildInfo> getEnemies();     // the stronger one first
std::string getOffice(int64_t charId);           // of a member; "" when he isn't one
std::string getGuards(int64_t count, int gate);  // "Guards 2/5"

}  // namespace GuildWar
