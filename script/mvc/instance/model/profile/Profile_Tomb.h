#pragma once

#include <deque>
#include <variant>
#include <vector>

#include "base/Signal.h"
#include "network/tombRaid.h"
#include "profile/Store.h"

inline constexpr Signal<> g_signal_tomb_data_back{"tomb_data_back"};        // how far the player has come
inline constexpr Signal<> g_signal_UPDATE_STAGE_DATA{"UPDATE_STAGE_DATA"};  // the raiders who gather
inline constexpr Signal<> g_signal_TOMB_INVIT_MAIL_LIST{"TOMB_INVIT_MAIL_LIST"};
inline constexpr Signal<> g_signal_remove_invite_data{"remove_invite_data"};
inline constexpr Signal<> g_signal_battle_begin_open{"battle_begin_open"};            // a floor begins
inline constexpr Signal<bool> g_signal_update_tomb_map_data{"update_tomb_map_data"};  // the board is another, or (true) a replay begins
inline constexpr Signal<> g_signal_battle_tomb_result{"battle_tomb_result"};
inline constexpr Signal<> g_signal_exit_tomb_success{"exit_tomb_success"};

// A floor as the server tells it: 36 cells, by rows.
struct TombMap {
    int id = 0, storey = 0;
    TombRaiderEntry owner, guest;
    std::vector<std::string> mapClientInfo;
};

struct TombCell {
    std::string key, value, hp;  // the last two may be empty
    int id;                      // 1 to 36
    int tag;                     // its row and its column, as in 16 and 21
};

// What a floor's screen remembers of the map that it shows.
struct TombLocks {
    bool screen = false, door = false, key = false, item = false;
    int itemsTag = 0, weaponTag = 0;  // cells, by their tag; 0: none
};

// The partner plays on while the owner is down. What he does is held back, for the floor's screen to show it step by step.
struct TombReplay {
    using Record = std::variant<TombMap, GCTombRaiderSuccessPanelMessage>;
    bool isOwnerDown = false;
    bool isArmed = true;  // the next record begins a replay
    std::deque<Record> records;
};

struct TombState {
    using Progress = GCTombRaiderInfosMessage::TombInfos;

    std::vector<Progress> tombInfos;
    std::vector<GCTombRaiderBeInventMessage> invitations;
    bool isInvited = false;
    std::vector<TombRaiderEntry> raiders;
    int stage = 0;

    TombMap map;
    GCTombRaiderSuccessPanelMessage result;
    TombReplay replay;
    TombLocks locks;
    bool isSingle = false, hasPartner = false, isFighting = false;
    bool isKeyInGate = false;
    int keyPos = 0, gatePos = 0;
    std::vector<int> npcs;
    std::vector<TombCell> cells;
};

// The tomb raid: two raiders gather, then play floor after floor on a board of 6 × 6 cells. The partner may be made up.
class Profile_Tomb : public Store<TombState> {
public:
    Profile_Tomb();

    bool isOpen() const;
    bool getGumuChallengeTimes() const;  // the player may raid once more today
    bool warFunc() const { return isOpen() && getGumuChallengeTimes(); }
    const Progress* getTombInfoById() const { return tombInfos.empty() ? nullptr : &tombInfos.front(); }  // the last floor that was won

    // Invitations, the newest first
    const std::vector<GCTombRaiderBeInventMessage>& getTombMail() const { return invitations; }
    void setInvite(bool is) { isInvited = is; }
    bool getIsInvite() const { return isInvited; }  // somebody has asked since the player was in a team last
    void removeInvite(int64_t inventorId);

    // Those who gather for a raid. A raider that isn't there is an empty record.
    const std::vector<TombRaiderEntry>& getOwnerData() const { return raiders; }
    const TombRaiderEntry& getSelfData() const;
    const TombRaiderEntry& getTeamerData() const;
    int getStageData() const { return stage; }  // the tomb
    void exitTeam() { send(CG_TOMB_RAIDER_BACKSPACE{}); }
    void setTombState(bool has) { hasPartner = has; }
    bool getTombState() const { return hasPartner; }

    // The floor
    const TombMap& getTombData() const { return map; }
    const GCTombRaiderSuccessPanelMessage& getResultData() const { return result; }
    void exitChapter() { send(CG_TOMB_RAIDER_ESCAPE{}); }
    const std::vector<TombCell>& initMapClientInfo(const std::vector<std::string>& texts);
    void setTombPattern(bool single) { isSingle = single; }
    bool getTombPattern() const { return isSingle; }  // the player is alone
    void setBattleBegin(bool fights) { isFighting = fights; }
    bool getBattleBeginState() const { return isFighting; }  // with somebody on the board

    // The replay: its screen takes the records from the front.
    std::deque<TombReplay::Record>& getNpcOperator() { return replay.records; }
    void setNpcOperator(const TombReplay::Record& record) { replay.records.push_back(record); }
    void setOwnerLive() { replay.isOwnerDown = false; }
    void setBoolState(bool armed) { replay.isArmed = armed; }

    // What the floor's screen remembers. Locks and tags end with the map that it shows.
    void beginMap() {
        locks = {};
        npcs.clear();
    }
    void setScreenLock(bool locked) { locks.screen = locked; }
    bool getScreenLock() const { return locks.screen; }
    void setDoorSuoState(bool locked) { locks.door = locked; }
    bool getDoorSuoState() const { return locks.door; }
    void setKeySuoState(bool locked) { locks.key = locked; }
    bool getKeySuoState() const { return locks.key; }
    void setItemSuoState(bool locked) { locks.item = locked; }
    bool getItemSuoState() const { return locks.item; }
    void setItemsTag(int tag) { locks.itemsTag = tag; }
    int getItemsTag() const { return locks.itemsTag; }
    void setWeaponTag(int tag) { locks.weaponTag = tag; }
    int getWeaponTag() const { return locks.weaponTag; }
    void setKeyState(bool inGate) { isKeyInGate = inGate; }
    bool getKeyState() const { return isKeyInGate; }
    void setKeyPos(int cell) { keyPos = cell; }
    int getKeyPos() const { return keyPos; }
    void setGatePos(int cell) { gatePos = cell; }
    int getGatePos() const { return gatePos; }
    void setNpcPos(int cell) { npcs.push_back(cell); }
    void removeNpc(int cell) { std::erase(npcs, cell); }
    const std::vector<int>& getNpcPos() const { return npcs; }

private:
    void hear(const GCTombRaiderBeInventMessage& invitation);
    void hear(const GCTombRaiderBeginMessage& begin);
    void hear(const GCTombRaiderUpdateMapMessage& update);
    void hear(const GCTombRaiderSuccessPanelMessage& panel);
    void gather(int tomb, const std::vector<TombRaiderEntry>& owner);
};
