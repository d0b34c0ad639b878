#pragma once

// Why the player can't go where this chapter of the chronicle leads: a text key; null: he can. The gates belong to the chapters' numbers.
const char* closedGate(int chapter);
