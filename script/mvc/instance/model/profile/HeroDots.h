#pragma once

#include <cstdint>
#include <vector>

#include "mvc/framework/SignalListener.h"
#include "profile/WingDots.h"

// A red dot on a button of a hero who fights.
struct HeroDotEntry {
    int64_t herouuid;
    int index = 0;  // of the slot, where the hero has several
};
using HeroDotList = std::vector<HeroDotEntry>;

// Those that are kept until something tells that they must be worked out again: all, unless it names one.
enum class HeroDot { all, equipment, assistants = 3, weapons = 7 };
inline constexpr Signal<HeroDot> g_signal_Hero_Dot_CacheInfo{90026};

// All that are lit, by what the player could do.
struct HeroDotResults {
    HeroDotList equipment;   // put on something, or something better
    HeroDotList soldiers;    // bring the hero's soldiers to their next stage
    HeroDotList assistants;  // choose somebody who helps, or helps more
    HeroDotList awakening;
    HeroDotList pets;
    HeroDotList godLike;
    HeroDotList weapons;
    HeroDotList trials;
    HeroDotList darkGold;
    std::vector<WingDot> wings;  // of the leader
};
inline constexpr Signal<HeroDotResults> g_signal_Hero_check_all_newinfo{16024};

inline constexpr Signal<> g_signal_Hero_check_newinfo{16020};
inline constexpr Signal<HeroDotList> g_signal_Hero_check_equipment_newinfo{16021};
inline constexpr Signal<HeroDotList> g_signal_Hero_check_bingzhong_newinfo{16022};
inline constexpr Signal<HeroDotList> g_signal_Hero_check_fujiangs_newinfo{16023};
inline constexpr Signal<HeroDotList> g_signal_Hero_check_juexing_newinfo{16025};
inline constexpr Signal<HeroDotList> g_signal_Hero_check_junshi_newinfo{16027};
inline constexpr Signal<HeroDotList> g_signal_Hero_check_GodLike_newinfo{16031};
inline constexpr Signal<HeroDotList> g_signal_Hero_check_shilian_newinfo{16038};
inline constexpr Signal<HeroDotList> g_signal_Hero_check_yuesheng_newinfo{16044};
inline constexpr Signal<HeroDotList> g_signal_Hero_check_weapon_newinfo{43002};
inline constexpr Signal<std::vector<WingDot>> g_signal_Hero_swing_wings_newinfo{43007};

// Works out the red dots of heroes when g_signal_Hero_check_newinfo asks for it. g_signal_Hero_check_all_newinfo then brings all
// results, and a signal of its own each list.
class HeroDots : public SignalListener {
public:
    HeroDots();
    void checkDot();
    static bool wantsGoodAssistants();  // somebody who fights could be helped by a better hero, though not by a more useful one
    void clear() { results = {}; }

    // One list, which is also told
    const HeroDotList& checkEquipDot();
    const HeroDotList& checkBingZhongDot();
    HeroDotList checkFuJiangDot(int64_t heroUUID = 0);  // of all heroes, or of this one
    const HeroDotList& checkToPoDot();
    const HeroDotList& checkJunShiDot();
    const HeroDotList& checkGodLikeDot();
    const HeroDotList& checkWeaponDot();
    const std::vector<WingDot>& checkWingDot();
    const HeroDotList& checkShiLianDot();

private:
    using Find = HeroDotList (*)();
    static const HeroDotList& refresh(HeroDotList& list, Find find, Signal<HeroDotList> signal);
    static const HeroDotList& refreshKept(HeroDotList& list, Find find, Signal<HeroDotList> signal);
    void clearDotResultCache(HeroDot list);

    HeroDotResults results;
};
