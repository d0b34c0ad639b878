#pragma once

#include <string>

// For who reads the log elsewhere, too. Any thread may write to it meanwhile.
void copyLog(bool isWanted);
std::string takeLogCopy();  // what has come since the last time, a line each; of very much only the end
