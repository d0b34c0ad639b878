// What clang's fuzzer calls again and again, searching for bytes from the server that harm the client. See ./run.
#include <algorithm>
#include <memory>

#include "network/ByteArray.h"
#include "network/EventRecord.h"
#include "network/FrameCutter.h"
#include "network/Layout.h"

extern "C" int LLVMFuzzerTestOneInput(const char* bytes, size_t size) {
    const auto cutter = std::make_unique<FrameCutter>();
    const std::span<char> room = cutter->getRoom();
    size = std::min(size, room.size());
    std::copy_n(bytes, size, room.begin());
    cutter->add(size);
    for (; !cutter->getFrame().empty(); cutter->dropFrame()) {
        const ByteWindow fields(cutter->getFrame().substr(4));
        for (const EventLayout* event : eventLayouts) readEvent(event->messageType, fields);  // whatever its type says
    }
    return 0;
}
