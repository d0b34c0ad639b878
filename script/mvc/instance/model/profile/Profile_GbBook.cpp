/*
 * Manages the soldier books of the player, the heroes who carry them and the war souls in their
 * holes, and decides when their red dot is lit. The server's records are merged into books by id.
 * A record knows its bearer only as a column of the formation, so finding a hero's book, or a
 * book's hero, goes through l_profile->formation. Requests only send; the books stored here change
 * when a message arrives. The red dot asks up to five heroes whether a book, a soul or a merge is
 * waiting for them.
 */
#include "profile/Profile_GbBook.h"

#include <algorithm>

#include "GBMain.ui.h"
#include "Generalbook.tables.h"
#include "Item.tables.h"
#include "Skill.tables.h"
#include "base/Services.h"
#include "base/util/Records.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "brimvale/hero/model/HeroModel.h"
#include "engine/draw/Pictures.h"
#include "engine/draw/Sprite.h"
#include "profile/Profile.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_Common.h"
#include "profile/Profile_Formation.h"
#include "profile/Profile_Hero.h"
#include "profile/Profile_Role.h"

static constexpr int openLevel = 105;  // of the player, and of heroes

static const auto& templates = generalbook_SoldierBookTemplateVO;
static const auto& items = item_ItemTemplateVO;

Profile_GbBook::Profile_GbBook() {
    lights(kHomeFuncWarnType::KGbBook, [this] { return homeMainWarn(); });
    const auto tell = [] {
        emit(g_signal_RESET_BOOK_INFO);
        refreshWarn(kHomeFuncWarnType::KGbBook);
    };
    on(GC_SOLDIER_BOOK_LIST, [=, this](auto& list) {
        for (const auto& book : list.soldierBooks) putBy(books, &SoldierBookRecord::id, book);  // it may come in parts
        tell();
    });
    on(GC_SOLDIER_BOOK_INFO, [=, this](auto& info) {
        putBy(books, &SoldierBookRecord::id, info.soldierBook);
        tell();
    });
    on(GC_BATCH_MERGE_WARSOUL_PREVIEW, [this](auto& result) {
        preview = result;
        if (preview.items.empty()) return alert("Profile_GbBook0");
        open("GBhunyijian");
    });
}

// Books that the player has

const SoldierBookRecord* Profile_GbBook::getGbDataById(int id) const { return findBy(books, &SoldierBookRecord::id, id); }

const std::vector<int>& Profile_GbBook::getGbSoulById(int id) const {
    static const std::vector<int> none;
    const auto* book = getGbDataById(id);
    return book ? book->warsouls : none;
}

std::vector<int> Profile_GbBook::getBookUnEquip() const {
    // The helpers of all books are gathered first, because a book late in the list can name an
    // early one. If book 7 lists 3 as equipped, 3 is not free although its own column is -1.
    std::set<int> helping;
    for (const auto& book : books) helping.insert(book.equippedSoldierBook.begin(), book.equippedSoldierBook.end());
    std::vector<int> free;
    for (const auto& book : books)
        if (book.heroColumnIndex == -1 && !helping.contains(book.id)) free.push_back(book.id);
    return free;
}

// Who carries them

int Profile_GbBook::getGbInHeroById(int id) const {
    const auto* book = getGbDataById(id);
    return book ? book->heroColumnIndex : -1;
}

static int bookOfColumn(const std::vector<SoldierBookRecord>& books, int column) {
    // 0 means that the column has no book. Don't ask for column -1: it would find the first book
    // that nobody carries.
    const auto* book = findBy(books, &SoldierBookRecord::heroColumnIndex, column);
    return book ? book->id : 0;
}

int Profile_GbBook::getBookIdForHero() const { return bookOfColumn(books, heroColumn); }

std::optional<int> Profile_GbBook::getBookInHeroByuuid(int64_t uuid) const {
    const auto column = l_profile->formation->getHeroIndex(uuid);
    // Callers must keep three answers apart: nullopt if the hero is not in the formation or may
    // not carry a book yet, 0 if he may but has none, otherwise the id.
    return column && isLevelOpen(uuid) ? std::optional(bookOfColumn(books, *column)) : std::nullopt;
}

std::map<int64_t, int> Profile_GbBook::getBookToHeroList() const {
    std::map<int64_t, int> carried;
    for (const auto& column : l_profile->formation->getColumnList())
        if (const auto book = getBookInHeroByuuid(column.heroUuid)) carried[column.heroUuid] = *book;
    return carried;
}

std::vector<int> Profile_GbBook::getBookIdInHeroList() const {
    std::vector<int> ids;
    // The ids come in the order of the heroes' uuids, as the map sorts them, not in that of the
    // columns. Heroes with 0 are left out.
    for (const auto& [hero, book] : getBookToHeroList())
        if (book) ids.push_back(book);
    return ids;
}

int64_t Profile_GbBook::getUUidFormBook(int id) const {
    const auto* column = l_profile->formation->getHeroByIndex(getGbInHeroById(id));
    return column ? column->heroUuid : 0;
}

std::optional<Profile_GbBook::Bearer> Profile_GbBook::getHeroFromBook(int id) const {
    const int64_t hero = getUUidFormBook(id);
    if (!hero) return std::nullopt;
    return Bearer{l_profile->hero->getHeroNameByUUID(hero), l_profile->hero->getQualityByUUID(hero)};
}

int Profile_GbBook::getHeroIndex(int64_t uuid) { return l_profile->formation->getHeroIndex(uuid).value_or(0); }

// Any book

const std::vector<int64_t>& Profile_GbBook::getGbBookKeyList() { return templates.getKeyList(); }

std::vector<int> Profile_GbBook::getHoleInformation(int id) {
    std::vector<int> countries;
    for (int hole = 0; hole < 10; ++hole) {
        const int code = static_cast<int>(templates.getSlotsCountry(id, hole));
        // A code of 85 becomes country 1 and 88 becomes 4; a code of 0 or less leaves the hole
        // open to all. The list has ten entries whatever the book.
        countries.push_back(code > 0 ? code - 84 : anyCountry);
    }
    return countries;
}

std::vector<AttributeLine> Profile_GbBook::getGeneralBookData(int id) { return Profile_Equip::readKeys(templates.getBaseAttributes(id)); }

std::vector<Profile_GbBook::Skill> Profile_GbBook::getBeneralBookSkill(int id) {
    std::vector<Skill> skills;
    for (int i = 1; id && i <= 3; ++i) {
        const double skill = templates.getSkillId(id, i);
        skills.push_back({skill_PassiveSkillTemplateVO.getName(skill), skill_PassiveSkillTemplateVO.getDescription(skill)});
    }
    return skills;
}

std::vector<std::vector<int>> Profile_GbBook::getBookTuQian() {
    std::vector<std::vector<int>> sets;
    for (const auto set : generalbook_SoldierBookHandbookTemplateVO.getKeyList()) {
        std::vector<int> ids;
        // A place with 0 is skipped and a set without books is dropped, so an index in the result
        // need not match the table: 12, 0, 15 gives {12, 15}.
        for (int i = 0; i < 3; ++i)
            if (const double id = generalbook_SoldierBookHandbookTemplateVO.getBookIds(set, i)) ids.push_back(static_cast<int>(id));
        if (!ids.empty()) sets.push_back(ids);
    }
    return sets;
}

// War souls

static int heroOf(int soulId) { return static_cast<int>(generalbook_SoldierBookWarsoulTemplateVO.getHeroId(soulId)); }
static bool fits(int soulId, int holeCountry) {
    return holeCountry == Profile_GbBook::anyCountry || holeCountry == Profile_GbBook::getCountryId(soulId);
}

// The level at which merging ends, as isSoulInHeroCanMerge uses it: 8 for a quality above 3, else
// 5.
int Profile_GbBook::getQualityLevel(int soulId) { return items.getQuality(soulId) > 3 ? 8 : 5; }

int Profile_GbBook::getMergeCost(int soulId) { return static_cast<int>(generalbook_SoldierBookWarsoulTemplateVO.getSilverCost(soulId)); }

bool Profile_GbBook::isSoulInBook(int soulId) const {
    // Holes without a soul hold 0 or less, so without the first test a question about soul 0 could
    // be answered with yes.
    return soulId > 0 && std::ranges::any_of(books, [&](const auto& book) { return std::ranges::count(book.warsouls, soulId) > 0; });
}

template <class Test>
bool Profile_GbBook::chosenBookHas(Test test) const {
    // Looks at the book chosen on the screen (bookId), not at that of a given hero, and is false
    // if the player doesn't have it.
    return std::ranges::any_of(getGbSoulById(bookId), [&](int soul) { return soul > 0 && test(soul); });
}

bool Profile_GbBook::isSameTypeSoulInHero(int soulId) const {
    return chosenBookHas([&](int other) { return heroOf(other) == heroOf(soulId); });
}

bool Profile_GbBook::isSameTypeAndSameLevelSoulInHero(int soulId) const {
    return chosenBookHas([&](int other) { return heroOf(other) == heroOf(soulId) && getSoulLevel(other) == getSoulLevel(soulId); });
}

std::vector<Profile_GbBook::BookSoulEntry> Profile_GbBook::getAllSoulInBook() const {
    std::vector<BookSoulEntry> souls;
    for (const auto& book : books)
        for (const int soul : book.warsouls)
            if (soul > 0) souls.push_back({soul, book.id});
    return souls;
}

std::vector<BagItem> Profile_GbBook::getSoulListForCountry(int country) {
    std::vector<BagItem> souls;
    for (const auto& soul : l_profile->bag->getGbSoulList())
        if (getCountryId(soul.templateId) == country) souls.push_back(soul);
    return souls;
}

Profile_GbBook::SoulTemplates Profile_GbBook::getSoulDataFromTempLate(int country) {
    SoulTemplates souls;
    // Countries 1 to 3 have their own thousands and any other takes 84000: country 2 searches
    // 82111 to 82265. Numbers without a quality are skipped, so the range may have gaps.
    const int first = 80000 + (country >= 1 && country <= 3 ? country : 4) * 1000;
    for (int soul = first + 111; soul <= first + 265; ++soul)
        if (const double quality = items.getQuality(soul)) (quality > 3 ? souls.high : souls.low).push_back(soul);
    return souls;
}

// What the screens have chosen

void Profile_GbBook::choose(std::set<int>& chosen, int choice, bool isChosen) {
    if (isChosen)
        chosen.insert(choice);
    else
        chosen.erase(choice);
}

void Profile_GbBook::setSoulListForCountry(std::vector<BagItem>& list, const BagItem& soul) const {
    if (isChooseAllCountry() || getCountrySoul(getCountryId(soul.templateId))) list.push_back(soul);
}

// Requests

void Profile_GbBook::setEquitGbBook() {
    // Nothing is sent until both a column and a book have been chosen.
    if (heroColumn > 0 && bookId > 0) equitGbBook();
}

void Profile_GbBook::setSoulToBook(int id, int holeIndex, int soulId) { send(CG_EQUIP_SOLDIER_BOOK_SOUL{id, holeIndex, soulId}); }

void Profile_GbBook::destroyItem(int bagId, int index, int count) { send(CG_DECOMPOSE_ITEM{bagId, index, count}); }

void Profile_GbBook::destoryItemInBag(int bagId, int templateId, int count) {
    const int index = l_profile->bag->getBagIndex(bagId, templateId);
    if (index > 0) destroyItem(bagId, index, count);
}

void Profile_GbBook::destoryDestoryBookPiece(int templateId, int count) { destoryItemInBag(Profile_Bag::GBBOOKPIECE, templateId, count); }

// Whether the player, and a hero, can have books

bool Profile_GbBook::isGbBookOpen() {
    return l_profile->common->checkSysFuncIsOpen(kSysFuncTypeSwitch::GBR_ZHENGZHANJIUZHOU) && l_profile->role->getLevel() >= openLevel;
}

bool Profile_GbBook::isLevelOpen(int64_t uuid) {
    // A place without a hero (0) counts as open and is not looked up; a hero needs a place in
    // battle and level 105.
    return !uuid || (l_profile->formation->heroIsBattle(uuid) && l_profile->hero->getHeroLevelByUUID(uuid) >= openLevel);
}

// Red dots

// The heroes that have a place on the screen of the books.
static std::vector<HeroRecord> firstHeroes() {
    auto heroes = HeroModel::sortHeroList(l_profile->hero->heroList);
    // Resizing to 5 outright would add blank heroes to a shorter list.
    heroes.resize(std::min<size_t>(heroes.size(), 5));
    return heroes;
}

bool Profile_GbBook::homeMainWarn() const {
    return isGbBookOpen() && std::ranges::any_of(firstHeroes(), [&](const auto& hero) { return gbBookAndSoulWarn(hero.heroUUID); });
}

bool Profile_GbBook::gbBookAndSoulWarn(int64_t uuid) const {
    // The last test does not depend on the hero: pieces enough for a new book light the dot for
    // each hero whose books are open.
    return isGbBookFunOpen(uuid) &&
           (gbBookUnEquipWarn(uuid) || gbSoulUnEquipWarn(uuid) || isSoulInHeroCanMergeForUUID(uuid) || isHaveCanMergeBookPiece());
}

bool Profile_GbBook::gbBookUnEquipWarn(int64_t uuid) const {
    const auto carried = getBookInHeroByuuid(uuid);
    if (!carried) return false;
    // Without a book any free one will do; otherwise only a higher quality counts, so a free book
    // of quality 3 does not replace one of quality 3.
    return std::ranges::any_of(getBookUnEquip(),
                               [&](int free) { return !*carried || templates.getQuality(free) > templates.getQuality(*carried); });
}

bool Profile_GbBook::gbSoulUnEquipWarn(int64_t uuid) const {
    // Without a book there are no souls either, so the smaller size ends the loop over the holes
    // at once and the answer is false.
    const int book = getBookInHeroByuuid(uuid).value_or(0);
    const auto holes = getHoleInformation(book);
    const auto& set = getGbSoulById(book);
    std::set<double> icons;
    for (const int soul : set) icons.insert(items.getIconId(soul));
    const auto isBetter = [&](const BagItem& soul) {
        const int id = soul.templateId;
        if (icons.contains(items.getIconId(id))) return false;  // the book has one of these
        for (size_t hole = 0; hole < std::min(holes.size(), set.size()); ++hole)
            if (fits(id, holes[hole]) && items.getQuality(id) > items.getQuality(set[hole])) return true;
        return false;
    };
    return std::ranges::any_of(l_profile->bag->getGbSoulList(), isBetter);
}

bool Profile_GbBook::isGoodSoulForHole(int soulId, int holeCountry) const {
    // Pairs compare quality first and level only on a tie: (4, 1) beats (3, 5).
    const auto rank = [](int id) { return std::pair(items.getQuality(id), getSoulLevel(id)); };
    const auto isBetter = [&](const BagItem& soul) {
        const int id = soul.templateId;
        if (!fits(id, holeCountry) || rank(id) <= rank(soulId)) return false;
        // Souls that differ only in the last digit, as 81112 and 81113, are one kind. Such a soul
        // may take the old one's place although its hero is already in the book; a soul of another
        // kind may not bring in a hero that the book has.
        const bool isSameKind = id / 10 == soulId / 10;
        return soulId <= 0 || isSameKind || !isSameTypeSoulInHero(id);
    };
    return std::ranges::any_of(l_profile->bag->getGbSoulList(), isBetter);
}

bool Profile_GbBook::isSoulInHeroCanMerge(int soulId) {
    // Needs another copy in the bag and room to grow: at quality 4, level 7 passes and level 8
    // does not.
    return getSoulLevel(soulId) < getQualityLevel(soulId) && l_profile->bag->getItemCount(soulId) > 0;
}

bool Profile_GbBook::isSoulInHeroCanMergeForUUID(int64_t uuid) const {
    return std::ranges::any_of(getGbSoulById(getBookInHeroByuuid(uuid).value_or(0)), isSoulInHeroCanMerge);
}

bool Profile_GbBook::canMakeBook(int pieceTemplateId, int64_t count) const {
    const int book = items.getComposeTargetId(pieceTemplateId);
    // A book that the player has is not made again, however many pieces he holds. If 50 are
    // needed, 50 are enough.
    return book && !getGbDataById(book) && count >= items.getComposeNeedCount(pieceTemplateId);
}

bool Profile_GbBook::isHaveCanMergeBookPiece() const {
    return isGbBookOpen() && std::ranges::any_of(l_profile->bag->getGbBookPieceList(),
                                                 [&](const auto& piece) { return canMakeBook(piece.templateId, piece.count); });
}

bool Profile_GbBook::isGbPeiceCanMerage(int pieceTemplateId) const {
    return canMakeBook(pieceTemplateId, l_profile->bag->getItemCount(pieceTemplateId));
}

// For screens

std::vector<int64_t> Profile_GbBook::heroesWithBooks() {
    std::vector<int64_t> heroes;
    for (const auto& hero : firstHeroes())
        if (l_profile->hero->getHeroLevelByUUID(hero.heroUUID) >= openLevel) heroes.push_back(hero.heroUUID);
    return heroes;
}

void Profile_GbBook::openGbBookView(int selectIndex) { open(GBMain{heroesWithBooks(), selectIndex}); }

void Profile_GbBook::openGbBookViewByUUid(int64_t uuid) {
    const auto heroes = heroesWithBooks();
    const auto found = std::ranges::find(heroes, uuid);
    // Positions count from 1: the third hero gives 3, and a hero not in the list opens the first.
    openGbBookView(found == heroes.end() ? 1 : static_cast<int>(found - heroes.begin()) + 1);
}

void Profile_GbBook::getBookPieceWay(int pieceTemplateId) { getItemWay(TagEnum::SOLDIER_BOOK, pieceTemplateId); }

ui::Sprite* Profile_GbBook::setClip(std::string_view picture, std::string_view stencil) {
    // Nothing here keeps the new sprite, so the caller has to take care of it.
    return new ui::Sprite(ui::pictures().cutOut(picture, stencil, 3));
}
