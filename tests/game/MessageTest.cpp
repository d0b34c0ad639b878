#include <random>

#include "GameTest.h"
#include "base/Value.h"
#include "network/ByteArray.h"
#include "network/EventRecord.h"
#include "network/Layout.h"
#include "network/allMessages.h"

using namespace std::string_literals;

// Writes what could travel as such a record.
class Sample {
public:
    explicit Sample(int longestList) : longest(longestList) {}

    std::string write(const Layout& layout) {
        std::string bytes;
        std::map<size_t, std::string> written;  // a field may travel twice
        for (const Field& field : layout.fields) {
            std::string& value = written[field.offset];
            if (value.empty()) value = field.holder == Holder::List ? writeList(field) : writeValue(field);
            bytes += value;
        }
        return bytes;
    }

private:
    std::string writeList(const Field& field) {
        ByteArray out;
        const int count = upTo(longest);
        out.writeShort(count);
        for (int i = 0; i < count; ++i) out.bytes += writeValue(field);
        return out.bytes;
    }
    std::string writeValue(const Field& field) {
        if (field.record) return write(*field.record);
        ByteArray out;
        const auto number = static_cast<int64_t>(random());
        switch (field.wire) {
            case Wire::Bool: out.writeBool(number % 2); break;
            case Wire::Byte: out.writeByte(static_cast<int>(number)); break;
            case Wire::Short: out.writeShort(static_cast<int>(number)); break;
            case Wire::Int: out.writeInt(number); break;
            case Wire::Float: out.writeFloat(static_cast<float>(number)); break;
            case Wire::Double: out.writeDouble(static_cast<double>(number)); break;
            case Wire::String: out.writeString(std::string(upTo(longest) * 10, static_cast<char>(number))); break;
            default: out.writeLong(number);
        }
        return out.bytes;
    }
    int upTo(int most) { return static_cast<int>(random() % (most + 1)); }

    int longest;
    std::mt19937_64 random;
};

template <class Message>
static void checkBothWays() {
    const Layout& layout = Message::layout;
    EXPECT_EQ(Sample(0).write(layout).size(), layout.leastBytes);
    const std::string bytes = Sample(3).write(layout);
    Message message;
    ByteWindow in(bytes);
    readRecord(in, layout, &message);
    EXPECT_EQ(in.getAvailable(), 0u);
    ByteArray out;
    writeRecord(out, layout, &message);
    EXPECT_EQ(out.bytes, bytes);
}

TEST(Message, AllTravelBothWays) {
#define CHECK(Message)              \
    {                               \
        SCOPED_TRACE(#Message);     \
        checkBothWays<Message>();   \
    }
    FOR_EACH_MESSAGE(CHECK)
}
