#pragma once

#include <set>

#include "profile/Store.h"

struct TalkState {
    bool endFlag = false;
    std::set<int> seen;

    // Chapters of the campaign and of the elite campaign, by number, whose story is due since they were finished or opened. Who
    // tells it takes the mark away.
    std::set<int> charapterEndFlags, charapterOpenFlags, jingyingCharapterEndFlags, jingyingCharapterOpenFlags;
};

// Which stories are to be told next.
class Profile_Talk : public Store<TalkState> {
public:
    using TalkState::charapterEndFlags, TalkState::charapterOpenFlags;
    using TalkState::jingyingCharapterEndFlags, TalkState::jingyingCharapterOpenFlags;

    bool getEndFlag() const { return endFlag; }  // the stage just won has a story to tell at its end
    void setEndFlag(bool due) { endFlag = due; }
    bool HasValue(int story) { return !seen.insert(story).second; }  // it was asked for before
};
