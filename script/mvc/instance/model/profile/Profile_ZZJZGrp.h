#pragma once

#include <optional>

#include "base/Value.h"
#include "network/expedition.h"
#include "network/rankHall.h"
#include "profile/CrossTeam.h"

inline constexpr Signal<> g_signal_UPDATE_ZZJZ_SHOW_ZhengZhan{45011};              // the team is another
inline constexpr Signal<> g_signal_UPDATE_TEAM_BONUS_ADD_ZhengZhan{45001};         // how much more it wins
inline constexpr Signal<> g_signal_UPDATE_READY_BUTTON_STATES_ZhengZhan{45000};    // the player is ready
inline constexpr Signal<> g_signal_LEAVEL_TEAM_JIUZHOUZHENGZHAN_ZhengZhan{45002};  // he has left it
inline constexpr Signal<> g_signal_UPTATE_INVITATION_LIST_ZhengZhan{45003};
inline constexpr Signal<> g_signal_UPTATE_INVITATION_LIST_WARING_ZhengZhan{45004};  // there is one more, or one less
inline constexpr Signal<> g_signal_SET_CROSS_TEAM_UI_ZZJZ_ZhengZhan{45005};         // the ranking

// A run through the rooms of the map.
struct ExpeditionRun {
    std::optional<bool> selfStatus, teamerStatus;  // false: has fallen; nothing: it hasn't begun
    int survivors = 1;
    bool won = false;
    std::optional<GCCheckPointZhengZhanPanelMessage> result;
    GCZhengZhanMapInfoMessage room;
    Value scene;
    std::vector<int> moves;  // where the other member has gone
    std::vector<GCZhengZhanRoomStatusMessage> roomStates, boxStates;
};

struct ZZJZGrpState : CrossTeam {
    ZZJZGrpState() : CrossTeam(expedition, 2) {}
    bool newTeam = true, canCreate = false, hasTeam = false, motionReady = false;
    std::string teammate;
    int templateId = 1, levelParam = 0;
    bool oneDungeon = true, createsMain = true;
    GCCrossGroupRankListMessage rank;
    ExpeditionRun run;
    bool forgetsRun = true;
};

// The expedition, on which a team of two goes from room to room, opens boxes and fights a boss.
class Profile_ZZJZGrp : public CrossTeamStore<ZZJZGrpState> {
public:
    Profile_ZZJZGrp();

    // The team. Its captain is member 1.
    void creteTeam(int raidId);
    void applyAutoCrossTeam(int raidId) { findTeam(raidId); }
    void leftTeam();
    void removePlayerFromTeam(int position) { remove(position); }
    const CrossTeamer* getPlayerInfoById(int member) const { return getPlayerInforFromId(member); }  // null: nobody is there
    std::vector<CrossHeroInfo> getTeammateInfoById(int member) const;
    void setTeamName(const std::string& name) { teammate = name; }
    const std::string& getTeamName() const { return teammate; }  // the other member's
    int getbonusAddTeam() const { return getBonusAddPre(); }
    const std::vector<int>& getbonusAddTeamInfo() const { return getDetailBonusAddPres(); }
    bool isOpenTeam() const { return getIsOpen(); }
    void setNewTeam(bool isNew) { newTeam = isNew; }
    bool getIsNewTeam() const { return newTeam; }
    bool getTeamIsNewTeam() const { return newTeam; }
    void setSelfIsHasTeam(bool has) { hasTeam = has; }
    bool getSelfIsHasTeam() const { return hasTeam; }
    bool isCanCreate() const { return canCreate; }
    void setTemplateId(int id) { templateId = id; }  // of the map
    int getTemplateId() const { return templateId; }
    void clearTeamMsg();

    // Both are ready, the captain too.
    bool getIsAllReady() const;
    void operateReady();
    void setIsMotionReady(bool isReady);
    bool getIsMotionReady() const { return motionReady; }

    // Who invites the player, the newest first
    std::vector<TeamInvitation> getFriendMailList() const;
    bool isHasFriendMail() const { return !getFriendMailList().empty(); }

    // What the player has earned, and the ranking
    static int getBonusCount();  // how many more rewarded expeditions he may make
    static bool isHasCountZZJZ() { return getBonusCount() > 0; }
    void GBRBuyBonusTimes() const;    // asks how many more, or tells that none is left today
    static int getJiuZhouTeampId();   // his title
    static int getJiuZhouIntegral();  // his score
    const GCCrossGroupRankListMessage& getCrossTeamRank() const { return rank; }
    static std::vector<int64_t> getRankBonuseList();
    static std::vector<int64_t> getRankHonorList();

    // The run. What happens in it is remembered only while a screen wants that.
    void setNeedClearBattleMsg(bool forgets) { forgetsRun = forgets; }
    void playerAccordLeftTeam() { send(CG_LEFT_ZHENG_ZHAN{}); }
    void setSelfStatus(std::optional<bool> lives);
    std::optional<bool> getSelfStatus() const { return run.selfStatus; }
    void setTeamerStatus(std::optional<bool> lives) { run.teamerStatus = lives; }
    std::optional<bool> getTeamerStatus() const { return run.teamerStatus; }
    int getSurviveNumber() const { return run.survivors; }
    const std::optional<GCCheckPointZhengZhanPanelMessage>& getmsgResultPanel() const { return run.result; }
    const GCZhengZhanMapInfoMessage& getRoomInfo() const { return run.room; }
    const std::vector<int>& getNowPos() const { return run.moves; }
    const std::vector<GCZhengZhanRoomStatusMessage>& getRoomState() const { return run.roomStates; }
    const std::vector<GCZhengZhanRoomStatusMessage>& getBoxState() const { return run.boxStates; }
    void setIsWinGame(bool won) { run.won = won; }
    bool getIsWinGame() const { return run.won; }
    void setSceneInfo(const Value& info) { run.scene = info; }
    const Value& getSceneInfo() const { return run.scene; }
    void clearBattleInfo();

    // What its screens tell each other
    void setIsOneFB(bool isOne) { oneDungeon = isOne; }
    bool getIsOneFB() const { return oneDungeon; }
    void setCreateMain(bool creates) { createsMain = creates; }
    bool isCreateMain() const { return createsMain; }
    void setLevelParamId(int id) { levelParam = id; }
    int getLevelParamId() const { return levelParam; }

private:
    void hear(const GCTeamInfoMessage& info);
    void invitationsChanged();
    using CrossTeam::hear;
};
