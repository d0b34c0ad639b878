#include "brimvale/cwar/model/CWarFunc.h"

#include "War.tables.h"

bool CWarFunc::isBeside(int city, int other) { return war_CityPathTemplateVO.getId(city * 100 + other) != 0; }
