#pragma once

#include <functional>
#include <optional>
#include <string>
#include <vector>

// What the utilities look up in the game's tables and in its stores. Those stand above them, so each puts its line here when
// it starts. Until then nothing is known.
struct Lookups {
    struct Item {
        std::string name, icon;
        int quality = 0, typeId = 0;
    };
    std::function<std::optional<Item>(int id)> item = [](int) { return std::nullopt; };
    std::function<std::optional<Item>(int id)> treasurePiece = [](int) { return std::nullopt; };
    std::function<std::string(int heroId)> heroHeadId = [](int) { return std::string(); };

    struct RaidGain {
        int exp = 0, coins = 0;
    };
    std::function<RaidGain(int roleLevel)> raidGain = [](int) { return RaidGain(); };

    struct Talk {
        int funcId;
        std::string param, contentId;
    };
    std::vector<Talk> talks;

    struct Condition {
        int type, param;
    };
    std::function<std::vector<Condition>(int funcId)> gameFuncConditions = [](int) { return std::vector<Condition>(); };

    struct Server {
        int index;
        std::string name;
    };
    std::vector<Server> servers;  // the login screen's list

    bool isInReview = false;  // a phone's store looks at this edition: nothing in it speaks of payment
};

inline Lookups lookups;
