/*
 * Finds the layouts that have the number by binary search, which needs eventLayouts sorted by it,
 * and tries each until one uses up the bytes exactly.
 */
#include "network/EventRecord.h"

#include <algorithm>

#include "network/ByteArray.h"
#include "network/Layout.h"

std::optional<EventRecord> readEvent(int messageType, ByteWindow fields) {
    std::optional<EventRecord> result;
    const auto first = std::ranges::lower_bound(eventLayouts, messageType, {}, [](const EventLayout* event) { return event->messageType; });
    for (auto at = first; at != eventLayouts.end() && (*at)->messageType == messageType; ++at) {
        const EventLayout& event = **at;
        EventRecord read{messageType, event.messageName, event.type, {event.create(), event.destroy}, event.marks};
        // Each try needs its own copy, since reading moves the window on.
        ByteWindow in = fields;
        readRecord(in, event, read.record.get());
        if (in.isWhole()) return read;
        // Without an exact fit the last layout not marked spare wins.
        if (!event.marks.spare) result = std::move(read);
    }
    return result;
}
