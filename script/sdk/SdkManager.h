#pragma once

#include <functional>
#include <string>

#include "base/Value.h"

namespace ui {
class Node;
}

// The bridge to a phone's store (l_sdk), which knows accounts, payment and notifications. This one is a desktop's, which has no
// store: it is ready at once and has nothing to tell. hostConfig.USEDSDK says whether there is more behind it.
class SdkManager {
public:
    virtual ~SdkManager() = default;
    virtual void initSDK(std::function<void()> ready) { ready(); }  // `ready` is called once
    virtual void onLogout(std::function<void()> /*callback*/) {}    // the player has left the store's account
    virtual std::string getOpenUDID() { return ""; }                // names the device; empty: it doesn't
    std::string callStaticMethod(const std::string& method) { return method == "getOpenUDID" ? getOpenUDID() : ""; }
    virtual std::string getMetadata(const std::string& /*name*/) { return ""; }  // of the application's package
    virtual std::string getBundleID() { return ""; }
    virtual std::string getMAC() { return ""; }
    virtual std::string getIMEI() { return ""; }
    // The system's own alert, over whatever the client shows. Returns when the player has closed it, or at once.
    virtual void showAlert(const std::string& title, const std::string& text, const std::string& button);

    // Reports, for whoever counts players.
    virtual void reportLogin(const std::string& /*account*/, int /*serverId*/, const std::string& /*sdkUserId*/) {}
    virtual void sendReport(const std::string& /*event*/, int /*value*/, const Value& /*details*/ = {}) {}
    virtual void sendTrackEvent(const std::string& /*event*/, const Value& /*details*/) {}
    struct RoleData {
        int64_t roleId;
        std::string roleName;
        int roleLevel;
        int zoneId;  // the game server
        std::string zoneName;
        int userBalances;  // gold that was paid for
        int userVipLevel;
        std::string userGang;
        int64_t roleCreateTime;  // in seconds
        int playerGender;        // 0 or 1
        int64_t goldLeft;
    };
    virtual void setRoleData(const RoleData&) {}

    // Payment. A desktop has nobody to pay: its purchases are over at once, and no receipt comes of them.
    struct Purchase {
        std::string orderID, userParams, productName, productPrice, productId, currencyName;
    };
    struct PurchaseResult {
        bool googlecharge = false;  // the game server must check the receipt
        std::string purchaseData, dataSignature;
    };
    virtual void charge(const Purchase&, std::function<void(const PurchaseResult&)> listener) { listener({}); }  // called once
    virtual int getChargePlatform() { return 0; }
    virtual std::string getAccountId() { return ""; }

    // A page of the web, to be added to a screen. Null: this machine can't show one inside the client.
    virtual ui::Node* createWebView(const std::string& /*address*/) { return nullptr; }

    virtual void showStorePage() {}  // where the player can rate the client

    // Shows a picture to the player's friends.
    virtual void share(const std::string& /*filePath*/, std::function<void(bool isShared)> callback) { callback(false); }

    // Tells the player something while the client is closed.
    struct Notification {
        std::string kind;  // replaces an earlier one
        std::string type;  // "time_delay": once, in `time` seconds. "time_repeat": each day at this time, "12:00:00"
        std::string text, time;
        int dayDelay = 0;  // the first day: 0 is today
    };
    virtual void setupNotification(const Notification&) {}
};
