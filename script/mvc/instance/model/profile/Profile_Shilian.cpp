#include "profile/Profile_Shilian.h"

#include <algorithm>

#include "GL_LevelInfo.ui.h"
#include "GL_WorldMap.ui.h"
#include "Hero.tables.h"
#include "base/Services.h"
#include "base/util/Attribute.h"
#include "profile/HeroProperty.h"
#include "profile/Jump.h"
#include "profile/Profile.h"
#include "profile/Profile_Hero.h"
#include "profile/Profile_Jingying.h"
#include "profile/Profile_Raid.h"

static constexpr int steps = 6;
static constexpr int ofLeader = 10000;  // what its quests have more in their keys

static const auto& quests = hero_HeroGoldQuestTemplateVO;

Profile_Shilian::Profile_Shilian() {
    on(GC_HERO_GOLD_QUEST, [this](auto& task) { tasks[task.heroUuid] = task; });
}

// What is done.
static Profile_Shilian::Step doneBy(const HeroPropertyMap& hero) { return {hero[HeroProperty::stage], hero[HeroProperty::stagelevel]}; }
static Profile_Shilian::Step doneBy(int64_t heroUuid) { return doneBy(l_profile->hero->getPropertyTblByUUID(heroUuid)); }

int Profile_Shilian::getStageID(int64_t heroUuid) { return doneBy(heroUuid).stage + 1; }
int Profile_Shilian::getStageLevel(int64_t heroUuid) { return doneBy(heroUuid).level + 1; }

Profile_Shilian::Step Profile_Shilian::getPreStageLevel(int64_t heroUuid) {
    const auto [stage, level] = doneBy(heroUuid);
    return stage > 0 && level == 0 ? Step{stage, steps} : Step{stage + 1, level};
}

bool Profile_Shilian::checkCanRecieveTask(int64_t heroUuid) const {
    const auto* hero = l_profile->hero->getHeroDataByUUID(heroUuid);
    if (!hero || getStageID(heroUuid) > 3) return false;
    const int status = valueOf(tasks, heroUuid).status;
    if (status == 1 || status == 2) return status == 2;

    // Some kinds of quests can run for several heroes at once.
    const int next = getStageID(heroUuid) * 100 + getStageLevel(heroUuid) + (hero->leader ? ofLeader : 0);
    const double kind = quests.getTargetType(next);
    if (kind >= 50 && kind <= 52) return true;
    return std::ranges::none_of(
        tasks, [&](const auto& task) { return task.second.status == 1 && quests.getTargetType(task.second.curQuestId) == kind; });
}

static Profile_Shilian::Badge badgeFor(Profile_Shilian::Step done) {
    if (done.stage == 0) return {};
    const int picture = std::min(done.stage + 1, 3);
    return {"image/ui/Common/Panel/sl" + std::to_string(picture) + ".png", quests.getName(done.stage * 100 + done.level + 1)};
}

Profile_Shilian::Badge Profile_Shilian::getStageName(int64_t heroUuid) { return badgeFor(doneBy(heroUuid)); }

Profile_Shilian::Badge Profile_Shilian::getStageNameByHeroData(const HeroRecord& hero) {
    return badgeFor(doneBy(HeroPropertyMap(hero.intProperties)));
}

std::vector<AttributeLine> Profile_Shilian::getCharapterAttrs(int questId) {
    const int first = questId < 1000 ? 0 : ofLeader;
    CommonUtil::Attributes sums;
    for (const auto quest : quests.getKeyList())
        if (quest > first && quest <= questId) CommonUtil::addAttributes(sums, quests.getAmends(quest));
    return Profile_Equip::readKeys(sums);
}

std::vector<AttributeLine> Profile_Shilian::getCharapterAttrs1(int questId) { return Profile_Equip::readKeys(quests.getAmends(questId)); }

void Profile_Shilian::goTo(int targetId, const std::string& jumpText) {
    const bool isStage = targetId<100000, isElite = targetId> 200000;
    const Jump jump(isStage ? GL_WorldMap::module : isElite ? EL_LevelInfo::module : jumpText);
    if (jump.module.empty()) return alert("Profile_Shilian0");
    if (!jump.isThere() || (!isStage && !isElite)) return jump.go();
    if (isStage) return open(GL_WorldMap{l_profile->raid->getBidBySid(targetId), targetId});
    open(EL_LevelInfo{l_profile->jingying->getBidBySid(targetId) % 1000 + 1, targetId});
}

const GCHeroGoldQuestMessage* Profile_Shilian::findArenaTask() const {
    constexpr int arenaQuest = 102;
    const auto found = std::ranges::find_if(tasks, [](const auto& task) { return task.second.curQuestId == arenaQuest; });
    return found == tasks.end() ? nullptr : &found->second;
}

void Profile_Shilian::recordoldValueQuestCond() {
    if (const auto* task = findArenaTask()) oldArenaProgress = task->questCond;
}

Profile_Shilian::ArenaTask Profile_Shilian::checkHasTaskOfArean() const {
    const auto* task = findArenaTask();
    return {task != nullptr, task ? task->questCond : 0, oldArenaProgress};
}
