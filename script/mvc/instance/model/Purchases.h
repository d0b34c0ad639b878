#pragma once

#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

#include "mvc/framework/SignalKey.h"

class RequestRecord;

struct Purchase {
    struct Cost {
        int type, id;  // see TagEnum::GainItemType
        int64_t count;
    };
    std::vector<Cost> costs;
    SignalKey answer;  // after which it can be made again, when the price alone doesn't tell
};

// What the player has bought, until the server has taken the price, has answered or refused. Any event lets him go on meanwhile, and so
// does a long silence: who then buys the same again would pay twice.
class Purchases {
public:
    void add(const RequestRecord& request, const Purchase& purchase);
    bool has(const RequestRecord& request);
    void hear(const EventRecord& event);  // after the stores
    void clear() { all.clear(); }

private:
    struct Cost : Purchase::Cost {
        int64_t seen;  // how many the player had at the last look
        bool isPaid = false;
    };
    struct Underway {
        int type;
        std::string_view name;
        std::string fields;
        double since;  // by the director's clock
        SignalKey answer;
        std::vector<Cost> costs;
        bool isPaid() const;
        bool isOver() const;
    };
    void look();

    std::vector<Underway> all;  // the oldest first
};
