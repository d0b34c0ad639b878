#include "profile/Profile_DailyTask.h"

#include <algorithm>
#include <tuple>

#include "Item.tables.h"
#include "Quest.tables.h"
#include "base/Services.h"
#include "base/TagEnum.h"
#include "base/util/Records.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "profile/Bonus.h"
#include "profile/Profile.h"
#include "profile/Profile_Common.h"

using Quests = Profile_DailyTask::Quests;

static int typeOf(int questID) { return quest_QuestTemplateVO.getType(questID); }

// The boxes stand in the order in which they open, and the last one counts all points.
static void takeBoxes(Quests& boxes, int& score, const Quests& told) {
    boxes = told;
    std::ranges::stable_sort(boxes, {}, [](const QuestState& box) { return quest_QuestTemplateVO.getTargetParams(box.questID); });
    if (!boxes.empty()) score = boxes.back().currentCount;
}

Profile_DailyTask::Profile_DailyTask() {
    lights(kHomeFuncWarnType::kTask, [this] { return hasReward(); });
    lights(kHomeFuncWarnType::kCwar, [this] { return isCWarShowWar(); });
    on(GC_DAILY_QUEST_LIST, [this](auto& list) {
        takeBoxes(bonuses, score, list.bonuses);
        quests = list.quests;
    });

    on(GC_WORLD_WAR_DAILY_QUEST_LIST, [this](auto& list) {
        takeBoxes(cwar_bonuses, cwar_score, list.bonuses);
        cwar_quests = list.quests;
    });

    on(GC_MAIN_QUEST_LIST, [this](auto& list) { achievements = list.quests; });

    on(GC_REFRE_DAILY_BASE_QUEST_LIST, [this](auto& list) {
        questListsByType.clear();
        for (const auto& quest : list.quests) questListsByType[typeOf(quest.questID)].push_back(quest);
        emit(g_signal_Daily_Task_Change);
    });

    on(GC_QUEST_UPDATE, [this](auto& update) {
        const int type = typeOf(update.quest.questID);
        updateKind(update.quest, type);
        updateTyped(update.quest, type);
    });

    on(GC_QUEST_REMOVE, [this](auto& gone) {
        removeBy(achievements, &QuestState::questID, gone.questId);
        const auto typed = questListsByType.find(typeOf(gone.questId));
        if (typed == questListsByType.end()) return;
        removeBy(typed->second, &QuestState::questID, gone.questId);
        emit(g_signal_Daily_Task_Change);
    });
}

Quests* Profile_DailyTask::listOf(int type) {
    switch (type) {
        case daily: return &quests;
        case achieve: return &achievements;
        case bonus: return &bonuses;
        case cwar_daily: return &cwar_quests;
        case cwar_bonus: return &cwar_bonuses;
        default: return nullptr;
    }
}

// Boxes tell when their points change; for the others the screens look again at every update.
void Profile_DailyTask::updateKind(const QuestState& quest, int type) {
    Quests* list = listOf(type);
    if (!list) return;
    const bool isBox = type == bonus || type == cwar_bonus;
    QuestState* known = findBy(*list, &QuestState::questID, quest.questID);
    if (!known) {
        list->push_back(quest);
    } else if (known->status != quest.status || known->currentCount != quest.currentCount) {
        *known = quest;
        if (isBox) tellBox(type, static_cast<int>(known - list->data()) + 1, quest.currentCount);
    }
    if (isBox) return;
    emit(g_signal_Receive_Update_Back);
    setCwarWarInfor();
}

void Profile_DailyTask::tellBox(int type, int num, int newScore) {
    (type == bonus ? score : cwar_score) = newScore;
    emit(g_signal_Bonuses_Update_Back, BonusesUpdate{num, newScore});
    if (type == cwar_bonus) setCwarWarInfor();
}

void Profile_DailyTask::updateTyped(const QuestState& quest, int type) {
    const auto typed = questListsByType.find(type);
    if (typed == questListsByType.end()) return;
    putBy(typed->second, &QuestState::questID, quest);
    std::ranges::stable_sort(typed->second, cwarQuestSortFun);
    emit(g_signal_Daily_Task_Change);
}

std::string Profile_DailyTask::getItemName(int kind, int id) {
    if (kind == TagEnum::CURRENCY) return CommonUtil::getCurrencyNameById(id);
    return kind == TagEnum::ITEM ? item_ItemTemplateVO.getName(id) : "";
}

const Quests& Profile_DailyTask::getCurrentData(bool sorted) {
    Quests& list = currentQuestType == daily ? quests : achievements;
    if (sorted) std::ranges::stable_sort(list, questSortFun);
    return list;
}

const Quests& Profile_DailyTask::getCWarCurrentData(bool sorted) {
    if (sorted) std::ranges::stable_sort(cwar_quests, cwarQuestSortFun);
    return cwar_quests;
}

const Quests& Profile_DailyTask::getQuestByType(int type, bool sorted, Order order) {
    const auto typed = questListsByType.find(type);
    for (const Order chosen : {sorted ? cwarQuestSortFun : nullptr, order})
        if (chosen && typed != questListsByType.end()) std::ranges::stable_sort(typed->second, chosen);
    return valueOf(questListsByType, type);
}

// Quests that aren't open are all equal.
static auto placeOf(const QuestState& quest, int64_t direction) {
    const int rank = quest.status == Profile_DailyTask::reached ? -1 : quest.status;
    const bool open = Profile_DailyTask::isQuestOpen(quest.questID);
    return std::tuple(rank, !open, open ? direction * quest.questID : 0);
}

bool Profile_DailyTask::questSortFun(const QuestState& a, const QuestState& b) { return placeOf(a, -1) < placeOf(b, -1); }

bool Profile_DailyTask::cwarQuestSortFun(const QuestState& a, const QuestState& b) { return placeOf(a, 1) < placeOf(b, 1); }

bool Profile_DailyTask::isQuestOpen(int questID) {
    const int funcId = quest_QuestJumpTemplateVO.getBindFuncId(quest_QuestTemplateVO.getTargetType(questID));
    return funcId == 0 || l_profile->common->isGameFuncOpen(funcId);
}

bool Profile_DailyTask::isCWarShowWar() const {
    const auto waits = [](const Quests& list) { return findBy(list, &QuestState::status, reached) != nullptr; };
    return l_profile->common->checkSysFuncIsOpen(kSysFuncTypeSwitch::WORLD_WAR) && (waits(cwar_quests) || waits(cwar_bonuses));
}

bool Profile_DailyTask::hasReward() const {
    for (const auto* quests : {&getDailyList(), &getAchievementsList(), &getBonuses()})
        if (findBy(*quests, &QuestState::status, reached)) return true;
    return false;
}

void Profile_DailyTask::setCwarWarInfor() {
    emit(g_signal_UP_DATA_CWAR_WARN);
    refreshWarn(kHomeFuncWarnType::kCwar);
}
