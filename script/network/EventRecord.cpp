#include "network/EventRecord.h"

#include <algorithm>

#include "network/ByteArray.h"
#include "network/Layout.h"

std::optional<EventRecord> readEvent(int messageType, ByteWindow fields) {
    std::optional<EventRecord> result;
    for (const auto* event :
         std::ranges::equal_range(eventLayouts, messageType, {}, [](const EventLayout* event) { return event->messageType; })) {
        EventRecord read{messageType, event->messageName, event->type, {event->create(), event->destroy}, event->marks};
        ByteWindow in = fields;
        readRecord(in, *event, read.record.get());
        if (in.isWhole()) return read;
        if (!event->marks.spare) result = std::move(read);
    }
    return result;
}
