#pragma once

#include <string>

// What the device tells the player while the client is closed: a purse is full, a feast begins. Each kind is told anew at most
// every five minutes.
void setupNotification(const std::string& kind, long long seconds);  // "husong", with anything behind it, tells of an escort
void setupNotifications();                                           // all that the client knows itself
