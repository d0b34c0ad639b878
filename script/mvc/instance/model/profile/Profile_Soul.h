#pragma once

#include "base/util/Attribute.h"
#include "network/soulPower.h"
#include "profile/Profile_Equip.h"
#include "profile/Store.h"

struct SoulState {
    GCSoulPowerPanelMessage panel;
};

inline constexpr Signal<> g_signal_FRESH_SOUL_PANEL{"FRESH_SOUL_PANEL"};

// Soul powers, opened one after another, and the spirits set into them.
class Profile_Soul : public Store<SoulState> {
public:
    Profile_Soul();

    using SoulPower = GCSoulPowerPanelMessage::SoulPower;
    using SoulSpirit = GCSoulPowerPanelMessage::SoulSpirit;
    const GCSoulPowerPanelMessage& getSoulMesgInfo() const { return panel; }
    const SoulSpirit* getSoulDataByPowAndIndex(int soulPowerId, int index) const;  // null: none is set there

    void asgOpenSoulPanel() { send(CG_SOUL_POWER_PANEL{}); }
    void askSoulLevelUp(int soulPowerId) { send(CG_SOUL_POWER_LEVEL_UP{soulPowerId}); }
    void askSoulOpenNew(int soulPowerId) { send(CG_SOUL_POWER_OPEN_NEW{soulPowerId}); }

    // What they give, by the rows of the tables
    static int64_t buildSoulID(int64_t soulPowerId, int level) { return soulPowerId * 1000 + level; }  // the row of a level
    static std::vector<AttributeLine> getSoulAttrs(int64_t levelRow);
    static std::vector<AttributeLine> getTianFuAttrs(int64_t talent);
    static std::vector<AttributeLine> getSprivitAttrs(int64_t spirit);
    CommonUtil::Attributes dataBase() const;  // all soul powers together

    // The same for who adds them up
    using Attributes = CommonUtil::Attributes;
    static void getSoulAttrsBase(int64_t levelRow, Attributes& sums);
    static void getTianFuAttrsBase(int64_t talent, Attributes& sums);
    static void getSprivitAttrsBase(int64_t spirit, Attributes& sums);
    static Attributes getLeveUpBase(int64_t levelRow);

    // Red dots: one can be opened, or rise from this level. Both go by the same rule, so that no screen hides what the home screen tells.
    bool levelUpWarn(int soulPowerId, int level) const;
    bool getsoulWarn() const;  // any of them
};
