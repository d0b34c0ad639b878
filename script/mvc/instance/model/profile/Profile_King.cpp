#include "profile/Profile_King.h"

#include "King.tables.h"
#include "base/Services.h"
#include "base/util/Records.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "brimvale/language/Lang.h"
#include "profile/Profile.h"
#include "profile/Profile_Common.h"
#include "profile/Profile_Role.h"

static constexpr int today = 2, thisSeason = 3;  // what the server counts for the quests

Profile_King::Profile_King() {
    lights(kHomeFuncWarnType::KKingCraft, [this] { return kingCraftWarn(); });
    on(GC_KINGCRAFT_OPEN_PANEL, [this](auto& info) {
        mainInfo = info;
        emit(g_signal_OPEN_KING_CRAFT);
    });
    on(GC_KINGCRAFT_STATE, [this](auto& state) {
        season = state;
        emit(g_signal_SET_KING_CRAFT_STATE);
    });
    on(GC_KINGCRAFT_BATTLE_RECORDS, [this](auto& log) {
        records = log.notices;
        emit(g_signal_SET_KING_CRAFT_RECORD);
    });
    on(GC_KINGCRAFT_RANK_LIST, [this](auto& lists) {
        ranks = lists;
        emit(g_signal_SET_KING_CRAFT_RANK);
    });
    on(GC_KINGCRAFT_SKILL_PANEL, [this](auto& panel) {
        skills = panel.kingCraftSkills;
        std::ranges::sort(skills, {}, &Skill::skillId);
        emit(g_signal_SET_KING_CRAFT_SKILL);
    });
    on(GC_KING_CRAFT_TOP_VERSUS, [this](auto& duels) {
        topDuels = duels.topVersus;
        emit(g_signal_SET_KING_CRAFT_TOP);
    });
    on(GC_DAILY_ACHIEVEMENT_BONUS_INFO, [this](auto& quest) { hear(quest); });
}

// The season

static bool isForPlayer() { return l_profile->common->isGameFuncOpen(kGameFuncType::kKing); }

bool Profile_King::isKingBattleOpen() const {
    return isForPlayer() && l_profile->common->checkSysFuncIsOpen(kSysFuncTypeSwitch::KING_CRAFT);
}

bool Profile_King::isInTime() const { return isKingBattleOpen() && Profile_Role::getClientTimeStamp() < season.stateFinishTimeSec; }
bool Profile_King::isGameIsRuning() const { return Profile_Role::getClientTimeStamp() <= season.stateFinishTimeSec; }

void Profile_King::openKingMain() {
    if (isKingBattleOpen()) send(CG_KINGCRAFT_OPEN_PANEL{});
}

// Quests

void Profile_King::askKingQuest() {
    if (!isKingBattleOpen()) return;
    clearKingQuest();
    for (const int type : {today, thisSeason}) send(CG_DAILY_ACHIEVEMENT_BONUS_INFO{type});
}

void Profile_King::hear(const GCDailyAchievementBonusInfoMessage& quest) {
    if (quest.dailyAchType == today) dayQuest = quest;
    if (quest.dailyAchType == thisSeason) seasonQuest = quest;
    if (!dayQuest || !seasonQuest) return;
    emit(g_signal_SET_KING_CRAFT_QUEST);
    refreshWarn(kHomeFuncWarnType::KKingCraft);
}

const std::vector<int64_t>& Profile_King::getQuestList(int countQuestType) {
    return king_KingCraftCountQuestTemplateVO.keysWith("countQuestType", countQuestType);
}

std::vector<std::string> Profile_King::getHelpText() { return l_lang->getTexts("Profile_King", 0, 7); }

// Red dots

bool Profile_King::isQuestTypeWarn(int countQuestType) const {
    const Quest& quest = countQuestType == 1 ? dayQuest : seasonQuest;
    return quest && std::ranges::any_of(getQuestList(countQuestType), [&](int64_t key) {
               return king_KingCraftCountQuestTemplateVO.getNeedCount(key) <= quest->dailyAchValue &&
                      !contains(quest->drawedAchBonusTemplateIds, key);
           });
}

bool Profile_King::isDailyQuestWarn() const { return isForPlayer() && isQuestTypeWarn(1); }
bool Profile_King::isSeasonQuestWarn() const { return isForPlayer() && isQuestTypeWarn(2); }

bool Profile_King::isQuestWarn() const { return isKingBattleOpen() && isGameIsRuning() && (isDailyQuestWarn() || isSeasonQuestWarn()); }

bool Profile_King::kingCraftWarn() const { return isForPlayer() && (*recordWarn || questWarn() || isQuestWarn()); }

void Profile_King::setRecordWarn(bool warn) {
    if (isForPlayer()) *recordWarn = warn;
}

bool Profile_King::getRecordWarn() const { return *recordWarn && isForPlayer(); }
