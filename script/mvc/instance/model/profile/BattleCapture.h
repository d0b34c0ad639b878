#pragma once

#include <string>

struct GCBattleVsInfoMessage;
class Value;

// Keeps the records of fights on a developer's machine, to play them again.
namespace BattleCapture {

void save(const GCBattleVsInfoMessage& info);  // in the folder of downloads, under the present time

std::string serialize(const Value& value, const std::string& indent = "");
bool writeFile(const std::string& path, const std::string& text, const char* mode = "w+b");  // a mode of fopen

}  // namespace BattleCapture
