#include "profile/Profile_GuildGranary.h"

#include <algorithm>

#include "Robgrain.tables.h"
#include "base/Services.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "brimvale/language/Lang.h"
#include "profile/Profile.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_Common.h"
#include "profile/Profile_Role.h"

Profile_GuildGranary::Profile_GuildGranary() {
    lights(kHomeFuncWarnType::kAlliance, [this] { return phase.status != 0 && isGuildFoodWarn(); });
    on(GC_FOOD_WAR_ACT_STATUS, [this](auto& status) { phase = status; });
    on(GC_FOOD_WAR_SELF_INFO, [this](auto& info) {
        self = info;
        emit(g_signal_GUILD_FOOD_SELF_INFO);
        refreshWarn(kHomeFuncWarnType::kAlliance);
    });
    on(GC_FOOD_WAR_GUILDS, [this](auto& list) {
        guilds = list.guilds;
        emit(g_signal_SHOW_FOOD_WAR_GUILD);
    });
    on(GC_FOOD_WAR_GUILD_DETAIL, [this](auto& detail) {
        guild = detail.guild;
        emit(g_signal_SHOW_FOOD_WAR_GUILD_MEMBER);
    });
    on(GC_MY_FOOD_WAR, [this](auto& mine) {
        granary = mine;
        self.selfFood = mine.selfFood;
        self.selfRank = mine.selfRank;
        emit(g_signal_SHOW_MY_FOOD_LIST);
    });
    on(GC_FOOD_WAR_QUEST, [this](auto& quests) {
        takenQuests = quests.quests;
        areQuestsKnown = true;
        self.selfFood = quests.selfFood;
        self.guildFood = quests.guildFood;
        emit(g_signal_SHOW_FOOD_QUEST);
        refreshWarn(kHomeFuncWarnType::kAlliance);
    });

    // Other rankings come by the same events.
    on(GC_LOCAL_GENERAL_RANK_LIST, [this](auto& list) {
        if (list.rankOfFunctionType != localRanking) return;
        localRanks = list.generalRankPlayerInfo;
        emit(g_signal_SHOW_FOOD_RANK);
    });
    on(GC_CROSS_GROUP_RANK_LIST, [this](auto& list) {
        if (list.rankType != crossRanking) return;
        crossRanks = list.generalRankPlayerInfo;
        emit(g_signal_SHOW_FOOD_CROSS_RANK);
    });
    on(GC_FOOD_WAR_GUILD_RANK_LIST, [this](auto& list) {
        guildRanks = list.guilds;
        emit(g_signal_SHOW_FOOD_GUILD_RANK);
    });
}

void Profile_GuildGranary::yesOrNoToVip() {
    yesOrNo(l_lang->getText("Profile_GuildGranary14"), [] { open("VipMainView"); });
}

bool Profile_GuildGranary::isGuildFoodOpen() {
    return l_profile->common->checkSysFuncIsOpen(kSysFuncTypeSwitch::ALLIANCE_GRANARY) && l_profile->role->getLevel() >= 65;
}

std::vector<std::string> Profile_GuildGranary::getHelpText() { return l_lang->getTexts("Profile_GuildGranary", 0, 13); }

void Profile_GuildGranary::resetNextAttackTime(int seconds) {
    self.nextGainAttackTime = static_cast<int>(Profile_Role::getClientTimeStamp()) + seconds;
}

std::string Profile_GuildGranary::showRankWord(int rank) {
    return rank > 0 ? l_lang->getText("Profile_GuildGranary15", {rank}) : l_lang->getText("Profile_GuildGranary16");
}

std::string Profile_GuildGranary::showFoodWarRank(int food, int rank) {
    return l_lang->getText("Profile_GuildGranary17", {food, showRankWord(rank)});
}

int Profile_GuildGranary::getMaxNum(int purchase) { return l_profile->character->getDailyDataInfoByType(purchase).curCount; }

// Quests

static bool isOwnQuest(int64_t questId) { return robgrain_FoodWarQuestTemplateVO.getQuestBigType(questId) == 1; }

static std::vector<int> getQuests(bool own) {
    std::vector<int> quests;
    for (const int64_t id : robgrain_FoodWarQuestTemplateVO.getKeyList())
        if (isOwnQuest(id) == own) quests.push_back(static_cast<int>(id));
    return quests;
}

std::vector<int> Profile_GuildGranary::getSelfQuest() { return getQuests(true); }
std::vector<int> Profile_GuildGranary::getGuildQuest() { return getQuests(false); }

bool Profile_GuildGranary::isQuestCanGet(int questId) const {
    const double needed = robgrain_FoodWarQuestTemplateVO.getFoodValue(questId);
    const int food = isOwnQuest(questId) ? self.selfFood : self.guildFood;
    return areQuestsKnown && needed > 0 && food >= needed && !std::ranges::count(takenQuests, questId);
}

// Rankings

static std::vector<GameTable::Bonus> getBonuses(int rankType, int rank) {
    const auto& table = robgrain_FoodWarRankTemplateVO;
    for (const int64_t key : table.keysWith("rankType", rankType))
        if (table.getMinRank(key) <= rank && rank <= table.getMaxRank(key)) return table.getBonuses(key);
    return {};
}

std::vector<GameTable::Bonus> Profile_GuildGranary::getRankBonuse(int rank) { return getBonuses(1, rank); }
std::vector<GameTable::Bonus> Profile_GuildGranary::getGuildRankBonuse(int rank) { return getBonuses(2, rank); }

// Red dots

bool Profile_GuildGranary::isGuildFoodWarn() const {
    return isGuildFoodOpen() && (guildFoodQuestWarn() || beAttacked || self.attackTimes > 0);
}

bool Profile_GuildGranary::guildFoodQuestWarn() const {
    return std::ranges::any_of(robgrain_FoodWarQuestTemplateVO.getKeyList(),
                               [this](int64_t id) { return isQuestCanGet(static_cast<int>(id)); });
}
