#pragma once

#include <map>
#include <string>
#include <vector>

#include "network/beast.h"
#include "profile/AttributeSums.h"
#include "profile/Store.h"

struct HolyanimalState : AttributeSums {
    std::vector<BeastInfo> beasts;
    GCBeastRecruitInfoMessage recruitInfo;
    GCBeastRecruitResultMessage recruitResult;
    struct RecruitCount {
        int junior = 0, senior = 0;
    } recruits;
    GCBeastMasterPanelMessage master;
    GCBeastHandbookMessage handBook;
    std::map<int, int> handBookLocal;
    std::vector<BonusEntry> recoverItem;

    // What the screens keep here
    int64_t heroUUID = 0;
    int recruitCost = 0, perLevel = 0, perStar = 0;
    bool isFirstLevelUp = true, isFirstStarUp = true, isPreView = false;
};

inline constexpr Signal<> g_signal_ANIMAL_RECOVER_SHOW{"ANIMAL_RECOVER_SHOW"};
inline constexpr Signal<> g_signal_SET_ANIMAL_HANDBOOK{"SET_ANIMAL_HANDBOOK"};
inline constexpr Signal<BeastInfo> g_signal_SET_ANIMAL_LEVEL_UP{"SET_ANIMAL_LEVEL_UP"};
inline constexpr Signal<> g_signal_SET_ANIMAL_MASTER{"SET_ANIMAL_MASTER"};
inline constexpr Signal<> g_signal_SET_ANIMAL_RECRUIT{"SET_ANIMAL_RECRUIT"};
inline constexpr Signal<> g_signal_SET_ANIMAL_RECRUIT_RESULT{"SET_ANIMAL_RECRUIT_RESULT"};

// The holy beasts. One can help a hero in a battle column, and another one can support it there.
//
// After each event g_signal_SET_ANIMAL_RECRUIT, g_signal_SET_ANIMAL_RECRUIT_RESULT, g_signal_SET_ANIMAL_MASTER,
// g_signal_SET_ANIMAL_HANDBOOK or g_signal_ANIMAL_RECOVER_SHOW tells the screens what is new, or g_signal_SET_ANIMAL_LEVEL_UP, which brings
// the BeastInfo.
class Profile_Holyanimal : public Store<HolyanimalState> {
public:
    Profile_Holyanimal();
    static bool isHolyAnimlayOpen();
    static bool isAnimalFuncOpen() { return isHolyAnimlayOpen(); }

    // Beasts that the player has. What he lacks is null, or has star and level 0.
    const std::vector<BeastInfo>& getAnimalList() const { return beasts; }
    const BeastInfo* getAnimalByTempId(int beastId) const;
    bool isHaveThisAnimal(int beastId) const { return getAnimalByTempId(beastId) != nullptr; }
    int getAnimalStar(int beastId) const;
    int getAnimalLevel(int beastId) const;
    int getAllSoulLevel() const;

    // Those that help in the battle columns
    static std::vector<int> getAnimalInHero();  // one for each column; 0 or -1: none
    static bool isAnimalInFormat(int beastId);
    static int64_t getHeroOf(int beastId);  // whom it helps; 0: nobody
    bool isAnimalNotInFormat() const;       // the player has one that doesn't help
    std::vector<BeastInfo> getCanChooseAnimalList() const;
    void setBestToHero(int beastId, int64_t heroUUID) { send(CG_BEAST_GO_ASSIST{beastId, heroUUID}); }
    void freeBestFromHero(int columnIndex, int64_t heroUUID);

    // Growing
    static int getBeastMaxLevelByBeastTemplateId(int beastId);
    static int getAnimalMaxLevel();  // of all beasts
    static double getLevelUpNeedExp(int level, int quality);
    struct Food {
        int id;
        int64_t count;  // that the player has
        int exp;        // that one of them gives
    };
    static std::vector<Food> getAnimalFoods(int beastId);
    void animalLevelUp(int beastId, int food, int count) { send(CG_BEAST_LEVEL_UP{beastId, food, count}); }
    void animalLevelUpOneKey(int beastId, int levels) { send(CG_BEAST_BATCH_LEVEL_UP{beastId, levels}); }
    void animalStarUp(int beastId) { send(CG_BEAST_LEVEL_UP_STAR{beastId}); }
    static int getPieceOf(int beastId) { return (40 + beastId / 100) * 10000 + beastId % 100; }  // the item: 450001 of 501
    void compositionBest(int itemId) { send(CG_COMPOSITION_BEAST{itemId}); }

    // Rebirth: first what it would return, then the deed
    void showRecoverItem(int beastId) { send(CG_BEAST_REBORN{beastId, 1}); }
    const std::vector<BonusEntry>& getRecoverItem() const { return recoverItem; }
    void recoverAnimal(int beastId) { send(CG_BEAST_REBORN{beastId, 2}); }

    // Recruiting
    void askAnimalRecruitInfo();  // this and the others that ask do so only while there are beasts
    void askAnimalRecruitResult(int recruitType, int countType) { send(CG_BEAST_RECRUIT{recruitType, countType}); }
    const std::vector<RecruitState>& getAnimalRecruitInfo() const { return recruitInfo.recruitInfos; }
    const GCBeastRecruitResultMessage& getAnimalRecruitResult() const { return recruitResult; }
    const std::vector<BonusEntry>& getResultPieceList() const { return recruitResult.visaTemplateId; }
    const std::vector<int>& getResultSoulList() const { return recruitResult.beastSoul; }
    int getResultType() const { return recruitResult.recruitType; }
    RecruitCount getTotalRecruitCount() const { return recruits; }
    void setTotalRecruitCount(const std::string& extraInfo);  // of the server's word on recruiting
    static void showRecruitPage();
    static constexpr int juniorRecruits = 62, seniorRecruits = 63;  // daily counters of free calls

    // The shop
    void askHolyAnimalShopData();
    static void startAnimlaShop();

    // The master of beasts, who trains them in cages
    void askAnimalMaster();
    const GCBeastMasterPanelMessage& getAnimalMaster() const { return master; }
    const std::vector<GCBeastMasterPanelMessage::CageInfos>& getAnimalCageInfo() const { return master.cageInfos; }
    void animalMasterUp(int cageIndex, int value) { send(CG_BEAST_MASTER_UP{cageIndex, std::to_string(value)}); }
    void animalMasterLevel() { send(CG_BEAST_MASTER_LEVEL{}); }

    // The handbook: pairs of beasts, and the level that each pair has reached, as a row of holyanimals_BeastHandbookTemplateVO
    void openBeastHandBook();
    const std::vector<int>& handBookHasAnimal() const { return handBook.beastIds; }
    const std::vector<int>& handBookLevel() const { return handBook.handbookTemplateId; }
    const std::map<int, int>& getHandBookLocal() const { return handBookLocal; }  // also of pairs that have reached none
    void setHandBookLocal(std::map<int, int> levels) { handBookLocal = std::move(levels); }
    bool isHandBookActivity(int handbookId) const;  // the player has both beasts
    void beastHandBookLevelUp(int handbookId) { send(CG_BEAST_HANDBOOK_LEVEL_UP{handbookId}); }

    // Screens add up here what several things give. Up to 1 a value is a factor.
    static std::string getAttName(int id) { return CommonUtil::getPropertyIntr(std::to_string(id), 0).name; }
    using HolyanimalState::clearTuqianAtt, HolyanimalState::setTuqianAtt, HolyanimalState::getTuqianAtt;

    // What the screens keep here
    void setHeroUUID(int64_t uuid) { heroUUID = uuid; }
    int64_t getHeroUUID() const { return heroUUID; }
    void setRecruitCost(int cost) { recruitCost = cost; }
    int getRecruitCost() const { return recruitCost; }
    void setPerLevel(int level) { perLevel = level; }
    int getPerLevel() const { return perLevel; }
    void setPerStar(int star) { perStar = star; }
    int getPerStar() const { return perStar; }
    void setFirstLevelUp(bool isFirst) { isFirstLevelUp = isFirst; }
    bool getFirstLevelUp() const { return isFirstLevelUp; }
    void setFirstStarUp(bool isFirst) { isFirstStarUp = isFirst; }
    bool getFirstStarUp() const { return isFirstStarUp; }
    void setPreView(bool isShown) { isPreView = isShown; }
    bool getPreView() const { return isPreView; }

    // Red dots. The first one is that of the home screen and asks all others.
    bool isHolyAnimalWarn() const;
    static bool isRececruitWarn();
    static bool isCardRececruitWarn(int counter);
    bool anmialListWarn() const;  // something can be done for a beast
    bool isPieceWarn() const;     // there are enough fragments for a new one
    bool animalLevelUpWarn(const BeastInfo& beast) const;
    bool allAnimalLevelUpWarn() const;
    bool animalStarWarn(const BeastInfo& beast) const;
    bool allAnimalStarWarn() const;
    bool animalYuanHuWarn(const BeastInfo& beast) const;  // a better one can support it
    bool allAnimalYuanHuWarn() const;
    bool animalZhuLiWarn(const BeastInfo& beast) const;  // the same for its dark place
    bool allAnimalZhuLiWarn() const;
    bool isHandBookCanLevelUp(int handbookId) const;
    bool handBookCanLevelUpWarn() const;
    bool animalTrainWarn() const;
    static bool isHolyAnimalShopWarn();

private:
    void followHandBook();
    static void sendIfOpen(const RequestRecord& request);
    struct Support;
    bool hasBetterSupport(const BeastInfo& beast, const Support& support) const;
};
