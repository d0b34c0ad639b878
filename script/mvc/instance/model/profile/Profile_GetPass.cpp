/*
 * Keeps the overcome chapters and the stages of one chapter as the server tells them, and answers
 * lookups and red dot questions from these two maps. Each message replaces its whole map, so
 * nothing from an earlier one stays. The home red dot depends on chapter data alone, which is why
 * the chapter message refreshes it and the stage message doesn't.
 */
#include "profile/Profile_GetPass.h"

#include <algorithm>

#include "Overcome.tables.h"
#include "base/util/Records.h"
#include "brimvale/enum/kHomeFuncWarnType.h"

Profile_GetPass::Profile_GetPass() {
    lights(kHomeFuncWarnType::KGetPass, [this] { return checkGatPassBtnWarnIsShow(); });
    on(GC_OVERCOME_CHAPTER_INFO, [this](auto& info) {
        chapterInfos.clear();
        for (const auto& chapter : info.chapterInfos) chapterInfos[chapter.chapterId] = chapter;
        refreshWarn(kHomeFuncWarnType::KGetPass);
    });
    on(GC_OVERCOME_RAIDS_INFO, [this](auto& info) {
        raidsInfos.clear();
        // A stage's key comes from the table, by chapter and place in the list, counted from 0.
        // Where the table gives 0, the entry is dropped.
        for (size_t i = 0; i < info.raidsInfo.size(); ++i)
            if (const int raid = overcome_OvercomeChapterTemplateVO.getRaidId(info.chapterId, i)) raidsInfos[raid] = info.raidsInfo[i];
    });
}

Profile_GetPass::OvercomeChapterEntry Profile_GetPass::getChapterInfoByCharpterId(int chapter) const {
    auto info = valueOf(chapterInfos, chapter);
    info.chapterId = chapter;
    return info;
}

const Profile_GetPass::OvercomeRaidEntry* Profile_GetPass::getRaidInfoByRaidId(int raid) const { return findIn(raidsInfos, raid); }

static bool hasWarn(const Profile_GetPass::OvercomeChapterEntry& chapter) {
    return chapter.buyShopItemIcon == 1 || chapter.passBoxState == 1;
}

bool Profile_GetPass::checkChapterBtnWarnByChapter(int chapter) const { return hasWarn(valueOf(chapterInfos, chapter)); }

bool Profile_GetPass::checkGatPassBtnWarnIsShow() const {
    return std::ranges::any_of(chapterInfos, [](const auto& chapter) { return hasWarn(chapter.second); });
}
