#pragma once

#include <map>
#include <vector>

#include "base/util/Attribute.h"
#include "network/guildCamp.h"

struct CampSkillState {
    std::map<int, std::map<int, int>> trees;  // by number of the tree and of the skill: the skill's level
    int skillPage = 1;
    bool isReset = false;
};

// The skills that the player's camp studies, in four trees. Points that are spent on one tree open the next.
class CampSkills : protected CampSkillState {
public:
    const std::map<int, std::map<int, int>>& getSkillTree() const { return trees; }  // those that are open
    int getSkillTreePoint(int tree) const;                                           // what has been spent on it
    int getSkillTreeInfo(int skill) const;                                           // its level
    std::vector<AttributeLine> getAllUpDate() const;                                 // what all skills give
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
