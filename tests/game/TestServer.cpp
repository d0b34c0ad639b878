#include "TestServer.h"

#include <algorithm>
#include <map>

#include "base/Json.h"
#include "network/Layout.h"
#include "network/NMBaseMessage.h"
#include "network/allMessages.h"

static const RequestLayout* findRequest(int type) {
    static const auto all = [] {
        std::map<int, const RequestLayout*> layouts;
        const auto add = [&](const auto& layout) {
            if constexpr (std::is_same_v<decltype(layout), const RequestLayout&>) layouts[layout.messageType] = &layout;
        };
#define ADD(Message) add(Message::layout);
        FOR_EACH_MESSAGE(ADD)
        return layouts;
    }();
    const auto found = all.find(type);
    return found == all.end() ? nullptr : found->second;
}

void TestServer::say(const EventLayout& layout, const void* event) {
    NMBaseMessage frame;
    frame.writeStart(layout.messageType, -1);
    writeRecord(frame, layout, event);
    ASSERT_TRUE(frame.writeOver());
    saying += frame.bytes;
}

size_t TestServer::receive(std::span<char> room) {
    const size_t count = saying.copy(room.data(), room.size());
    saying.erase(0, count);
    return count;
}

void TestServer::send(std::string_view frame) {
    constexpr size_t header = 9;
    const RequestLayout* layout = findRequest(ByteWindow(frame.substr(2)).readShort());
    ASSERT_TRUE(layout) << "the client sends something that is no request";
    heard.push_back({layout, std::string(frame.substr(header))});
}

std::set<std::string> TestServer::asked() {
    std::set<std::string> names;
    for (const Request& r : heard) names.insert(r.layout->messageName);
    forget();
    return names;
}

testing::AssertionResult TestServer::wasAsked(const RequestRecord& request) {
    const auto found = std::ranges::find_if(
        heard, [&](const Request& r) { return r.layout->messageType == request.messageType && r.fields == request.fields; });
    if (found != heard.end()) {
        heard.erase(found);
        return testing::AssertionSuccess();
    }
    auto result = testing::AssertionFailure() << "the client has sent " << (heard.empty() ? "nothing" : "only");
    for (const Request& r : heard) result << "\n  " << r.layout->messageName << " " << table2json(toValue(*r.layout, ByteWindow(r.fields)));
    return result;
}
