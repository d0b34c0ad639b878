#pragma once

#include <climits>
#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"

// The districts of the town, and what lies at hand beside the player.
enum class HousePlace : uint8_t { heroes, fights, guild, market, events, home };

// The way from the home screen to a feature, as the layout text of its screen says it: house fights "Arena" points function kArena
struct House {
    const char* module;
    HousePlace place;
    const char* name;  // the key of its text
    const char* picture;
    const char* parameter = "";            // what the screen is opened with
    int function = 0;                      // of the game, which opens it (kGameFuncType); 0: it is always open
    int switchedBy = -1;                   // what the server can switch off (kSysFuncTypeSwitch); -1: nothing
    bool (*isRunning)() = nullptr;         // of an event: the house stands only meanwhile
    std::optional<kHomeFuncWarnType> dot;  // what lights its red dot
    const char* news = "";                 // the key of a text that says what to do then
    int first = INT_MAX;                   // which place it takes before all others, in its street and for the golden button

    bool isThere() const;  // the player may know of it
    bool isOpen() const;
    int openingLevel() const;  // 0: it is open, or takes something else than a level
    bool hasNews() const;
    bool isFirst() const { return first != INT_MAX; }
    void enter() const;  // tells the player why when it isn't open yet
};
extern const House housesAuto[];  // the last one has no module

std::vector<const House*> housesIn(HousePlace place);  // that are there; those that open first stand first
int levelOf(int function);                             // that opens it; 0: none, or it takes something else
const House* houseOf(std::string_view module);         // null: none leads there
const House* houseOf(int function);                    // of the game (kGameFuncType)
