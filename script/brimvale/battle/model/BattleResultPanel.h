#pragma once

struct BattleEnd;

// Opens the result that belongs to the kind of the fight.
void showBattleResultPanel(const BattleEnd& end);
