#pragma once

#include <cstdint>
#include <string>
#include <vector>

#include "network/hero.h"
#include "network/item.h"

// A hero that could help another one. Some bonds of the other become active with it.
struct ViceCandidate {
    HeroRecord hero;
    int karamCount;  // how many
    int lv;          // the hero's level
};

// What screens ask about the player's heroes, all at once or against each other. l_profile->hero answers them.
class HeroQueries {
public:
    using Heroes = std::vector<HeroRecord>;

    // Those who fight
    static Heroes getAllSZHerosList();
    static Heroes getAllSZHerosListWithoutLeader();
    static Heroes getAllSZHerosListWithOutCharacter();  // nor the simple ones, below purple
    static std::vector<int64_t> getAllUUIDList();       // without the leader, by heroUUID

    // A hero rises through several templates: god-like, dark gold and so on.
    static int getHeroOriginalTemplateId(int templateId);                   // the first of them
    static bool checkTwoHeroIsSame(int templateId, int other);              // they are forms of one hero
    static int getHeroTemplateIdByUUID(int64_t heroUUID);                   // the one that is shown; 0 for a hero that isn't there
    static int getHeroBodyIdBuUUID(int64_t heroUUID);                       // its picture
    static int getHeroFragmentIdByHeroId(int templateId);                   // the item that the hero is made of; 0: none
    static int getHeroFragmentIdByHeroIdExt(int templateId);                // the item that this very form is made of
    static int getHeroCountByHeroUpNeed(int64_t heroUUID, int templateId);  // untouched copies that this hero can use up to grow
    static bool isFree(const HeroRecord& hero);                             // it neither fights nor helps, and isn't the player's own
    static int getBlueAndGreenAndCanRecoveryNum();                          // free heroes, up to purple

    // Heroes who help: each who fights has eight slots for them.
    static int getOpenViceSlots(int heroLevel);                                         // the first so many are open
    static int64_t getViceByIndex(int64_t heroUUID, int slot);                          // 0: nobody
    static int getKarmaCountByViceHero(int64_t heroUUID, int templateId);               // how many bonds such a helper serves
    static bool heroInHeroViceList(int templateId, const std::vector<int64_t>& vices);  // it is none of these
    static bool heroInFight(int templateId) { return heroInHeroViceList(templateId, getAllUUIDList()); }
    static std::vector<ViceCandidate> getAllCanBeViceList(int64_t heroUUID, int64_t viceUUID);  // with who is in the slot now
    static std::vector<ViceCandidate> getAllCanBeViceListNoRepeat(int64_t heroUUID);  // without heroes who are needed elsewhere, too

    // For the mirror that changes heroes: the best first, and the rare ones before the others. It takes better ones from these levels on.
    static constexpr int redCardChangeLevel = 110, goldCardChangeLevel = 120;
    static Heroes getBaguaHero();
    static bool isRareHero(int templateId);

    // What is worn, from the slots of a battle column
    static std::vector<BagItem> getFourEquipData(const std::vector<std::string>& equipUuids);
    static std::vector<BagItem> getTowOrnamentData(const std::vector<std::string>& equipUuids);

    static int getHeroAwakeMaxSatr();                                          // the highest star of awakening
    static std::vector<int> getHeroGiftSkillListByTemplateId(int templateId);  // the skills that gift levels bring
};
