#include "GameTest.h"
#include "base/HostConfig.h"
#include "base/Services.h"
#include "base/util/TimeUtil.h"
#include "engine/scene/Director.h"
#include "network/login.h"
#include "network/player.h"
#include "profile/Notifications.h"
#include "profile/RoleProperty.h"
#include "sdk/SdkManager.h"

struct NotificationsTest : GameTest {
    struct Phone : SdkManager {
        std::string told;
        void setupNotification(const Notification& n) override { told += n.kind + " " + n.time + " "; }
    } phone;
    SdkManager* const usual = std::exchange(l_sdk, &phone);

    ~NotificationsTest() override { l_sdk = usual; }
    std::string told() { return std::exchange(phone.told, ""); }
};

TEST_F(NotificationsTest, EachKindIsToldAnewAfterFiveMinutes) {
    setupNotification("husong1", 60);
    setupNotification("husong2", 70);
    setupNotification("nothing", 80);
    EXPECT_EQ(told(), "husong1 60 ");
    sleep(299);
    setupNotification("husong2", 70);
    EXPECT_EQ(told(), "");
    sleep(3);
    setupNotification("husong2", 70);
    EXPECT_EQ(told(), "husong2 70 ");
}

TEST_F(NotificationsTest, ThePhoneTellsWhenPursesAreFullAndFeastsBegin) {
    hostConfig.USEDSDK = true;
    const int now = static_cast<int>(TimeUtil::getNowTimeStamp());
    receive(GCPropertyChangedNumberMessage{
        .roleType = 1, .properties = {{RoleProperty::FOOD, 117}, {RoleProperty::TOKEN, 30}, {RoleProperty::CRUSADE_TOKEN, 9}}});
    receive(GCRecoverListMessage{{{.currency = 4, .lastGainTime = now - 100}}});
    receive(GCLoginNoticFinishedMessage{});
    ui::director().sendAppEvent(ui::Director::AppEvent::background);
    EXPECT_EQ(
        told(),
        "tili 980 jingli -1 zhengfa 3600 yanhui1 12:00:00 yanhui2 18:00:00 huangjing1 12:00:00 huangjing2 18:00:00 haojiubujian 10:00:00 ");
}
