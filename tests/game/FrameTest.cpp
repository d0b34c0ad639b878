#include <gtest/gtest.h>

#include <algorithm>

#include "network/FrameCutter.h"
#include "network/NMBaseMessage.h"

static void receive(FrameCutter& frames, std::string_view bytes) {
    const auto room = frames.getRoom();
    ASSERT_GE(room.size(), bytes.size());
    std::ranges::copy(bytes, room.begin());
    frames.add(bytes.size());
}

static std::string takeFrames(FrameCutter& frames) {
    std::string taken;
    for (; !frames.getFrame().empty(); frames.dropFrame()) taken += std::string(frames.getFrame()) + "|";
    return taken;
}

static std::string makeFrame(size_t length) {
    std::string frame(length, 'x');
    frame[0] = static_cast<char>(length >> 8);
    frame[1] = static_cast<char>(length);
    return frame;
}

TEST(FrameTest, FramesAreWholeWhereverTheNetworkCutsThem) {
    const std::string sent = makeFrame(4) + makeFrame(7) + makeFrame(300);
    const std::string whole = makeFrame(4) + "|" + makeFrame(7) + "|" + makeFrame(300) + "|";
    for (size_t cut = 0; cut <= sent.size(); ++cut) {
        FrameCutter frames;
        receive(frames, sent.substr(0, cut));
        std::string taken = takeFrames(frames);
        receive(frames, sent.substr(cut));
        taken += takeFrames(frames);
        ASSERT_EQ(taken, whole) << "cut at " << cut;
        ASSERT_FALSE(frames.isBroken());
    }
}

TEST(FrameTest, ThereIsRoomForTheLongestFramesHoweverManyCome) {
    FrameCutter frames;
    const std::string longest = makeFrame(0xffff), sent = longest + longest + longest + longest + longest;
    size_t taken = 0;
    for (size_t at = 0; at < sent.size();) {
        const size_t count = std::min(frames.getRoom().size(), sent.size() - at);
        ASSERT_GT(count, 0u);
        receive(frames, std::string_view(sent).substr(at, count));
        at += count;
        for (; !frames.getFrame().empty(); frames.dropFrame()) taken += frames.getFrame() == longest;
    }
    EXPECT_EQ(taken, 5u);
}

TEST(FrameTest, WhatIsNoFrameShowsAndAnEndLeavesWholeFrames) {
    FrameCutter frames;
    receive(frames, makeFrame(5) + makeFrame(6) + makeFrame(9).substr(0, 8));
    frames.dropRest();
    receive(frames, makeFrame(4));
    EXPECT_EQ(takeFrames(frames), makeFrame(5) + "|" + makeFrame(6) + "|" + makeFrame(4) + "|");

    receive(frames, makeFrame(4) + std::string("\0\3abc", 5));
    EXPECT_FALSE(frames.isBroken());  // not yet: a frame comes first
    EXPECT_EQ(takeFrames(frames), makeFrame(4) + "|");
    EXPECT_TRUE(frames.isBroken());
    frames.dropRest();
    EXPECT_FALSE(frames.isBroken());
}

static std::string hex(std::string_view bytes) {
    std::string text;
    for (const char byte : bytes) text += "0123456789ABCDEF"[static_cast<uint8_t>(byte) >> 4], text += "0123456789ABCDEF"[byte & 15];
    return text;
}

static std::string writeClick(int number) {
    NMBaseMessage message;
    message.writeStart(525, number);
    message.writeInt(1);
    message.writeString("nil");
    EXPECT_TRUE(message.writeOver());
    return message.bytes;
}

static constexpr uint8_t checkBytes[] = {
#include "network/messages/checkBytes.inc"
};

TEST(FrameTest, RequestsCarryACheckByteAndTheirNumberIfTheServerCounts) {
    EXPECT_EQ(hex(writeClick(-1)), "000D020D0000000100036E696C");
    const auto numbered = [](int check, const char* number) {
        const char sum = static_cast<char>(checkBytes[check]);
        return "0012020D" + hex({&sum, 1}) + number + "0000000100036E696C";
    };
    EXPECT_EQ(hex(writeClick(0)), numbered(71, "00000000"));
    EXPECT_EQ(hex(writeClick(1)), numbered(72, "00000001"));
    EXPECT_EQ(hex(writeClick(0x7fffffff)), numbered(69, "7FFFFFFF"));

    NMBaseMessage endless;
    endless.writeStart(525, 0);
    endless.bytes.resize(0x10000);
    EXPECT_FALSE(endless.writeOver());
}
