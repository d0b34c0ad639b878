#pragma once

#include <deque>
#include <string>

// Shows a line on the screen, under the ones before it, for developers who have no console at hand. After ten quiet seconds all
// lines go.
void screenLog(const std::string& line);

std::deque<std::string>& screenLogLines();  // the newest last, at most 30
