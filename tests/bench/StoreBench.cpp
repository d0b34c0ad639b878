#include "Bench.h"
#include "QuietGame.h"
#include "mvc/instance/model/MsgSendAndRevFunc.h"
#include "network/ByteArray.h"
#include "network/EventRecord.h"
#include "network/Layout.h"
#include "network/item.h"
#include "network/player.h"
#include "profile/Profile_Bag.h"

struct Frame {
    int messageType;
    std::string fields;
};

template <class Event>
static Frame write(const Event& event) {
    ByteArray out;
    writeRecord(out, event.layout, &event);
    return {event.messageType, out.bytes};
}

static void handOut(const Frame& frame) { l_msgSender->receiveMessage(*readEvent(frame.messageType, ByteWindow(frame.fields))); }

static BagItem makeItem(int slot) {
    return {.uuid = "00000000000000" + std::to_string(slot), .bagId = Profile_Bag::EQUIP, .index = slot, .templateId = 20411, .count = 1};
}

// As much as the client takes from the network for one picture. Of three things one is new, one changes and one goes.
static std::vector<Frame> writeBurst(int slots) {
    std::vector<Frame> burst;
    size_t bytes = 0;
    const auto add = [&](const auto& event) {
        burst.push_back(write(event));
        bytes += burst.back().fields.size() + 4;
    };
    for (int i = 0; bytes < 8192; ++i) {
        add(GCItemUpdateMessage{makeItem(slots + i)});
        add(GCItemUpdateMessage{makeItem(i)});
        add(GCRemoveItemMessage{.bagId = Profile_Bag::EQUIP, .index = slots - 1 - i});
        add(GCPropertyChangedNumberMessage{.roleType = 1, .properties = {{403, i}, {408, i}}});
    }
    return burst;
}

static const Figure burst("8,192 bytes of changed items and properties are handed out", 1, "ms", [] {
    constexpr int slots = 1000;
    static const std::vector<Frame> frames = writeBurst(slots);
    QuietGame game;
    GCBagUpdateMessage bag{.bagId = Profile_Bag::EQUIP};
    for (int slot = 0; slot < slots; ++slot) bag.items.push_back(makeItem(slot));
    handOut(write(bag));
    return milliseconds([] {
        for (const Frame& frame : frames) handOut(frame);
        ui::director().scheduler.advance(1 / 30.f);  // signals that waited for the end
    });
});
