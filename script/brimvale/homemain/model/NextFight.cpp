#include "brimvale/homemain/model/NextFight.h"

#include <optional>

#include "ArenaMain.ui.h"
#include "FormationMain.ui.h"
#include "GL_MainView.ui.h"
#include "GL_WorldMap.ui.h"
#include "Globalbuyanduse.ui.h"
#include "brimvale/campaign/model/CampaignStage.h"
#include "brimvale/global/model/ItemInfo.h"
#include "brimvale/global/model/Payment.h"
#include "brimvale/global/model/Snack.h"
#include "brimvale/homemain/model/House.h"
#include "mvc/instance/command/Command.h"
#include "profile/Profile.h"
#include "profile/Profile_Role.h"

static Step stepTo(const House& house, const char* what) {
    return {l_lang->getText(what), l_lang->getText(house.name), house.picture, [&house] { house.enter(); }};
}

// The stage that is to be won next. None: the house is shut, all stages are won, or there are no fights left there today.
static std::optional<CampaignStage> nextStage(const House& house, bool isElite) {
    Campaign& campaign = campaignOf(isElite);
    const int chapter = campaign.getBPassLevel(), place = campaign.getSPassLevel();
    const auto stages = campaign.getSubChapterById(chapter);
    if (!house.isOpen() || place < 1 || place > std::ssize(stages)) return {};
    const CampaignStage stage{campaign, chapter, stages[place - 1]};
    return stage.fightsLeft() ? std::optional(stage) : std::nullopt;
}

static Step stepToEat(const char* what) {
    const std::string name = GlobalFunc::getItemInfo(TagEnum::ITEM, bread.item()).itemname;
    return {l_lang->getText(what), name, "food", [] { l_command->createModule(Globalbuyanduse::module, Globalbuyanduse{1}); }};
}

Step nextFight() {
    constexpr int energyForArena = 2;
    const struct {
        const House& house;
        bool isElite;
        const char* map;
    } campaigns[] = {{*houseOf(GL_MainView::module), false, GL_WorldMap::module},
                     {*houseOf(EL_MainView::module), true, EL_WorldMap::module}};
    bool isHungry = false;
    for (const auto& [house, isElite, map] : campaigns) {
        const auto stage = nextStage(house, isElite);
        if (stage && hasAll(stage->cost(1)))
            return {l_lang->getText("NextStepLogic2"), stage->name(), house.picture, [map = map] { l_command->createModule(map); }};
        isHungry = isHungry || stage;
    }
    const House& arena = *houseOf(ArenaMain::module);
    if (isHungry && bread.have() > 0) return stepToEat("NextStepLogic5");
    if (arena.isOpen() && l_profile->role->getToken() >= energyForArena) return stepTo(arena, "NextStepLogic2");
    if (isHungry && bread.left() > 0 && l_profile->role->getGold() >= bread.price()) return stepToEat("NextStepLogic6");
    return stepTo(*houseOf(FormationMain::module), "NextStepLogic4");
}
