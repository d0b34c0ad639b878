#pragma once

#include <cstdint>
#include <vector>

#include "base/Signal.h"
#include "base/util/Attribute.h"
#include "brimvale/enum/KDarkOneKeyCostType.h"
#include "profile/HeroDots.h"

// A hero's growth has changed; and for each of the ranks above dark gold, that of a hero in it.
inline constexpr Signal<> g_signal_HERO_Dark_GOLD_UP{"HERO_Dark_GOLD_UP"};
inline constexpr Signal<> g_signal_Hero_ColorGlod_Change{"Hero_ColorGlod_Change"};
inline constexpr Signal<> g_signal_Hero_GildGlod_Change{"Hero_GildGlod_Change"};
inline constexpr Signal<> g_signal_Hero_MetaGlod_Change{"Hero_MetaGlod_Change"};
inline constexpr Signal<> g_signal_Hero_FireGlod_Change{"Hero_FireGlod_Change"};

// How heroes grow who have outgrown red: they rise through dark gold and collect souls there, are sublimed, learn the skills of
// nirvana, and rise through four more ranks. l_profile->hero answers for this, too.
class HeroGrowth {
public:
    // Dark gold: stars from 0 to 5
    static int getDarkStarId(int64_t heroUUID);
    static bool setIconShow(int templateId);                      // this hero can rise to it
    static int getInitialId(int64_t heroUUID);                    // the row of no star; the star is added to it
    static std::vector<AttributeLine> getDarkGoldAttrs(int row);  // what a star gives
    static bool darkGoldWarn(int64_t heroUUID);                   // the player has what the next star costs
    static HeroDotList homeDarkGoldWarn();                        // those who fight and can have their next star

    // Souls that such a hero collects: levels that are paid with hero souls or fragments, and need stars
    static int getDarkSoulLevel(int64_t heroUUID);
    static int getDarkSoulExp(int64_t heroUUID);                              // towards the next level
    static std::vector<AttributeLine> getDarkGoldSoulAttrs(int row);          // what a level gives: row 100 + level
    static bool isCanUpLevel(int64_t heroUUID);                               // the stars allow the next level
    static bool isCanOneKeyUpLevel(int targetLevel, int64_t heroUUID);        // or this one
    static int getOrnamentsEnhanceJustNeedExp(int64_t heroUUID, int levels);  // what so many more levels need
    static int getHeroSoulsForLevel(int64_t heroUUID);                        // for one more, if nothing else is used up

    struct Material {
        int type, templateId;  // as in TagEnum::GainItemType
        int64_t count;
        int quality = 0;
    };
    using Materials = std::vector<Material>;
    static Materials getbagList(int64_t heroUUID);  // what the player has for this hero: hero souls, then the best fragments first
    static bool soulWarn(int64_t heroUUID);         // there is enough of something for a step

    // What may be used up when levels rise at one tap
    void setCostType(KDarkOneKeyCostType type) { oneKeyCostType = type; }
    bool checkDarkByCostType(const Material& material) const;
    Materials getCanEnhangceOrnaments(int64_t heroUUID) const;
    bool checkOwnOrnamentsEnhanceExpEnough(int64_t heroUUID, int64_t exp) const;
    int getCanUpMaxLevel(int64_t heroUUID) const;  // how many more levels that is enough for

    // Sublimation, with burning souls (item 94). The leader has rows of his own.
    static int getHeroSublimeId(int64_t heroUUID);  // the level
    static int getSublimeId(int64_t heroUUID);      // the row of no level; the level is added to it
    static std::vector<AttributeLine> getHeroSublimeAttrs(int row);
    static std::vector<int> getIconList(int64_t heroUUID);  // the rows from the second level on
    static bool setSublimeWarn(int64_t heroUUID);

    // What the rows of these three give, added to other attributes
    static void getDarkGoldAttrsBase(int row, CommonUtil::Attributes& sums);
    static void getDarkGoldSoulAttrsBase(int row, CommonUtil::Attributes& sums);
    static void getHeroSublimeAttrsBase(int row, CommonUtil::Attributes& sums);

    static bool getCanUpHeroNirvana(int64_t heroUUID);  // a skill of nirvana can be learned or raised

    // Tokens (item 93) may pay for a change in the mirror of the eight trigrams, if the player wants that.
    bool getBaGuaCash() const { return isUseBaGuaCash; }
    void setBaguaCash(bool use) { isUseBaGuaCash = use; }
    static int64_t getBaguaCashCount();
    static bool isBaguaCashOpen();

    // The ranks above dark gold: coloured (quality 7), gild, meta and fire. Each tells the hero's form in it, or the present one while
    // he isn't there, how far he has come, and what skills a form learns on the way.
    struct Progress {
        int level, realm;
    };
    struct RankSkill {
        int flyState, flyLevel;  // where it is learned: the realm, and the level in it
        int passiveSkillId;
    };
    static int getFeishengId(int64_t heroUUID);
    static int getGuizhenId(int64_t heroUUID);
    static int getNingyuanId(int64_t heroUUID);
    static int getLuehuoId(int64_t heroUUID);
    static Progress getFeishengLevelandJingjie(int64_t heroUUID);
    static Progress getGuizhenLevelandJingjie(int64_t heroUUID);
    static Progress getNingyuanLevelandJingjie(int64_t heroUUID);
    static Progress getLuehuoLevelandJingjie(int64_t heroUUID);
    static std::vector<RankSkill> getSkillsByUuid(int templateId);
    static std::vector<RankSkill> getSkillsByUuidGuizhen(int templateId);
    static std::vector<RankSkill> getSkillsByUuidNingyuan(int templateId);
    static std::vector<RankSkill> getSkillsByUuidLuehuo(int templateId);

private:
    KDarkOneKeyCostType oneKeyCostType = KDarkOneKeyCostType::ORANGE;
    bool isUseBaGuaCash = false;
};
