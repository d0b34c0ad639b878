#include <gtest/gtest.h>

#include "network/ByteArray.h"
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

TEST(ByteArray, BytesCanBePutInPlaceAndReadFromAnyPlace) {
    ByteArray out;
    out.setEndian(Endian::little);
    out.writeShort(0x0102);
    out.writeInt(-2);
    EXPECT_EQ(out.bytes, "\2\1\xFE\xFF\xFF\xFF"s);
    ByteWindow in(out.bytes);
    in.setEndian(Endian::little);
    in.setPos(2);
    EXPECT_EQ(in.readInt(), -2);
    in.setPos(0);
    EXPECT_EQ(in.readShort(), 0x0102);
    EXPECT_EQ(in.getPos(), 2u);

    out.bytes = "abc";
    out.writeBuf(1, "XYZ");
    out.writeBuf(6, "!");
    EXPECT_EQ(out.bytes, "aXYZ\0\0!"s);
    EXPECT_EQ(ByteWindow(out.bytes).readBuf(3), "aXY");
    EXPECT_EQ(ByteWindow("ab").readStringBytes(3), "ab");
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
