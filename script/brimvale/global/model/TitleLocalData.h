#pragma once

#include "Title.tables.h"
#include "base/util/Attribute.h"

// The rest of a title stands in its row of title_TitleTemplateVO.
namespace TitleLocalData {

inline std::vector<AttributeLine> getBuff(int titleId) { return CommonUtil::readKeys(title_TitleTemplateVO.getAddonAttributes(titleId)); }

}  // namespace TitleLocalData
