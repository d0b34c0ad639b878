#pragma once

struct BattleEnd;
struct GCCrossTeamBattleResultMessage;

// Opens the result that belongs to the kind of the fight.
void showBattleResultPanel(const BattleEnd& end);
void showCrossBattleResultPanel(const GCCrossTeamBattleResultMessage& result);  // of a fight between teams of several servers
