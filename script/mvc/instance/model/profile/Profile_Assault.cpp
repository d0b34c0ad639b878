/*
 * Keeps the state of the charge formation up to date from the server's messages and answers the
 * screens' questions about stages, the run, items and red dots. The handlers set in the
 * constructor store what arrives, signal the screens and refresh the battle dot where its answer
 * may change. The enemy's health is filed under the position that the run has reached, so that
 * position has to be known before the message of a fight comes.
 */
#include "profile/Profile_Assault.h"

#include <algorithm>
#include <numeric>

#include "Assault.tables.h"
#include "base/Json.h"
#include "base/Services.h"
#include "brimvale/battle/model/ARModel.h"
#include "brimvale/enum/kBattleSmallType.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "network/battle.h"
#include "network/item.h"
#include "network/xiangfan.h"
#include "profile/Profile.h"
#include "profile/Profile_AssaultExt.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_Common.h"
#include "profile/Profile_Role.h"
#include "profile/ReachedRewards.h"

static const auto& stages = assault_ChongFengStageInfoTemplateVO;
static const auto& items = assault_ChongFengItemInfoTemplateVO;
static const auto& starRewards = assault_ChongFengStarRewardTemplateVO;

Profile_Assault::Profile_Assault() {
    lights(kHomeFuncWarnType::kBattle, [this] { return allWarnForZhengZhan(); });
    on(GC_CHONGFENGXIANZHEN_PANEL, [this](auto& panel) {
        starSum = panel.totalStarsCount;
        stageRecords = panel.stageInfo;
        // The first record whose state is set but that has no stars yet becomes the frontier. If
        // none fits, for instance because every stage has stars, the old frontier stays.
        const auto next = std::ranges::find_if(stageRecords, [](auto& stage) { return stage.stageState && stage.starNum == 0; });
        if (next != stageRecords.end()) frontierStageId = next->templateId;
        emit(g_signal_UPDATE_STAR_COUNT);
        // This comes last because it refreshes the red dot, which measures the rewards against the
        // star sum stored above.
        setHasGetBonusList(panel.starRewardId);
    });
    on(GC_CHONGFENGXIANZHEN_RETURN_DONATE_INFO, [this](auto& donations) {
        donationList = donations.donateInfo;
        emit(g_signal_UPDATE_DONATE_INFO);
        refreshWarn(kHomeFuncWarnType::kBattle);
    });
    on(GC_CHONGFENGXIANZHEN_CURRENT_POSITION, [this](auto& position) {
        // The message counts positions from 0, the run from 1: index 0 becomes 1, and anything
        // from 9 up becomes 10.
        run.runPosition = std::clamp(position.index, 0, 9) + 1;
        run.positionBattleType = static_cast<int>(json2tableOrNull(position.extraInfo)["battleType"].toInt());
    });
    on(GC_CHONGFENGXIANZHEN_COUNT_BAG_INFO, [this](auto& bag) {
        // The message replaces the whole bag, so an item that it no longer names must not keep its
        // old count.
        modeBag.clear();
        for (const auto& item : bag.itemBagInfo) modeBag[item.templateId] = item.count;
        emit(g_signal_UPDATE_ITEM_COUNT);
        emit(g_signal_UPDATE_BAG_DATA);
        refreshWarn(kHomeFuncWarnType::kBattle);
    });
    on(GC_CHONGFENGXIANZHEN_USEFUL_ITEMS, [this](auto& useful) {
        for (const auto& item : useful.itemBagInfo) chosenItems[item.index] = item.itemId;
        emit(g_signal_UPDATE_CHOOSE_ITEM_LIST);
    });
    on(GC_CHONGFENGXIANZHEN_UPDATE_BUFFS, [this](auto& buffs) { run.runBuffIds = buffs.buffId; });
    on(GC_CHONGFENGXIANZHEN_ITEMTYPE_INFO, [this](auto& levels) {
        itemTypeLevels = levels.itemTypeInfo;
        emit(g_signal_UPDATE_ITEM_EXP);
        refreshWarn(kHomeFuncWarnType::kBattle);
    });
    on(GC_GAIN_ITEM_POPUP, [this](auto& gain) {
        // Gains count as purchases only while the scene of the run is shown, and only the first
        // entry is looked at. Goods that initMigicBuyCount() didn't list are left out, so it has
        // to run first.
        if (!run.inGameScene || gain.gainItems.empty()) return;
        const BonusEntry& goods = gain.gainItems.front();
        if (auto* bought = findIn(run.shopBuyCounts, {goods.bonusType, goods.bonusId})) *bought += goods.bonusCount;
    });
    on(GC_BATTLE_VS_INFO, [this](auto& battle) { hear(battle); });
}

static int64_t healthOf(const BattleSide& side) {
    int64_t sum = 0;
    for (const auto& unit : side.battleUnits) sum += unit.hpMax;
    return sum;
}

void Profile_Assault::hear(const GCBattleVsInfoMessage& battle) {
    using Kind = kBattleSmallType;
    // Both ends belong to the range. It relies on the order of the enum's values: a kind added
    // between them would count as a fight of the run.
    const bool isOfRun = battle.battleType >= Kind::kAssault && battle.battleType <= Kind::kBattleXiangfanBoss;
    if (!isOfRun || battle.attackerAndDefender.size() < 2) return;
    const int64_t player = healthOf(battle.attackerAndDefender[0]), enemy = healthOf(battle.attackerAndDefender[1]);
    // A fight starts at full health, so current and maximum are the same here;
    // setEncounterCurHps() later changes only the current value.
    run.playerHp = {player, player};
    run.enemyHp[run.runPosition] = {enemy, enemy};
}

bool Profile_Assault::isChongFengFuncOpen() {
    const auto& common = *l_profile->common;
    return common.checkSysFuncIsOpen(kSysFuncTypeSwitch::ASSAULT) && common.isGameFuncOpen(kGameFuncType::kAssault);
}

bool Profile_Assault::isOpenNewAssaultFunc() { return l_profile->common->checkSysFuncIsOpen(kSysFuncTypeSwitch::XIANGFANGZHIZHAN); }

// Stages and stars

std::map<int, Profile_Assault::StageRecord> Profile_Assault::getLevelParticularsByChapter(int chapter) const {
    std::map<int, StageRecord> records;
    for (const auto& record : stageRecords)
        if (stages.getChapter(record.templateId) == chapter) records.emplace(stages.getStageId(record.templateId), record);
    return records;
}

bool Profile_Assault::isChapterOpen(int chapter) const {
    if (chapter == 1) return true;
    const auto before = getLevelParticularsByChapter(chapter - 1);
    // Without the check for empty, a chapter would count as open when the one before it has no
    // records, since all_of() is true for an empty map.
    return !before.empty() && std::ranges::all_of(before, [](const auto& stage) { return stage.second.stageState; });
}

void Profile_Assault::setHasGetBonusList(const std::vector<int>& received) {
    claimedRewardIds = received;
    emit(g_signal_UPDATE_STAR_BONUS_HAS);
    refreshWarn(kHomeFuncWarnType::kBattle);
}

std::vector<int> Profile_Assault::getJiangLiList() const { return ReachedRewards::inOrder(starRewards, claimedRewardIds); }

// The run

bool Profile_Assault::getIsKillAllDef() const {
    constexpr int firstDefender = 3;  // of the kinds that stand at a position
    // Positions count from 1, the table's list from 0: a living figure at position 4 is looked up
    // at index 3. If setNPCLifeState() has entered nobody, the answer is true.
    return std::ranges::none_of(run.npcAlive, [this](const auto& npc) {
        const auto [position, isAlive] = npc;
        return isAlive && assault_ChongFengEnemyConfTemplateVO.getIndexdListKey(run.runLevel, position - 1) >= firstDefender;
    });
}

void Profile_Assault::setEncounterCurHps(const std::vector<int>& player, const std::vector<int>& enemies) {
    // The sums start from a 64-bit zero, so the values aren't added up in int. The maximum stays
    // as it was when the fight began.
    run.playerHp.current = std::accumulate(player.begin(), player.end(), int64_t{0});
    run.enemyHp[run.runPosition].current = std::accumulate(enemies.begin(), enemies.end(), int64_t{0});
}

Profile_Assault::Hps Profile_Assault::getTotalHp(int position) const { return {run.playerHp.max, valueOf(run.enemyHp, position).max}; }

Profile_Assault::Hps Profile_Assault::getEncounterCurHps(int position) const {
    return {run.playerHp.current, valueOf(run.enemyHp, position).current};
}

int Profile_Assault::getPercent(std::string_view text) {
    // Takes the two characters after the first, times ten: "x5" gives 50, and further digits are
    // ignored. The length check also keeps substr() from throwing on an empty text.
    return text.size() < 2 ? 0 : static_cast<int>(Value(text.substr(1, 2)).toInt()) * 10;
}

void Profile_Assault::addBattleStart(ui::Node* node, float speed) { ARModel::addBattleStart(node, speed); }

void Profile_Assault::accordQuit() const {
    // clearBattleInfo() doesn't reset this type, so it has to be set for each run, or the wrong
    // mode is told to quit.
    if (ASSAULTBATTLETYPE == chongfengxianzhen)
        send(CG_CHONGFENGXIANZHEN_CHALLENGE_QUIT{});
    else
        send(CG_QUIT_XIANGFAN_DECISIVE_ENGAGEMENT{});
}

// Items

int Profile_Assault::getItemCountByTemplateId(int item) const { return valueOf(modeBag, item); }

std::vector<AttributeLine> Profile_Assault::getAttributeStr(int buffId) {
    return Profile_Equip::readKeys(assault_ChongFengBuffTemplateVO.getPropertyList(buffId));
}

int Profile_Assault::getBuyAtkCost(int count, bool decisive) {
    const auto& character = *l_profile->character;
    if (decisive) return character.getBuyNextCountCost(DailyCounter::XIANGFANGZHIZHAN_BUY_CHALLENGE, character.getXFZZHadBuyCount(), count);
    return character.getBuyNextCountCost(DailyCounter::CHONG_FENG_BUY_CHALLENGE_TIMES, character.getAssaultHadBuy(), count);
}

// Red dots

bool Profile_Assault::canMake(int64_t item) const {
    // An item has up to six kinds of pieces; a key of 0 marks an unused slot. One kind that is
    // short is enough to fail, such as 2 in the bag where 3 are needed.
    for (int i = 0; i < 6; ++i) {
        const int piece = static_cast<int>(items.getPiecesListKey(item, i));
        if (piece != 0 && getItemCountByTemplateId(piece) < items.getPiecesListValue(item, i)) return false;
    }
    return true;
}

bool Profile_Assault::setWorkButtonWarn(int itemType) const {
    return std::ranges::any_of(items.keysWith("itemType", itemType), [this](int64_t item) { return canMake(item); });
}

bool Profile_Assault::setWorkFangWarn() const {
    return isChongFengFuncOpen() &&
           std::ranges::any_of(items.getKeyList(), [this](int64_t item) { return items.getItemType(item) != 0 && canMake(item); });
}

bool Profile_Assault::setfriendWarn() const {
    if (!isChongFengFuncOpen() || l_profile->character->getAssaultCanGiveCount().curCount <= 0) return false;
    // The player's own request doesn't count, and a single piece in the bag is enough.
    return std::ranges::any_of(donationList, [this](const auto& request) {
        return request.receivedUUID != l_profile->role->getRoleUUID() && getItemCountByTemplateId(request.chipId) > 0;
    });
}

bool Profile_Assault::setStarRewarWarn() const {
    return isChongFengFuncOpen() && ReachedRewards::isOneReady(starRewards, claimedRewardIds, starSum,
                                                               [](int64_t reward) { return starRewards.getStarCount(reward); });
}

bool Profile_Assault::ifAtkTimesExist() {
    // Challenges of either mode count here, but only while the charge formation is open. When it
    // is closed, the decisive engagement still reaches the same battle dot through
    // Profile_AssaultExt::redDot().
    return isChongFengFuncOpen() &&
           (l_profile->character->getAssaultCurrentChallegeTimes() > 0 || Profile_AssaultExt::haveChallengeCount());
}

bool Profile_Assault::allWarnForZhengZhan() const {
    return setWorkFangWarn() || setfriendWarn() || setStarRewarWarn() || ifAtkTimesExist();
}
