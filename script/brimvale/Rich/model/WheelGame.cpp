#include "brimvale/Rich/model/WheelGame.h"

#include <algorithm>

#include "base/Services.h"
#include "base/TagEnum.h"
#include "brimvale/Rich/model/ZhuanpanLocalData.h"
#include "profile/DailyCounter.h"
#include "profile/Profile.h"
#include "profile/Profile_Character.h"

using Wheels = Profile_Zhuanpan;
using Game = kFuGuoQiangBingType;

const WheelGame& WheelGame::of(std::string_view screen) {
    constexpr int generalsCoin = 37, paperCoin = 39;
    static const std::vector<WheelGame> games = {
        {"ZhuanpanMain",
         Game::MAIN_WHEEL,
         {{Wheels::MAIN, DailyCounter::RICH_ROULETTE_NORMAL_FREE_COUNT, DailyCounter::RICH_ROULETTE_NORMAL_GOLD_COUNT, 1},
          {Wheels::MAIN_ELITE, DailyCounter::RICH_ROULETTE_ELITE_FREE_COUNT, DailyCounter::RICH_ROULETTE_ELITE_GOLD_COUNT, 10}}},
        {"ZhuanpanGold",
         Game::GOLD_WHEEL,
         {{Wheels::GOLD, DailyCounter::RICH_ROULETTE_JSELITE_FREE_COUNT, DailyCounter::RICH_ROULETTE_JSELITE_GOLD_COUNT, 10}}},
        {"ZhuanpanAnjin",
         Game::DARK_GOLD_WHEEL,
         {{Wheels::DARK_GOLD, DailyCounter::ANJINZHUANPANHUWEI_FREECOUNT, DailyCounter::ANJINZHUANPANHUWEI_COUNT, 1},
          {Wheels::DARK_GOLD_TOKEN, DailyCounter::ANJINZHUANPANJIANGJUN_FREECOUNT, DailyCounter::ANJINZHUANPANJIANGJUN_COUNT, 10,
           generalsCoin}}},
        {"Zhuanpancolour",
         Game::COLOUR_WHEEL,
         {{Wheels::COLOUR, DailyCounter::CAIJINZHUANPANJIANGJUN_FREECOUNT, DailyCounter::CAIJINZHUANPANHUWEI_COUNT, 1},
          {Wheels::COLOUR_TOKEN, DailyCounter::CAIJINZHUANPANHUWEI_FREECOUNT, DailyCounter::CAIJINZHUANPANJIANGJUN_COUNT, 10, paperCoin}}}};
    const auto found = std::ranges::find(games, screen, &WheelGame::screen);
    return found == games.end() ? games.front() : *found;
}

int64_t Wheel::pot() const { return l_profile->zhuanpan->getPool(roulette == Wheels::MAIN ? Wheels::MAIN : Wheels::MAIN_ELITE); }

int Wheel::freeSpins() const { return l_profile->character->getDailyDataInfoByType(freeCounter).curCount; }

static bool isPot(const BonusEntry& prize) { return prize.bonusType == TagEnum::SPECIAL_PRIZE; }
static bool isGold(const BonusEntry& prize) { return prize.bonusType == TagEnum::CURRENCY && prize.bonusId == 1; }
static BonusEntry gold(int64_t count) { return {TagEnum::CURRENCY, 1, static_cast<int>(std::max<int64_t>(count, 1))}; }

int Wheel::tenthsOfPot(const BonusEntry& prize) const {
    enum { most = 6, less = 7 };
    if (roulette <= Wheels::GOLD) return isPot(prize) || isGold(prize) ? 5 : 0;
    if (!isPot(prize)) return 0;
    return prize.bonusId == most ? 7 : prize.bonusId == less ? 3 : 0;
}

bool Wheel::isOneSpin(const GCRichRouletteResultMessage& result) const {
    const bool tellsPrizes = roulette > Wheels::GOLD && !result.bonuses.empty();
    return !result.moves.empty() && (tellsPrizes ? result.bonuses.size() : result.moves.size()) == 1;
}

std::vector<BonusEntry> Wheel::listPrizes(const GCRichRouletteResultMessage& result, int64_t pot) const {
    const bool isOne = isOneSpin(result), isGoldWheel = roulette == Wheels::GOLD;
    std::vector<BonusEntry> prizes;
    if (roulette > Wheels::GOLD && !isOne)
        prizes = result.bonuses;
    else
        for (const int prize : result.moves) prizes.push_back(ZhuanpanLocalData::getBonusDataById(prize));
    if (prizes.empty()) return prizes;

    if (isGoldWheel && isOne && isPot(prizes[0])) {
        constexpr int jackpot = 100;
        const bool isTold = rich_RichRouletteItemTemplateVO.getScore(result.moves[0]) == jackpot && !result.bonuses.empty();
        return {isTold ? gold(result.bonuses[0].bonusCount) : prizes[0]};
    }
    for (BonusEntry& prize : prizes) {
        pot += isGoldWheel && !isOne ? 1 : growth;
        const int tenths = tenthsOfPot(prize);
        if (!tenths) continue;
        const int64_t share = pot * tenths / 10;
        pot -= share;
        const BonusEntry won = gold(share);
        if (isGoldWheel && isPot(prize))
            prize.bonusCount = won.bonusCount;
        else
            prize = won;
    }
    return prizes;
}
