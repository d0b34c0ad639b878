#pragma once

// The part of the interpreter that is written in its own language: the game's tables as names, how values look, and what a function that
// stands still has in it. The chunk is called with what C++ gives it, and returns the functions that C++ calls.
extern const char* const partInLua;
