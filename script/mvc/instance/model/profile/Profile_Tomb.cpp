/*
 * Follows a raid for two from the invitation through the gathering team to the floors and the
 * result, storing each stage and signalling the screens. Once the owner is down beside a made-up
 * partner, begin and result messages go into replay.records instead of being shown at once, as do
 * map updates that still find the owner down. The floor's screen takes them from there, and
 * setOwnerLive() ends that mode.
 */
#include "profile/Profile_Tomb.h"

#include "base/Services.h"
#include "base/util/Records.h"
#include "base/util/StringUtil.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "profile/Profile.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_Common.h"
#include "profile/Profile_Role.h"

Profile_Tomb::Profile_Tomb() {
    lights(kHomeFuncWarnType::kGuMuInvite, [this] { return warFunc() || isInvited; });
    on(GC_TOMB_RAIDER_INFOS, [this](auto& progress) {
        tombInfos = progress.tombInfos;
        emit(g_signal_tomb_data_back);
    });
    on(GC_TOMB_RAIDER_BE_INVENT, [this](auto& invitation) { hear(invitation); });
    on(GC_TOMB_UPDATE_ASSEMBLE_PLATFORM, [this](auto& team) { gather(team.id, team.owner); });
    on(GC_TOMB_RAIDER_APPLY_SYNC, [this](auto& team) { gather(team.id, team.owner); });
    on(GC_TOMB_RAIDER_BEGIN, [this](auto& begin) { hear(begin); });
    on(GC_TOMB_RAIDER_UPDATE_MAP, [this](auto& update) { hear(update); });
    on(GC_TOMB_RAIDER_SUCCESS_PANEL, [this](auto& panel) { hear(panel); });
    on(GC_TOMB_RAIDER_ESCAPE, [this] {
        replay = {};  // else the next raid would go on with this one's
        emit(g_signal_exit_tomb_success);
    });
}

bool Profile_Tomb::isOpen() const {
    const auto& common = *l_profile->common;
    return common.checkSysFuncIsOpen(kSysFuncTypeSwitch::GuMuTanMi) && common.isGameFuncOpen(kGameFuncType::kGuMu);
}

bool Profile_Tomb::getGumuChallengeTimes() const { return l_profile->character->getGumuChallengeTimes() > 0; }

// Invitations and teams

static void showInvitation() {
    emit(g_signale_InitTopBtns);
    emit(g_signal_FuncWarnRefresh, kHomeFuncWarnType::kGuMuInvite);
}

void Profile_Tomb::hear(const GCTombRaiderBeInventMessage& invitation) {
    isInvited = true;
    // The older invitation of the same player goes first, so each inviter stands in the list once,
    // with the newest in front.
    removeBy(invitations, &GCTombRaiderBeInventMessage::inventorId, invitation.inventorId);
    invitations.insert(invitations.begin(), invitation);
    showInvitation();
    emit(g_signal_TOMB_INVIT_MAIL_LIST);
}

void Profile_Tomb::removeInvite(int64_t inventorId) {
    removeBy(invitations, &GCTombRaiderBeInventMessage::inventorId, inventorId);
    // The flag falls with the last invitation. It can also be down while the list still has
    // entries, since gather() clears the flag and leaves the list.
    if (invitations.empty()) isInvited = false;
    showInvitation();
    emit(g_signal_remove_invite_data);
}

void Profile_Tomb::gather(int tomb, const std::vector<TombRaiderEntry>& owner) {
    raiders = owner;
    stage = tomb;
    isInvited = false;
    showInvitation();
    emit(g_signal_UPDATE_STAGE_DATA);
}

static const TombRaiderEntry& findRaider(const std::vector<TombRaiderEntry>& raiders, bool isSelf) {
    // Static, so that the reference returned for a missing raider stays valid. A found one refers
    // into raiders, so don't keep it beyond the next gather().
    static const TombRaiderEntry nobody;
    const int64_t self = l_profile->role->getRoleUUID();
    // For the teammate this takes the first raider whose id isn't the player's own.
    const auto found = std::ranges::find_if(raiders, [&](auto& raider) { return (raider.raiderId == self) == isSelf; });
    return found == raiders.end() ? nobody : *found;
}

const TombRaiderEntry& Profile_Tomb::getSelfData() const { return findRaider(raiders, true); }
const TombRaiderEntry& Profile_Tomb::getTeamerData() const { return findRaider(raiders, false); }

// The floor

template <class Message>
static TombMap makeMap(const Message& message) {
    return {message.id, message.storey, message.owner, message.guest, message.mapClientInfo};
}

void Profile_Tomb::hear(const GCTombRaiderBeginMessage& begin) {
    isSingle = begin.single;
    // The new floor waits behind the moves already queued; map stays as it is and no signal goes
    // out until the screen gets there.
    if (replay.isOwnerDown) return setNpcOperator(makeMap(begin));
    replay = {};
    map = makeMap(begin);
    emit(g_signal_battle_begin_open);
}

void Profile_Tomb::hear(const GCTombRaiderUpdateMapMessage& update) {
    locks = {};
    // While isFighting is set, the update is shown normally and clears the flag, so the replay can
    // start with the next one at the earliest.
    if (update.owner.curHp == 0 && update.guest.npc && !isFighting) {
        replay.isOwnerDown = true;
        setNpcOperator(makeMap(update));
        // Only the first record after arming announces a replay, and it is queued before the
        // signal so that the listener finds it. setBoolState(true) arms it again.
        if (std::exchange(replay.isArmed, false)) emit(g_signal_update_tomb_map_data, true);
        return;
    }
    isFighting = false;
    map = makeMap(update);
    emit(g_signal_update_tomb_map_data);
}

void Profile_Tomb::hear(const GCTombRaiderSuccessPanelMessage& panel) {
    // Stored at once even during a replay, so getResultData() may be ahead of what the screen
    // shows.
    result = panel;
    if (replay.isOwnerDown)
        setNpcOperator(panel);
    else
        emit(g_signal_battle_tomb_result);
}

const std::vector<TombCell>& Profile_Tomb::initMapClientInfo(const std::vector<std::string>& texts) {
    constexpr int side = 6;
    cells.clear();
    for (int place = 0; place < std::ssize(texts); ++place) {
        auto parts = StringUtil::split(texts[place], '|');
        // Pads or cuts to three parts, so the reads below stay in range: "a|b" leaves hp empty.
        parts.resize(3);
        // Row and column both count from 1: place 0 gives 11, place 5 gives 16, place 6 gives 21
        // and place 35 gives 66. Texts beyond the board still become cells, with tag 0.
        const int tag = place < side * side ? (place / side + 1) * 10 + place % side + 1 : 0;
        cells.push_back({parts[0], parts[1], parts[2], place + 1, tag});
    }
    return cells;
}
