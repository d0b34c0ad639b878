#pragma once

#include "engine/scene/OwnedTimer.h"
#include "network/hero.h"
#include "profile/Collection.h"
#include "profile/Store.h"

struct FashionState {
    Collection<HeroTransform> fashions;
    int fashion_select_index = 0, fashion_select_id = 0;  // what the screens have chosen
};

inline constexpr Signal<> g_signal_update_fashion_warn{"update_fashion_warn"};

// Fashions, which tables and events call transforms. The leader looks like the hero whose fashion it wears.
//
// g_signal_update_fashion_warn says that the red dot may have changed.
class Profile_Fashion : public Store<FashionState> {
public:
    Profile_Fashion();
    using FashionState::fashion_select_index, FashionState::fashion_select_id;

    using Fashion = Collection<HeroTransform>::Entry;
    const std::vector<Fashion>& getFashionList() const { return fashions.getEntries(); }  // all; first those that the player owns
    std::vector<Fashion> getColourFashionList() const;                                    // those of quality 8 and more
    const Fashion* getFashionDataById(int transformId) const { return fashions.find(transformId); }
    bool checkHasFashionById(int transformId) const { return fashions.has(transformId); }
    bool checkHasFashionInfo() const { return fashions.hasAny(); }

    // The one that the leader wears; 0: none
    static int getHeroJLID();
    static int getHeroJLLevel();

    // How the leader looks, who is otherwise this hero
    static int getFashionHeroId(int heroTemplateId);
    static int getFashionBodyIconId(int heroTemplateId);
    static int getFashionHeadIconId(int heroTemplateId);
    struct Models {
        int horseId, battleBodyId;
    };
    static Models getFashionModelsIconId(int heroTemplateId);

    // Prices
    struct Price {
        int64_t spirit = 0;  // item 36
        int64_t silver = 0;
    };
    std::optional<Price> getFashionEnhanceCost(int transformId) const;  // of the next level; nothing: there is none
    int getFashionFuLingCost(int transformId) const;                    // of the next attach step
    struct Rebirth : Price {
        int64_t attach = 0;  // what the attach steps have cost
    };
    Rebirth getFashionChongShengBonus(int transformId) const;  // what a rebirth returns

    bool isShowFashionWarn() const;  // there is a better one to wear, or the worn one can rise
    void updateFashionWarn();        // half a second after the last call, the red dot is to be worked out

    static std::vector<Suit> getFashionGroupList();
    static std::optional<Suit> getGroupAttachById(int transformId);
    static int getFashionGroupData(int transformId) { return getGroupAttachById(transformId).value_or(Suit()).id; }  // 0: none

private:
    ui::OwnedTimer warnTimer;
};
