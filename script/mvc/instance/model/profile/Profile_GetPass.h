#pragma once

#include <map>

#include "network/overcome.h"
#include "profile/Store.h"

struct GetPassState {
    using OvercomeChapterEntry = GCOvercomeChapterInfoMessage::ChapterInfos;
    using OvercomeRaidEntry = GCOvercomeRaidsInfoMessage::RaidsInfo;
    std::map<int, OvercomeChapterEntry> chapterInfos;
    std::map<int, OvercomeRaidEntry> raidsInfos;
};

// The overcome chapters, and the stages of the one that the server told of last.
class Profile_GetPass : public Store<GetPassState> {
public:
    Profile_GetPass();
    using GetPassState::OvercomeChapterEntry, GetPassState::OvercomeRaidEntry;

    OvercomeChapterEntry getChapterInfoByCharpterId(int chapter) const;                     // one that isn't open is all 0
    const std::map<int, OvercomeRaidEntry>& getAllRaidInfos() const { return raidsInfos; }  // by key
    const OvercomeRaidEntry* getRaidInfoByRaidId(int raid) const;

    // Red dots
    bool checkChapterBtnWarnByChapter(int chapter) const;
    bool checkGatPassBtnWarnIsShow() const;
};
