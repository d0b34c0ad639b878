#include "brimvale/global/model/MoneyLogic.h"

#include "base/Services.h"
#include "base/util/Bonus.h"
#include "brimvale/language/Lang.h"

static std::string textOr(const std::string& key, const std::string& otherwise) {
    const std::string text = l_lang->getText(key);
    return text == key ? otherwise : text;
}

std::string MoneyLogic::getName(int currencyId) {
    const std::string common = CommonUtil::getCurrencyNameById(currencyId);
    return common.empty() ? textOr("MoneyLogic" + std::to_string(currencyId), "") : common;
}

std::string MoneyLogic::getDesc(int currencyId) { return textOr("MoneyLogicDesc" + std::to_string(currencyId), ""); }
