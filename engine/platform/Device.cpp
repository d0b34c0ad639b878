/*
 * Answers for the machine through SDL and the system, as the default that device() hands out until
 * useDevice sets another. openLink is not virtual: it tests the address first and only then calls
 * showPage, which other devices may override.
 */
#include "engine/platform/Device.h"

#include <SDL.h>
#include <sys/utsname.h>

#include <algorithm>
#include <cctype>
#include <ctime>

#include "engine/platform/Log.h"

static Device* inUse = nullptr;

Device& device() {
    static Device desktop;
    return inUse ? *inUse : desktop;
}

void useDevice(Device* other) { inUse = other; }

Platform Device::platform() const {
#if defined(_WIN32)
    return Platform::Windows;
#elif defined(__APPLE__)
    return Platform::Mac;
#else
    return Platform::Linux;
#endif
}

std::string Device::model() const { return SDL_GetPlatform(); }

std::string Device::systemVersion() const {
    utsname system{};
    uname(&system);
    return system.release;
}

float Device::dpi() const {
    float dpi = 0;
    // SDL can tell only while its video part runs; without a usable answer 96 is taken.
    const bool known = SDL_WasInit(SDL_INIT_VIDEO) && SDL_GetDisplayDPI(0, &dpi, nullptr, nullptr) == 0 && dpi > 0;
    return known ? dpi : 96;
}

long long Device::time() const { return std::time(nullptr); }

// The system's opener would also run programs and open files.
void Device::openLink(const std::string& address) {
    const auto begins = [&](std::string_view scheme) {
        return std::ranges::equal(std::string_view(address).substr(0, scheme.size()), scheme, {},
                                  [](unsigned char c) { return std::tolower(c); });
    };
    if (begins("https://") || begins("http://")) return showPage(address);
    printInfo("this is no page of the web: %s", address);
}

void Device::showPage(const std::string& address) {
    if (SDL_OpenURL(address.c_str()) != 0) printError("cannot open %s: %s", address, SDL_GetError());
}

void Device::quit() {
    SDL_Event event{};
    event.type = SDL_QUIT;
    SDL_PushEvent(&event);
}
