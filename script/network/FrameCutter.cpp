/*
 * Keeps unread bytes between begin and end of one buffer: the caller fills what getRoom gives,
 * reports the count to add, then alternates getFrame and dropFrame.
 */
#include "network/FrameCutter.h"

#include <cstring>

#include "network/ByteArray.h"

std::span<char> FrameCutter::getRoom() {
    // The two ranges may overlap, hence memmove. Views from getFrame don't outlast this.
    if (begin > 0) std::memmove(bytes.data(), bytes.data() + begin, end - begin);
    end -= begin;
    begin = 0;
    return std::span(bytes).subspan(end);
}

size_t FrameCutter::getLength(size_t at) const {
    // Through uint16_t, lengths from 0x8000 up stay positive.
    return end - at < 2 ? 0 : static_cast<uint16_t>(ByteWindow({bytes.data() + at, 2}).readShort());
}

std::string_view FrameCutter::getFrame() const {
    const size_t length = getLength(begin);
    return length < shortest || length > end - begin ? std::string_view() : std::string_view(bytes.data() + begin, length);
}

bool FrameCutter::isBroken() const { return end - begin >= 2 && getLength(begin) < shortest; }

void FrameCutter::dropRest() {
    size_t whole = begin;
    for (size_t length; (length = getLength(whole)) >= shortest && length <= end - whole;) whole += length;
    end = whole;
}
