#pragma once

#include <optional>
#include <set>

#include "base/util/Attribute.h"
#include "network/totem.h"
#include "profile/Bag.h"
#include "profile/Profile_Equip.h"
#include "profile/Store.h"

struct TotemState {
    std::vector<GCTotemPanleMessage::Totems> totems;  // those that the player has opened
    std::set<int> classesToDecompose;
};

inline constexpr Signal<> g_signal_SET_TOTEM_PANEL{"SET_TOTEM_PANEL"};

// Totems, and the battle patterns set into their slots. A slot's kind is that of the patterns that count twice there, and no totem
// has two slots of one kind. Requests number the slots from 0.
class Profile_Totem : public Store<TotemState> {
public:
    Profile_Totem();

    using TotemRecord = GCTotemPanleMessage::Totems;
    const std::vector<TotemRecord>& getTotemMesgInfo() const { return totems; }
    const TotemRecord* findTotem(int totemId) const;                          // null: it isn't open
    int getNextTotem() const { return static_cast<int>(totems.size()) + 1; }  // which can be opened now
    int getPattern(int totemId, int slotIndex) const;                         // what lies in its slot; 0: nothing
    static std::optional<int> setSlotsVacancy(int totemId, int kind);         // the number of its slot of this kind

    // Requests. What they change is known when the server tells it.
    void asgOpenTotemPanel() { send(CG_OPEN_TOTEM_PANLE{}); }
    void askOpenTotem(int totemId) { send(CG_ACTIVATE_TOTEM{totemId}); }
    void askEquipTotem(int totemId, int slotIndex, int bagIndex) { send(CG_EQUIP_BATTLE_PATTERN{totemId, slotIndex, bagIndex}); }
    void TakeOffTotem(int totemId, int slotIndex) { askEquipTotem(totemId, slotIndex, -1); }
    void totemUpLevel(int totemId, int slotIndex) { send(CG_BATTLE_PATTERN_LEVEL{totemId, slotIndex}); }
    void totemReborn(int bagIndex, int count) { send(CG_BATTLE_PATTERN_REBORN{bagIndex, count}); }
    void totemDecompose(int bagIndex, int count) { send(CG_SINGLE_BATTLE_PATTERN_DECOMPOSE{bagIndex, count}); }
    void totemShowDecompose(const std::vector<int>& bagIndexes) { send(CG_SHOW_BATCH_BATTLE_PATTERN_DECOMPOSE{bagIndexes}); }
    void allTotemDecompose(const std::vector<int>& bagIndexes) { send(CG_BATCH_BATTLE_PATTERN_DECOMPOSE{bagIndexes}); }
    void BurinDecompose(int templateId, int count) { send(CG_BURIN_DECOMPOSE{templateId, count}); }

    // Patterns, by their templates
    static int simplestOf(int kind) { return (kind + 2) * 1000; }  // of level 0. Those of the next levels follow, one by one.
    static constexpr int highestLevel = 12;
    static int getTotemLevel(int templateId);
    static constexpr int getLimit(int level) { return level <= 5 ? 5 : level <= 8 ? 8 : highestLevel; }
    static constexpr bool isBreakthrough(int level) { return level == getLimit(level) && level < highestLevel; }  // from there on
    static bool isDoubleAttribute(int templateId, int slotKind);
    static CommonUtil::Attributes getZQAttributesEnhance(int templateId, bool doubled = false);
    struct Pattern {
        BagItem item;                    // of one in a totem, only what its template tells
        int totemId = 0, slotIndex = 0;  // 0: it lies in the bag
    };
    std::vector<Pattern> getAllTotem() const;    // those in totems
    std::vector<Pattern> getAllNoEquip() const;  // and behind them those in the bag

    // A totem's talents work when enough of its patterns have reached a level.
    static std::vector<AttributeLine> getTianFuAttrs(int talentId);
    static CommonUtil::Attributes getTalentIdInfo(int talentId);
    static void getTianFuAttrsBase(int talentId, CommonUtil::Attributes& sums);  // adds them
    bool showInterface(int talentId) const;                                      // it works
    std::vector<int> getTalentId(int totemId) const;
    int getNextTalent(int totemId) const;  // the first that doesn't work yet, or else the last; 0: it has none
    int showTFinfo(int totemId) const;     // how many would work if all patterns were like the lowest

    // What all totems give
    CommonUtil::Attributes setAttributeInfo() const;  // by their patterns
    CommonUtil::Attributes setTFAttribute() const;    // by their talents

    // Red dots. Totem 0 is any.
    static bool totemStrengWarn(int templateId);    // this pattern can rise
    static bool totemCanEquipment(int templateId);  // the bag has a higher one
    bool setPatternsWarn(int totemId = 0) const;    // a pattern in it can rise
    bool battlePatternWarn(int totemId = 0) const;  // it has an empty slot, and the bag a pattern

    // Classes of patterns that are to be decomposed together, from 89 to 94
    void setfenjieData(int patternClass, bool isSelected);
    bool getfenjieData(int patternClass) const { return classesToDecompose.contains(patternClass); }
    const std::set<int>& getfenjieData() const { return classesToDecompose; }
    void resetfenjieData() { classesToDecompose.clear(); }
    std::vector<int> getBagIndex() const;  // where they lie in the bag

    void setIgNoreSoul(bool ignores) { ignoresSouls = ignores; }
    bool isIgNoreSoul() const { return ignoresSouls; }

private:
    template <class Test>
    bool anyOf(int totemId, Test test) const;

    bool ignoresSouls = true;  // what the list of patterns filters by
};
