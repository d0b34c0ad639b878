#pragma once

#include <set>

#include "profile/Store.h"

// Which stories are to be told next. Who tells one takes its mark away.
class Profile_Talk : public BaseStore {
public:
    bool getEndFlag() const { return stories->endFlag; }  // the stage just won has a story to tell at its end
    void setEndFlag(bool due) { stories->endFlag = due; }
    bool HasValue(int story) { return !stories->seen.insert(story).second; }  // it was asked for before

    // Chapters of the campaign, by number, whose story is due since they were finished or opened
    void setCharapterEndFlag(int chapter, bool due = true) { stories->ends.set(chapter, due); }
    bool getCharapterEndFlag(int chapter) const { return stories->ends.contains(chapter); }
    void clearCharapterEndFlag() { stories->ends.clear(); }
    void setCharapterOpenFlag(int chapter, bool due = true) { stories->beginnings.set(chapter, due); }
    bool getCharapterOpenFlag(int chapter) const { return stories->beginnings.contains(chapter); }
    void clearCharapterOpenFlag() { stories->beginnings.clear(); }

    // The same for the elite campaign
    void setJingyingCharapterEndFlag(int chapter, bool due = true) { stories->eliteEnds.set(chapter, due); }
    bool getJingyingCharapterEndFlag(int chapter) const { return stories->eliteEnds.contains(chapter); }
    void clearJingyingCharapterEndFlag() { stories->eliteEnds.clear(); }
    void setJingyingCharapterOpenFlag(int chapter, bool due = true) { stories->eliteBeginnings.set(chapter, due); }
    bool getJingyingCharapterOpenFlag(int chapter) const { return stories->eliteBeginnings.contains(chapter); }
    void clearJingyingCharapterOpenFlag() { stories->eliteBeginnings.clear(); }

private:
    struct Marks : std::set<int> {
        void set(int chapter, bool due) { due ? (void)insert(chapter) : (void)erase(chapter); }
    };
    struct Stories {
        bool endFlag = false;
        std::set<int> seen;
        Marks ends, beginnings, eliteEnds, eliteBeginnings;
    };
    OfRole<Stories> stories;
};
