#pragma once

// Binds the services of base/Services.h, before anything else of the game runs. A second call changes nothing.
void startServices();
void endServices();  // the client lets them last for the run; tests begin anew
