/*
 * Finds name, picture and quality of a reward given by type and id, names currencies and works out
 * what raids yield. getBounsIntr chooses by type: items and treasure pieces are looked up and give
 * nothing when unknown, while a currency gets a result for whatever id.
 */
#include "base/util/Bonus.h"

#include "base/Services.h"
#include "base/TagEnum.h"
#include "base/util/Lookups.h"
#include "brimvale/language/Lang.h"
#include "engine/platform/Log.h"
#include "mvc/framework/Session.h"

namespace CommonUtil {

static constexpr int heroCard = 53;  // a type of item

static std::string capitalIcon(const std::string& id) { return "image/costitem/capital_" + id + ".png"; }

static std::optional<BonusIntro> describeItem(int id) {
    const auto item = lookups.item(id);
    if (!item) return {};
    // A hero card shows a hero's head, found by the card's id rather than by its icon, and passes
    // on no quality.
    if (item->typeId == heroCard) return BonusIntro{item->name, "image/hero/head/" + lookups.heroHeadId(id) + ".png", {}};
    return BonusIntro{item->name, capitalIcon(item->icon), item->quality};
}

static std::optional<BonusIntro> describeTreasurePiece(int id) {
    const auto piece = lookups.treasurePiece(id);
    if (!piece) return {};
    return BonusIntro{piece->name, "image/item/" + piece->icon + ".png", piece->quality};
}

std::optional<BonusIntro> getBounsIntr(int bonusType, int id) {
    switch (bonusType) {
        case TagEnum::CURRENCY:
            return BonusIntro{getCurrencyNameById(id), capitalIcon(std::to_string(id)), 0};
        case TagEnum::ITEM:
            return describeItem(id);
        case TagEnum::TREASURE_PIECE:
            return describeTreasurePiece(id);
        default:
            // The message says that this type of item is not handled.
            printError("error: 这种类型的物品未做处理");
            return {};
    }
}

// Ids 1 and 2 share CommonUtil18; 3 to 9 go on to CommonUtil25, and 12 and 13 take 26 and 27.
// Others have an empty name.
std::string getCurrencyNameById(int id) {
    if (id == 1) return l_lang->getText("CommonUtil18");
    if (id >= 2 && id <= 9) return l_lang->getText("CommonUtil" + std::to_string(id + 16));
    if (id == 12 || id == 13) return l_lang->getText("CommonUtil" + std::to_string(id + 14));
    return {};
}

// A new level counts once the player has seen it.
static Lookups::RaidGain raidGain() { return lookups.raidGain(session.roleLevel - (session.IS_PLAYER_LEVELUP ? 1 : 0)); }

// 1LL comes first so that the product is worked out in 64 bits and can't overflow an int.
long long getBattleRewardExpValue(int raids) { return 1LL * raids * raidGain().exp; }
long long getBattleRewardCoinValue(int raids) { return 1LL * raids * raidGain().coins; }

}  // namespace CommonUtil
