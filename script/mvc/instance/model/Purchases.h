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
    std::string item;  // of which GC_ITEM_UPDATE must tell; "": of any
};

// What the player has bought, until the server has taken the price, has answered or refused. Other events let him go on meanwhile, and so
// does a long silence: who then buys the same again would pay twice.
//
// A refusal doesn't say of what it is. The server does what it is asked in order, so it is for the oldest purchase, or for something
// else that was asked before that. Whoever buys tells whether there is such a thing: `isNext` is false then.
class Purchases {
public:
    void add(const RequestRecord& request, const Purchase& purchase, bool isNext);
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
        double until;  // by the director's clock: then no answer comes any more
        SignalKey answer;
        std::string item;
        bool isNext;  // to be answered, but for older purchases: nothing else was asked before it
        std::vector<Cost> costs;
        bool isPaid() const;
        bool isOver() const;
        bool isAnsweredBy(const EventRecord& event) const;
    };
    void look();
    void refuse();

    std::vector<Underway> all;  // the oldest first
};
