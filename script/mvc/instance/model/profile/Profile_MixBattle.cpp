/*
 * Stores the server's battle messages and then signals, so that listeners read the new data; a
 * status only sets the phase in the panel, and asks for the whole panel when a phase other than
 * closed is new.
 */
#include "profile/Profile_MixBattle.h"

Profile_MixBattle::Profile_MixBattle() {
    on(GC_CROSS_BIG_RANGE_BATTLE_STATUS, [this](auto& change) {
        panel.status = change.status;
        // Statuses 1, 1, 2 in a row ask for the panel twice.
        const bool isNew = std::exchange(told, change.status) != change.status;  // else it may come with the panel itself
        if (isNew && change.status != closed) send(CG_CROSS_BIG_RANGE_BATTLE_PANEL{});
    });
    on(GC_CROSS_BIG_RANGE_BATTLE_PANEL, [this](auto& info) {
        panel = info;
        emit(g_signal_big_battle_panel_data);
    });
    on(GC_CROSS_BIG_RANGE_BATTLE_RANK_LIST, [this](auto& list) {
        memberData = list;
        areMembersKnown = true;
        emit(g_signal_memberData_back);
    });
    on(GC_CROSS_BIG_RANGE_BATTLE_RANK_BATTLE_LOG, [this](auto& record) {
        log = record;
        emit(g_signal_cross_battle_log_data_back);
    });
}
