#include "profile/Profile_fjtxAnjinZP.h"

#include "brimvale/enum/kFuGuoQiangBingType.h"

Profile_fjtxAnjinZP::Profile_fjtxAnjinZP() {
    on(GC_RICH_BASE_INFO, [this](auto& info) {
        using Game = kFuGuoQiangBingType;
        if (info.funcType == Game::DARK_GOLD_WHEEL || info.funcType == Game::COLOUR_WHEEL) darkGold = info;
        if (info.funcType >= Game::COLOUR_WHEEL && info.funcType <= Game::LAST_WHEEL) colour = info;
    });
    on(GC_RICH_ROULETTE_INFO, [this](auto& jackpots) { elitePool = jackpots.elitePool; });
}
