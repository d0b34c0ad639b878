#pragma once

#include <optional>

#include "network/guildRaid.h"
#include "profile/Store.h"

struct GuildRaidState {
    GCOpenGuildRaidPanelMessage panelInfo;
    std::vector<int64_t> levelInfo;  // by stage
    std::optional<int> leftChallengeCount;
};

// The guild raid, in which members fight through chapters of enemies together.
class Profile_GuildRaid : public Store<GuildRaidState> {
public:
    Profile_GuildRaid();

    void doOpenGuidRaid() { send(CG_OPEN_GUILD_RAID_PANEL{}); }
    static int getConstCountByNum(int count);                                      // what so many more challenges cost
    std::optional<int> getLeftChagCnt() const { return leftChallengeCount; }       // known once the player has bought some
    int64_t getNextRecoverTime() const { return panelInfo.nextRecoverCountTime; }  // when there is one more

    // Chapters
    using Chapter = GCOpenGuildRaidPanelMessage::CurrBattleChapter;
    const Chapter& getCurChapter() const { return panelInfo.currBattleChapter; }
    int getNextResetChapter() const { return panelInfo.nextChapterId; }  // where the raid begins tomorrow
    const std::vector<int>& getCanOpenChapterIds() const { return panelInfo.chapterIds; }
    int64_t getBattleHps(int stage) const;  // what the enemy there has lost; stages of the open chapter, from 1

    // Rewards: for a chapter that was passed for the first time, and the chapters with boxes for the team
    bool isCanGetChapterBonus() const { return panelInfo.receiveChapterBonus; }
    const std::vector<int>& getCanReceiveChapterIds() const { return panelInfo.receiveChapterTeamBonusId; }
};
