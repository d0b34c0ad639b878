#pragma once

#include "engine/scene/OwnedTimer.h"
#include "mvc/framework/SignalListener.h"

inline constexpr Signal<int> g_signal_TouristsMode_update{"TouristsMode_update"};

// Some accounts may play for a limited time: guests until theirs is used up, others in the evening. See AntiAddictionInfo.
class PlayTime : public SignalListener {
public:
    void start();  // again after each login
    void stop();   // at logout
    void savePlayTime();

private:
    void count();
    void end(const char* text, const char* button, std::function<void()> then);

    ui::OwnedTimer timer;
    int seconds = 0, saved = 0;  // of a guest, since the login
};
