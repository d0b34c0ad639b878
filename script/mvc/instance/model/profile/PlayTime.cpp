#include "profile/PlayTime.h"

#include <utility>

#include "Globalyesorno.ui.h"
#include "base/Services.h"
#include "base/util/TimeUtil.h"
#include "brimvale/language/Lang.h"
#include "brimvale/login/model/AntiAddictionInfo.h"
#include "engine/platform/Device.h"
#include "engine/platform/Settings.h"
#include "profile/Profile.h"
#include "profile/Profile_Login.h"

void PlayTime::start() {
    timer.stop();
    if (!antiAddictionInfo) return;
    if (antiAddictionInfo->TouristsTime) emit(g_signal_TouristsMode_update, *antiAddictionInfo->TouristsTime);
    timer.every(1, [this] { count(); });
}

void PlayTime::stop() {
    timer.stop();
    seconds = saved = 0;
}

void PlayTime::savePlayTime() {
    const int unsaved = seconds - std::exchange(saved, seconds);
    if (unsaved == 0) return;
    settings().add("touriststime", unsaved);
    settings().flush();
}

void PlayTime::count() {
    if (!antiAddictionInfo->TouristsMode) {
        const int hour = TimeUtil::localTime(TimeUtil::getNowTimeStamp()).tm_hour;
        if (hour == 0) antiAddictionInfo->onlinetime = 0;
        if (hour != 20) end("Profile_Login23", "Profile_Login18", [] { device().quit(); });
        return;
    }
    ++seconds;
    const bool isOver = seconds > antiAddictionInfo->TouristsTime.value_or(seconds);
    if (isOver || seconds % 300 == 0) savePlayTime();
    if (!isOver) return;
    end("Profile_Login21", "Profile_Login22", [] {
        l_profile->login->forgetAccount();
        l_profile->login->showLoginScene();
    });
}

void PlayTime::end(const char* text, const char* button, std::function<void()> then) {
    timer.stop();
    open(Globalyesorno{.dis = l_lang->getText(text), .callback = then, .yesTitle = l_lang->getText(button), .oneBtn = true});
}
