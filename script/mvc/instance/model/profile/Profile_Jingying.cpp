#include "profile/Profile_Jingying.h"

#include <algorithm>

#include "Eliteraid.tables.h"
#include "base/Services.h"
#include "base/util/Records.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "profile/Profile.h"
#include "profile/Profile_Famous.h"
#include "profile/Profile_Talk.h"

Profile_Jingying::Profile_Jingying()
    : Campaign({.raidType = 2,
                .chapters = eliteraid_EliteChapterTemplateVO,
                .stages = eliteraid_EliteRaidTemplateVO,
                .boxes = 3,
                .firstKey = 1000}) {
    lights(kHomeFuncWarnType::kJingying, [this] { return checkHasBonusAll(); });
    on(GC_FOREIGN_ENEMY_INVADE, [this](auto& invasion) {
        enemies = invasion.invadeInfo;
        std::ranges::sort(enemies, {}, &IntKeyValue::key);
    });
}

void Profile_Jingying::clear() {
    Campaign::clear();
    enemies.clear();
}

void Profile_Jingying::hearOpened(int chapterCount) { l_profile->talk->setJingyingCharapterOpenFlag(chapterCount); }

void Profile_Jingying::hearPassed(int, bool isLastOfChapter) {
    if (isLastOfChapter) l_profile->talk->setJingyingCharapterEndFlag(getBPassLevel());
}

std::string Profile_Jingying::getRaidTalkContent(int stage) { return Profile_Famous::getRaidTalkContent(stage, 7); }

bool Profile_Jingying::checkChapterIsPass(int chapter) const {
    const auto* state = getMainChapterStateDataById(chapter);
    return state && StageProgress::areAllPassed(state->raids);
}

PassBox Profile_Jingying::checkChapterGiftState(int chapter) const {
    const auto* state = getMainChapterStateDataById(chapter);
    return state ? StageProgress::passBox(state->raids, state->finishBonusStatus) : PassBox::LOCKED;
}

const IntKeyValue* Profile_Jingying::getRaidEnemyInfo(int chapter) const { return findBy(enemies, &IntKeyValue::key, keyOf(chapter)); }

bool Profile_Jingying::checkHasBonusByBid(int chapter) const {
    return getRaidEnemyInfo(chapter) || checkChapterGiftState(chapter) == PassBox::READY || checkHasJifenBonusByBid(chapter);
}
