#pragma once

// The ways from the guild's grounds into its war and its raid. Who can't enter is told why.
namespace GuildEntrance {
void enterWar();
void enterRaid();
}  // namespace GuildEntrance
