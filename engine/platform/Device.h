#pragma once

#include <string>

enum class Platform { iOS, Android, Windows, Mac, Linux };

// The machine that the client runs on. This one is a desktop's; a phone's host and tests bring their own.
class Device {
public:
    virtual ~Device() = default;
    virtual Platform platform() const;
    bool isPhone() const { return platform() == Platform::iOS || platform() == Platform::Android; }
    virtual std::string model() const;
    virtual std::string systemVersion() const;
    virtual std::string advertisingId() const { return ""; }  // a phone's, if the player lets us have it
    virtual float dpi() const;                                // of the screen, in device pixels
    virtual long long time() const;                           // in seconds since 1970; the player may set it
    void openLink(const std::string& address);                // a page of the web: servers send addresses, too
    virtual void quit();                                      // ends the client after the present frame

protected:
    virtual void showPage(const std::string& address);  // in the system's browser
};

Device& device();
void useDevice(Device* other);  // null: the desktop's again
