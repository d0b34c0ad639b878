#pragma once

// What all texts of the game have in common: they show only characters that every font has, and a light text that
// is given a font gets a thin outline, which keeps it legible on any picture. Once, at the start.
void useTextRules();
