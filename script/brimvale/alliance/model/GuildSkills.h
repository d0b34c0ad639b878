#pragma once

#include <cstdint>
#include <map>
#include <vector>

// What the player's guild can teach, and what he has learnt of it. The cards of a screen and the questions that they ask share one, so
// that all know the newest levels.
struct GuildSkills {
    struct Levels {
        int maxLevel = 0;  // up to which the guild teaches it; 0: not at all
        int curLevel = 0;  // the player's
    };
    std::map<int, Levels> levels;  // by type

    Levels of(int type) const;
    std::vector<int> getTypes() const;          // those that the guild teaches come first
    static int getHighestLevel(int type);       // that there is
    static int64_t rowOf(int type, int level);  // in Alliance_GuildSkillTemplateVO; 0: there is none
};
