#include <random>

#include "GameTest.h"
#include "base/Services.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "mvc/instance/model/MsgSendAndRevFunc.h"
#include "network/ByteArray.h"
#include "network/EventRecord.h"
#include "network/Layout.h"
#include "profile/Profile.h"

// Whatever a server says, no store and no red dot may fall over it: events come in any order, with any values, before and after clear().
TEST_F(GameTest, StoresBearAnyEvents) {
    std::mt19937 random(1);
    const auto someBytes = [&] {
        std::string bytes(random() % 400, 0);
        // Mostly small numbers, so that lists have a few elements and ids meet again.
        for (char& byte : bytes) byte = random() % 4 ? 0 : static_cast<char>(random() % 8 ? random() % 4 : random());
        return bytes;
    };
    for (int round = 0; round < 20; ++round) {
        for (size_t i = 0; i < eventLayouts.size(); ++i) {
            const EventLayout& layout = *eventLayouts[random() % eventLayouts.size()];
            const std::string fields = someBytes();
            SCOPED_TRACE(layout.messageName);
            EXPECT_NO_THROW(l_msgSender->receiveMessage(*readEvent(layout.messageType, ByteWindow(fields))));
        }
        advance(1 / 30.f);
        for (int kind = 0; kind <= static_cast<int>(kHomeFuncWarnType::kTigerPass); ++kind)
            l_profile->isLit(static_cast<kHomeFuncWarnType>(kind));
        if (round % 5 == 4) l_profile->clear();
    }
    takeErrors();
}
