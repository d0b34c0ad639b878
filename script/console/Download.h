#pragma once

#include <functional>
#include <string>

// Fetches a file into the download folder. Tells how it goes, and is over with the call of `done`.
void download(const std::string& address, const std::string& name, std::function<void(const std::string& line)> tell,
              std::function<void()> done);
