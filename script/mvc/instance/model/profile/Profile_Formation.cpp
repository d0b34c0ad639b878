#include "profile/Profile_Formation.h"

#include <algorithm>
#include <cstdlib>
#include <unordered_set>
#include <utility>

#include "Formation.tables.h"
#include "Hero.tables.h"
#include "base/Services.h"
#include "base/util/Records.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/language/Lang.h"
#include "network/item.h"
#include "profile/Profile.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_Hero.h"
#include "profile/Profile_Role.h"

// Empty columns have no hero, so they aren't found.
template <class Columns>
static auto columnOf(Columns& columns, int64_t heroUuid) {
    return heroUuid ? findBy(columns, &BattleColumn::heroUuid, heroUuid) : nullptr;
}

Profile_Formation::Profile_Formation() {
    lights(kHomeFuncWarnType::kFormation, [this] { return canFieldHero(); });
    on(GC_BATTLE_COLUMN_LIST, [this](auto& list) { replaceColumns(list.battleColumnList); });
    on(GC_BATTLE_COLUMN_UPDATE, [this](auto& update) { replaceColumn(update.battleColumnList); });
    on(g_signal_equip_wear, [this](const EquipSlotChange& change) { onEquipWear(change); });
    on(GC_TAKE_OFF_EQUIP, [this](auto& piece) { onTakeOffItem(piece); });

    on(GC_BATTLE_FORMATION_PANEL, [this](auto& panel) {
        zxList = panel.formationList;
        zxInUseId = panel.inUseId;
        BATTLE_PET_ID = panel.battlePetId;
    });
    on(GC_BATTLE_FORMATION_LIST, [this](auto& update) { putBy(zxList, &FormationInfo::formationId, update.formationInfo); });
    on(GC_BATTLE_FORMATION_ENABLED, [this](auto& choice) { zxInUseId = choice.formationId; });
}

// Columns

void Profile_Formation::tellPet(int64_t petUuid, int battleState) {
    emit(g_signal_update_pet_battlestate, PetBattleState{battleState, petUuid});
}

// A pet may have gone over to another hero.
void Profile_Formation::releasePet(int64_t petUuid) const {
    if (!findBy(columnList, &BattleColumn::assistantPet, petUuid)) tellPet(petUuid, 3);
}

void Profile_Formation::replaceColumns(const std::vector<BattleColumn>& columns) {
    const auto before = std::exchange(columnList, columns);
    for (const auto& column : columnList)
        if (column.heroUuid) tellPet(column.assistantPet, 2);
    for (const auto& column : before)
        if (column.heroUuid) releasePet(column.assistantPet);
    herobattleUpdate();
    refreshWarn(kHomeFuncWarnType::kRecover);
    emit(g_signal_RESET_ANIMAL_IN_HERO);
}

void Profile_Formation::replaceColumn(const BattleColumn& column) {
    if (auto* held = columnOf(columnList, column.heroUuid)) {
        const auto before = std::exchange(*held, column);
        if (before.assistantPet != column.assistantPet) {
            tellPet(column.assistantPet, 2);
            releasePet(before.assistantPet);
        }
    }
    herobattleUpdate();
    emit(g_signal_Hero_Dot_CacheInfo, HeroDot::assistants);
    refreshWarn(kHomeFuncWarnType::kRecover);
}

void Profile_Formation::herobattleUpdate() const {
    std::unordered_set<int64_t> fighting, helping;
    for (const auto& column : columnList) {
        fighting.insert(column.heroUuid);
        helping.insert(column.assistantHeors.begin(), column.assistantHeors.end());
    }
    for (auto& hero : l_profile->hero->heroList)
        hero.battleState = fighting.contains(hero.heroUUID) ? 1 : helping.contains(hero.heroUUID) ? 2 : 3;
    emit(g_signal_formation_update);
}

const BattleColumn& Profile_Formation::getColumnOf(int64_t heroUuid) const {
    static const BattleColumn none;
    const auto* column = columnOf(columnList, heroUuid);
    return column ? *column : none;
}

std::vector<BattleColumn> Profile_Formation::getBattleColumnList() const {
    std::vector<BattleColumn> columns;
    for (const auto& column : columnList)
        if (column.heroUuid && column.index) columns.push_back(column);
    std::ranges::sort(columns, {}, &BattleColumn::index);
    return columns;
}

const BattleColumn* Profile_Formation::getHeroByIndex(int index) const {
    const auto found = std::ranges::find_if(columnList, [&](const auto& column) { return column.heroUuid && column.index == index; });
    return found == columnList.end() ? nullptr : &*found;
}

int Profile_Formation::getOpenLevel(int index) {
    const int level = hero_HeroBattleColumnTemplateVO.getOpenLevel(index);
    return level > l_profile->role->getLevel() ? level : 0;
}

std::optional<int> Profile_Formation::getHeroIndex(int64_t heroUuid) const {
    const auto* column = columnOf(columnList, heroUuid);
    return column ? std::optional(column->index) : std::nullopt;
}

int Profile_Formation::getHolyAnimalByHeroUUID(int64_t heroUuid) const {
    const auto& beasts = getColumnOf(heroUuid).assistantBeastIds;
    return beasts.empty() ? 0 : beasts[0];
}

void Profile_Formation::clearHolyAnimalByHeroUUID(int64_t heroUuid) {
    auto* column = columnOf(columnList, heroUuid);
    if (column && !column->assistantBeastIds.empty()) column->assistantBeastIds[0] = 0;
}

std::vector<HeroRecord> Profile_Formation::getHeroListOff() const {
    std::vector<HeroRecord> heroes;
    for (const auto& hero : l_profile->hero->heroList)
        if (hero.battleState == 3) heroes.push_back(hero);
    return heroes;
}

bool Profile_Formation::canFieldHero() const {
    const auto isFree = [](const BattleColumn& column) { return !column.heroUuid && !getOpenLevel(column.index); };
    return std::ranges::any_of(columnList, isFree) && !getHeroListOff().empty();
}

// Equipment

void Profile_Formation::onEquipWear(const EquipSlotChange& change) {
    constexpr size_t slots = 6;
    const auto* wearer = getHeroByIndex(change.heroindex);
    const size_t slot = static_cast<size_t>(change.equipindex) - 1;
    if (!wearer || slot >= slots) return;
    auto& uuids = columnOf(columnList, wearer->heroUuid)->equipUuids;
    uuids.resize(std::max(uuids.size(), slot + 1));
    uuids[slot] = change.equipuuid;
    Profile_Bag::sendGuidTrigger(Profile_Bag::EQUIP_LOCATION, l_profile->bag->getDataByUUID(change.equipuuid, Profile_Bag::EQUIP));
}

void Profile_Formation::onTakeOffItem(const GCTakeOffEquipMessage& piece) {
    auto* wearer = columnOf(columnList, getEquipOwnerId(piece.equipUuid));
    if (!wearer) return;
    std::ranges::replace(wearer->equipUuids, piece.equipUuid, std::string());
    emit(g_signal_equip_putoff, EquipSlotChange{piece.columnIndex, piece.position, piece.equipUuid});
}

int64_t Profile_Formation::getEquipOwnerId(const std::string& equipUuid) const {
    if (equipUuid.empty()) return 0;
    const auto wears = [&](const BattleColumn& column) { return column.heroUuid && std::ranges::count(column.equipUuids, equipUuid); };
    const auto found = std::ranges::find_if(columnList, wears);
    return found == columnList.end() ? 0 : found->heroUuid;
}

std::string Profile_Formation::getEquipOwnerName(const std::string& equipUuid, bool byName) const {
    const int64_t owner = getEquipOwnerId(equipUuid);
    const bool isPlayer = owner && owner == l_profile->hero->getLeaderHero().heroUUID;
    return isPlayer && !byName ? l_lang->getText("Profile_Formation0") : l_profile->hero->getHeroNameByUUID(owner);
}

BagItem Profile_Formation::equipIsPutOnHero(int templateId, int64_t heroUuid) const {
    for (const auto& uuid : getEquipListByHeroId(heroUuid)) {
        BagItem piece = Profile_Equip::getEquipByUid(uuid);
        if (piece.templateId) piece.templateId = Profile_Equip::getSuitTemplateId(piece);
        if (piece.templateId && piece.templateId == templateId) return piece;
    }
    return {};
}

// Formations

const FormationInfo& Profile_Formation::getFormation(int formationId) const {
    static const FormationInfo none;
    const auto* formation = findBy(zxList, &FormationInfo::formationId, formationId);
    return formation ? *formation : none;
}

int Profile_Formation::getZXHeroByIdAndIndex(int formationId, int position) const {
    const auto& columns = getZXDataById(formationId);
    return position >= 1 && position <= std::ssize(columns) ? columns[position - 1] : 0;
}

static constexpr int places = 9;

std::vector<std::string> Profile_Formation::getFormationMapsData(int formationId) {
    std::vector<std::string> map;
    for (int i = 0; i < places; ++i) map.push_back(formation_FormationTemplateVO.getFormationArray(formationId, i));
    return map;
}

std::vector<FormationAttribute> Profile_Formation::getZXAttrByIdLevel(int formationId, int level) {
    const auto& table = formation_FormationLevelPropertyTemplateVO;
    const int64_t row = formationId * 1000LL + level;
    std::vector<FormationAttribute> lines;
    for (int i = 0; i < places; ++i)
        if (const auto& code = table.getPostionAmendsAmendKey(row, i); !code.empty())
            lines.push_back({CommonUtil::getPropertyIntr(code, std::atof(table.getPostionAmendsAmendValue(row, i).c_str())), i + 1});
    return lines;
}
