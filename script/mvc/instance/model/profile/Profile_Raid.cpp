/*
 * Adds to the general campaign its tables, story flags and bonus check. Campaign calls the two
 * hear methods, which pass news of chapters and stages on to the talk profile; a win also sets
 * raidPassState. The other checks read chapter states and tables without changing them.
 */
#include "profile/Profile_Raid.h"

#include <algorithm>

#include "Raid.tables.h"
#include "base/Services.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "profile/Profile.h"
#include "profile/Profile_Talk.h"
#include "profile/StageProgress.h"

Profile_Raid::Profile_Raid()
    : Campaign(
          {.raidType = 1, .chapters = raid_ChapterTemplateVO, .stages = raid_RaidTemplateVO, .boxes = 9, .firstKey = 1, .apart = 1001}) {
    lights(kHomeFuncWarnType::kCampaign, [this] { return checkHasBonusAll(); });
}

void Profile_Raid::clear() {
    Campaign::clear();
    // The cast limits the assignment to the marks, which return to their defaults; Campaign has
    // cleared its own part above.
    static_cast<RaidMarks&>(*this) = {};
}

void Profile_Raid::hearOpened(int chapterCount) { l_profile->talk->setCharapterOpenFlag(chapterCount); }

void Profile_Raid::hearPassed(int stage, bool isLastOfChapter) {
    raidPassState = true;
    // The two flags are independent: the last stage of a chapter can set both.
    if (checkRaidHasDialog(stage)) l_profile->talk->setEndFlag(true);
    if (isLastOfChapter) l_profile->talk->setCharapterEndFlag(getBidBySid(stage));
}

bool Profile_Raid::checkRaidHasDialog(int stage) {
    // Goes from the stage to its finishing story and on to that story's first dialog; 0 means
    // there is none.
    return raid_DialogPlotTemplateVO.getDialogId0(raid_RaidTemplateVO.getFinishRaidStory(stage)) != 0;
}

bool Profile_Raid::isLevelFinish(int chapter) const {
    const auto* state = getMainChapterStateDataById(chapter);
    return state && std::ranges::none_of(state->raids, [](const RaidState& raid) { return raid.status == StageProgress::LOCKED; });
}

bool Profile_Raid::checkHasBonusByBid(int chapter) const {
    const auto* state = getMainChapterStateDataById(chapter);
    if (!state) return false;
    // A stage counts only if it is passed, its bonusStatus is still 0 and it has a box. A chapter
    // without state has returned above.
    return checkHasJifenBonusByBid(chapter) || std::ranges::any_of(state->raids, [this](const RaidState& raid) {
               return raid.status == StageProgress::PASSED && raid.bonusStatus == 0 && checkIsBoxChapter(raid.id);
           });
}
