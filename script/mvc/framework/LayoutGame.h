#pragma once

// Gives the layouts the game's styles, texts and modules.
void useLayouts();
