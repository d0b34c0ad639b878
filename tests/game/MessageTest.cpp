#include <map>
#include <random>

#include "GameTest.h"
#include "base/Json.h"
#include "base/Services.h"
#include "base/Value.h"
#include "mvc/framework/Framework.h"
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

static void checkBothWays(const Layout& layout, void* message) {
    EXPECT_EQ(Sample(0).write(layout).size(), layout.leastBytes);
    const std::string bytes = Sample(3).write(layout);
    ByteWindow in(bytes);
    readRecord(in, layout, message);
    EXPECT_EQ(in.getAvailable(), 0u);
    ByteArray out;
    writeRecord(out, layout, message);
    EXPECT_EQ(out.bytes, bytes);
}

template <class Message>
static void check() {
    if constexpr (requires { Message::layout.create; }) {
        const std::unique_ptr<void, void (*)(void*)> event(Message::layout.create(), Message::layout.destroy);
        checkBothWays(Message::layout, event.get());
    } else {
        Message request;
        checkBothWays(Message::layout, &request);
    }
}

TEST(Message, AllTravelBothWays) {
    static constexpr struct {
        const char* name;
        void (*check)();
    } messages[] = {
#define MESSAGE(Type) {#Type, check<Type>},
        FOR_EACH_MESSAGE(MESSAGE)};
    for (const auto& [name, check] : messages) {
        SCOPED_TRACE(name);
        check();
    }
}

TEST(Message, TwoEventsWithOneNumberAreKnownByTheirFields) {
    const auto numberOf = [](const EventLayout* event) { return event->messageType; };
    int twins = 0;
    for (const EventLayout* event : eventLayouts) {
        if (std::ranges::count(eventLayouts, event->messageType, numberOf) == 1) continue;
        ++twins;
        Sample sample(3);
        std::string bytes;
        for (int i = 0; i < 9; ++i) bytes = std::max(bytes, sample.write(*event), [](auto& a, auto& b) { return a.size() < b.size(); });
        EXPECT_STREQ(readEvent(event->messageType, ByteWindow(bytes))->messageName, event->messageName);  // two empty lists would be alike
    }
    EXPECT_EQ(twins, 2 * 16);
    for (const char first : {1, 2, 6, 7, 10}) {  // could also be how long a text is
        const std::string number = "\0\0\0"s + first, event = number + number + "\0\0"s;
        EXPECT_STREQ(readEvent(GC_CHONGFENGXIANZHEN_UPDATE_PIECES_INFO, ByteWindow(event))->messageName,
                     GCChongfengxianzhenUpdatePiecesInfoMessage::messageName);
    }
}

class Messages : public GameTest {
protected:
    template <class Event>
    static const Event& read(const std::string& fields) {
        static std::optional<EventRecord> event;
        event = readEvent(Event::messageType, ByteWindow(fields));
        EXPECT_STREQ(event->messageName, Event::messageName);
        return *static_cast<const Event*>(event->record.get());
    }
};

TEST_F(Messages, RequestsAreWrittenAsTheServerReadsThem) {
    const struct {
        RequestRecord request;
        int type;
        std::string fields;
    } cases[] = {
        {CG_HANDSHAKE{}, 510, ""},
        {CG_PING{5}, 508, "\0\0\0\5\0\3nil"s},
        {CG_ADD_ADVICE{"ok", ""}, 538, "\0\2ok\0\0"s},
        {CG_ROLE_ENTER{(1LL << 32) + 5}, 1209, "\0\0\0\1\0\0\0\5\0\3nil"s},
        {CG_ROLE_ENTER{-1}, 1209, "\xFF\xFF\xFF\xFF\xFF\xFF\xFF\xFF\0\3nil"s},
        {CG_REQUEST_CONSUME{.consumeType = 1}, 516, "\0\0\0\1\0\0\0\3nil"s},
        {CG_CHAR_CONFIG{{1, 255}}, 1247, "\0\2\1\xFF\0\3nil"s},
        {CG_PLATFORM_RECIEPT_VERIFY{3, "abc", "x"}, 451, "\0\0\0\3\0\3abc\0\1x\0\1x"s},
    };
    for (const auto& [request, type, fields] : cases) {
        EXPECT_TRUE(request.complete);
        EXPECT_EQ(request.messageType, type);
        EXPECT_EQ(request.fields, fields) << request.messageName;
    }
    EXPECT_EQ(table2json(cases[5].request.toValue()), table2json(toValue(CG_REQUEST_CONSUME{.consumeType = 1})));
}

TEST_F(Messages, ARequestThatCannotBeSentIsReported) {
    const std::pair<RequestRecord, const char*> cases[] = {
        {CG_PLAYER_LOGIN{.gameId = 1, .serverId = 1}, "CGPlayerLoginMessage isn't sent: deviceType is missing"},
        {CG_WEB_URL{256}, "CGWebUrlMessage isn't sent: urlType is out of range"},
        {CG_ADD_ADVICE{std::string(32768, 'x')}, "CGAddAdviceMessage isn't sent: content is too long"},
    };
    std::string errors;
    for (const auto& [request, error] : cases) {
        EXPECT_FALSE(request.complete);
        errors += error + "\n"s;
    }
    EXPECT_EQ(takeErrors(), errors);
}

TEST_F(Messages, AnEventEndsWhereItsBytesEnd) {
    const std::string role = "\0\0\0\0\0\0\0\7\0\1A\0\1\0\0\0\2\0\0\0\3\0\4\0\0"s;
    EXPECT_EQ(read<GCRoleListMessage>("").roleList.size(), 0u);
    EXPECT_EQ(read<GCRoleListMessage>("\xFF\xFF\0\0\0\5"s).selectedIndex, 5) << "a list of -1";
    EXPECT_EQ(read<GCRoleListMessage>("\0\3"s + role).roleList.size(), 1u);

    const auto& cut = read<GCRoleListMessage>("\x7F\xFF"s + role + role.substr(0, 13)).roleList;
    ASSERT_EQ(cut.size(), 2u);
    EXPECT_EQ(cut[1].name, "A");
    EXPECT_EQ(cut[1].level, 1);
    EXPECT_EQ(cut[1].icon, 0);
    EXPECT_FALSE(readEvent(1, ByteWindow("")));
}

TEST_F(Messages, AFieldThatComesTwiceHasItsLastValue) {
    const std::string order = "\0\0\0\1\0\0\0\2\0\0\0\3\0\0\0\4\0\0\0\5\6\0\0"s;
    const auto& orders = read<GCKingsorderListMessage>("\0\1"s + order + "\0\0"s).kingsorders;
    ASSERT_EQ(orders.size(), 1u);
    EXPECT_EQ(orders[0].targetCity, 5);
    EXPECT_EQ(toValue(orders[0])["targetCity"].toInt(), 5);
}

TEST_F(Messages, ListenersOfAnEventShareItsRecord) {
    const auto event = readEvent(GC_PING, ByteWindow("\0\0\0\1\0\0\0\2\0\0"s));
    SignalListener store, screen;
    int seen = 0;
    store.on(GC_PING, [](GCPingMessage& ping) { ping.serverTimestamp += 40; });
    screen.on(GC_PING, [&](auto& ping) { seen = ping.serverTimestamp; });
    l_framework->emit(*event);
    EXPECT_EQ(seen, 42);
}
