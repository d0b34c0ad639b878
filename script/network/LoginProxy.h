#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "base/Signal.h"

inline constexpr Signal<> g_signal_Load_ServerList_Finish{10002};
inline constexpr Signal<> g_signal_Change_Current_Server{10008};
inline constexpr Signal<> g_signal_ServerList{10009};
inline constexpr Signal<> g_signal_recentLogin_serverList{10018};

// The game's areas and their servers, as the studio's web service lists them. The chosen server is published in l_global->server:
// the player's own, which the setting "serverId" names, else the default one.
namespace LoginProxy {

struct Server {
    std::string id, name, status, url, port;  // `port` may be empty, or name several: "7001,7002"
    bool isDefault = false;
    bool operator==(const Server&) const = default;
};
struct Area {
    std::string id, name, serverlist;  // the address of its list
    bool isDefault = false;
    std::map<std::string, std::string> more;  // what else its element holds; some are switches (base/ServerSwitches.h)
    std::vector<Server> servers;
};
extern std::vector<Area> AREA_DATA;

void requestAreaList();  // g_signal_Load_ServerList_Finish tells of each area whose servers have come
bool hasServer();        // false: no list has come yet, and l_global->server is none
void changeServer(const Server& server);
std::string serverID();                                           // the player's own server; empty: he has none yet
void keepServer(const std::string& id, const std::string& area);  // it is his own from now on

struct Selection {
    const Server* server = nullptr;
    const Area* area = nullptr;
};
Selection getSelectServer();                 // the player's own; nulls: no list has it
const Area* getAreaData();                   // the default area; null: none has come
const std::vector<Server>& getServerList();  // its servers

// The version of the client that there is for this kind of phone, and of its files; empty texts when there is none.
using VersionReceiver = std::function<void(const std::string& version, const std::string& resourceVersion)>;
void requestNetResConfig(VersionReceiver done);

}  // namespace LoginProxy
