/*
 * Holds the player's progress in one campaign and answers questions about it together with the
 * fixed plan of chapters and stages. Messages from the server fill `chapters`, and the handlers
 * drop those of another raid type, since several campaigns listen to the same events. Most queries
 * take a chapter's number, which `keyOf` turns into the key used in tables and messages.
 * `chapters` must stay sorted, because the last chapter and its last stage are found by position.
 * Derived classes learn of new chapters and first victories through `hearOpened` and `hearPassed`.
 */
#include "profile/Campaign.h"

#include <algorithm>
#include <numeric>
#include <optional>

#include "GL_quick.ui.h"
#include "Hero.tables.h"
#include "Raid.tables.h"
#include "base/Services.h"
#include "base/util/Records.h"
#include "base/util/StringUtil.h"
#include "brimvale/global/model/Payment.h"
#include "mvc/instance/command/Turns.h"
#include "mvc/instance/model/cfg2profile/TableRow.h"
#include "network/system.h"
#include "profile/Profile.h"
#include "profile/Profile_Role.h"
#include "profile/StageProgress.h"

Campaign::Campaign(const Plan& p) : plan(p) {
    on(GC_RAID_DATA, [this](auto& data) {
        if (data.raidType != plan.raidType) return;
        chapters = data.chapters;
        // The chapter that stands apart is kept out, here and in the next handler, because the
        // size of `chapters` is the player's progress and the last one is the chapter being
        // played.
        removeBy(chapters, &RaidChapter::id, plan.apart);
        arrange();
    });

    on(GC_CHAPTER_INFO, [this](auto& info) {
        if (info.raidType != plan.raidType || info.chapter.id == plan.apart) return;
        const bool isNew = putBy(chapters, &RaidChapter::id, info.chapter);
        arrange();
        // Told only for a chapter that wasn't in the list before; an update of a known one
        // replaces it silently. The chapter is already stored, so the count includes it.
        if (isNew) hearOpened(getBPassLevel());
    });

    on(GC_RAID_INFO, [this](auto& info) {
        if (info.raidType != plan.raidType) return;
        for (auto& chapter : chapters) {
            auto* stage = findBy(chapter.raids, &RaidState::id, info.raid.id);
            if (!stage) continue;
            // This has to be worked out before the old state is overwritten. Only the step from
            // OPEN to PASSED is a victory; winning a passed stage again, say for more stars, isn't
            // reported.
            const bool isWon = stage->status == StageProgress::OPEN && info.raid.status == StageProgress::PASSED;
            *stage = info.raid;
            if (isWon) hearPassed(stage->id, stage == &chapter.raids.back());
        }
    });

    on(GC_CHAPTER_STAR_CHANGE, [this](auto& change) {
        if (change.raidType != plan.raidType) return;
        if (auto* chapter = findBy(chapters, &RaidChapter::id, change.chapter)) chapter->starBonusStatus = change.starBonusStatus;
    });

    on(GC_SWIPE_RESULT, [this](auto& result) {
        // `exchange` lowers the flag as it reads it, so one sweep opens one window. The result is
        // captured by value because the turn may come after the message is gone.
        if (std::exchange(isSweeping, false)) inTurn([result] { open(GL_quick{result}); });
    });
    on({GC_FAILED_MSG, GC_LOGIC_OPERATE_FAIL}, [this] { isSweeping = false; });  // other sweeps have the same answer
}

void Campaign::sweep(int stage, int fights) {
    // Raised before the request goes out, so that the answer is recognised as belonging to this
    // campaign.
    isSweeping = true;
    payNow({}, GC_SWIPE_RESULT, [&] { send(CG_SWIPE_RAID{plan.raidType, stage, fights}); });
}

void Campaign::arrange() {
    std::ranges::sort(chapters, {}, &RaidChapter::id);
    for (auto& chapter : chapters) std::ranges::sort(chapter.raids, {}, &RaidState::id);
}

std::vector<int> Campaign::getMainChapterIds() const {
    const auto& keys = plan.chapters.getKeyList();
    std::vector<int> ids(keys.begin(), keys.end());
    std::erase(ids, plan.apart);
    std::ranges::sort(ids);
    return ids;
}

std::vector<int> Campaign::stagesOf(int64_t key) const {
    const auto& row = plan.chapters.getRowData(key);
    std::vector<int> stages;
    // The stages lie in the columns raidIds0 to raidIds29. Unused ones read 0 and are skipped, so
    // a chapter may have fewer than 30.
    for (int i = 0; i < 30; ++i)
        if (const auto stage = row["raidIds" + std::to_string(i)].toInt()) stages.push_back(static_cast<int>(stage));
    std::ranges::sort(stages);
    return stages;
}

std::vector<int> Campaign::getSubChapterById(int chapter) const { return stagesOf(keyOf(chapter)); }

int Campaign::getSubChaterIndex(int chapter, int stage) const {
    const auto stages = getSubChapterById(chapter);
    const auto found = std::ranges::find(stages, stage);
    return found == stages.end() ? 0 : static_cast<int>(found - stages.begin()) + 1;
}

int Campaign::getPreChapterDataById(int chapter, int stage) const {
    const int place = getSubChaterIndex(chapter, stage);
    // `place` counts from 1, so the stage before lies at `place - 2`. In a chapter of 11, 12 and
    // 13, stage 12 has place 2 and gives element 0, which is 11. The first stage and one from
    // another chapter give 0.
    return place > 1 ? getSubChapterById(chapter)[place - 2] : 0;
}

int Campaign::getBidBySid(int stage) const {
    // The result is a key, not a chapter's number, so it must not be passed on to methods that
    // apply `keyOf` again. Stages of the chapter apart aren't found.
    for (const int key : getMainChapterIds())
        if (std::ranges::count(stagesOf(key), stage)) return key;
    return 0;
}

// Of "80,120.5". Nothing: it tells no place.
static std::optional<ui::Vec2> placeOf(const std::string& text) {
    const auto at = StringUtil::split(text, ',');
    // Text without exactly two parts, such as an empty cell, gives no place, and this is how
    // `getRaidPath` skips the unused points of a piece.
    if (at.size() != 2) return {};
    return ui::Vec2(static_cast<float>(Value(at[0]).toDouble()), static_cast<float>(Value(at[1]).toDouble()));
}

std::vector<ui::Vec2> Campaign::getRaidPath(const std::string& pieces) {
    std::vector<ui::Vec2> path;
    for (const int piece : StringUtil::numbers(pieces))
        for (int i = 0; i < 20; ++i)
            if (const auto place = placeOf(raid_RaidPassConfigTemplateVO.getRaidPaths(piece, i))) path.push_back(*place);
    return path;
}

bool Campaign::checkIsBossChapter(int stage) const { return getSubChapterDataById(stage)["bossSymbolHelfImage"].toInt() != 0; }
bool Campaign::checkIsBoxChapter(int stage) const { return getSubChapterDataById(stage)["raidBonusBag"].toInt() != 0; }

ui::Vec2 Campaign::getSubChapterPos(int stage) const {
    return placeOf(getSubChapterDataById(stage)["position"].toText()).value_or(ui::Vec2());
}

int Campaign::getResetCost(int resetKey) { return static_cast<int>(raid_RaidResetTemplateVO.getCost(resetKey)); }

std::vector<GameTable::Row*> Campaign::getMainChapterId() const {
    std::vector<GameTable::Row*> rows;
    for (const int key : getMainChapterIds()) rows.push_back(&plan.chapters.getRowData(key));
    return rows;
}

std::vector<GameTable::Row*> Campaign::getMainChapterData() const {
    auto rows = getMainChapterId();
    // The chapter apart comes last, whatever its key, so the rows before it still match the
    // chapters in order.
    if (plan.apart) rows.push_back(&plan.chapters.getRowData(plan.apart));
    return rows;
}

int Campaign::getChapterGainExp() { return hero_HeroLevelUpTemplateVO.getRaidExp(l_profile->role->getLevel()); }
int Campaign::getChapterGainSilver() { return hero_HeroLevelUpTemplateVO.getRaidCoin(l_profile->role->getLevel()); }

std::vector<Campaign::StarBox> Campaign::getChapterGiftBox(int chapter) const {
    const auto& row = plan.chapters.getRowData(keyOf(chapter));
    const auto cell = [&](const char* column, int i) { return static_cast<int>(row[column + std::to_string(i)].toInt()); };
    std::vector<StarBox> boxes;
    // Places without a box are kept with zeros. A box's number is its index plus 1, and leaving
    // one out would shift the numbers that `getChapterBoxGainState` expects.
    for (int i = 0; i < plan.boxes; ++i) boxes.push_back({cell("bonuses_star", i), cell("bonuses_bonusBagId", i)});
    return boxes;
}

const RaidChapter* Campaign::getMainChapterStateDataById(int chapter) const { return findBy(chapters, &RaidChapter::id, keyOf(chapter)); }

const RaidState* Campaign::getSubChapterStateDataById(int chapter, int stage) const {
    const auto* state = getMainChapterStateDataById(chapter);
    return state ? findBy(state->raids, &RaidState::id, stage) : nullptr;
}

int Campaign::getRaidBoxState(int chapter, int stage) const {
    const auto* state = getSubChapterStateDataById(chapter, stage);
    // 0 is also the answer for a stage that isn't in the player's state;
    // `getSubChapterStateDataById` tells the two apart.
    return state ? state->bonusStatus : 0;
}

int Campaign::getChapterBoxGainState(int chapter, int box) const {
    const auto* state = getMainChapterStateDataById(chapter);
    // Box 1 is element 0 of the list. The bounds are checked because the server's list may be
    // shorter than the plan's number of boxes.
    const bool isKnown = state && box >= 1 && box <= static_cast<int>(state->starBonusStatus.size());
    return isKnown ? state->starBonusStatus[box - 1] : 0;
}

int Campaign::getBeforTotalJifen(int chapter) const {
    const auto* state = getMainChapterStateDataById(chapter);
    if (!state) return 0;
    return std::accumulate(state->raids.begin(), state->raids.end(), 0, [](int sum, const RaidState& raid) { return sum + raid.star; });
}

int Campaign::getSPassLevel() const { return chapters.empty() ? 0 : StageProgress::openStage(chapters.back().raids); }

bool Campaign::checkHasJifenBonusByBid(int chapter) const {
    const int stars = getBeforTotalJifen(chapter);
    int box = 0;
    return std::ranges::any_of(getChapterGiftBox(chapter), [&](const StarBox& gift) {
        // Counted before the test, so that empty places count too. With 25 stars and boxes at 10,
        // 20 and 30, of which the first is taken, box 1 fails on its state and box 2 makes the
        // answer true.
        ++box;
        return gift.bonusBagId && gift.star <= stars && getChapterBoxGainState(chapter, box) != 1;
    });
}

bool Campaign::checkHasBonusAll() const {
    return std::ranges::any_of(chapters, [this](const RaidChapter& chapter) {
        // Undoes `keyOf`: with a first key of 101, the chapter with key 103 is number 3.
        return checkHasBonusByBid(static_cast<int>(int64_t{chapter.id} - plan.firstKey + 1));
    });
}
