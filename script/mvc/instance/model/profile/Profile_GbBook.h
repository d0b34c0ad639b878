#pragma once

#include <map>
#include <optional>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "network/soldierBook.h"
#include "profile/Bag.h"
#include "profile/Profile_Equip.h"
#include "profile/ScreenHelpers.h"
#include "profile/Store.h"

namespace ui {
class Sprite;
}

struct GbBookState {
    std::vector<SoldierBookRecord> books;
    GCBatchMergeWarsoulPreviewMessage preview;

    // What the screens have chosen
    int64_t heroUUID = 0;
    int heroColumn = 0, bookId = 0, hole = 0;
    std::set<int> countries, soulColors;
    bool ignoresBooks = false;
};

inline constexpr Signal<> g_signal_RESET_BOOK_INFO{"RESET_BOOK_INFO"};

// The soldier books, which battle columns carry, and the war souls set into their holes.
//
// A war soul is an item of the bag. The digits of its template tell what it is: 82265 is of country 2 and level 5. Where none is
// set, a book has 0 or -1.
class Profile_GbBook : public Store<GbBookState>, public ScreenHelpers {
public:
    Profile_GbBook();

    // Books that the player has
    const std::vector<SoldierBookRecord>& getGbBookList() const { return books; }
    const std::vector<SoldierBookRecord>& getBookInfo() const { return books; }
    const SoldierBookRecord* getGbDataById(int bookId) const;  // null: the player doesn't have it
    const std::vector<int>& getGbSoulById(int bookId) const;
    std::vector<int> getBookUnEquip() const;  // those that neither a column nor another book carries

    // Who carries them. Heroes have books when they fight and are of level 105.
    int getGbInHeroById(int bookId) const;  // the column, or -1
    std::map<int64_t, int> getBookToHeroList() const;
    std::vector<int> getBookIdInHeroList() const;
    std::optional<int> getBookInHeroByuuid(int64_t heroUUID) const;  // 0: it carries none; nothing: it can't have one
    int64_t getUUidFormBook(int bookId) const;                       // 0: nobody carries it
    struct Bearer {
        std::string name;
        int quality;
    };
    std::optional<Bearer> getHeroFromBook(int bookId) const;
    static int getHeroIndex(int64_t heroUUID);  // its column; 0: it doesn't fight

    // Any book
    static const std::vector<int64_t>& getGbBookKeyList();  // all that there are
    static constexpr int anyCountry = 5;
    static std::vector<int> getHoleInformation(int bookId);  // whose souls each of its ten holes takes: a country, or any
    static std::vector<AttributeLine> getGeneralBookData(int bookId);
    struct Skill {
        std::string name, des;
    };
    static std::vector<Skill> getBeneralBookSkill(int bookId);  // three
    static std::vector<std::vector<int>> getBookTuQian();       // the sets of the handbook

    // War souls
    static int getSoulLevel(int soulId) { return soulId > 0 ? soulId % 10 : -1; }
    static int getCountryId(int soulId) { return soulId % 80000 / 1000; }
    static int getQualityLevel(int soulId);  // the highest level that it can reach
    static int getMergeCost(int soulId);     // in silver, of two that become one of the next level
    bool isSoulInBook(int soulId) const;
    bool isSameTypeSoulInHero(int soulId) const;  // the chosen book has one of the same hero
    bool isSameTypeAndSameLevelSoulInHero(int soulId) const;
    struct BookSoulEntry {
        int templateId, bookId;
    };
    std::vector<BookSoulEntry> getAllSoulInBook() const;
    static std::vector<BagItem> getSoulListForCountry(int country);  // in the bag
    struct SoulTemplates {
        std::vector<int> high, low;  // by quality: above 3, and the others
    };
    static SoulTemplates getSoulDataFromTempLate(int country);  // all that there are

    // What the screens have chosen
    void setHeroUUID(int64_t uuid) { heroUUID = uuid; }
    int64_t getHeroUUID() const { return heroUUID; }
    void setChooseHeroId(int column) { heroColumn = column; }
    int getChooseHeroId() const { return heroColumn; }
    int getBookIdForHero() const;  // the book of this column, or 0
    void setChooseBookId(int id) { bookId = id; }
    int getChooseBookId() const { return bookId; }
    void setChooseHoleId(int index) { hole = index; }
    int getChooseHoleId() const { return hole; }
    void setIgNoreBook(bool ignores) { ignoresBooks = ignores; }
    bool isIgNoreBook() const { return ignoresBooks; }
    void setIgNoreSoul(bool ignores) { ignoresSouls = ignores; }
    bool isIgNoreSoul() const { return ignoresSouls; }
    void setLocal(int soulId) { rememberedSoul = soulId; }
    int getLocal() const { return rememberedSoul; }

    // Filters of souls. While no country is chosen, those of all are shown.
    void setCountrySoul(int country, bool isChosen) { choose(countries, country, isChosen); }
    bool getCountrySoul(int country) const { return countries.contains(country); }
    bool isChooseAllCountry() const { return countries.empty(); }
    void setSoulListForCountry(std::vector<BagItem>& list, const BagItem& soul) const;  // puts it in if it is to be shown
    void setChooseSoulColor(int color, bool isChosen) { choose(soulColors, color, isChosen); }
    bool getChooseSoulColor(int color) const { return soulColors.contains(color); }

    // Requests. What they change is known when the server tells it.
    void equitGbBookToHero(int column, int bookId, bool equip) { send(CG_EQUIP_SOLDIER_BOOK{bookId, column, equip}); }
    void equitGbBook() { equitGbBookToHero(heroColumn, bookId, true); }
    void unEquitGbBook() { equitGbBookToHero(heroColumn, bookId, false); }
    void setEquitGbBook();  // if a column and a book are chosen
    void setSoulToBook(int bookId, int hole, int soulId);
    void setSoul(int soulId) { setSoulToBook(bookId, hole, soulId); }
    void unSetSoul() { setSoul(-1); }
    void mergeSoul(int soulId, int targetCount, int bookId) { send(CG_MERGE_WARSOUL{soulId, targetCount, bookId}); }
    void mergeSoulFree(int soulId, int targetCount) { mergeSoul(soulId, targetCount, -1); }
    void mergeSoulInBook(int soulId, int bookId) { mergeSoul(soulId, 0, bookId); }
    void mergeGbBook(int id) { send(CG_MERGE_SOLDIER_BOOK{id}); }
    void destoryWarSoul(int soulId, int count) { send(CG_WARSOUL_DECOMPOSE{soulId, count}); }
    void destoryMoreSoul(const std::vector<int>& soulIds) { send(CG_BATCH_WARSOUL_DECOMPOSE{soulIds}); }
    void destroyItem(int bagId, int index, int count);
    void destoryItemInBag(int bagId, int templateId, int count);
    void destoryDestoryBookPiece(int templateId, int count);

    // Merging all that can be merged. When the server has told what that would bring, a screen asks the player.
    void askMergeSoulOneKeyPreview() { send(CG_BATCH_MERGE_WARSOUL_PREVIEW{}); }
    void mergeSoulOneKey() { send(CG_BATCH_MERGE_WARSOUL{}); }
    const std::vector<BonusEntry>& getPreviewItems() const { return preview.items; }
    int getPreviewCost() const { return preview.costSilver; }

    // Whether the player, and a hero, can have books. Hero 0 is any.
    static bool isGbBookOpen();
    static bool isLevelOpen(int64_t heroUUID);
    static bool isGbBookFunOpen(int64_t heroUUID) { return isGbBookOpen() && isLevelOpen(heroUUID); }

    // Red dots
    bool homeMainWarn() const;
    bool gbBookAndSoulWarn(int64_t heroUUID) const;
    bool gbBookUnEquipWarn(int64_t heroUUID) const;             // a better book is free
    bool gbSoulUnEquipWarn(int64_t heroUUID) const;             // the bag has a better soul for its book
    bool isGoodSoulForHole(int soulId, int holeCountry) const;  // likewise for a hole of the chosen book, with its soul
    static bool isSoulInHeroCanMerge(int soulId);               // there is another one to merge it with
    bool isSoulInHeroCanMergeForUUID(int64_t heroUUID) const;   // the same for any soul of its book
    bool isHaveCanMergeBookPiece() const;                       // there are enough pages for a new book
    bool isGbPeiceCanMerage(int pieceTemplateId) const;         // the same for one kind of pages

    // For screens
    static std::vector<int64_t> heroesWithBooks();  // of the player's first heroes, those who have the level
    static void openGbBookView(int selectIndex);    // the books of the player's first heroes; selects one, from 1
    static void openGbBookViewByUUid(int64_t heroUUID);
    static void getBookPieceWay(int pieceTemplateId);  // where pages can be got
    static ui::Sprite* setClip(std::string_view picture, std::string_view stencil = "image/ui/homemain/zjm-01.png");  // in its shape

private:
    static void choose(std::set<int>& chosen, int choice, bool isChosen);
    bool canMakeBook(int pieceTemplateId, int64_t count) const;
    template <class Test>
    bool chosenBookHas(Test test) const;

    bool ignoresSouls = true;
    int rememberedSoul = 0;
};
