#include "brimvale/common/model/Country.h"

#include "base/Services.h"
#include "brimvale/language/Lang.h"

std::string countryName(int country) { return l_lang->getText("Country" + std::to_string(country)); }
