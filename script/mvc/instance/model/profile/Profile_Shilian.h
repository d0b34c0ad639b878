#pragma once

#include <map>

#include "network/hero.h"
#include "profile/Profile_Equip.h"
#include "profile/Store.h"

class HeroPropertyMap;

struct ShilianState {
    std::map<int64_t, GCHeroGoldQuestMessage> tasks;  // by hero
    int oldArenaProgress = 0;
};

// The trials of heroes: each climbs three stages of six steps, with a quest for each step. The key of a quest is the stage and
// the step, as in 203.
class Profile_Shilian : public Store<ShilianState> {
public:
    Profile_Shilian();

    struct Step {
        int stage, level;
    };
    static int getStageID(int64_t heroUuid);  // where the hero is; 4: it has finished
    static int getPreStageId(int64_t heroUuid) { return getStageID(heroUuid); }
    static int getStageLevel(int64_t heroUuid);                                                      // its step there
    static int getCharapterId(int stagesDone, int level) { return (stagesDone + 1) * 100 + level; }  // the key of that step's quest
    static Step getPreStageLevel(int64_t heroUuid);                                                  // the last one that it has done
    bool checkCanRecieveTask(int64_t heroUuid) const;                                                // it may go on

    struct Badge {
        std::string picture, title;  // empty before the first stage is done
    };
    static Badge getStageName(int64_t heroUuid);
    static Badge getStageNameByHeroData(const HeroRecord& hero);  // anybody's

    static std::vector<AttributeLine> getCharapterAttrs(int questId);   // what all steps up to this one give
    static std::vector<AttributeLine> getCharapterAttrs1(int questId);  // what it gives itself

    // To where a quest is done: a stage of the campaign or of the elite campaign, or else what the text says (Jump.h).
    static void goTo(int targetId, const std::string& jumpText);

    // The quest that is done in the arena. Sweeps there show how far they have brought it.
    struct ArenaTask {
        bool isRunning;
        int questCond, before;
    };
    void recordoldValueQuestCond();  // a sweep begins
    ArenaTask checkHasTaskOfArean() const;

private:
    const GCHeroGoldQuestMessage* findArenaTask() const;
};
