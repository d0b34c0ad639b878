#pragma once

#include <functional>
#include <map>
#include <string>

// What the battle's files should hold, by file name: their checksum, "_" and a version. Empty in a client that doesn't
// download files.
inline std::map<std::string, std::string> CDN_BATTLE_CONFIG_MD5S;

// Reads the list that the host has downloaded: a file name, a space and its text on each line. Goes on with `done` in any case.
void readRemoteMd5File(const std::string& name, const std::function<void()>& done);

// Whether the files are as listed; the log tells which are not. They are used all the same: while an operator brings new ones, list and
// files may differ for a while.
bool checkFileMd5();
