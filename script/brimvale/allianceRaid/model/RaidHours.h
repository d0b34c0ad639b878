#pragma once

// The guild raid is closed at night, by the clock of the server's country.
namespace RaidHours {

struct Hours {
    int first = 0, last = 0;
};
Hours get();
bool isOpen();
bool requireOpen();  // tells the player if it isn't

}  // namespace RaidHours
