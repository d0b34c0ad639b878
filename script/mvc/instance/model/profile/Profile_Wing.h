#pragma once

#include <map>

#include "network/flag.h"
#include "profile/Bag.h"
#include "profile/Collection.h"
#include "profile/Store.h"

struct WingState {
    Collection<HeroFlag> wings;

    // What the screens have chosen
    std::vector<int> selected;
    int helperPlace = 0;
    int wing_select_index = 0, wing_select_id = 0;
    bool wing_select_toggle = false;
};

inline constexpr Signal<> g_signal_upstar_red_dot{"upstar_red_dot"};

// Wings, which tables and events call flags. The leader wears one. Each has slots for gems, and others help it.
//
// A gem is an item of the bag. The digits of its template tell what it is: 58203 is of kind 82 and level 3. Three of a level make
// one of the next.
class Profile_Wing : public Store<WingState> {
public:
    Profile_Wing();

    using Wing = Collection<HeroFlag>::Entry;
    const std::vector<Wing>& getWingList() const { return wings.getEntries(); }  // all; first those that the player owns
    const Wing* getWingDataById(int flagId) const { return wings.find(flagId); }
    bool checkHasWingById(int flagId) const { return wings.has(flagId); }
    bool checkHasWingInfo() const { return wings.hasAny(); }

    // The one that the leader wears; 0: none
    static int getHeroJLID();
    static int getHeroJLLevel();

    // Levels and stars
    struct Price {
        int64_t silk = 0;  // item 25
        int64_t silver = 0, silverIngots = 0;
    };
    Price getWingEnhanceCost(int flagId, int levels = 1) const;  // of the next levels, as far as there are any
    int64_t getLevJustNeedExp(int flagId, int levels) const { return getWingEnhanceCost(flagId, levels).silk; }
    Price getLevJustNeedMoney(int flagId, int levels) const { return getWingEnhanceCost(flagId, levels); }
    static int getMaxEnhanceLevel(int flagId);
    int getFlagEnhanceCanAddMaxLev(int flagId) const;  // the levels for which the player has enough silk
    static bool checkOwnFlagEnhanceExpEnough(int64_t silk);
    bool checkCanUpStar(int flagId) const;
    struct Rebirth : Price {
        int64_t stars = 0;  // item 108
    };
    Rebirth getWingChongShengBonus(int flagId) const;  // what a rebirth returns

    // Gems
    bool isStoneWeared(int flagId, int gemId) const;
    int isStoneWearedAuto(int gemId) const;                  // the wing that has one; 0: none
    bool checkHasStone(int flagId, size_t slotIndex) const;  // the bag has a better one for this slot, from 0
    static std::vector<BagItem> getGemsNoWeared(int gemId);  // of its kind, in the bag; the highest first
    struct Merging {
        bool isPossible;
        std::map<int, int64_t> gems;  // what it takes, or as much of it as there is
    };
    static Merging checkBeCom(int gemId, const std::vector<BagItem>& gems);  // this one and others to one of the next level
    static Merging checkCanStoneBeCom(int gemId);                            // likewise, with what the player has

    // Helpers
    bool isCheckHasZQ(int flagId) const;         // it has one
    std::vector<int> getALLForOthersZQ() const;  // all that help

    static std::vector<Suit> getWingGroupList();
    static std::optional<Suit> getGroupAttachById(int flagId);
    static int getWingGroupData(int flagId) { return getGroupAttachById(flagId).value_or(Suit()).id; }  // 0: it belongs to none

    // How this hero is drawn: flags change nothing about it
    static int getWingHeroId(int heroTemplateId) { return heroTemplateId; }
    struct Models {
        int horseId, battleBodyId;
    };
    static Models getWingModelsIconId(int heroTemplateId);

    static int getConstCountByNum(int count);  // what so many more rounds of the flag game cost today

    // What the screens have chosen
    void setSelectlist(std::vector<int> flagIds) { selected = std::move(flagIds); }
    const std::vector<int>& getSelectlist() const { return selected; }
    void setHuZhenIndex(int index) { helperPlace = index; }
    int getHuZhenIndex() const { return helperPlace; }
    using WingState::wing_select_index, WingState::wing_select_id, WingState::wing_select_toggle;
};
