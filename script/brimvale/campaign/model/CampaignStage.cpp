#include "brimvale/campaign/model/CampaignStage.h"

#include <algorithm>

#include "GL_LevelInfo.ui.h"
#include "Npc.tables.h"
#include "Raid.tables.h"
#include "base/Services.h"
#include "base/TagEnum.h"
#include "mvc/instance/command/Command.h"
#include "mvc/instance/model/cfg2profile/TableRow.h"
#include "profile/ItemCount.h"
#include "profile/Profile.h"
#include "profile/Profile_Camp.h"
#include "profile/Profile_Jingying.h"
#include "profile/Profile_Raid.h"
#include "profile/StageProgress.h"

static constexpr int food = 4;  // currency

Campaign& campaignOf(bool isElite) {
    if (isElite) return *l_profile->jingying;
    return *l_profile->raid;
}

void openCampaignStage(bool isElite, int chapter, int stage) {
    if (isElite) return l_command->createModule(EL_LevelInfo::module, EL_LevelInfo{chapter, stage});
    l_command->createModule(GL_LevelInfo::module, GL_LevelInfo{chapter, stage});
}

// One of several columns: the two campaigns name the same thing differently.
static int firstOf(std::initializer_list<int> cells) {
    const auto found = std::ranges::find_if(cells, [](int cell) { return cell != 0; });
    return found == cells.end() ? 0 : *found;
}

int CampaignStage::cell(const char* column) const { return static_cast<int>(campaign.getSubChapterDataById(id)[column].toInt()); }

RaidState CampaignStage::state() const {
    const auto* known = campaign.getSubChapterStateDataById(chapter, id);
    return known ? *known : RaidState{.id = id};
}
bool CampaignStage::isOpen() const { return state().status != StageProgress::LOCKED; }
std::string CampaignStage::name() const { return campaign.getSubChapterDataById(id)["name"].toText(); }

int CampaignStage::boss() const { return firstOf({cell("bossSymbolHelfImage"), cell("modelId")}); }
int CampaignStage::enemy() const {
    return firstOf({boss(), static_cast<int>(npc_NpcTemplateVO.getIcon(npc_NpcPackageTemplateVO.getShowNpc(cell("battleInfos0"))))});
}

int CampaignStage::fightsLeft() const { return std::max(0, cell("raidDailyLimit") - state().dailyCount); }
int CampaignStage::sweeps() const {
    const int64_t affordable = ShopFunc::getItemCount(food, TagEnum::CURRENCY) / std::max(1, cell("costStamina"));
    return static_cast<int>(std::min<int64_t>({fightsLeft(), cell("raidSwipeCount"), affordable}));
}

int CampaignStage::resetCost() const {
    const int resets = state().resetCount;
    if (resets >= cell("resetTimes")) return 0;
    const auto& prices = raid_RaidResetTemplateVO;
    for (const int64_t key : prices.getKeyList())
        if (prices.getMin(key) <= resets && resets <= prices.getMax(key)) return Campaign::getResetCost(static_cast<int>(key));
    return 0;
}

Items CampaignStage::cost(int fights) const { return {TagEnum::CURRENCY, food, cell("costStamina") * fights}; }

// The silver that each stage earns, and what lies about there, are one thing to the player.
Items CampaignStage::loot() const {
    const int silver = Campaign::getChapterGainSilver();
    auto found = Profile_Camp::getDropGroupItemListInfo(firstOf({cell("dropItemBag"), cell("dropItemBagCommon")}));
    const auto more = std::ranges::find_if(found, [](auto& thing) { return thing.type == TagEnum::CURRENCY && thing.id == 3; });
    if (more == found.end()) {
        found.push_back({TagEnum::CURRENCY, 3, silver, silver});
    } else {
        more->minCnt += silver;
        more->maxCnt += silver;
    }
    found.insert(found.begin(), {TagEnum::EXP, 0, Campaign::getChapterGainExp(), Campaign::getChapterGainExp()});
    return found;
}
Items CampaignStage::box() const { return Profile_Camp::getDropGroupItemListInfo(cell("raidBonusBag")); }
