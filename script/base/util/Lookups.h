#pragma once

#include <string>
#include <vector>

// What the utilities ask of the player's stores. Each puts its line here when it starts; until then nothing is known.
struct Lookups {
    struct Server {
        int index;
        std::string name;
    };
    std::vector<Server> servers;  // the login screen's list

    bool isInReview = false;  // a phone's store looks at this edition: nothing in it speaks of payment
};

inline Lookups lookups;
