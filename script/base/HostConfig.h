#pragma once

#include <string>
#include <vector>

// What the program around the client (a phone's application, the desktop's main) sets before the start.
struct HostConfig {
    std::string LOCALETYPE = "zh_CN";  // or "zh_TW", "zh_BH", "en_US", "vi_VN"
    std::string DEFAULT_FONTNAME;      // empty on a phone: the system's font; a desktop always takes the client's own
    std::string DOWNLOAD_PATH;         // a folder to write to, with a slash at its end
    bool IS_DOWNLOAD_PACKAGE = false;  // newer files may lie there, which come before the client's own
    std::string BundleID;
    bool USEDSDK = false;       // a phone's store stands behind l_sdk
    bool isInReview = false;    // it still examines this edition, which may not speak of payment
    bool LOG_MESSAGES = false;  // requests and events, as they go by

    // For a crash reporter, which then gets the errors instead of the log.
    void (*reportError)(const std::string& error, const std::string& traceback) = nullptr;

    std::string AREA_LIST_URL;                                        // the list of areas and their game servers
    std::string resourceServerIP1;                                    // where new versions are, with a slash at its end
    std::vector<std::string> HOSTS;                                   // beginnings of the server lists' addresses
    std::string AppVersion, PQCHANNELID, PQAPPID, RECORD_LOGIN_UUID;  // sent at login
    int GAMEID = 0;

    struct {
        std::string notice, privacy;  // addresses of the terms
        bool reyun_switch = false;    // purchases are reported, for whoever counts them
    } SDKCONFIG;
};

extern HostConfig hostConfig;
