#include "brimvale/asg/model/ASGFunc.h"

#include "Contend.tables.h"
#include "Item.ui.h"
#include "base/Services.h"
#include "brimvale/language/Lang.h"
#include "engine/platform/Log.h"
#include "profile/WorldDisplay.h"

namespace ASGFunc {

std::string getRankText(int rank) { return rank > 0 ? std::to_string(rank) : l_lang->getText("ChatBlackCellLogic0"); }

std::string getDaysText(int days) { return l_lang->getText(days == 1 ? "ASGFunc0" : "ASGFunc1", {days}); }

std::string getTreasureBoxFrame(int boxQuality) { return formatText("image/ui/common/quality%d.png", {boxQuality}); }

ItemControl* getHeroHeadIcon(int icon, int quality) { return WorldDisplay::createHeroIcon(icon, quality); }

void showRankBonuses(int rankBonusId, std::initializer_list<ItemControl*> icons) {
    const auto bonuses = contend_ContendRankBonusTemplateVO.getBonusList(rankBonusId);
    auto bonus = bonuses.begin();
    for (ItemControl* icon : icons) {
        icon->setVisible(bonus != bonuses.end());
        if (bonus == bonuses.end()) continue;
        icon->update({.type = bonus->type, .id = bonus->id, .count = static_cast<int64_t>(bonus->count)});
        ++bonus;
    }
}

}  // namespace ASGFunc
