#pragma once

#include <map>
#include <string_view>

// All that reads bytes which others have made: the server, or whatever has damaged a file. By the names of their folders in inputs/.
extern const std::map<std::string_view, void (*)(std::string_view bytes)> readers;
