#pragma once

#include <string_view>

#include "base/ReactiveTable.h"
#include "brimvale/enum/kFuGuoQiangBingType.h"
#include "network/boardEvent.h"
#include "profile/Store.h"

struct ZhuanpanState {
    ReactiveTable reactiveTable;
    GCRichRouletteResultMessage result;
    GCRichRouletteInfoMessage pool;
};

inline constexpr Signal<int> g_signal_UPDATE_FREETIME{"UPDATE_FREETIME"};  // the free spins of the gold wheel, whose screen closes

// The prize wheels of the board event. Profile_Fuguoqiangbing has their ranks and tells whether they are open.
class Profile_Zhuanpan : public Store<ZhuanpanState> {
public:
    Profile_Zhuanpan();

    // The server's last records, for screens to follow: `baseInfo` and `rankInfo` (GC_RICH_BASE_INFO and GC_RICH_RANK_PANEL, of any game),
    // `rollInfo` (GC_RICH_ROULETTE_RESULT), `pool` (GC_RICH_ROULETTE_INFO), `actStatusInfo` (GC_RICH_ACT_STATUS of the main or the gold
    // wheel), and in `allActStatus` those of all games. At logout another table takes the place of this one, and bindings end.
    using ZhuanpanState::reactiveTable;
    using Binding = ReactiveTable::Binding;
    using Callback = ReactiveTable::Callback<ValueChangeEvent>;
    [[nodiscard]] Binding bindRankChange(Callback callback);
    [[nodiscard]] Binding bindScoreChange(Callback callback);
    [[nodiscard]] Binding bindOnRankMessage(Callback callback);  // from the next on

    static void requireOpenRichPanel() { send(CG_OPEN_RICH_PANEL{kFuGuoQiangBingType::MAIN_WHEEL}); }

    // Some wheels have a second ring, which costs more.
    enum Roulette { MAIN = 1, MAIN_ELITE, GOLD, DARK_GOLD, DARK_GOLD_TOKEN, COLOUR, COLOUR_TOKEN, WHEEL_8, WHEEL_9, WHEEL_10, WHEEL_11 };
    enum Spins { ONE = 1, TEN };
    static void requireRoll(Roulette roulette, Spins spins) { send(CG_START_RICH_ROULETTE{roulette, spins}); }
    const GCRichRouletteResultMessage& getonRollResult() const { return result; }

    // The jackpot for a spin of the main wheel: 1 and 3 are one and ten on its first ring. Others play for that of the best.
    int getPool(int kind) const { return kind == 1 || kind == 3 ? pool.normalPool : pool.elitePool; }

    // The ranking that was asked for last
    static void requireRank(int game) { send(CG_OPEN_RICH_RANK_PANEL{game}); }
    static void requireOPenRichRankPanel() { requireRank(kFuGuoQiangBingType::MAIN_WHEEL); }
    static const std::vector<RichRankRow>& getRanks();
    static const RichRankRow* getRankData(int rank);
    static std::vector<RichRankRow> getEliteRanks();
    static bool isEliteRank(int rank);
    static int getMyRank();

    static bool isShowWarn(std::string_view screen);  // the wheels of this screen have a free spin
    static bool isRichOpen();                         // any game of the event is, or has rewards to give
};
