#include "profile/TipsTimer.h"

#include "mvc/framework/Tips.h"
#include "network/hero.h"

TipsTimer::TipsTimer() {
    on(GC_HERO_SNAP_FINISH, [this] { start(); });
    on(g_signal_Show_Tips_Event, [this](ShowTips how) {
        if (how == ShowTips::isForcibly) showWaiting();
        start();
    });
}

void TipsTimer::start() {
    if (!timer.isRunning()) timer.every(0.5, [this] { showWaiting(); });
}

void TipsTimer::showWaiting() {
    if (CommonUtil::showTipList.empty()) return;
    std::string text;
    for (const auto& tip : CommonUtil::showTipList) text += tip.text + "#";
    CommonUtil::showTips(text);
    timer.stop();
}
