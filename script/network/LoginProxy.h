#pragma once

#include <functional>
#include <string>
#include <vector>

// The game's areas and their servers, as the studio's web service lists them. The chosen server is published in l_global->server:
// the player's own, which the setting "serverId" names, else the default one.
class LoginProxy {
public:
    struct Server {
        std::string id, name, status, url, port;  // `port` may be empty
        bool isDefault = false;
    };
    struct Area {
        std::string id, name, serverlist;  // the address of its list
        bool isDefault = false;
        std::vector<Server> servers;
    };
    struct Selection {
        const Server* server = nullptr;
        const Area* area = nullptr;
    };

    void requestAreaList();  // g_signal_Load_ServerList_Finish tells of each area whose servers have come
    void changeServer(const Server& server);

    const std::vector<Area>& getAreas() const { return areas; }
    const Area* getAreaData() const;  // the default area; null: none has come
    Selection getSelectServer() const { return selected; }

    // The version of the client that there is for this kind of phone, and of its files; empty texts when there is none.
    using VersionReceiver = std::function<void(const std::string& version, const std::string& resourceVersion)>;
    static void requestNetResConfig(VersionReceiver done);

private:
    void receiveAreaList(const std::string& xml);
    void receiveServerList(size_t area, const std::string& xml);
    void choose();

    std::vector<Area> areas;
    std::string serverID;  // the player's
    Selection selected;
};
