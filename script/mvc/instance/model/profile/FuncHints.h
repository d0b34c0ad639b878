#pragma once

#include <string>

enum class kHomeFuncWarnType;

// What the player is told about functions of the game.
namespace CommonUtil {

void refreshHomeFuncWarn(kHomeFuncWarnType funcWarnType, bool isShow);  // a red dot on the home screen
std::string getDisabledFuncTips(int funcId);                            // why one is not open yet

}  // namespace CommonUtil
