#include "Bench.h"
#include "base/Services.h"
#include "engine/scene/Director.h"
#include "mvc/framework/SignalListener.h"
#include "mvc/framework/init.h"
#include "network/Layout.h"
#include "network/MessageService.h"
#include "network/NMBaseMessage.h"
#include "network/system.h"

// Has always the same to say.
struct Talker : QNSocketTCP {
    std::string frames;
    State poll() override { return State::open; }
    size_t receive(std::span<char> room) override { return frames.copy(room.data(), room.size()); }
};

static const Figure event("an event reaches its listener", 1, "us", [] {
    constexpr int events = 500;  // as many as are handed out between two pictures
    startServices();
    NMBaseMessage frame;
    const GCPingMessage ping{.clientTimestamp = 1, .serverTimestamp = 2};
    frame.writeStart(ping.messageType, -1);
    writeRecord(frame, ping.layout, &ping);
    frame.writeOver();
    auto server = std::make_unique<Talker>();
    for (int i = 0; i < events; ++i) server->frames += frame.bytes;
    const MessageService service(std::move(server));

    SignalListener listener;
    int heard = 0;
    listener.on(GC_PING, [&](const GCPingMessage& message) { heard += message.serverTimestamp; });
    const auto work = [] { ui::director().scheduler.advance(1 / 30.f); };
    work();
    heard = 0;
    const double time = milliseconds(work);
    return heard == 2 * events ? time * 1000 / events : Figure::noLimit;
});
