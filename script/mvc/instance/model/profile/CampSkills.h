#pragma once

#include <map>
#include <vector>

#include "base/util/Attribute.h"
#include "base/util/Records.h"
#include "network/guildCamp.h"

struct CampSkillState {
    using Levels = std::map<int, int>;
    using Trees = std::map<int, Levels>;  // by number of the tree and of the skill

    Trees trees;
    Levels levels, points;  // by skill, and what has been spent by tree
    int skillPage = 1;
    bool isReset = false;
};

// The skills that the player's camp studies, in four trees. Points that are spent on one tree open the next.
class CampSkills : protected CampSkillState {
public:
    using CampSkillState::Levels, CampSkillState::Trees;
    const Trees& getSkillTree() const { return trees; }  // those that are open
    void setSkillTreeInfo(const Trees& learned);         // from then on these levels count, for the attributes as well
    const Levels& getSkillTreeInfo() const { return levels; }
    int getSkillTreeInfo(int skill) const { return valueOf(levels, skill); }
    void setSkillTreePoint(const Trees& learned);
    const Levels& getSkillTreePoint() const { return points; }
    int getSkillTreePoint(int tree) const { return valueOf(points, tree); }
    std::vector<AttributeLine> getAllUpDate() const;  // what all skills give
    static std::string getAttType(const std::string& code) { return CommonUtil::getPropertyIntr(code, 0).name; }

    bool isHasSkillCanLevelUp() const;  // or be learned
    bool isSkillOpen(int skill) const;  // it is learned, or can be when there are points

    static constexpr int highestLevel = 5;
    static int rowOf(int skill, int level) { return skill * 10 + level; }  // of the table of skills
    static std::vector<AttributeLine> gainsOf(int skill, int level);       // level 0: none

    // What the screen of the skills shows. After a reset it goes back to the first tree.
    void setSkillPageId(int tree) { skillPage = tree; }
    int getSkillPageId() const { return skillPage; }
    bool getIsResetSkillTree() const { return isReset; }
    void clearResetSkillTree() { isReset = false; }

protected:
    void setSkillTree(const GCOpenedSkillTreeMessage& opened);
};
