#include "brimvale/global/model/MoneyLogic.h"

#include "base/Services.h"
#include "brimvale/language/Lang.h"

std::string MoneyLogic::getDesc(int currencyId) {
    const std::string key = "MoneyLogicDesc" + std::to_string(currencyId), text = l_lang->getText(key);
    return text == key ? "" : text;
}
