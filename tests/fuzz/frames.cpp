// What clang's fuzzer calls again and again, searching for bytes from the server that harm the client. See ./run.
#include <algorithm>
#include <memory>

#include "network/ByteArray.h"
#include "network/EventRecord.h"
#include "network/FrameCutter.h"
#include "network/Layout.h"

static void readFrames(FrameCutter& cutter) {
    for (; cutter.hasFrame(); cutter.dropFrame()) {
        const ByteWindow fields(cutter.getFrame().substr(4));
        for (const EventLayout* event : eventLayouts) readEvent(event->messageType, fields);  // whatever its type says
    }
}

extern "C" int LLVMFuzzerTestOneInput(const char* bytes, size_t size) {
    const auto cutter = std::make_unique<FrameCutter>();
    const size_t piece = 1 + size % 3000;  // the network cuts where it likes
    for (size_t at = 0; at < size && !cutter->isBroken();) {
        const std::span<char> room = cutter->getRoom();
        const size_t count = std::min({piece, size - at, room.size()});
        std::copy_n(bytes + at, count, room.begin());
        cutter->add(count);
        at += count;
        readFrames(*cutter);
    }
    cutter->dropRest();
    return 0;
}
