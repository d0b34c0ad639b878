#pragma once

#include <map>

#include "base/util/Records.h"
#include "network/guildCave.h"
#include "profile/Store.h"

struct AllianceCaveState {
    using Day = GCGuildCavePanelMessage::Levels;
    GCGuildCaveStatusMessage status;
    GCGuildCaveSelfInfoMessage selfInfo;
    std::vector<Day> levels;         // from day 1 on
    std::map<int, int> prayProcess;  // the guild's prayers, by day
    int chosenDay = 1;
};

// The guild's cave, open for seven days. On days 3 and 6 the guild prays, on the others it fights monsters.
class Profile_AllianceCave : public Store<AllianceCaveState> {
public:
    Profile_AllianceCave();

    const GCGuildCaveStatusMessage& getStatus() const { return status; }
    const GCGuildCaveSelfInfoMessage& getSelfInfo() const { return selfInfo; }
    const std::vector<Day>& getPanelInfo() const { return levels; }
    int getPrayProcess(int day) const { return valueOf(prayProcess, day); }
    const std::vector<int>& getAllianceCaveAtkMask() const { return selfInfo.attackMask; }
    const std::vector<int>& getAllianceCaveBonusMask() const { return selfInfo.bonusMask; }

    int getDayIndex(int day) { return chosenDay = day; }  // the screen shows it

    // Red dots
    bool attackTimesWarn() const;
    bool dongkuSpecialWarn() const;  // the box of a day waits, or what the server has lit
    bool isDongKuWarn() const;       // a reward to choose or a box for prayers waits, on any day: each counts its own prayers

private:
    bool isReached(int day) const;
    bool isBonusWaiting(int day) const;
    bool isPrayerBoxWaiting(int day) const;
};
