#pragma once

#include "profile/Profile_Battle.h"

BattleStart sampleFight();  // for tests and pictures: two full teams, and a first blow with luck
