#pragma once

// The two stages of the country contest, as requests, prices and rewards number them.
struct ContestStage {
    static constexpr int scoreMatch = 1, championship = 2;
};
