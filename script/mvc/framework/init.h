#pragma once

// Binds the services of base/Services.h; once in a run, before anything else of the game.
void startServices();
