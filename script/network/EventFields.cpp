/*
 * Finds the layout by type mark, as two events can share a number, and converts by it.
 */
#include "network/EventFields.h"

#include <algorithm>

#include "network/EventRecord.h"
#include "network/Layout.h"

Value fieldsOf(const EventRecord& event) {
    const auto layout = std::ranges::find(eventLayouts, event.type, &EventLayout::type);
    return toValue(**layout, event.record.get());
}
