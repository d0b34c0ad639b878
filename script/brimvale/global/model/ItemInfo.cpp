#include "brimvale/global/model/ItemInfo.h"

#include "Generalbook.tables.h"
#include "Godbook.tables.h"
#include "Hero.tables.h"
#include "Heroflag.tables.h"
#include "Holyanimals.tables.h"
#include "Item.tables.h"
#include "base/Services.h"
#include "base/TagEnum.h"
#include "base/util/CommonUtil.h"
#include "brimvale/enum/kQualityFontColor3b.h"
#include "brimvale/global/model/MoneyLogic.h"
#include "brimvale/language/Lang.h"
#include "engine/platform/Log.h"
#include "engine/text/Text.h"
#include "profile/Bonus.h"

namespace GlobalFunc {

static std::string headPicture(double id) { return formatText("image/hero/head/%s.png", {id}); }

// Some callers know only the number of the picture.
static ItemInfo describeHero(int id) {
    const auto& heroes = hero_HeroTemplateVO;
    if (!heroes.getHeadId(id)) return {.icon = headPicture(id)};
    return {heroes.getName(id), headPicture(heroes.getHeadId(id)), heroes.getDesc(id), heroes.getHeroQuality(id)};
}

template <class Table>
static ItemInfo describe(const Table& table, int id, const std::string& icon) {
    return {table.getName(id), icon, table.getDesc(id), static_cast<int>(table.getQuality(id))};
}

static ItemInfo describeItem(int type, int id) {
    const auto intro = CommonUtil::getBounsIntr(type, id);
    const auto& items = item_ItemTemplateVO;
    return {intro->name, intro->icon, type == TagEnum::ITEM ? items.getDesc(id) : "", intro->quality.value_or(items.getQuality(id))};
}

// What there is only one of, by its kind.
static ItemInfo describeKind(int type) {
    static constexpr struct {
        int type;
        const char *name, *picture, *desc = "";
    } kinds[] = {
        {TagEnum::EXP, "ItemInfo0", "image/reward/exp.png"},
        {TagEnum::VIP_EXP, "ItemInfo1", "image/reward/vip.png"},
        {TagEnum::CHAR_CHOOSE, "ItemInfo2", "image/reward/readybox4.png"},
        {TagEnum::COIN_LEVEL, "ItemInfo3", "image/costitem/capital_3.png"},
        {TagEnum::GUILD_MERIT, "ItemInfo5", "image/reward/guild.png", "ItemInfo10"},
        {TagEnum::WOOD, "ItemInfo6", "image/reward/wood.png", "ItemInfo8"},
        {TagEnum::STONE, "ItemInfo7", "image/reward/stone.png", "ItemInfo9"},
    };
    for (const auto& kind : kinds)
        if (kind.type == type) return {l_lang->getText(kind.name), kind.picture, *kind.desc ? l_lang->getText(kind.desc) : ""};
    return {};
}

static std::string aboutSpecialPrize(int id) {
    switch (id) {
        case 4: return l_lang->getText("ZPgolditemLogic1");
        case 5: return l_lang->getText("ZPgolditemLogic2");
        case 6: return l_lang->getText("ZPgolditemPot", {70});
        case 7: return l_lang->getText("ZPgolditemPot", {30});
        case 8: return l_lang->getText("ZPgolditemLogic5");
        case 9: return l_lang->getText("ZPgolditemLogic6");
        default: return l_lang->getText("ZPgolditemLogic0");
    }
}

ItemInfo getItemInfo(int type, int id) {
    switch (type) {
        case TagEnum::SPECIAL_PRIZE: return {l_lang->getText("ItemInfo4"), "image/reward/star.png", aboutSpecialPrize(id)};
        case TagEnum::CURRENCY:
            return {CommonUtil::getCurrencyNameById(id), formatText("image/costitem/capital_%d.png", {id}), MoneyLogic::getDesc(id)};
        case TagEnum::ITEM:
        case TagEnum::TREASURE_PIECE: return describeItem(type, id);
        case TagEnum::HERO: return describeHero(id);
        case TagEnum::TRANSFORM: return describe(hero_TransformTemplateVO, id, headPicture(hero_TransformTemplateVO.getHeroId(id)));
        case TagEnum::HERO_FLAG: return describe(heroflag_FlagTemplateVO, id, formatText("image/flag/%d.png", {id}));
        case TagEnum::SOLDIER_BOOK: return describe(generalbook_SoldierBookTemplateVO, id, formatText("image/book/%d.png", {id}));
        case TagEnum::SPIRIT_VISA: {
            const auto& visas = godbook_GodHeroBookSpiritVisaTemplateVO;
            return {visas.getNameKey(id), headPicture(visas.getHeadIcon(id)), visas.getDescKey(id), static_cast<int>(visas.getQuality(id))};
        }
        case TagEnum::HOLY_ANIMAL: {
            const auto& beasts = holyanimals_BeastTemplateVO;
            if (!beasts.getModelId(id)) return {};
            const std::string picture = formatText("image/animals/%s.png", {beasts.getModelId(id)});
            return {beasts.getNameKey(id), picture, beasts.getDescKey(id), static_cast<int>(beasts.getQualityIndex(id))};
        }
        default: return describeKind(type);
    }
}

void showName(ui::Text* label, int type, int id) {
    const ItemInfo info = getItemInfo(type, id);
    label->setString(info.itemname);
    label->setTextColor(kQualityFontColor3b(info.qulity));
}

}  // namespace GlobalFunc
