#pragma once

#include "engine/scene/OwnedTimer.h"
#include "mvc/framework/SignalListener.h"

enum class ShowTips { soon, isForcibly };  // or at once

// Shows tips that come within half a second together, since each hides the one before. See Profile_Login::addGCMsgTips.
class TipsTimer : public SignalListener {
public:
    TipsTimer();

private:
    void start();
    void showWaiting();
    ui::OwnedTimer timer;
};
inline constexpr Signal<ShowTips> g_signal_Show_Tips_Event{90018};
