#include "brimvale/activity/model/SevenDayModel.h"

#include "base/Services.h"
#include "brimvale/language/Lang.h"

std::string SevenDayModel::getActivityCondDescByKey(int condKey) {
    const std::string key = "ActivityCond" + std::to_string(condKey), text = l_lang->getText(key);
    return text == key ? "" : text;
}
