#pragma once

// Binds the services of base/Services.h, before anything else of the game runs. A second call changes nothing.
void startServices();
// Ends them, after all scenes. The client lets them last for the run; each test begins anew.
void endServices();
