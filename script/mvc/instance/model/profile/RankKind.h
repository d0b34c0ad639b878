#pragma once

#include <optional>
#include <string>
#include <vector>

#include "network/Message.h"

// One of the rankings that the hall of ranks shows. It has up to three pages: as a rule this server, all servers, and guilds.
struct RankKind {
    struct Page {
        std::string title;  // a text key
        std::vector<RequestRecord> requests;
        int answer = 0;                    // the number of the event that brings it
        std::optional<int> rankType = {};  // which ranking that says it is, if it tells
    };
    std::vector<Page> pages;
    std::vector<std::string> values;  // text keys: what it goes by for players, and for guilds on a page of their own
    std::optional<int> needed = {};   // a switch of the server (kSysFuncTypeSwitch)

    const Page* getPage(int number) const;    // from 1; null: there is none
    static const RankKind* find(int number);  // 1 to 25; null: there is none
};
