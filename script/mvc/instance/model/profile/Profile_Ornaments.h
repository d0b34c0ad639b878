#pragma once

#include <array>

#include "network/item.h"
#include "profile/Store.h"

struct OrnamentsState {
    std::array<std::string, 5> chosen;    // by slot: the uuid, or "" where it is free
    std::vector<std::string> chosenList;  // in the order of choice
};

inline constexpr Signal<> g_signal_Ornaments_choose{18001};

// What enhancing and refining ornaments takes, and which of them are chosen to be used up for it.
class Profile_Ornaments : public Store<OrnamentsState> {
public:
    // Experience. A level needs what leads from it to the next; a quality without such a level needs 0.
    static int64_t getTreasureEnhanceNeedExpByQualityAndLev(int quality, int level);
    static int64_t getTreasureEnhanceAllExp(int quality, int level, int64_t exp = 0);  // with that of all levels below
    static int64_t getTreasureEnhanceAllExpByQualityAndLev(int quality, int level) { return getTreasureEnhanceAllExp(quality, level); }
    static int getCanArriveLevel(int quality, int level, int64_t exp, int64_t addExp);

    // The highest levels: what the player's level allows, or what a quality or an ornament can reach
    static int getOrnamentsEnhanceMaxLevel();
    static int getOrnamentsEnhanceMaxLevel(int quality);  // of both, the lower
    static int getOrnamentsRefineMaxLevel();
    static int getOrnamentsRefineMaxLevel(int templateId);  // 0: it can't be refined

    // Up to five ornaments to be used up. g_signal_Ornaments_choose tells that they have changed.
    using OrnamentsState::chosen, OrnamentsState::chosenList;
    bool isChosen(const std::string& uuid) const;
    bool chooseOrnaments(const std::string& uuid);    // or takes it back; true: there is no room for it
    void autoChooseOrnaments(const BagItem& target);  // what is of least use, to enhance the target
    void clearChosenOrnaments() { chosen = {}, chosenList = {}; }

    // Rows of tables; 0: none
    static int getZhuZaoDataByIdAndRefineLev(int beforeId, int refineLevel = 0);              // item_TreasureTransferTemplateVO
    static int64_t getFormulaDataByItemTempId(int templateId);                                // robtreasure_TreasureFormulaTemplateVO
    static const std::vector<int64_t>& getExtSkillInfoListByTempId(int equipmentTemplateId);  // item_EquipEnhanceExtTemplateVO
};
