/*
 * Follows the games of the board event: their status, the last ranking received, and how far the
 * player has come in laps, points and purchases. Messages with full information replace what is
 * stored, while a success message appends the one reward or purchase it names, so red dots and
 * shop can be worked out without another full message. Rank rewards, board squares and goods are
 * read from the static tables when asked for.
 */
#include "profile/Profile_Fuguoqiangbing.h"

#include <algorithm>

#include "Rich.tables.h"
#include "base/Services.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "engine/platform/Log.h"
#include "profile/Profile.h"
#include "profile/Profile_Character.h"
#include "profile/ReachedRewards.h"

using Game = kFuGuoQiangBingType;
using RankBonus = Profile_Fuguoqiangbing::RankBonus;

Profile_Fuguoqiangbing::Profile_Fuguoqiangbing() {
    // This dot stands for the whole event and is lit when either of the next two is.
    lights(kHomeFuncWarnType::kFuguoqiangbing, [this] { return isShowWarn(); });
    lights(kHomeFuncWarnType::kDiceBoard, [this] { return isMNLMWarn(); });
    lights(kHomeFuncWarnType::kMarketPatrol, [this] { return isJSWarn(); });
    on(GC_RICH_ACT_STATUS, [this](auto& game) {
        statuses[game.funcType] = game.status;
        // Each status message reaches the top buttons, but only CLOSED shuts the windows, since
        // OVER still leaves rewards to take. They are shut whichever game has closed.
        emit(g_signale_InitTopBtns);
        if (game.status != CLOSED) return;
        close("FG_End");
        close("FujiaMainView");
    });
    on(GC_RICH_RANK_PANEL, [this](auto& panel) {
        ranking = panel;
        emit(g_signal_OPEN_FUGUOQIANGB_RANK);
    });
    hearOfGames();
}

void Profile_Fuguoqiangbing::hearOfGames() {
    on(GC_RICH_BASE_INFO, [this](auto& base) {
        if (base.funcType == Game::LUCKY_BAGS) bagScore = base.currentScore;
        if (base.funcType == Game::MARKET_PATROL) patrolScore = base.totalGainScore;
    });
    on(GC_RICH_TRAVEL_INFO, [this](auto& board) {
        laps = board.round;
        lapsRewarded = board.roundBonus;
    });
    on(GC_GET_ROUND_BONUS_SUCC, [this](auto& reward) { lapsRewarded.push_back(reward.id); });
    on(GC_RICH_DISCOVER_INFO, [this](auto& patrol) { patrolRewarded = patrol.scoreBonus; });
    on(GC_GET_DISCOVER_SCORE_BONUS_SUCC, [this](auto& reward) { patrolRewarded.push_back(reward.id); });
    on(GC_RICH_LUCKY_BAG_INFO, [this](auto& bags) { bagPurchases = bags.buyItems; });
    // Each purchase stays a record of its own; getFuDaiShopList adds up those with the same id.
    on(GC_BUY_LUCKY_BAG_SHOP_SUCC, [this](auto& bought) { bagPurchases.push_back({bought.id, bought.count}); });
}

bool Profile_Fuguoqiangbing::isOpen() const {
    return std::ranges::any_of(statuses, [this](const auto& game) { return isOpen(game.first); });
}

// Ranks

std::vector<RichRankRow> Profile_Fuguoqiangbing::getEliteRankList() const {
    // Works on a copy, because getRankList still needs all rows. A row with exactly the elite
    // score stays: at 500, only 499 and less are removed.
    auto elite = ranking.ranks;
    std::erase_if(elite, [this](const RichRankRow& row) { return row.score < ranking.eliteScore; });
    return elite;
}

template <class Test>
static std::vector<RankBonus> listBonuses(int game, Test isAskedFor) {
    const auto& table = rich_RichRankBonusTemplateVO;
    std::vector<RankBonus> list;
    // The caller's test is told whether a row is marked elite, so the three kinds of list differ
    // in nothing but that test.
    for (const int64_t row : table.keysWith("richType", game))
        if (isAskedFor(table.getElite(row) == 1))
            list.push_back({static_cast<int>(table.getMin(row)), static_cast<int>(table.getMax(row)), table.getBonuses(row)});
    return list;
}

std::vector<RankBonus> Profile_Fuguoqiangbing::getBonuseNormalList(int game) {
    // For the two wheels the normal list takes in the elite rows as well.
    const bool isForAll = game == Game::DARK_GOLD_WHEEL || game == Game::COLOUR_WHEEL;
    return listBonuses(game, [isForAll](bool isElite) { return isForAll || !isElite; });
}

std::vector<RankBonus> Profile_Fuguoqiangbing::getBonuseEliteList(int game) {
    return listBonuses(game, [](bool isElite) { return isElite; });
}

std::vector<RankBonus> Profile_Fuguoqiangbing::getBonusejsEliteList(int game) {
    return listBonuses(game, [](bool) { return true; });
}

static std::optional<RankBonus> findRank(const std::vector<RankBonus>& list, int rank) {
    const auto found = std::ranges::find_if(list, [rank](const RankBonus& row) { return row.min <= rank && rank <= row.max; });
    // Both ends of a range belong to it, so 4 to 10 covers rank 4 and rank 10. The first match
    // wins, so table order decides if normal and elite ranges overlap. The row is copied, since
    // the callers' lists are temporaries.
    return found == list.end() ? std::nullopt : std::optional(*found);
}

std::optional<RankBonus> Profile_Fuguoqiangbing::getBonuseNormalByRankAndType(int game, int rank) {
    return findRank(getBonuseNormalList(game), rank);
}

std::optional<RankBonus> Profile_Fuguoqiangbing::getBonuseEliteByRankAndType(int game, int rank) {
    return findRank(getBonuseEliteList(game), rank);
}

std::optional<RankBonus> Profile_Fuguoqiangbing::getBonusejsEliteByRankAndType(int game, int rank) {
    return findRank(getBonusejsEliteList(game), rank);
}

// The dice board

int Profile_Fuguoqiangbing::getMNLMEventType(int block) { return static_cast<int>(rich_RichTravelRoadTemplateVO.getEventType(block)); }
std::string Profile_Fuguoqiangbing::getMNLMEventParam(int block) { return rich_RichTravelRoadTemplateVO.getEventParam(block); }
std::string Profile_Fuguoqiangbing::getMNLMEventDesc(int block) { return rich_RichTravelRoadTemplateVO.getDesc(block); }

std::string Profile_Fuguoqiangbing::getMNLMPicture(int block) {
    // The values are compared with the event types of the table, so their order matters: type 3 is
    // shop and gives muniu2.png. A find gives muniu3.png for parameter 121011 and muniu5.png
    // otherwise; nothing and unknown types fall to muniu1.png.
    enum { nothing, find, luck, shop, shortCut, somebody };
    const int type = getMNLMEventType(block);
    if (type == somebody) return "image/ui/icon/chat.png";
    const int number = type == find       ? (getMNLMEventParam(block) == "121011" ? 3 : 5)
                       : type == luck     ? 6
                       : type == shop     ? 2
                       : type == shortCut ? 7
                                          : 1;
    return formatText("image/ui/fuguoqiangbing/muniu%d.png", {number});
}

// The server names a reward by its place in the table, from 1, which is also its key.
bool Profile_Fuguoqiangbing::isMNLMNeedRound() const {
    const auto& rewards = rich_RichTravelQuestTemplateVO;
    // Laps stay at -1 until the board's information has come, and until then no reward may count
    // as reached; 0 is a real number of laps.
    return laps >= 0 && ReachedRewards::isOneReady(rewards, lapsRewarded, laps, [&](int64_t place) { return rewards.getNeadCount(place); });
}

bool Profile_Fuguoqiangbing::isMNLMHasFreeCount() { return l_profile->character->getMuniuLiumaFreeCount() > 0; }

bool Profile_Fuguoqiangbing::isMNLMWarn() const {
    return getFGQBstatus(Game::DICE_BOARD) != CLOSED && (isMNLMHasFreeCount() || isMNLMNeedRound());
}

// The market patrol

bool Profile_Fuguoqiangbing::isJsNeedBonus() const {
    const auto& rewards = rich_RichDiscoverQuestTemplateVO;
    return patrolScore >= 0 &&
           ReachedRewards::isOneReady(rewards, patrolRewarded, patrolScore, [&](int64_t id) { return rewards.getScore(id); });
}

bool Profile_Fuguoqiangbing::isJsHasFreeCount() { return l_profile->character->getJSFreeCount() > 0; }

bool Profile_Fuguoqiangbing::isJSWarn() const {
    return getFGQBstatus(Game::MARKET_PATROL) != CLOSED && (isJsHasFreeCount() || isJsNeedBonus());
}

EffectManager::Played Profile_Fuguoqiangbing::getXunchaEffect() {
    auto effect = EffectManager("60").play(1, 12, true);
    effect.node->setScale(2);
    return effect;
}

// The lucky bags

std::vector<Profile_Fuguoqiangbing::ShopItem> Profile_Fuguoqiangbing::getFuDaiShopList() const {
    std::vector<ShopItem> goods;
    for (const int64_t id : rich_RichLuckyBagShopTemplateVO.getKeyList()) {
        // What is left is the limit less all purchases of this id: a limit of 5 with purchases of
        // 2 and 1 leaves 2. Sold-out goods stay in the list with 0.
        auto left = static_cast<int64_t>(rich_RichLuckyBagShopTemplateVO.getBuyCount(id));
        for (const auto& purchase : bagPurchases)
            if (purchase.id == id) left -= purchase.buyCount;
        goods.push_back({.itemId = static_cast<int>(id), .maxCount = static_cast<int>(left)});
    }
    return goods;
}

EffectManager::Played Profile_Fuguoqiangbing::getBoxEffect() { return EffectManager("59").play(1, 12, true); }
