/*
 * Keeps the learned levels of the camp's skills and derives from them the points spent, the trees
 * that are open and the attributes gained. A message from the server rebuilds everything through
 * `setSkillTree`; the queries then read `trees`, `levels` and `points`. Table rows are found by
 * skill and level through `rowOf`, so skill 101 at level 2 is row 1012.
 */
#include "profile/CampSkills.h"

#include <algorithm>

#include "AllianceCity.tables.h"
#include "base/Services.h"
#include "profile/Profile.h"
#include "profile/Profile_Role.h"

static const auto& skills = allianceCity_GuildCitySkillTemplateVO;

static int costOf(int skill, int level) { return static_cast<int>(skills.getCostSkillPoint(CampSkills::rowOf(skill, level))); }

void CampSkills::setSkillTree(const GCOpenedSkillTreeMessage& opened) {
    trees.clear();
    for (const auto& tree : opened.skillTrees) {
        auto& learned = trees[tree.treeTemplateId];
        for (const auto& skill : tree.skills) learned[skill.skillTemplateId] = skill.currLevel;
    }
    setSkillTreeInfo(trees);
    // The points must be summed before the loop below, which compares them with what each tree
    // asks for.
    setSkillTreePoint(trees);
    const auto& table = allianceCity_GuildCityTreeTemplateVO;
    // Naming `trees[tree + 1]` is enough to create an empty entry, which marks the tree as open;
    // one that already holds skills keeps them. With four trees the loop runs from 1 to 3 and can
    // open 2 to 4.
    for (int tree = 1; tree < std::ssize(table.getKeyList()); ++tree)
        if (getSkillTreePoint(tree) >= table.getNeedSkillPoint(tree)) trees[tree + 1];
}

void CampSkills::setSkillTreeInfo(const Trees& learned) {
    levels = {{100, 0}, {200, 0}, {300, 0}, {400, 0}};  // the roots, which need no other skill
    for (const auto& [tree, ofTree] : learned)
        for (const auto& [skill, level] : ofTree) levels[skill] = level;
}

void CampSkills::setSkillTreePoint(const Trees& learned) {
    points.clear();
    // Each level counts at the price in the row of the current level: a skill at level 3 whose row
    // says 2 adds 6.
    for (const auto& [tree, ofTree] : learned)
        for (const auto& [skill, level] : ofTree) points[tree] += costOf(skill, level) * level;
}

std::vector<AttributeLine> CampSkills::getAllUpDate() const {
    CommonUtil::Attributes sums;
    for (const auto& [skill, level] : levels) CommonUtil::addAttributes(sums, skills.getAttributes(rowOf(skill, level)));
    return CommonUtil::readKeys(sums);
}

std::vector<AttributeLine> CampSkills::gainsOf(int skill, int level) {
    return CommonUtil::readKeys(skills.getAttributes(rowOf(skill, level)));
}

// The root of a tree is open. A branch grows on when the skill before has reached level 2.
bool CampSkills::isSkillOpen(int skill) const {
    constexpr int needed = 2;
    const bool isRoot = skill % 100 == 0;
    // The table names a row, not a skill. Dividing by 10 drops the digit of the level, so 1012
    // becomes skill 101.
    const int before = static_cast<int>(skills.getPreSkillId(rowOf(skill, 1))) / 10;
    return isRoot || getSkillTreeInfo(skill) > 0 || getSkillTreeInfo(before) >= needed;
}

bool CampSkills::isHasSkillCanLevelUp() const {
    const int unspent = l_profile->role->getGuileSkillPoint();
    for (const auto& [tree, learned] : trees) {
        // An open tree without skills still has its root to learn. That case is settled here, as
        // the scan of the table below leaves roots out.
        if (learned.empty() && unspent > 1) return true;
        for (const auto& [skill, level] : learned)
            if (level < highestLevel && costOf(skill, std::max(level, 1)) <= unspent) return true;
    }
    return std::ranges::any_of(skills.getKeyList(), [&](int64_t row) {
        const int skill = static_cast<int>(row / 10);
        // Only the rows of level 1 are looked at, so each skill is tested once. Learned skills
        // were handled in the loop above.
        return row % 10 == 1 && skill % 100 && !getSkillTreeInfo(skill) && isSkillOpen(skill) && costOf(skill, 1) <= unspent;
    });
}
