#pragma once

// The stages of the country contest, as the server and the prices number them.
enum class ContestStage { scoreMatch = 1, championship };

// Lets the player buy more fights in a stage, at the day's price.
void buyContestFights(ContestStage stage);
