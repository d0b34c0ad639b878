#pragma once

#include <functional>
#include <optional>
#include <set>

#include "engine/scene/OwnedTimer.h"
#include "mvc/instance/model/BattleChecksums.h"
#include "network/battle.h"
#include "network/team.h"
#include "profile/BattleCapture.h"
#include "profile/Profile_Role.h"
#include "profile/Store.h"

struct BattleState {
    std::set<std::string> SkipFuncCache;
    bool isBattleResult = false;
    std::string key;         // that fights are signed with
    long long lastTime = 0;  // when the last fight between players began; 0: none since the login
    bool isTracing = false;
    std::string trace;
};

struct BattleRequests {
    std::string opponent;    // see expect()
    double beginsUntil = 0;  // by the director's clock: until then, the fight that was asked for may begin
};

inline constexpr Signal<std::string> g_signal_Battle_Cheat{"Battle_Cheat"};

// Brings the server's fights to the screen and their results after them.
class Profile_Battle : public Store<BattleState, BattleRequests> {
public:
    Profile_Battle();

    static bool checkIsPvpBattle(int battleType);              // a kBattleSmallType in which players fight each other
    bool getIsBattleResult() const { return isBattleResult; }  // the last fight is decided, and there is no new one
    bool isAtk = false;                                        // in the last fight between servers, the player attacked

    // What the player has chosen to skip, by names that the fight makes up.
    const std::set<std::string>& getSkipFuncCache() const { return SkipFuncCache; }
    void setSkipFuncCache(const std::string& key) { SkipFuncCache.insert(key); }
    void clearSkipFuncCache() { SkipFuncCache.clear(); }

    // Before any tap that begins a fight: the name of the other player, if it is against one, since the server doesn't tell it. False: the
    // last one may still begin, and who has tapped is told. Of two, the server would know the newer one, and he would see the other,
    // without an end.
    [[nodiscard]] bool expect(const std::string& name = "");
    bool isExpected() const;                                         // a fight that was asked for may still begin
    void expectNone() { static_cast<BattleRequests&>(*this) = {}; }  // it won't begin, so the next one may

    static void destoryModule();  // leaves the fight

    // Other names for BattleChecksums.h and BattleCapture.h
    static bool checkFileMd5() { return ::checkFileMd5(); }
    static std::string serialize(const Value& value, const std::string& indent = "") { return BattleCapture::serialize(value, indent); }
    static bool writeFile(const std::string& path, const std::string& text, const char* mode = "w+b") {
        return BattleCapture::writeFile(path, text, mode);
    }

    // A client that runs too fast gets from one fight to the next sooner than others do. The trace tells the server, which judges it;
    // no fight is refused.
    static constexpr bool isCanBattle() { return true; }
    void clearlasttime() { lastTime = 0; }

    // What happens in fights, a line each, while the server wants to know it. It is about fights only: never write of the account.
    void writeWTFInof(const std::string& line);
    void sendWTFInof();

private:
    void start(const GCBattleVsInfoMessage& info);
    void checkSpeed(int battleType);
    void end();
    void exitBattle(const std::string& reason);
    // Tells why the player has left the fight, once he sees the scene behind it.
    void tellOutside(std::function<void()> message) { outside.once(1, std::move(message)); }
    ui::OwnedTimer outside;
};

// What "BattleView" is opened with.
struct BattleStart {
    GCBattleVsInfoMessage info;
    int maxSpeed;  // 1 to 3 times the usual
    bool mustAutoBattle, canAutoBattle;
    std::string opponent;  // a player; empty: not known
};

// What the result of a fight is opened with.
struct BattleEnd {
    GCBattleResultMessage result;
    Profile_Role::ExpInfo roleInfo;
    std::optional<GCCrossTeamBattleResultMessage> crossTeam;  // teams of several servers fought
};
