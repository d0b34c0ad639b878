#pragma once

#include <string>
#include <vector>

// What all features share (l_global): measures of the home screen, the chosen game server.
class GlobalConfig {
public:
    GlobalConfig();

    static constexpr float HOME_TOP_HEIGHT = 156;  // the home screen's bars, in points
    static constexpr float HOME_BOTTOM_HEIGHT = 163;
    static constexpr float MAIN_PANEL_HEIGHT = 640;
    static constexpr bool ChongZhi_Open = true;  // the player can top up

    struct Animation {
        enum { frameType = 1, flashType = 2 };
    };

    // The login flow fills it. A failed connection moves `port` on through `ports`.
    struct Server {
        std::string currentArea, currentServer;
        std::string httpServer = "http://127.0.0.1:8080/";
        long long opentime = 0;
        int port = 8080;
        std::string report;
        std::string serverIndex = "127.0.0.1";  // sent at login as the login server's id
        std::string serverIp = "127.0.0.1";
        int serverId = 0;
        std::string name;
        int status = 0;
        std::vector<int> ports;
    } server;

    struct {
        std::string LANGUAGE_CONFIG, currentLanguage = "zh_CN";
    } language;

    // Answers of l_sdk.
    struct Sdk {
        enum {
            LOGGED_IN = 400,  // from one of the stores
            PLATFORM_LOGOUT = 401,
            RETURN_GAME = 402,
            HTTP_ERROR = 403,
            SDK = 405,
            SDK_CHARGE = 601,
            SDK_LOGIN = 602,
            SDK_DEVICETOKEN = 603,
            SDK_PUSHNOTIFICATION = 604,
            SDK_LOCALNOTIFICATION = 605,
        };
    };

    const double servertime;  // when the client started, in seconds
    double time() const;      // a coarse clock of use: ten for each second that the processor has worked for us
};
