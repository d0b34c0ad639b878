#include "brimvale/global/model/GlobalFunc.h"

#include <algorithm>
#include <climits>

#include "Item.ui.h"
#include "base/Services.h"
#include "base/util/CommonUtil.h"
#include "engine/platform/Log.h"
#include "engine/text/Text.h"
#include "engine/widget/ListView.h"
#include "engine/widget/LoadingBar.h"
#include "network/shared.h"

namespace GlobalFunc {

ItemControl* getItemView(const Item& item) {
    auto* icon = static_cast<ItemControl*>(ModuleControl::create(Item::module));
    icon->init(item);
    return icon;
}
ItemControl* getItemView(const BonusEntry& bonus) {
    return getItemView(Item{.type = bonus.bonusType, .id = bonus.bonusId, .count = bonus.bonusCount});
}

std::string getEmblem(int icon) {
    constexpr int emblems = 4;
    return formatText("image/ui/Alliance/lm-hz%d.png", {std::clamp(icon, 1, emblems)});
}

void markRow(ui::ImageView* row, bool isMarked) { row->loadTexture(isMarked ? "image/ui/common/row_on.png" : "image/ui/common/row.png"); }

void markOwn(ui::ImageView* row, bool isOwn) { row->loadTexture(isOwn ? "image/ui/common/row_on.png" : "image/ui/common/none.png"); }

void setPart(ui::LoadingBar* bar, double have, double need) { bar->setPercent(need > 0 ? static_cast<float>(100 * have / need) : 100); }

std::string getPart(double have, double need) {
    const auto write = [](double number) { return getBigNumberDec(static_cast<long long>(number)); };
    return need > 0 ? write(have) + " / " + write(need) : write(have);
}

void showWords(ui::ListView* list, ui::Text* text, const std::string& words, ui::Size most) {
    text->setContentSize({most.width, 0});
    text->setString(words);
    list->setContentSize({most.width, std::min(text->getContentSize().height, most.height)});
    list->setShowScrollBar(true);
}

std::vector<BonusEntry> addUp(std::vector<BonusEntry> bonuses) {
    const auto same = [](const BonusEntry& a, const BonusEntry& b) { return a.bonusType == b.bonusType && a.bonusId == b.bonusId; };
    return CommonUtil::tableMerge(std::move(bonuses), same, [](BonusEntry& sum, const BonusEntry& more) {
        const int64_t count = int64_t{sum.bonusCount} + more.bonusCount;
        sum.bonusCount = static_cast<int>(std::clamp<int64_t>(count, INT_MIN, INT_MAX));
    });
}

}  // namespace GlobalFunc
