#pragma once

// The guild raid is closed at night, by the clock of the server's country.
namespace RaidHours {

bool isOpen();
bool requireOpen();  // tells the player if it isn't

}  // namespace RaidHours
