#pragma once

#include <map>

#include "engine/scene/OwnedTimer.h"
#include "network/rareBook.h"
#include "profile/AttributeSums.h"
#include "profile/Profile_Equip.h"
#include "profile/Store.h"

struct RareBookRecord {
    int levelTemplateId;               // its level's row in rarebook_RareBookLevelTemplateVO
    int64_t end;                       // when its next level is reached, by the server's clock; -1: it isn't on its way there
    int asked = 0;                     // how often the server was asked for the new level since then
    int64_t levelUpCountDown() const;  // the seconds until then, or -1. At 0 the server is yet to tell the new level.
};

struct LingjuegeState : AttributeSums {
    std::map<int, RareBookRecord> books;
    bool hasUsedSpeedStone = false;
};

inline constexpr Signal<> lingjuege_refresh_listview{51000};

// Rare books, which take their time to rise a level.
//
// lingjuege_refresh_listview says that screens are to show them anew.
class Profile_Lingjuege : public Store<LingjuegeState> {
public:
    Profile_Lingjuege();

    const RareBookRecord* getRareBookInfoByTemplateId(int rareBookId) const;  // null: the player doesn't have it
    bool canReadOn(int rareBookId) const;                                     // nobody reads it, and he has what its next level costs
    void useSpeed() { hasUsedSpeedStone = true; }                             // the player is to hear what a speed stone has saved

    // What levels and titles give
    static std::vector<AttributeLine> getAttData(int levelTemplateId);
    static std::vector<AttributeLine> getAttData1(int masterId);
    using LingjuegeState::clearTuqianAtt, LingjuegeState::setTuqianAtt, LingjuegeState::getTuqianAtt;  // all books together

private:
    void put(const RareBookRecord& book);
    void watch();
    void updateTime();
    bool ask();            // true: the server may still forget to tell a new level
    ui::OwnedTimer timer;  // runs while a book is on its way
};
