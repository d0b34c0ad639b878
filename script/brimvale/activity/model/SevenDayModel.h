#pragma once

#include <string>

namespace SevenDayModel {

std::string getActivityCondDescByKey(int condKey);  // what a condition asks for, with a gap for how much. Empty: nobody has described it.

}  // namespace SevenDayModel
