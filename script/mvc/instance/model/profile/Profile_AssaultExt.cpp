/*
 * Follows the decisive engagement: which roadblocks are passed at which difficulties, which
 * achievements can be claimed, and whether the battle dot should light. Messages fill the state,
 * and the answers about layers and progress are worked out from the masks kept by roadblock.
 * requestmsg() asks for the panel and the achievements once, and it is the arrival of the
 * achievements that releases the waiting callback.
 */
#include "profile/Profile_AssaultExt.h"

#include <algorithm>
#include <bit>
#include <utility>

#include "base/Services.h"
#include "base/util/Records.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "engine/platform/Log.h"
#include "profile/Profile.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_Common.h"

static constexpr int layers = 10, layersToWin = 7;

static int layerOf(int roadblockId) { return roadblockId / 100; }

Profile_AssaultExt::Profile_AssaultExt() {
    lights(kHomeFuncWarnType::kBattle, [this] { return redDot(); });
    on(GC_OPEN_XIANGFAN_DECISIVE_ENGAGEMENT, [this](auto& panel) { hear(panel); });
    on(GC_CHANGE_XIANGFAN_DECISIVE_ENGAGEMENT_DIFFICULTY, [this](auto& change) {
        difficultyNow = change.currentDifficulty;
        emit(g_signal_UPDATE_DIFFICULT, XiangfanProgress{getTheBestNewRoad()});
    });
    on(GC_ENTRY_XIANGFAN_DECISIVE_ENGAGEMENT_ROADBLOCK, [this](auto& entry) { entryTemplateId = entry.roadblockTemplateId; });
    on(GC_ACHIEVEMENT_XIANGFAN, [this](auto& lists) {
        achieveLists = lists;
        // The flag is set before the callback runs, so a requestmsg() from inside it is answered
        // at once. The callback is taken out before it is called, so it can't run twice.
        achievementsReady = true;
        if (const auto callback = std::exchange(pendingCallback, nullptr)) guarded(callback);
        emit(g_signal_ACHEVEMENT_INFO);
        refreshWarn(kHomeFuncWarnType::kBattle);
    });
    on(GC_PASS_XIANGFAN_HISTORY, [this](auto& history) { passedRoadblocks = history.roadblockId; });
}

void Profile_AssaultExt::hear(const GCOpenXiangfanDecisiveEngagementMessage& panel) {
    topScore = panel.topDifficultyScore;
    if (std::exchange(difficultyNow, panel.currentDifficulty) != panel.currentDifficulty)
        emit(g_signal_UPDATE_DIFFICULT, XiangfanProgress{getTheBestNewRoad()});
    // Roadblocks that the panel doesn't name keep their mask until resetRoadList().
    for (const auto& progress : panel.progresses) roadMasks[progress.roadblockId] = progress.passedDifficultiesMask;
    emit(g_signal_UPDATE_XINGFAN_PANEL_INFO, XiangfanProgress{getTheBestNewRoad()});
}

bool Profile_AssaultExt::isOpen() {
    const auto& common = *l_profile->common;
    return common.isGameFuncOpen(kGameFuncType::kXiangFan) && common.checkSysFuncIsOpen(kSysFuncTypeSwitch::XIANGFANGZHIZHAN);
}

void Profile_AssaultExt::requestPanel() {
    if (isOpen()) send(CG_OPEN_XIANGFAN_DECISIVE_ENGAGEMENT{});
}

void Profile_AssaultExt::requestAchievement() {
    if (isOpen()) send(CG_ACHIEVEMENT_XIANGFAN{});
}

void Profile_AssaultExt::requestmsg(std::function<void()> callback) {
    if (achievementsReady) {
        if (callback) callback();
        return;
    }
    // Only one callback can wait: a later one replaces it, and a call without one leaves it alone.
    if (callback) pendingCallback = std::move(callback);
    // While the mode is closed nothing is marked as sent, so a later call tries again.
    if (requestsSent || !isOpen()) return;
    requestsSent = true;
    requestPanel();
    requestAchievement();
}

std::map<int, int> Profile_AssaultExt::getRoadIdlist() const {
    std::map<int, int> roads;
    // The map runs in rising order, so a later roadblock overwrites an earlier one of its layer:
    // with 301 and 302 passed, layer 3 gets 302.
    for (const auto& [roadblock, passed] : roadMasks)
        if (passed > 0 && layerOf(roadblock) <= layers) roads[layerOf(roadblock)] = roadblock;
    return roads;
}

int Profile_AssaultExt::getTheBestNewRoad() const {
    const auto roads = getRoadIdlist();
    return roads.empty() ? 0 : roads.rbegin()->second;
}

std::array<bool, 10> Profile_AssaultExt::posInt32ToBufTable(int mask) {
    std::array<bool, 10> passed{};
    // Mask 5 has bits 0 and 2 set, so difficulties 1 and 3 are passed. Zero and negative masks
    // give none.
    for (int i = 0; i < 9; ++i) passed[i] = mask > 0 && mask >> i & 1;
    passed[9] = mask >= 512;  // and whatever lies above
    return passed;
}

bool Profile_AssaultExt::getDifficultInfoByDifficult(int roadblockId) const {
    const auto passed = posInt32ToBufTable(valueOf(roadMasks, roadblockId));
    // Difficulties count from 1, the array from 0; the range is checked first to keep the index
    // inside.
    return difficultyNow >= 1 && difficultyNow <= std::ssize(passed) && passed[difficultyNow - 1];
}

bool Profile_AssaultExt::getNowDifficultIsShowLightView(int roadblockId) const {
    return roadblockId == 101 || valueOf(roadMasks, roadblockId) > 0;
}

bool Profile_AssaultExt::isCanGetbonus(int achieveId) const { return std::ranges::count(achieveLists.canClaimIds, achieveId) > 0; }
bool Profile_AssaultExt::isGotBonusById(int achieveId) const { return std::ranges::count(achieveLists.gainIds, achieveId) > 0; }

Profile_AssaultExt::Plan Profile_AssaultExt::getPlanById(int kind, int achieveId, int target) const {
    if (kind != 1) return {static_cast<int>(passedRoadblocks.size()), target};
    // A reward that is reached shows as complete, whatever the masks say.
    if (isCanGetbonus(achieveId) || isGotBonusById(achieveId)) return {layersToWin, layersToWin};
    int layer = 0;
    for (const auto& [roadblock, passed] : roadMasks) {
        // The highest bit set gives the hardest difficulty passed: mask 5 gives 3, so with target
        // 3 roadblock 402 counts for layer 4. A negative mask is raised to 0 first, as it would
        // turn into a huge unsigned number. The test for above 0 leaves out unpassed roadblocks
        // even if the target is 0.
        const int hardest = std::bit_width(static_cast<unsigned>(std::max(passed, 0)));
        if (hardest > 0 && hardest >= target) layer = std::max(layer, layerOf(roadblock));
    }
    return {layer, layersToWin};
}

bool Profile_AssaultExt::haveChallengeCount() { return isOpen() && l_profile->character->getXFZZChallenge().curCount >= 1; }
