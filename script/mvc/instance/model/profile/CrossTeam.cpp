/*
 * Keeps a team of players from several servers for one `teamType`, sends its requests and takes in
 * the server's news. Every request carries the type, and each `hear` returns false without
 * touching anything when a message is for another type, and true once it has changed the state.
 * Invitations are held in two lists, the one the server sent as a whole and those that came after
 * it, which are joined when asked for. Questions about the player's own place compare the members
 * with the role in the global profile.
 */
#include "profile/CrossTeam.h"

#include "GlobalVipCount.ui.h"
#include "base/GlobalConfig.h"
#include "base/Json.h"
#include "base/Services.h"
#include "base/util/Records.h"
#include "brimvale/global/model/Payment.h"
#include "mvc/instance/command/Command.h"
#include "mvc/instance/model/MsgSendAndRevFunc.h"
#include "profile/Profile.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_Role.h"

// Members

const CrossTeamer* CrossTeam::getPlayerInforFromId(size_t member) const {
    // Members count from 1. A negative number turns into a huge `size_t` and so falls out of range
    // as well, giving null. The pointer leads into `teamers` and lasts only until that list
    // changes.
    return member >= 1 && member <= teamers.size() ? &teamers[member - 1] : nullptr;
}

bool CrossTeam::isPlayerReady(size_t member) const {
    const auto* teamer = getPlayerInforFromId(member);
    return teamer && teamer->ready;
}

bool CrossTeam::isPlayerLeader(size_t member) const {
    const auto* teamer = getPlayerInforFromId(member);
    return teamer && teamer->captain;
}

static bool isSelf(const CrossTeamer& teamer) {
    // The name alone doesn't settle it: players on different servers may share one, so the server
    // must match too.
    return teamer.name == l_profile->role->getName() && teamer.characterServerId == l_global->server.serverId;
}

bool CrossTeam::isSelfReady() const {
    return std::ranges::any_of(teamers, [](auto& teamer) { return teamer.ready && isSelf(teamer); });
}

bool CrossTeam::isSelfLeader() const {
    return std::ranges::any_of(teamers, [](auto& teamer) { return teamer.captain && isSelf(teamer); });
}

bool CrossTeam::isAllReady() const {
    // The captain passes without being ready. The test for a full team comes first, since `all_of`
    // is true for an empty list.
    return isTeamFull() && std::ranges::all_of(teamers, [](auto& teamer) { return teamer.captain || teamer.ready; });
}

// Requests

static void send(const RequestRecord& request) { l_msgSender->sendMessage(request); }

void CrossTeam::findNpcToTeam() const { send(CG_BATCH_INVITE_FRIEND_TO_TEAM{teamType}); }

void CrossTeam::inviteFriendToTeam(int64_t roleUUID, int position, const Value& key) const {
    Value extra;
    // The same value travels under another name in an expedition, so both sides of this choice
    // have to match what the server reads.
    extra.set(teamType == expedition ? "param" : "key", key);
    send(CG_INVITE_FRIEND_TO_TEAM{roleUUID, position, teamType, table2json(extra)});
}

void CrossTeam::startReady() const { send(CG_START_READY{teamType, 0}); }

void CrossTeam::operateTeamOpen(bool isOpen) const {
    const int teamId = teamType == expedition ? 2 : 0;  // what the server expects, whichever team it is
    send(CG_OPERATE_TEAM_OPEN{teamType, teamId, isOpen});
}

void CrossTeam::openCrossTeamInvite() const { send(CG_OPEN_CROSS_TEAM_INVITAION_PANEL{teamType}); }
void CrossTeam::responseInvite(int teamId, bool accepts) const { send(CG_RESPONSE_INVITE{teamType, teamId, accepts}); }
void CrossTeam::requestCrossTeamRank() const { send(CG_REQUEST_CROSS_TEAM_RANK{teamType}); }
void CrossTeam::create(int raidId) const { send(CG_CREATE_CROSS_TEAM{teamType, raidId}); }
void CrossTeam::findTeam(int raidId) const { send(CG_AUTO_FIND_CROSS_TEAM{teamType, raidId}); }
void CrossTeam::leave() const { send(CG_LEFT_TEAM{teamType}); }
void CrossTeam::remove(int position) const { send(CG_REMOVE_TEAMER{teamType, position}); }
void CrossTeam::buyBonusTimes(int times) const { send(CG_BUY_TEAM_BONUS_TIMES{teamType, times}); }

void CrossTeam::offerBonusTimes(const char* dialog, int counter) const {
    const auto& purchases = l_profile->character->getDailyDataInfoByType(counter);
    // `curCount` is what can still be bought, not what has been: with a maximum of 5 and 3 left, 2
    // were bought, and the price starts from there.
    const int left = purchases.curCount, bought = purchases.maxCount - left;
    if (left <= 0) return l_command->createModule(GlobalVipCount::module, GlobalVipCount{2, counter});
    // Captures by value, because the dialog may ask for prices after this method has returned and
    // its locals are gone.
    const auto price = [=](int count) { return Profile_Character::getBuyNextCountCost(counter, bought, count); };
    buyAttempts(
        left, price, [this](int count) { buyBonusTimes(count); }, {}, dialog);
}

// Events

bool CrossTeam::hear(const GCCrossTeamInvitationMessage& list) {
    if (list.teamType != teamType) return false;
    listedInvitations = list.invitations;
    // The list that has just come replaces both. Invitations kept here would show up twice if the
    // server's list contains them.
    newInvitations.clear();
    return true;
}

bool CrossTeam::hear(const GCAddInvitationMessage& added) {
    if (added.teamType != teamType) return false;
    newInvitations.push_back(added.invitations);
    return true;
}

bool CrossTeam::hear(const GCRemoveInvitationMessage& removed) {
    if (removed.teamType != teamType) return false;
    // An invitation can be in either list, depending on whether it came before or after the last
    // full list.
    for (auto* invitations : {&listedInvitations, &newInvitations}) removeBy(*invitations, &TeamInvitation::teamId, removed.teamId);
    return true;
}

std::vector<TeamInvitation> CrossTeam::getCrossTeamInvite() const {
    auto invitations = listedInvitations;
    invitations.insert(invitations.end(), newInvitations.begin(), newInvitations.end());
    return invitations;
}

bool CrossTeam::hear(const GCUpdatePositionReadyMessage& change) {
    if (change.teamType != teamType) return false;
    for (auto& teamer : teamers) {
        // `readys` goes by the order of positions, while `teamers` may stand in any order, so a
        // member's index is the number of members in front. With positions 4, 1 and 2, the first
        // member has two in front and takes `readys[2]`; gaps between positions don't matter.
        const size_t place = std::ranges::count_if(teamers, [&](auto& other) { return other.position < teamer.position; });
        // A member for whom the message has no entry counts as not ready.
        teamer.ready = place < change.readys.size() && change.readys[place];
    }
    return true;
}

bool CrossTeam::hear(const GCCrossTeamUpdateBonusAddMessage& change) {
    if (change.teamType != teamType) return false;
    // Both fields are replaced from the same message, so that they belong together.
    bonusAddPre = change.bonusAddPre;
    detailBonusAddPres = change.detailBonusAddPres;
    return true;
}
