/*
 * Holds the player's beasts, the recruiting counts, the master panel and the handbook, and answers
 * what the screens ask about them. Server messages replace the stored data, then signal the
 * screens or refresh the red dot. Requests are sent only while the feature is open. Which beasts
 * are in use isn't stored here but read from the columns of the formation profile each time.
 */
#include "profile/Profile_Holyanimal.h"

#include <algorithm>

#include "CShopMainView.ui.h"
#include "Holyanimals.tables.h"
#include "Item.tables.h"
#include "base/Json.h"
#include "base/Services.h"
#include "base/util/Attribute.h"
#include "base/util/Records.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/enum/kShopType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "profile/Profile.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_Common.h"
#include "profile/Profile_CommonShop.h"
#include "profile/Profile_Formation.h"

static const auto& handbook = holyanimals_BeastHandbookTemplateVO;

// Fills in the quality from the template table. Beasts from the list, from an add and from an
// update all pass through here before they are stored.
static BeastInfo withQuality(BeastInfo beast) {
    beast.quality = static_cast<int>(holyanimals_BeastTemplateVO.getQualityIndex(beast.beastTemplateId));
    return beast;
}

Profile_Holyanimal::Profile_Holyanimal() {
    lights(kHomeFuncWarnType::KAnimal, [this] { return isHolyAnimalWarn(); });
    // The handlers outlive this constructor, so they capture refresh by copy; a reference to it
    // would dangle.
    const auto refresh = [] { refreshWarn(kHomeFuncWarnType::KAnimal); };

    on(GC_BEAST_LIST, [this](auto& list) {
        beasts.clear();
        for (const auto& beast : list.beasts) beasts.push_back(withQuality(beast));
        followHandBook();
    });
    on(GC_BEAST_ADD, [=, this](auto& message) {
        putBy(beasts, &BeastInfo::beastTemplateId, withQuality(message.beast));
        refresh();
    });
    on(GC_BEAST_UPDATE, [=, this](auto& update) {
        const BeastInfo beast = withQuality(update.beast);
        // An update for a beast that isn't held is not stored, though the signal still carries it
        // to the screens.
        if (auto* held = findBy(beasts, &BeastInfo::beastTemplateId, beast.beastTemplateId)) *held = beast;
        emit(g_signal_SET_ANIMAL_LEVEL_UP, beast);
        refresh();
        // A changed beast may alter the master panel, so it is asked for anew; the answer comes as
        // GC_BEAST_MASTER_PANEL.
        askAnimalMaster();
    });
    on(GC_REBORN_BEAST_INFO, [this](auto& info) {
        recoverItem = info.rebornInfo;
        emit(g_signal_ANIMAL_RECOVER_SHOW);
    });

    on(GC_BEAST_RECRUIT_INFO, [this](auto& info) {
        recruitInfo = info;
        // The counts are taken over before the signal, so that screens reading them in response
        // see the new ones.
        setTotalRecruitCount(info.extraInfo);
        emit(g_signal_SET_ANIMAL_RECRUIT);
    });
    on(GC_BEAST_RECRUIT_RESULT, [=, this](auto& result) {
        recruitResult = result;
        setTotalRecruitCount(result.extraInfo);
        emit(g_signal_SET_ANIMAL_RECRUIT_RESULT);
        // The shop's data is fetched again after each recruit.
        l_profile->commonshop->flashShopDataByType(kShopType::kHolyAnimalShop);
        refresh();
    });

    on(GC_BEAST_MASTER_PANEL, [=, this](auto& panel) {
        master = panel;
        emit(g_signal_SET_ANIMAL_MASTER);
        refresh();
    });
    on(GC_BEAST_HANDBOOK, [=, this](auto& levels) {
        // Must be stored before followHandBook, which reads the reached rows from it.
        handBook = levels;
        followHandBook();
        refresh();
        emit(g_signal_SET_ANIMAL_HANDBOOK);
    });
}

void Profile_Holyanimal::setTotalRecruitCount(const std::string& extraInfo) {
    const Value counts = json2tableOrNull(extraInfo);
    // Each count is taken only if the text names it, so a message with just one of them leaves the
    // other as it was.
    if (const Value junior = counts["juniorTotalCount"]; !junior.isNull()) recruits.junior = static_cast<int>(junior.toInt());
    if (const Value senior = counts["seniorTotalCount"]; !senior.isNull()) recruits.senior = static_cast<int>(senior.toInt());
}

// The rows of a pair differ in their last digit. A pair that the server doesn't name is at its first row.
void Profile_Holyanimal::followHandBook() {
    // try_emplace adds a pair at the first of its rows in the key list and leaves an existing
    // entry alone, so progress survives repeated calls.
    for (const int64_t row : handbook.getKeyList())
        handBookLocal.try_emplace(static_cast<int>(handbook.getHandBookCatalogId(row)), static_cast<int>(row));
    // Dividing by 10 drops the last digit: a local row 121 and a reached row 124 both give 12, so
    // the pair moves to 124.
    for (auto& [pair, row] : handBookLocal)
        if (const int* reached = findBy(
                handBook.handbookTemplateId, [](int id) { return id / 10; }, row / 10))
            row = *reached;
}

// The server is asked only while there are beasts

bool Profile_Holyanimal::isHolyAnimlayOpen() {
    // Both the system switch and the game function must be open.
    const auto& common = *l_profile->common;
    return common.checkSysFuncIsOpen(kSysFuncTypeSwitch::HOLY_ANIMAL) && common.isGameFuncOpen(kGameFuncType::kBeast);
}

void Profile_Holyanimal::sendIfOpen(const RequestRecord& request) {
    if (isHolyAnimlayOpen()) send(request);
}

void Profile_Holyanimal::askAnimalMaster() { sendIfOpen(CG_BEAST_MASTER_PANEL{}); }
void Profile_Holyanimal::askAnimalRecruitInfo() { sendIfOpen(CG_BEAST_RECRUIT_INFO{}); }
void Profile_Holyanimal::openBeastHandBook() { sendIfOpen(CG_OPEN_BEAST_HANDBOOK_PANEL{}); }

void Profile_Holyanimal::askHolyAnimalShopData() {
    // The shop request goes through commonshop and not through sendIfOpen, so it needs this check
    // of its own.
    if (isHolyAnimlayOpen()) l_profile->commonshop->flashShopDataByType(kShopType::kHolyAnimalShop);
}

void Profile_Holyanimal::startAnimlaShop() { open(CShopMainView{kShopType::kHolyAnimalShop}); }
void Profile_Holyanimal::showRecruitPage() { open("HolyanimalsRecruitMainInner"); }

// Beasts that the player has

const BeastInfo* Profile_Holyanimal::getAnimalByTempId(int beastId) const { return findBy(beasts, &BeastInfo::beastTemplateId, beastId); }

int Profile_Holyanimal::getAnimalStar(int beastId) const {
    const auto* beast = getAnimalByTempId(beastId);
    // A beast that the player doesn't have has 0 stars; getAnimalLevel answers likewise.
    return beast ? beast->star : 0;
}

int Profile_Holyanimal::getAnimalLevel(int beastId) const {
    const auto* beast = getAnimalByTempId(beastId);
    return beast ? beast->soulForceLevel : 0;
}

int Profile_Holyanimal::getAllSoulLevel() const {
    int sum = 0;
    for (const auto& beast : beasts) sum += beast.soulForceLevel;
    return sum;
}

bool Profile_Holyanimal::isHandBookActivity(int handbookId) const {
    // A handbook entry is active only when the player has both of its beasts.
    return isHaveThisAnimal(static_cast<int>(handbook.getMonsterId0(handbookId))) &&
           isHaveThisAnimal(static_cast<int>(handbook.getMonsterId1(handbookId)));
}

// Those that help in the battle columns

std::vector<int> Profile_Holyanimal::getAnimalInHero() {
    std::vector<int> helping;
    // Only the first assistant of each column is listed, and columns without one are skipped,
    // which also keeps the index 0 valid.
    for (const auto& column : l_profile->formation->getColumnList())
        if (!column.assistantBeastIds.empty()) helping.push_back(column.assistantBeastIds[0]);
    return helping;
}

bool Profile_Holyanimal::isAnimalInFormat(int beastId) { return std::ranges::count(getAnimalInHero(), beastId) > 0; }

int64_t Profile_Holyanimal::getHeroOf(int beastId) {
    // Unlike getAnimalInHero, this searches all assistants of a column. 0 means that the beast
    // helps no hero.
    for (const auto& column : l_profile->formation->getColumnList())
        if (contains(column.assistantBeastIds, beastId)) return column.heroUuid;
    return 0;
}

bool Profile_Holyanimal::isAnimalNotInFormat() const { return !getCanChooseAnimalList().empty(); }

std::vector<BeastInfo> Profile_Holyanimal::getCanChooseAnimalList() const {
    // Works on a copy, so removing the beasts in use leaves the player's own list whole.
    std::vector<BeastInfo> free = beasts;
    std::erase_if(free, [](const BeastInfo& beast) { return isAnimalInFormat(beast.beastTemplateId); });
    return free;
}

void Profile_Holyanimal::freeBestFromHero(int columnIndex, int64_t uuid) {
    // The local line-up is cleared at once, without waiting for an answer. It knows the hero by
    // uuid, while the server is told the column, so both arguments must mean the same place.
    l_profile->formation->clearHolyAnimalByHeroUUID(uuid);
    send(CG_BEAST_DOWN_ASSIST{columnIndex});
}

// Growing

int Profile_Holyanimal::getBeastMaxLevelByBeastTemplateId(int beastId) {
    const auto& gifts = holyanimals_BeastGiftTemplateVO;
    double level = 0;
    // The highest level at which a gift opens is the limit: gifts at 20, 60 and 40 give 60. A
    // beast without gifts gets 100.
    for (const int64_t gift : gifts.keysWith("beastTemplateId", beastId)) level = std::max(level, gifts.getOpenLevel(gift));
    return level > 0 ? static_cast<int>(level) : 100;
}

// Relies on the table having one row for each level, so that the number of rows is the highest
// level.
int Profile_Holyanimal::getAnimalMaxLevel() { return static_cast<int>(holyanimals_BeastSoulForceLevelTemplateVO.getKeyList().size()); }

double Profile_Holyanimal::getLevelUpNeedExp(int level, int quality) {
    // The columns of experience begin with quality 2: that one reads index 0, and quality 4 reads
    // index 2. A lower quality would give a negative index.
    return holyanimals_BeastSoulForceLevelTemplateVO.getQualityOfExp(level, quality - 2);
}

// Lists what a beast can be fed, with the count in the bag and the effect of each item. Beasts
// from 601 on take the fixed items 52 to 63, twelve in all; the others take up to three liked
// items from their template. Foods that the player has none of stay in the list with the count
// from the bag.
std::vector<Profile_Holyanimal::Food> Profile_Holyanimal::getAnimalFoods(int beastId) {
    constexpr int firstGreatBeast = 601, firstFood = 52, lastFood = 63;
    std::vector<Food> foods;
    const auto add = [&](int item) {
        // An item of 0 is an empty place among the liked items and is left out.
        if (item) foods.push_back({item, l_profile->bag->getItemCount(item), item_ItemTemplateVO.getUseEffectParam0(item)});
    };
    if (beastId >= firstGreatBeast)
        for (int item = firstFood; item <= lastFood; ++item) add(item);
    else
        for (int i = 0; i < 3; ++i) add(static_cast<int>(holyanimals_BeastTemplateVO.getLikeItem(beastId, i)));
    return foods;
}
