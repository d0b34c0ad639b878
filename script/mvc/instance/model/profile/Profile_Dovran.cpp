/*
 * Keeps the player's progress in the Dovran checkpoints, the rewards he has taken and the attempts
 * he has left, and follows one run of fights. Server messages reach the handlers set up in the
 * constructor, which write into the shared state and emit signals. A full record replaces the
 * progress, while a later change replaces an entry only where something in it has grown. A run
 * goes from beginRun over setAtkId and the battle results to endRun. The red dots are worked out
 * from the same state whenever they are asked for.
 */
#include "profile/Profile_Dovran.h"

#include <algorithm>

#include "base/Json.h"
#include "base/Services.h"
#include "base/util/Records.h"
#include "brimvale/enum/kBattleSmallType.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "brimvale/global/model/Payment.h"
#include "network/MessageService.h"
#include "network/battle.h"
#include "profile/Profile.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_Common.h"

Profile_Dovran::Profile_Dovran() {
    lights(kHomeFuncWarnType::kDovran, [this] { return getDOvranFastBtnState(); });
    on(g_signal_Socket_Connected, [this] { isKnown = false; });  // what was said last may have been lost on the way
    on(GC_DOVRANDEL_INFO, [this](auto& record) { setDovranData(record); });
    on(GC_FB_CHECKPOINT_INFO, [this](auto& change) { decodeJsonData(change.dovrandelInfoJson); });
    on(GC_FB_AVAILABLE_NUMBER_INFO, [this](auto& change) { setRefreshNums(change.availableNumber); });
    // The choice goes into info only when the server accepts it. After a refusal hardIndex and
    // levelIndex fall back to what info holds, so the screens don't go on showing a choice that
    // doesn't count.
    on(GC_SET_DIFFICULTY_OR_LEVEL, [this](auto& answer) {
        if (!answer.result) return chooseAccepted();
        info.difficulty = static_cast<int8_t>(hardIndex);
        info.levelTemplateId = levelIndex;
    });
    on(GC_RECEIVE_AWARD, [this](auto& answer) {
        if (answer.result) setIsGetBonus(true, answer.checkpointId);
    });
    on(GC_BATTLE_RESULT, [this](auto& fight) { hear(fight); });
    on(g_signal_dovran_battle_end, [this](bool hasWon) { handleBattleResult(hasWon); });
}

// attacked and result aren't part of DovranState, so they are reset here by hand.
void Profile_Dovran::clear() {
    Store::clear();
    attacked = 0;
    result = {};
}

bool Profile_Dovran::isFuncOpen() {
    const auto& common = *l_profile->common;
    return common.isGameFuncOpen(kGameFuncType::kDovRanDel) && common.checkSysFuncIsOpen(kSysFuncTypeSwitch::DOVRAN);
}

// The first record after a connection also sets the choice and the attempts. A later one renews
// just info and progress.
void Profile_Dovran::setDovranData(const GCDovrandelInfoMessage& record) {
    info = record;
    if (!std::exchange(isKnown, true)) {  // from then on the screens know better what the player has chosen
        chooseAccepted();
        setRefreshNums(record.availableNumber);
    }
    // decodeJsonData keeps an entry it already has unless the new one is higher somewhere, so
    // without this step lower values in a full record would be ignored.
    progress.clear();
    decodeJsonData(record.dovrandelInfoJson);
    emit(g_signal_dovran_data_back);
}

// What the server knows last; 0: nothing was chosen yet.
void Profile_Dovran::chooseAccepted() {
    hardIndex = std::max<int>(info.difficulty, 1);
    levelIndex = std::max(info.levelTemplateId, 1);
}

void Profile_Dovran::setRefreshNums(int left) {
    challenges = left;
    emit(g_signal_dovran_times_refresh);
}

// Progress

static BiographyProgress readProgress(const Value& entry) {
    return {
        .reductionDegree = static_cast<int>(entry["reductionDegree"].toInt()),
        .clearance = entry["clearance"].toInt() != 0,
        .maxDifficulty = static_cast<int>(entry["maxDifficulty"].toInt()),
        .maxLevelId = static_cast<int>(entry["maxLevelId"].toInt()),
        .isReceiveAward = entry["isReceiveAward"].toInt() != 0,
    };
}

void Profile_Dovran::decodeJsonData(const std::string& json) {
    for (const auto& [story, checkpoints] : json2tableOrNull(json).pairs())
        for (const auto& [checkpoint, entry] : checkpoints.pairs()) {
            const auto now = readProgress(entry);
            const auto [held, isNew] = progress[static_cast<int>(story.toInt())].try_emplace(static_cast<int>(checkpoint.toInt()), now);
            const auto& before = held->second;
            // One higher value is enough to replace the whole entry: with 40 percent held and 60
            // received, all five fields are taken over. If nothing is higher, the held entry
            // stays, and with it the isReceiveAward that setIsGetBonus may have set. A change of
            // isReceiveAward alone is therefore not taken from here.
            if (before.reductionDegree < now.reductionDegree || before.maxDifficulty < now.maxDifficulty ||
                before.maxLevelId < now.maxLevelId || before.clearance < now.clearance)
                held->second = now;
        }
}

const std::map<int, BiographyProgress>& Profile_Dovran::getDecodeDataById(int story) const { return valueOf(progress, story); }

// The id of a checkpoint contains its story: 203 / 100 gives story 2. received remembers the
// answer even if progress has no such checkpoint. With false just received changes; a reward
// already marked in progress stays marked.
void Profile_Dovran::setIsGetBonus(bool isReceived, int checkpoint) {
    received[checkpoint] = isReceived;
    auto* checkpoints = findIn(progress, checkpoint / 100);
    auto* held = checkpoints ? findIn(*checkpoints, checkpoint) : nullptr;
    if (held && isReceived) held->isReceiveAward = true;
    emit(g_signal_update_dov_bonus);
}

bool Profile_Dovran::judgeGetBonusById(int checkpoint) const { return valueOf(received, checkpoint); }

// The run

void Profile_Dovran::beginRun(int checkpoint) {
    // Drops the wins and the opponent of a former run before the new one is set up. endRun leaves
    // resumeTimes alone, so the three resumes have to be given back here.
    endRun();
    setResumeTimes(3);
    setChapterandNpc(checkpoint, 0);
}

void Profile_Dovran::endRun() {
    clearAtkId();
    clearWinlist();
    clearChapterandNpc();
    setBattleEnd();
}

// A win counts for the opponent in attacked, where 0 means none. It goes on the win list before
// the signal, so that handleBattleResult and other listeners already find it there.
void Profile_Dovran::hear(const GCBattleResultMessage& fight) {
    if (fight.battleSmallType != kBattleSmallType::kDovran) return;
    const bool hasWon = fight.victoryType != 0;
    if (hasWon && attacked != 0) setWinList(attacked);
    emit(g_signal_dovran_battle_end, hasWon);
}

// Prices

void Profile_Dovran::buyChallenges() {
    // challenges isn't raised here; it changes when a message brings the new number to
    // setRefreshNums.
    buyAttempts(l_profile->character->getDovranBuyTimes(), getDovranBuyCostByNum, [](int count) { send(CG_PURCHASE_NUMBER{count}); });
}

int Profile_Dovran::getDovranBuyCostByNum(int count) {
    return Profile_Character::getBuyNextCountCost(DailyCounter::DOVRAN_BUY_FBTIMES, l_profile->character->getDovranHasBuyTimes(), count);
}

int Profile_Dovran::getDovranFuhuoByNum(int count) const {
    // The price depends on the resumes already used: with 1 left, 3 - 1 = 2 are gone. This 3 must
    // match the one in beginRun.
    return Profile_Character::getBuyNextCountCost(DailyCounter::DOVRAN_FUHUO_TIMES, 3 - resumeTimes, count);
}

// Red dots

static bool isRewardReady(const std::map<int, BiographyProgress>& checkpoints) {
    constexpr int all = 100;
    return std::ranges::any_of(
        checkpoints, [](const auto& checkpoint) { return checkpoint.second.reductionDegree == all && !checkpoint.second.isReceiveAward; });
}

bool Profile_Dovran::isShowWarnById(int story) const { return isFuncOpen() && isRewardReady(getDecodeDataById(story)); }

bool Profile_Dovran::hasReward() const {
    return isFuncOpen() && std::ranges::any_of(progress, [](const auto& story) { return isRewardReady(story.second); });
}

// challenges starts at 2, so once the function is open the dot can light before the server has
// told the number.
bool Profile_Dovran::isShowWarMainWarn() const { return isFuncOpen() && (challenges > 0 || hasReward()); }
