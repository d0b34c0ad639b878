#include "brimvale/common/model/Country.h"

#include "base/Services.h"
#include "brimvale/language/Lang.h"

std::string countryName(int country) { return country < 1 || country > 4 ? "" : l_lang->getText("Country" + std::to_string(country)); }
