#pragma once

#include <map>

#include "base/util/Records.h"
#include "network/guildCave.h"
#include "profile/Store.h"

struct AllianceCaveState {
    using Day = GCGuildCavePanelMessage::Levels;
    GCGuildCaveStatusMessage status;
    GCGuildCaveSelfInfoMessage selfInfo;
    GCGuildCavePanelMessage panel;                      // its levels are the days that have begun, from the first on
    std::map<int, GCGuildCaveViewPrayMessage> prayers;  // by day, as soon as the server has told
    int chosenDay = 1;
};

// The guild's cave, open for seven days. Each has six monsters, and a reward once the guild has done enough that day: something to
// choose, or on days 3 and 6 prayers, which open three boxes.
class Profile_AllianceCave : public Store<AllianceCaveState> {
public:
    Profile_AllianceCave();
    static constexpr int days = 7, monsters = 6;

    const GCGuildCaveStatusMessage& getStatus() const { return status; }
    const GCGuildCaveSelfInfoMessage& getSelfInfo() const { return selfInfo; }
    const std::vector<Day>& getPanelInfo() const { return panel.levels; }
    int getGuildScore() const { return panel.guildScore; }
    int getFinishTime() const { return panel.finishTime; }
    const std::vector<int>& getAllianceCaveAtkMask() const { return selfInfo.attackMask; }
    const std::vector<int>& getAllianceCaveBonusMask() const { return selfInfo.bonusMask; }

    int getDayIndex(int day) { return chosenDay = day; }  // the screen shows it

    // Days, from 1 on
    static bool isPrayerDay(int day) { return day == 3 || day == 6; }
    static int getPassMark(int day);  // what the guild must reach on it
    int getProcess(int day) const;    // what it has reached; 0 before the day has begun
    float getPercent(int day) const;
    bool isReached(int day) const;
    bool isBoxTaken(int day) const { return selfInfo.processBonus & 1 << day; }

    // Monsters, by their keys in the table
    static int getMonster(int day, int place) { return day * 100 + place; }
    int getAttackCount(int monster) const;
    bool canQuickAttack(int monster) const;              // it was beaten in a fight
    static void attack(int monster, int quickTime = 0);  // in a fight, or so many times without one
    static void buyAttacks();                            // asks how many, or tells who may buy more

    // Prayers of a day
    void openPrayers(int day);  // the player looks at them: asks for what is new
    const GCGuildCaveViewPrayMessage* getPrayers(int day) const { return findIn(prayers, day); }
    int getPrayProcess(int day) const { return valueOf(prayers, day).process; }
    bool isPrayerBoxTaken(int day, int box) const;  // boxes count from 1

    // Red dots
    bool attackTimesWarn() const;
    bool dongkuSpecialWarn() const;  // the box of a day waits, or what the server has lit
    bool isDongKuWarn() const;       // a reward to choose or a box for prayers waits, on any day: each counts its own prayers
    bool isDayWarn(int day) const;   // the same of one day, or its free prayer does

private:
    bool isBonusWaiting(int day) const;
    bool isPrayerBoxWaiting(int day) const;
};
