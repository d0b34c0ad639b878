#pragma once

// After "Play" the view sinks from the gate, where the login was, down to home, and the windows light up. It is over in a moment and
// is in nobody's way.
void arriveAtHome();
