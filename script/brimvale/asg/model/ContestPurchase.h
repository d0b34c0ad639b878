#pragma once

// Lets the player buy more fights in a stage of the country contest (ContestStage), at the day's price.
void buyContestFights(int stage);
