#pragma once

#include <algorithm>
#include <bit>
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

// The bytes of a message, as the protocol has them: numbers of a fixed width with the high byte first, and texts behind their
// length in 16 bits. ByteArray is for writing, ByteWindow for reading.
class ByteArray {
public:
    std::string bytes;

    void writeByte(int n) { bytes.push_back(static_cast<char>(n)); }
    void writeBool(bool b) { writeByte(b); }
    void writeShort(int n) { write<2>(n); }
    void writeInt(int64_t n) { write<4>(n); }
    void writeLong(int64_t n) { write<8>(n); }
    void writeFloat(float n) { writeInt(std::bit_cast<int32_t>(n)); }
    void writeDouble(double n) { writeLong(std::bit_cast<int64_t>(n)); }
    void writeString(std::string_view text) {  // of at most 32767 bytes
        writeShort(static_cast<int>(text.size()));
        bytes += text;
    }

private:
    template <int width>
    void write(uint64_t n) {
        char digits[width];
        for (int i = width; i-- > 0; n >>= 8) digits[i] = static_cast<char>(n);
        bytes.append(digits, width);
    }
};

// Bytes that came, read in place. Whatever they hold, reading is safe: a value for which too few bytes are left reads as 0, false
// or "" and takes none of them; a text that claims to be longer than what is left reads as "" and takes only its length.
class ByteWindow {
public:
    explicit ByteWindow(std::string_view bytes)
        : at(reinterpret_cast<const uint8_t*>(bytes.data())), end(at + bytes.size()) {}

    size_t getAvailable() const { return end - at; }
    bool isAtEnd() const { return at >= stop; }  // nothing is left, or less than a value that was asked for

    int readByte() { return static_cast<int>(read<1>()); }
    bool readBool() { return readByte() == 1; }
    int readShort() { return static_cast<int16_t>(read<2>()); }
    int readUShort() { return static_cast<int>(read<2>()); }
    int readInt() { return static_cast<int32_t>(read<4>()); }
    int64_t readUInt() { return static_cast<int64_t>(read<4>()); }
    int64_t readLong() { return static_cast<int64_t>(read<8>()); }
    float readFloat() { return std::bit_cast<float>(readInt()); }
    double readDouble() { return std::bit_cast<double>(readLong()); }
    std::string_view readString() {  // valid as long as the bytes
        const int length = readShort();
        if (length <= 0 || static_cast<size_t>(length) > getAvailable()) return {};
        at += length;
        return {reinterpret_cast<const char*>(at - length), static_cast<size_t>(length)};
    }

    // How many elements a list has that take so many bytes each, or more. No more than what is left can hold.
    size_t readCount(size_t leastBytes) {
        const int count = std::max(readShort(), 0);
        return std::min<size_t>(count, (getAvailable() + leastBytes - 1) / leastBytes);
    }
    template <class T, class Read>
    void readList(std::vector<T>& list, size_t leastBytes, Read readElement) {
        const size_t count = readCount(leastBytes);
        list.reserve(count);
        while (list.size() < count && !isAtEnd()) readElement(list.emplace_back());
    }

private:
    template <int width>
    uint64_t read() {
        if (end - at < width) {
            stop = at;
            return 0;
        }
        uint64_t n = 0;
        for (int i = 0; i < width; ++i) n = n << 8 | at[i];
        at += width;
        return n;
    }

    const uint8_t *at, *end;
    const uint8_t* stop = end;  // where a value was missing
};
