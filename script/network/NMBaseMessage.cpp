#include "network/NMBaseMessage.h"

#include <numeric>

static constexpr uint8_t checkBytes[] = {
#include "network/messages/checkBytes.inc"
};
static_assert(sizeof checkBytes == 256);

void NMBaseMessage::writeStart(int type, int number) {
    numbered = number >= 0;
    bytes.clear();
    writeShort(0);
    writeShort(type);
    if (!numbered) return;
    writeByte(0);
    writeInt(number);
}

bool NMBaseMessage::writeOver() {
    if (bytes.size() > 0xffff) return false;
    bytes[0] = static_cast<char>(bytes.size() >> 8);
    bytes[1] = static_cast<char>(bytes.size());
    if (numbered) bytes[4] = static_cast<char>(checkBytes[std::accumulate(bytes.begin() + 7, bytes.end(), 0u) & 0xff]);
    return true;
}
