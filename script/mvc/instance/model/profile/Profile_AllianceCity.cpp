/*
 * Holds what the server has told of the guild's city: who has which camp, the merit quests and the
 * camp's skills. Handlers registered in the constructor store each message and emit a signal, and
 * screens then read the state back through the getters. Requests don't wait, so their effect
 * arrives later by such a handler. The warn methods work out red dots afresh from the stored
 * state. Texts, levels and rights come from the game's tables.
 */
#include "profile/Profile_AllianceCity.h"

#include <algorithm>
#include <sstream>

#include "AllianceCity.tables.h"
#include "Quest.tables.h"
#include "base/Services.h"
#include "base/util/TimeUtil.h"
#include "brimvale/enum/kActStateType.h"
#include "brimvale/enum/kConstantsNumberType.h"
#include "brimvale/enum/kConstantsStringType.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "brimvale/language/Lang.h"
#include "profile/Profile.h"
#include "profile/Profile_Activity.h"
#include "profile/Profile_Alliance.h"
#include "profile/Profile_AllianceCityExt.h"
#include "profile/Profile_Common.h"
#include "profile/Profile_King.h"
#include "profile/Profile_Role.h"

static const auto& campLevels = allianceCity_GuildCityCampLevelTemplateVO;

Profile_AllianceCity::Profile_AllianceCity() {
    lights(kHomeFuncWarnType::kAlliance, [this] { return Profile_Alliance::isPalyerJoinAlliance() && (isMeritWarn() || isCampWarn()); });
    on(GC_GUILD_QUEST_UPDATE, [this](auto& update) { keepQuest(update.quest); });
    on(GC_REFRE_DAILY_BASE_QUEST_LIST, [this](auto& list) {
        constexpr int ofActivities = 9;
        activityQuests = list.quests;
        std::erase_if(activityQuests, [](const QuestState& quest) { return quest_QuestTemplateVO.getType(quest.questID) != ofActivities; });
        // Sorted because isActivityQuestWarn takes the first quest not yet rewarded as the one in
        // turn.
        std::ranges::sort(activityQuests, {}, &QuestState::questID);
        emit(g_signal_FRESH_GUILD_MERIT);
    });
    on(GC_OPEN_GUILD_CITY_BONUS_BACK_PANEL, [this](auto& quest) {
        backQuest = quest;
        emit(g_signal_FRESH_GUILD_BACK_QUEST);
    });
    on(GC_REQUEST_GUILD_CAMP_LIST, [this](auto& list) { setGuildCampList(list); });
    on(GC_OPEN_GUILD_CAMP_PANEL, [this](auto& panel) {
        campPanel = panel;
        if (panel.self && levels.empty()) openSkillTree();  // its dot counts the points that are left
        emit(g_signal_OPEN_CAMP_PANEL);
    });
    on(GC_OPENED_SKILL_TREE, [this](auto& opened) {
        setSkillTree(opened);
        emit(g_signal_OPEN_SKILL_TREE);
        refreshWarn(kHomeFuncWarnType::kAlliance);
    });
    on(GC_LEVEL_UP_SKILL, [this] { openSkillTree(); });
}

void Profile_AllianceCity::clear() {
    Store::clear();
    // Store is built on AllianceCityState alone, while the skills come from the other base. The
    // cast picks out just that part, so that the skills are reset as well.
    static_cast<CampSkillState&>(*this) = {};
}

bool Profile_AllianceCity::isCityCampOpen() {
    const auto& common = *l_profile->common;
    return common.checkSysFuncIsOpen(kSysFuncTypeSwitch::ALLIANCE_CITY) && common.isGameFuncOpen(kGameFuncType::kGuild);
}

// Camps

void Profile_AllianceCity::setGuildCampList(const GCRequestGuildCampListMessage& list) {
    camps = list.guildCampInfos;
    // Tells an empty list from one that hasn't come yet. Before that, getGuildCamp finds nothing
    // even for a place that is taken.
    areCampsKnown = true;
    for (const auto& camp : camps)
        if (camp.charId == l_profile->role->getRoleUUID()) {
            ownPosition = camp.position;
            // campTemplateId is shared with the screens, which may set it to another row;
            // ownTemplateId stays with the player's camp. getTotalMerit and the needs of buildings
            // read the shared one.
            ownTemplateId = campTemplateId = camp.campTemplateId;
        }
    emit(g_signal_FRESH_GUILD_CAMP);
    refreshWarn(kHomeFuncWarnType::kAlliance);
}

std::optional<Profile_AllianceCity::GuildCampInfo> Profile_AllianceCity::getGuildCamp(int position) const {
    const auto found = std::ranges::find(camps, position, &GuildCampInfo::position);
    return found == camps.end() ? std::nullopt : std::optional(*found);
}

void Profile_AllianceCity::askOwnCamp() {
    if (const int position = l_profile->role->getGuildCampPosition(); position >= 0) asgGuildCampInfor(position);
}

int Profile_AllianceCity::getOwnPage() const {
    constexpr int placesOnPage = 6;
    // Six places to a page: positions 0 to 5 give page 0, and position 13 gives 2. The test comes
    // first because -1 / 6 is 0 in C++, which would pass for the first page.
    return ownPosition < 0 ? -1 : ownPosition / placesOnPage;
}

Profile_AllianceCity::CampLevel Profile_AllianceCity::getAllianceCampLevel() const {
    return {static_cast<int>(campLevels.getLevel(ownTemplateId)), static_cast<int>(campLevels.getStar(ownTemplateId))};
}

std::string Profile_AllianceCity::getCityTalk() const { return cityTalk ? *cityTalk : l_lang->getText("Profile_AllianceCity0"); }

std::vector<ui::Node*> Profile_AllianceCity::getNodeGuildCamp() const {
    std::vector<ui::Node*> places;
    for (const auto& place : campNodes)
        if (place.get()) places.push_back(place.get());
    return places;
}

std::vector<std::string> Profile_AllianceCity::getHelpText() {
    return {l_lang->getText("Profile_AllianceCity9"), l_lang->getText("Profile_AllianceCity10"), l_lang->getText("Profile_AllianceCity11")};
}

int64_t Profile_AllianceCity::getTotalMerit() const {
    int64_t total = campPanel.self ? campPanel.currMerit : 0;
    // Adds what earlier rows needed to the progress in the present one, which relies on row ids
    // growing with rank. With needs of 100, 200 and 300 in rows 1 to 3, campTemplateId 3 and 50
    // merit so far, the total is 50 + 100 + 200 = 350.
    for (const auto row : campLevels.getKeyList())
        if (row < campTemplateId) total += static_cast<int64_t>(campLevels.getNeedMerit(row));
    return total;
}

// Merit

// Of activities, the server doesn't tell that one has been rewarded.
void Profile_AllianceCity::getDailyBonus(int questId) {
    send(CG_GET_QUEST_BONUS{questId});
    const auto activity = std::ranges::find(activityQuests, questId, &QuestState::questID);
    if (activity == activityQuests.end()) return;
    // Past done, so isActivityQuestWarn moves on to the next quest at once. Left at 2, the quest
    // would keep its dot lit.
    activity->status = 3;
    emit(g_signal_FRESH_GUILD_MERIT);
}

// atoi turns an empty or unreadable piece into 0, so type 0 must not count as a match. With
// "3,,5", type 5 is found at the third piece, while type 0 meets the empty one and gives false.
static bool isGuildQuest(int type) {
    std::istringstream types(l_profile->common->strConstantValue(kConstantsStringType::GUILD_CITY_QUEST_TYPE));
    for (std::string one; std::getline(types, one, ',');)
        if (std::atoi(one.c_str()) == type) return type != 0;
    return false;
}

void Profile_AllianceCity::keepQuest(const QuestState& quest) {
    constexpr int ofTheDay = 8;
    const int type = static_cast<int>(quest_QuestTemplateVO.getType(quest.questID));
    if (type == ofTheDay)
        dailyQuest = quest;
    else if (isGuildQuest(type))
        guildQuest = quest;
    emit(g_signal_FRESH_GUILD_MERIT);
}

std::vector<QuestState> Profile_AllianceCity::getMeritQuset(int kind) const {
    if (kind == 2) return activityQuests;
    const auto& quest = kind == 1 ? dailyQuest : guildQuest;
    return (kind == 1 || kind == 3) && quest.questID ? std::vector{quest} : std::vector<QuestState>();
}

// The food war is fought in the afternoons of Tuesday and Thursday.
static bool isFoodWarTime() {
    const std::tm now = TimeUtil::localTime(Profile_Role::getClientTimeStamp());
    return (now.tm_wday == 2 || now.tm_wday == 4) && now.tm_hour >= 12;
}

Profile_AllianceCity::Jump Profile_AllianceCity::jumpFuncIsOpen(int questId) const {
    enum { guildWar = 8, tigerPass = 34, contestOfKings = 78, raceOfGuilds = 79, foodWar = 87 };
    const auto& quests = allianceCity_GuildCityNorQuestTemplateVO;
    const int func = static_cast<int>(quests.getGameFuncId(questId));
    const bool isTigerPassOpen = l_profile->activity->getHuLaoActState() != kActStateType::DUMMY;
    // Quests marked 1 are judged by their function alone and return within this block, open unless
    // one of the four named functions says no. The others are judged by quest id, then by the
    // player's level for the race.
    if (quests.getCheckOpen(questId) == 1) {
        if (func == tigerPass) return {isTigerPassOpen};
        if (func == contestOfKings) return {l_profile->king->isInTime()};
        if (func == guildWar) return {l_profile->common->checkSysFuncIsOpen(kSysFuncTypeSwitch::GUILD_WAR)};
        return {func != foodWar || isFoodWarTime()};
    }
    constexpr int firstOfTigerPass = 1100001, lastOfTigerPass = 1100006, ofTheRaid = 1000003, levelOfRace = 95;
    if (questId >= firstOfTigerPass && questId <= lastOfTigerPass) return {isTigerPassOpen};
    if (questId == ofTheRaid)
        return {l_profile->alliance->getGuildInfo().level >=
                l_profile->common->numberConstantValue(kConstantsNumberType::GUILD_RAID_OPEN_LEVEL)};
    // The one refusal that names a function, so that the caller can tell which. Level 94 gives
    // {false, 79}, level 95 gives {true}.
    if (func == raceOfGuilds && l_profile->role->getLevel() < levelOfRace) return {false, raceOfGuilds};
    return {true};
}

// Skills

void Profile_AllianceCity::openSkillTree() {
    if (isCityCampOpen()) send(CG_OPEN_SKILL_TREE_PANEL{});
}

void Profile_AllianceCity::resetSkillTree() {
    isReset = true;
    send(CG_RESET_SKILL_TREE{});
}

// Rights

template <class Table>
static Profile_AllianceCity::Rights rightsOf(const Table& table) {
    // Index 0 stands for level 1. Levels without a row keep an empty list, and rows outside 1 to
    // the highest level are dropped; a negative level turns huge in the cast and fails the same
    // test.
    Profile_AllianceCity::Rights rights(static_cast<size_t>(table.getMaxValueColumn("level", 0)));
    for (const auto row : table.getKeyList())
        if (const auto level = static_cast<size_t>(table.getLevel(row)); level >= 1 && level <= rights.size())
            rights[level - 1].push_back(table.getDescKey(row));
    return rights;
}

// The last row that fits wins, so rows of one type must come in rising order of level. With 5 at
// level 2 and 8 at level 4, level 3 gives 5, level 4 gives 8 and level 1 gives 0.
template <class Table>
static double rightAt(const Table& table, int rightType, int level) {
    double right = 0;
    for (const auto row : table.keysWith("rightType", rightType))
        if (table.getLevel(row) <= level) right = std::atof(table.getRightParams0(row).c_str());
    return right;
}

Profile_AllianceCity::Rights Profile_AllianceCity::getCityInfo() { return rightsOf(allianceCity_GuildCityCampVipTemplateVO); }
Profile_AllianceCity::Rights Profile_AllianceCity::getGuildCityProw() { return rightsOf(allianceCity_GuildCityVipTemplateVO); }

double Profile_AllianceCity::getGuildCityProwByLevel(int rightType, int cityLevel) {
    return rightAt(allianceCity_GuildCityVipTemplateVO, rightType, cityLevel);
}

double Profile_AllianceCity::getGuildCampProwByLevel(int rightType, int campLevel) {
    return rightAt(allianceCity_GuildCityCampVipTemplateVO, rightType, campLevel);
}

double Profile_AllianceCity::getFoodWarLevel() {
    constexpr int foodWar = 6;
    return getGuildCityProwByLevel(foodWar, l_profile->alliance->getGuildCityInfo().cityLevel);
}

// Red dots

static bool hasPlace() { return l_profile->role->getGuildCampPosition() != -1; }

bool Profile_AllianceCity::isNoInCamp() { return isCityCampOpen() && !hasPlace(); }

static constexpr int done = 2;

bool Profile_AllianceCity::isDone(const QuestState& quest) { return isCityCampOpen() && quest.status == done; }

// Only the first quest not yet rewarded counts. Statuses 3, 1, 2 light nothing, since the second
// quest is in turn; 3, 2, 1 light the dot.
bool Profile_AllianceCity::isActivityQuestWarn() const {
    const auto next = std::ranges::find_if(activityQuests, [](const QuestState& quest) { return quest.status <= done; });
    return next != activityQuests.end() && isDone(*next);
}

bool Profile_AllianceCity::isMeritWarn() const {
    return hasPlace() && (isDailyQuestWarn() || isActivityQuestWarn() || isGuildQuestWarn() || getIsShowBack());
}

bool Profile_AllianceCity::isCampSkillNumWarn() const {
    constexpr int waits = 1;
    return isCityCampOpen() && campPanel.bonsuStatus == waits && campLevels.getSkillPointBonus(campPanel.currBonusLevelTemplateId) > 0;
}

bool Profile_AllianceCity::isCampWarn() const {
    // The buildings have no rule of their own for the alliance's dot; it reaches their redShow
    // through here.
    return isNoInCamp() || isSkillWarn() || isCampSkillNumWarn() ||
           (Profile_AllianceCityExt::isOpenAllianceCityExt() && l_profile->alliancecityext->redShow());
}
