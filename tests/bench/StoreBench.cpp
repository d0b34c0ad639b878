#include "Bench.h"
#include "base/Services.h"
#include "engine/scene/Director.h"
#include "mvc/framework/init.h"
#include "mvc/instance/model/MsgSendAndRevFunc.h"
#include "network/ByteArray.h"
#include "network/EventRecord.h"
#include "network/Layout.h"
#include "network/item.h"
#include "network/player.h"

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

// As much as the client takes from the network for one picture.
static std::vector<Frame> writeBurst() {
    std::vector<Frame> burst;
    for (int i = 0, bytes = 0; bytes < 8192; ++i) {
        burst.push_back(
            write(GCItemUpdateMessage{{.uuid = std::to_string(i % 60), .bagId = 1, .index = i % 60, .templateId = 101, .count = i}}));
        burst.push_back(write(GCPropertyChangedNumberMessage{.roleType = 1, .properties = {{403, i}, {408, i}}}));
        bytes += burst.end()[-1].fields.size() + burst.end()[-2].fields.size() + 8;
    }
    return burst;
}

static const Figure burst("8,192 bytes of changed items and properties are handed out", 1, "ms", [] {
    startServices();
    static const std::vector<Frame> frames = writeBurst();
    return milliseconds([] {
        for (const auto& [type, fields] : frames) l_msgSender->receiveMessage(*readEvent(type, ByteWindow(fields)));
        ui::director().scheduler.advance(1 / 30.f);  // signals that waited for the end
    });
});
