#include "brimvale/global/model/NumberLabel.h"

#include <algorithm>

#include "base/theme/Palette.h"
#include "base/widget/LabelAtlas.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "engine/layout/Box.h"
#include "engine/platform/Log.h"
#include "engine/text/Text.h"

static LabelAtlas* digits(const std::string& text) {
    auto* label = new LabelAtlas;
    label->initWithString(text, "image/ui/homemain/vip-sz.png", 30, 36, '0');
    return label;
}

LabelAtlas* createLabelAtlas(long long number) { return digits(std::to_string(number)); }

LabelAtlas* getRankNum(int rank, int other) {
    const auto [first, last] = std::minmax(rank, other);
    return digits(first == last ? std::to_string(first) : formatText("%d-%d", {first, last}));
}

ui::Node* createZhanliLabel(long long number) {
    const auto [value, dis, tag] = GlobalFunc::getBigBumValue(number);
    auto* label = new ui::Box(ui::Box::row, 2);
    label->addChild(digits(formatText("%s", {value})))->setScale(0.6f);
    if (tag) label->addChild(new ui::Text(dis, 20, palette::gold));
    return label;
}
