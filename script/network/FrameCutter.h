#pragma once

#include <array>
#include <cstddef>
#include <span>
#include <string_view>

// Cuts what the server sends into frames: a length in two bytes, itself included, the type of the event in two, its fields.
// Frames are read where they arrived. The room is for two of the longest, so it never grows; while it is full, the server waits.
class FrameCutter {
public:
    std::span<char> getRoom();  // for the bytes to come; moves what waits
    void add(size_t count) { end += count; }

    bool hasFrame() const { return !getFrame().empty(); }
    std::string_view getFrame() const;  // the first one, whole; empty: it hasn't all come yet
    void dropFrame() { begin += getFrame().size(); }
    bool isBroken() const;  // what comes next is no frame
    void dropRest();        // no more will come: only whole frames stay
    void clear() { begin = end = 0; }

private:
    static constexpr size_t longest = 0xffff, shortest = 4;
    size_t getLength(size_t at) const;  // 0: unknown yet

    std::array<char, 2 * longest> bytes;
    size_t begin = 0, end = 0;
};
