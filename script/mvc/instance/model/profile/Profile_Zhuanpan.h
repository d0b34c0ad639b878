#pragma once

#include "base/ReactiveTable.h"
#include "brimvale/enum/kFuGuoQiangBingType.h"
#include "network/boardEvent.h"
#include "profile/Store.h"

struct ZhuanpanState {
    ReactiveTable reactiveTable;
    GCRichRouletteResultMessage result;
    GCRichRouletteInfoMessage pool;
};

// The prize wheels of the board event. Profile_Fuguoqiangbing has their ranks and tells whether they are open.
class Profile_Zhuanpan : public Store<ZhuanpanState> {
public:
    Profile_Zhuanpan();

    // The server's last records, for screens to follow: `baseInfo` (GC_RICH_BASE_INFO, of any game), `rollInfo` (GC_RICH_ROULETTE_RESULT)
    // and `pool` (GC_RICH_ROULETTE_INFO). At logout another table takes the place of this one, and bindings end.
    using ZhuanpanState::reactiveTable;
    using Binding = ReactiveTable::Binding;
    using Callback = ReactiveTable::Callback<ValueChangeEvent>;
    [[nodiscard]] Binding bindRankChange(Callback callback);
    [[nodiscard]] Binding bindScoreChange(Callback callback);

    static void requireOpenRichPanel() { send(CG_OPEN_RICH_PANEL{kFuGuoQiangBingType::MAIN_WHEEL}); }

    // Some wheels have a second ring, which costs more.
    enum Roulette { MAIN = 1, MAIN_ELITE, GOLD, DARK_GOLD, DARK_GOLD_TOKEN, COLOUR, COLOUR_TOKEN };
    enum Spins { ONE = 1, TEN };
    static void requireRoll(Roulette roulette, Spins spins) { send(CG_START_RICH_ROULETTE{roulette, spins}); }
    const GCRichRouletteResultMessage& getonRollResult() const { return result; }

    // The jackpot for a spin of the main wheel: 1 and 3 are one and ten on its first ring. Others play for that of the best.
    int getPool(int kind) const { return kind == 1 || kind == 3 ? pool.normalPool : pool.elitePool; }

    bool isShowWarn() const;   // the main or the gold wheel has a free spin
    static bool isRichOpen();  // any game of the event is, or has rewards to give
};
