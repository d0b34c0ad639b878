#pragma once

#include <algorithm>

#include "base/Signal.h"
#include "network/breach.h"
#include "network/team.h"
#include "profile/Store.h"

class Value;

// The team battle and the breach tell the same.
inline constexpr Signal<> g_signal_GET_CROSS_TEAM_INFO{"GET_CROSS_TEAM_INFO"};      // the members, or who of them is ready
inline constexpr Signal<> g_signal_RESET_TEAM_BONUSE_ADD{"RESET_TEAM_BONUSE_ADD"};  // how much more the team wins
inline constexpr Signal<> g_signal_FLASH_INVIT_MAIL_LIST{"FLASH_INVIT_MAIL_LIST"};  // invitations

// A member of a team. Some messages tell his id, the others his heroes.
struct CrossTeamer : GCTeamInfoMessage::Team::Teamers {
    explicit CrossTeamer(const Teamers& teamer) : Teamers(teamer) {}
    explicit CrossTeamer(const BreachTeamer& t)
        : Teamers{t.position, t.name,    t.characterServerId,    t.quality, t.level,    t.firstAtk, t.icon,
                  t.ready,    t.captain, t.titleHonorTemplateId, {},        t.extraInfo},
          charId(t.charId) {}
    int64_t charId = 0;
};

// The player's team in the team battle, the breach or the expedition, with players of other servers. The three have the same messages,
// which name the kind of team. Members count from 1.
class CrossTeam {
public:
    enum Kind { battle, breach, expedition };
    CrossTeam(Kind kind, size_t most) : teamType(kind), most(most) {}

    const std::vector<CrossTeamer>& getTeamInfor() const { return teamers; }
    const CrossTeamer* getPlayerInforFromId(size_t member) const;  // null: nobody is there
    bool isPlayerReady(size_t member) const;
    bool isPlayerLeader(size_t member) const;
    bool isSelfReady() const;
    bool isSelfLeader() const;
    bool isTeamFull() const { return teamers.size() == most; }
    bool isAllReady() const;                                                              // it is full, and waits only for its captain
    int getBonusAddPre() const { return bonusAddPre; }                                    // percent more
    const std::vector<int>& getDetailBonusAddPres() const { return detailBonusAddPres; }  // what makes it up
    bool getIsOpen() const { return isPublic; }                                           // anyone may join
    void setTeamPos(int position) { teamPos = position; }                                 // a place that the player has chosen
    int getTeamPos() const { return teamPos; }

    // Requests
    void findNpcToTeam() const;  // invites many at once
    void inviteFriendToTeam(int64_t roleUUID, int position, const Value& key) const;
    void startReady() const;
    void operateTeamOpen(bool open) const;
    void openCrossTeamInvite() const;
    void appendInvite(int teamId) const { responseInvite(teamId, true); }
    void removeInvite(int teamId) const { responseInvite(teamId, false); }
    void responseInvite(int teamId, bool accepts) const;
    void requestCrossTeamRank() const;

    // Who invites the player: first those of the list that the server has sent, then who came after it.
    std::vector<TeamInvitation> getCrossTeamInvite() const;

protected:
    // What the server tells. False: it is about a team of another kind.
    bool hear(const GCCrossTeamInvitationMessage& list);
    bool hear(const GCAddInvitationMessage& added);
    bool hear(const GCRemoveInvitationMessage& removed);
    bool hear(const GCUpdatePositionReadyMessage& change);
    bool hear(const GCCrossTeamUpdateBonusAddMessage& change);
    template <class Team>  // of either of the messages that tell of one
    void setTeam(const Team& team) {
        bonusAddPre = team.bonusAddPre;
        detailBonusAddPres = team.detailBonusAddPres;
        isPublic = team.open;
        teamers.clear();
        for (const auto& teamer : team.teamers) teamers.emplace_back(teamer);
        std::ranges::sort(teamers, {}, &CrossTeamer::position);
    }

    void create(int raidId) const;
    void findTeam(int raidId) const;
    void leave() const;
    void remove(int position) const;
    void buyBonusTimes(int times) const;
    void offerBonusTimes(const char* dialog, int counter) const;  // the player chooses how many, or hears that none is left today

    Kind teamType;
    size_t most;
    std::vector<CrossTeamer> teamers;  // by position
    int bonusAddPre = 0;
    std::vector<int> detailBonusAddPres;
    bool isPublic = true;
    int teamPos = 1;
    std::vector<TeamInvitation> listedInvitations, newInvitations;
};

template <class State>
class CrossTeamStore : public Store<State> {
public:
    using State::getTeamInfor, State::getPlayerInforFromId, State::isPlayerReady, State::isPlayerLeader, State::isSelfReady,
        State::isSelfLeader, State::isTeamFull, State::isAllReady, State::getBonusAddPre, State::getDetailBonusAddPres, State::getIsOpen,
        State::setTeamPos, State::getTeamPos, State::findNpcToTeam, State::inviteFriendToTeam, State::startReady, State::operateTeamOpen,
        State::openCrossTeamInvite, State::appendInvite, State::removeInvite, State::responseInvite, State::requestCrossTeamRank,
        State::getCrossTeamInvite;
};
