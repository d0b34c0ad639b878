#include "network/EventRecord.h"

#include <algorithm>

#include "network/ByteArray.h"
#include "network/Layout.h"

std::optional<EventRecord> readEvent(int messageType, ByteWindow fields) {
    const auto found = std::ranges::lower_bound(eventLayouts, messageType, {}, [](const EventLayout* event) { return event->messageType; });
    if (found == eventLayouts.end() || (*found)->messageType != messageType) return {};
    const EventLayout& event = **found;
    EventRecord result{messageType, event.messageName, event.type, {event.create(), event.destroy}, event.marks};
    readRecord(fields, event, result.record.get());
    return result;
}
