#pragma once

// Binds the services of base/Services.h, before anything else of the game runs. They last for the run: a second call
// changes nothing.
void startServices();
