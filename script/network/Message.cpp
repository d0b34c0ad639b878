/*
 * Writes a request to bytes on construction, so later changes to the struct don't reach it.
 */
#include "network/Message.h"

#include <stdexcept>

#include "base/Value.h"
#include "engine/platform/Log.h"
#include "network/ByteArray.h"
#include "network/Layout.h"

RequestRecord::RequestRecord(const RequestLayout& l, const void* request)
    : messageType(l.messageType), messageName(l.messageName), marks(l.marks), layout(&l) {
    try {
        ByteArray out;
        writeRecord(out, l, request);
        fields = std::move(out.bytes);
    } catch (const std::invalid_argument& reason) {
        // The exception ends here, so callers must look at `complete`; `fields` stays empty, as
        // the bytes move only after success.
        complete = false;
        printError("%s isn't sent: %s", messageName, reason.what());
    }
}

Value RequestRecord::toValue() const { return ::toValue(*layout, ByteWindow(fields)); }
