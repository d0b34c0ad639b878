#include "TestServer.h"

#include <algorithm>
#include <map>

#include "base/Json.h"
#include "base/Services.h"
#include "network/Layout.h"
#include "network/NMBaseMessage.h"
#include "network/allMessages.h"
#include "profile/Profile.h"
#include "profile/Profile_Battle.h"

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

template <class... Requests>
static bool isOneOf(int type) {
    return ((type == Requests::messageType) || ...);
}

// Of two fights that are asked for at once, the player would see one without an end. What doesn't always begin one isn't here, nor what
// the client sends once anyway.
static constexpr auto beginsFight =
    isOneOf<CG_ATTACK_BATTLEFIELD_BOSS, CG_ATTACK_BLACKSMITH, CG_ATTACK_CITY, CG_ATTACK_FAMOUS_RAID, CG_ATTACK_FOREIGN_ENEMY,
            CG_ATTACK_HULAO_BOSS, CG_ATTACK_KINGDOM, CG_ATTACK_RAID, CG_ATTACK_REBEL, CG_ATTACK_TARGET_POSITION, CG_ATTACK_ZHU_LU_POSITION,
            CG_CHALLENGE_BATTLE, CG_CONTEND_CHALLENGE_CHAMPIONSHIP_RANK, CG_CROSS_BIG_RANGE_BATTLE_RANK_BATTLE, CG_DETECT_CITY,
            CG_FB_BATTLE, CG_FOOD_WAR_ATTACK, CG_GUILD_WAR_ATTACK, CG_KINGDOM_ELITE_CHALLENGE, CG_LUANSHI_BATTLE, CG_ROB_TREASURE,
            CG_START_CHALLENGE, CG_VS_STAGE_OWNER, CG_WXBG_START_BATTLE>;

size_t TestServer::receive(std::span<char> room) {
    const size_t count = saying.copy(room.data(), room.size());
    saying.erase(0, count);
    return count;
}

void TestServer::send(std::string_view frame) {
    constexpr size_t header = 9;
    const RequestLayout* layout = findRequest(ByteWindow(frame.substr(2)).readShort());
    ASSERT_TRUE(layout) << "the client sends something that is no request";
    heard.push_back({layout, std::string(frame.substr(header)), beginsFight(layout->messageType) && !l_profile->battle->isExpected()});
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
        EXPECT_FALSE(found->isRash) << request.messageName << ": ask l_profile->battle->expect() before";
        heard.erase(found);
        return testing::AssertionSuccess();
    }
    auto result = testing::AssertionFailure() << "the client has sent " << (heard.empty() ? "nothing" : "only");
    for (const Request& r : heard) result << "\n  " << r.layout->messageName << " " << table2json(toValue(*r.layout, ByteWindow(r.fields)));
    return result;
}
