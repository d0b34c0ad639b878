#pragma once

#include <string>

namespace FuncCfg {

// What somebody says at a place of the game, by the talk table. 1: the stage to fight next; the parameter is its level.
std::string getLangStrFromTalk(int funcId, int param);

}  // namespace FuncCfg
