#pragma once

class BaseControl;

// How a module arrives: a window comes towards the player; what was won, which stands before a picture named Rays, comes thing by thing
// while they turn. All of it can be tapped at once, and soon rests.
void arrive(BaseControl& module, bool isWindow);
