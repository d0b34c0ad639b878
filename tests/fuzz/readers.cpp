// What clang's fuzzer calls again and again, searching for bytes from the server that harm the client. See ./run.
#include <algorithm>
#include <memory>
#include <vector>

#include "network/ByteArray.h"
#include "network/EventRecord.h"
#include "network/FrameCutter.h"
#include "network/Layout.h"

static void readFrames(FrameCutter& cutter) {
    for (; cutter.hasFrame(); cutter.dropFrame()) {
        const std::string_view frame = cutter.getFrame().substr(4);
        const std::vector<char> fields(frame.begin(), frame.end());  // alone, so that a step beyond its end is seen
        for (const EventLayout* event : eventLayouts) readEvent(event->messageType, ByteWindow({fields.data(), fields.size()}));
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
