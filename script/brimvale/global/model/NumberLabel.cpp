#include "brimvale/global/model/NumberLabel.h"

#include <algorithm>

#include "base/theme/Styles.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "engine/platform/Log.h"
#include "engine/text/Text.h"

ui::Text* createLabelAtlas(long long number) { return newText("number", std::to_string(number)); }

ui::Text* getRankNum(int rank, int other) {
    const auto [first, last] = std::minmax(rank, other);
    return newText("number", first == last ? std::to_string(first) : formatText("%d-%d", {first, last}));
}

ui::Text* createZhanliLabel(long long number) {
    const auto [value, dis, tag] = GlobalFunc::getBigBumValue(number);
    return newText("text", formatText("%s", {value}) + (tag ? dis : ""));
}
