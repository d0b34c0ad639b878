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

// The stage that is to be won next, on its map. `isHungry`: only food is missing.
static std::optional<Step> nextStage(const House& house, bool isElite, const char* map, bool& isHungry) {
    Campaign& campaign = campaignOf(isElite);
    const int chapter = campaign.getBPassLevel(), place = campaign.getSPassLevel();
    const auto stages = campaign.getSubChapterById(chapter);
    if (!house.isOpen() || place < 1 || place > std::ssize(stages)) return {};
    const CampaignStage stage{campaign, chapter, stages[place - 1]};
    if (!stage.fightsLeft()) return {};
    if (!hasAll(stage.cost(1))) {
        isHungry = true;
        return {};
    }
    return Step{l_lang->getText("NextStepLogic2"), stage.name(), house.picture, [map] { l_command->createModule(map); }};
}

static Step stepToEat(const char* what) {
    const std::string name = GlobalFunc::getItemInfo(TagEnum::ITEM, bread.item()).itemname;
    return {l_lang->getText(what), name, "food", [] { l_command->createModule(Globalbuyanduse::module, Globalbuyanduse{1}); }};
}

Step nextFight() {
    constexpr int energyForArena = 2;
    const House &campaign = *houseOf(GL_MainView::module), &elite = *houseOf(EL_MainView::module), &arena = *houseOf(ArenaMain::module);
    bool isHungry = false;
    if (auto stage = nextStage(campaign, false, GL_WorldMap::module, isHungry)) return *stage;
    if (auto stage = nextStage(elite, true, EL_WorldMap::module, isHungry)) return *stage;
    if (isHungry && bread.have() > 0) return stepToEat("NextStepLogic5");
    if (arena.isOpen() && l_profile->role->getToken() >= energyForArena) return stepTo(arena, "NextStepLogic2");
    if (isHungry && bread.left() > 0 && l_profile->role->getGold() >= bread.price()) return stepToEat("NextStepLogic6");
    return stepTo(*houseOf(FormationMain::module), "NextStepLogic4");
}
