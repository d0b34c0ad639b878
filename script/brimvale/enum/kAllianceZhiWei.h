#pragma once

#include "base/theme/Palette.h"
#include "brimvale/enum/kGuildPrivilege.h"

// The colour of a guild's office (a kGuildPrivilege). Its name is the text "AlliancePlayerListCellLogic" with the same number.
constexpr ui::Color kAllianceZhiWei(int privilege) {
    return privilege == kGuildPrivilege::kChairman       ? palette::gold
           : privilege == kGuildPrivilege::kViceChairman ? palette::green
                                                         : palette::white;
}
