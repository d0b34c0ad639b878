#include "network/ByteArray.h"

#include <gtest/gtest.h>

#include "network/LongText.h"

using namespace std::string_literals;

TEST(ByteArray, WritesTheHighByteFirst) {
    ByteArray out;
    out.writeByte(200);
    out.writeBool(true);
    out.writeShort(-2);
    out.writeInt(0x01020304);
    out.writeLong((int64_t{1} << 32) + 5);
    out.writeFloat(1);
    out.writeDouble(-2);
    out.writeString("ok");
    EXPECT_EQ(out.bytes, "\xC8\1\xFF\xFE\1\2\3\4\0\0\0\1\0\0\0\5\x3F\x80\0\0\xC0\0\0\0\0\0\0\0\0\2ok"s);

    ByteWindow in(out.bytes);
    EXPECT_EQ(in.readByte(), 200);
    EXPECT_TRUE(in.readBool());
    EXPECT_EQ(in.readShort(), -2);
    EXPECT_EQ(in.readInt(), 0x01020304);
    EXPECT_EQ(in.readLong(), 4294967301);
    EXPECT_EQ(in.readFloat(), 1);
    EXPECT_EQ(in.readDouble(), -2);
    EXPECT_EQ(in.readString(), "ok");
    EXPECT_EQ(in.getAvailable(), 0u);
    EXPECT_TRUE(in.isAtEnd());
    EXPECT_EQ(ByteWindow("\xFF\xFE").readUShort(), 65534);
    EXPECT_EQ(ByteWindow("\xFF\xFF\xFF\xFE").readUInt(), 4294967294);
}

TEST(ByteArray, ReadsWhatIsMissingAsNothing) {
    const std::string bytes = "\2\0\xFF"s;
    ByteWindow in(bytes);
    EXPECT_FALSE(in.readBool()) << "only 1 is true";
    EXPECT_EQ(in.readInt(), 0);
    EXPECT_EQ(in.readLong(), 0);
    EXPECT_TRUE(in.isAtEnd());
    EXPECT_EQ(in.readShort(), 255) << "what is too short for one value is there for the next";
    EXPECT_EQ(in.readString(), "");
    EXPECT_EQ(in.readByte(), 0);
}

TEST(ByteArray, ATextOfAWrongLengthTakesOnlyItsLength) {
    for (const std::string& bytes : {"\0\3ok"s, "\x80\0ok"s, "\xFF\xFFok"s, "\0\0ok"s}) {
        ByteWindow in(bytes);
        EXPECT_EQ(in.readString(), "");
        EXPECT_EQ(in.getAvailable(), 2u);
    }
}

TEST(LongText, KeepsLargeNumbersExact) {
    const struct {
        int64_t n;
        const char* text;
    } cases[] = {{0, "0"}, {9007199254740991, "9007199254740991"}, {9007199254740992, "0020000000000000"}, {-1, "FFFFFFFFFFFFFFFF"}};
    for (const auto& [n, text] : cases) EXPECT_EQ(longToText(n), text);
    EXPECT_EQ(textToLong("FFFFFFFFFFFFFFFF"), -1);
    EXPECT_EQ(textToLong("0123456789abcdef"), 0x0123456789ABCDEF);
    EXPECT_EQ(textToLong("100"), 256);
    for (const char* text : {"", "12 ", "0x1", "nil", "-1", "10123456789ABCDEF"}) EXPECT_EQ(textToLong(text), std::nullopt) << text;
}
