#pragma once

#include <algorithm>
#include <bit>
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

// The bytes of a message, as the protocol has them: numbers of a fixed width with the high byte first, and texts behind their
// length in 16 bits. ByteArray is for writing, ByteWindow for reading. Both can also put the low byte first.
enum class Endian : uint8_t { big, little };

class ByteArray {
public:
    std::string bytes;

    void setEndian(Endian e) { endian = e; }
    Endian getEndian() const { return endian; }
    // What is written goes to the end. writeBuf puts bytes in the place of others; a gap before them is filled with zeros.
    void writeBuf(size_t pos, std::string_view part) {
        if (pos > bytes.size()) bytes.resize(pos);
        bytes.replace(pos, part.size(), part);
    }

    void writeByte(int n) { bytes.push_back(static_cast<char>(n)); }
    void writeBool(bool b) { writeByte(b); }
    void writeShort(int n) { write<2>(n); }
    void writeUShort(int n) { write<2>(n); }
    void writeInt(int64_t n) { write<4>(n); }
    void writeUInt(int64_t n) { write<4>(n); }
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
        if (endian == Endian::little) std::reverse(digits, digits + width);
        bytes.append(digits, width);
    }
    Endian endian = Endian::big;
};

// Bytes that came, read in place. Whatever they hold, reading is safe: a value for which too few bytes are left reads as 0, false
// or "" and takes none of them; a text that claims to be longer than what is left reads as "" and takes only its length.
class ByteWindow {
public:
    explicit ByteWindow(std::string_view bytes)
        : begin(reinterpret_cast<const uint8_t*>(bytes.data())), at(begin), end(at + bytes.size()) {}

    void setEndian(Endian e) { endian = e; }
    Endian getEndian() const { return endian; }
    size_t getPos() const { return at - begin; }
    void setPos(size_t pos) { at = begin + std::min<size_t>(pos, end - begin); }
    size_t getAvailable() const { return end - at; }
    bool isAtEnd() const { return at >= stop; }  // nothing is left, or less than a value that was asked for
    // What was asked for is all that there was, and no text holds the bytes of numbers.
    bool isWhole() const { return at == end && !isCut && !hasNumbers; }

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
        if (length <= 0) return {};
        if (static_cast<size_t>(length) > getAvailable()) {
            isCut = true;
            return {};
        }
        const std::string_view text = readBuf(length);
        hasNumbers |= text.find('\0') != text.npos;
        return text;
    }
    std::string_view readBuf(size_t length) {  // as they stand, without a length before them; fewer when no more are left
        length = std::min(length, getAvailable());
        at += length;
        return {reinterpret_cast<const char*>(at - length), length};
    }
    std::string_view readStringBytes(size_t length) { return readBuf(length); }

    // How many elements a list has that take so many bytes each, or more. No more than what is left can hold.
    size_t readCount(size_t leastBytes) {
        const size_t count = std::max(readShort(), 0), most = (getAvailable() + leastBytes - 1) / leastBytes;
        isCut |= count > most;
        return std::min(count, most);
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
            isCut = true;
            return 0;
        }
        uint64_t n = 0;
        for (int i = 0; i < width; ++i) n = n << 8 | at[i];
        if (endian == Endian::little) n = reversed<width>(n);
        at += width;
        return n;
    }

    template <int width>
    static uint64_t reversed(uint64_t n) {
        uint64_t result = 0;
        for (int i = 0; i < width; ++i, n >>= 8) result = result << 8 | (n & 0xff);
        return result;
    }

    const uint8_t *begin, *at, *end;
    const uint8_t* stop = end;  // where a value was missing
    bool isCut = false;         // something was missing
    bool hasNumbers = false;    // as a text
    Endian endian = Endian::big;
};
