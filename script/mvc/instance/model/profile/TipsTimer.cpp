#include "profile/TipsTimer.h"

#include <algorithm>

#include "base/Services.h"
#include "base/theme/Palette.h"
#include "brimvale/language/Lang.h"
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
    constexpr size_t most = 10;  // what strengthens all heroes brings a line for each of them
    const auto& tips = CommonUtil::showTipList;
    if (tips.empty()) return;
    std::string text;
    for (size_t i = 0; i < std::min(tips.size(), most); ++i) text += tips[i].text + "#";
    if (tips.size() > most) text += CommonUtil::colored(palette::white, l_lang->getText("TipsTimer0", {tips.size() - most}));
    CommonUtil::showTips(text);
    timer.stop();
}
