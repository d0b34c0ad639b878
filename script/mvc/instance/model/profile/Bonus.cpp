/*
 * Turns the kind and id of a reward into a name, an icon path and, where there is one, a quality,
 * and works out what raids bring in experience and coins. `getBounsIntr` picks the table to read
 * by the kind; currencies have no table here and get their names from a fixed list of text keys.
 * The gains of raids depend on the player's role in the global profile, so that must be loaded
 * first.
 */
#include "profile/Bonus.h"

#include <cmath>

#include "Hero.tables.h"
#include "Item.tables.h"
#include "Robtreasure.tables.h"
#include "base/Services.h"
#include "base/TagEnum.h"
#include "brimvale/language/Lang.h"
#include "engine/platform/Log.h"
#include "profile/Profile.h"
#include "profile/Profile_Role.h"

namespace CommonUtil {

static constexpr int heroCard = 53;  // a type of item

static std::string capitalIcon(double id) { return formatText("image/costitem/capital_%s.png", {id}); }

static BonusIntro describeItem(int id) {
    const std::string name = item_ItemTemplateVO.getName(id);
    // For a hero card the item's id is used unchanged as the id in the table of heroes, so both
    // tables must number these cards alike.
    if (item_ItemTemplateVO.getTypeId(id) == heroCard)
        return {name, formatText("image/hero/head/%s.png", {hero_HeroTemplateVO.getHeadId(id)}), {}};
    return {name, capitalIcon(item_ItemTemplateVO.getIconId(id)), item_ItemTemplateVO.getQuality(id)};
}

static BonusIntro describeTreasurePiece(int id) {
    const auto& pieces = robtreasure_TreasurePieceTemplateVO;
    return {pieces.getName(id), formatText("image/item/%s.png", {pieces.getIcon(id)}), static_cast<int>(pieces.getQuality(id))};
}

std::optional<BonusIntro> getBounsIntr(int bonusType, int id) {
    switch (bonusType) {
        case TagEnum::CURRENCY: return BonusIntro{getCurrencyNameById(id), capitalIcon(id), 0};
        case TagEnum::ITEM: return describeItem(id);
        case TagEnum::TREASURE_PIECE: return describeTreasurePiece(id);
        // An unknown kind is logged and gives an empty optional, so callers have to test the
        // result before they read it.
        default: printError("error: 这种类型的物品未做处理"); return {};
    }
}

// The later ones have names, too: they are rewards like the first.
std::string getCurrencyNameById(int id) {
    // The index is the currency's id, so an entry can't be dropped or moved without renaming all
    // that follow: id 17 finds "Currency17". Empty strings hold the places of ids 10 and 11. Ids
    // outside 1 to 44 give an empty name.
    static constexpr const char* names[] = {
        "",
        "CommonUtil18",
        "CommonUtil18",
        "CommonUtil19",
        "CommonUtil20",
        "CommonUtil21",
        "CommonUtil22",
        "CommonUtil23",
        "CommonUtil24",
        "CommonUtil25",
        "",
        "",
        "CommonUtil26",
        "CommonUtil27",
        "Enum12",
        "Enum13",
        "Enum14",
        "Currency17",
        "MoneyLogic0",
        "MoneyLogic18",
        "Enum15",
        "MoneyLogic29",
        "CommonUtil63",
        "Enum23",
        "MoneyLogic26",
        "MoneyLogic21",
        "MoneyLogic25",
        "MoneyLogic31",
        "MoneyLogic42",
        "Enum27",
        "MoneyLogic33",
        "MoneyLogic38",
        "MoneyLogic39",
        "Profile_CommonShop43",
        "Currency34",
        "Currency35",
        "Currency36",
        "Currency37",
        "Currency38",
        "Currency39",
        "Currency40",
        "CommonUtil18",
        "Currency42",
        "Currency43",
        "Currency44",
    };
    return id > 0 && id < static_cast<int>(std::size(names)) ? l_lang->getText(names[id]) : "";
}

// A new level counts once the player has seen it.
static int shownLevel() { return l_profile->role->getLevel() - (l_profile->role->IS_PLAYER_LEVELUP ? 1 : 0); }

// Rounding comes after the multiplication, so a fraction in the table would add up over the raids:
// 10.5 for 3 raids is 31.5 and gives 32, not 33.
long long getBattleRewardExpValue(int raids) { return std::llround(raids * hero_HeroLevelUpTemplateVO.getRaidExp(shownLevel())); }
long long getBattleRewardCoinValue(int raids) { return std::llround(raids * hero_HeroLevelUpTemplateVO.getRaidCoin(shownLevel())); }

}  // namespace CommonUtil
