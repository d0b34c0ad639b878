#pragma once

#include <functional>

// The stories before and after the fights. Nobody tells them yet: each ends at once.
class TalkFunc {
public:
    static void play(int /*story, a key of raid_DialogPlotTemplateVO*/, const std::function<void()>& ended) { ended(); }
};
