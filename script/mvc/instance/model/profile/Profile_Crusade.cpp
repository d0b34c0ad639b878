#include "profile/Profile_Crusade.h"

#include <algorithm>

#include "Crusade.tables.h"
#include "base/Services.h"
#include "base/util/Records.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "profile/Profile.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_Common.h"

using Section = GCCrusadePanelMessage::Sections;

static const auto& rewards = crusade_CrusadeStarTotalBonuseTemplateVO;

Profile_Crusade::Profile_Crusade() {
    on(GC_CRUSADE_PANEL, [this](auto& all) {
        panel = all;
        refreshWarn(kHomeFuncWarnType::kBattle);
        emit("paneldata_back");
    });
}

int Profile_Crusade::getStarNumByChapterId(int section) const {
    const auto* state = findBy(panel.sections, &Section::id, section);
    return state ? state->starTotal : 0;
}

int Profile_Crusade::getStarNumByNpcId(int level) const {
    for (const auto& section : panel.sections)
        if (const auto* state = findBy(section.levelList, &Section::LevelList::id, level)) return state->star;
    return 0;
}

int Profile_Crusade::getAllStarNum() const {
    int stars = 0;
    for (const auto& section : panel.sections) stars += section.starTotal;
    return stars;
}

std::vector<int> Profile_Crusade::getBoxBonusStateByChapter(int section) const {
    const auto* state = findBy(panel.sections, &Section::id, section);
    return state ? state->starBoxStatus : std::vector<int>();
}

bool Profile_Crusade::isReceived(int64_t reward) const { return std::ranges::count(panel.receivedStarBonuseId, reward) > 0; }

std::vector<int> Profile_Crusade::getStarJiangLiList() const {
    std::vector<int> list;
    for (const auto reward : rewards.getKeyList())
        if (!isReceived(reward)) list.push_back(static_cast<int>(reward));
    list.insert(list.end(), panel.receivedStarBonuseId.begin(), panel.receivedStarBonuseId.end());
    return list;
}

int Profile_Crusade::getBuyAtkCost(int count) {
    return Profile_Character::getBuyNextCountCost(DailyCounter::CURSADE_BUY_TIMES, l_profile->character->getHadBuyZTSFAtkTimes(), count);
}

bool Profile_Crusade::isCrusadeFuncOpen() {
    const auto& common = *l_profile->common;
    return common.checkSysFuncIsOpen(kSysFuncTypeSwitch::ZHENG_TAO_SIFANG) && common.isGameFuncOpen(kGameFuncType::kZhengTaoSiFang);
}

bool Profile_Crusade::ifAtkTimesExist() { return isCrusadeFuncOpen() && l_profile->character->getCursadeFightTimes().curCount > 0; }

bool Profile_Crusade::setStarRewarWarn() const {
    const int stars = getAllStarNum();
    return std::ranges::any_of(rewards.getKeyList(),
                               [&](int64_t reward) { return rewards.getNeedStar(reward) <= stars && !isReceived(reward); });
}

bool Profile_Crusade::allWarnForCrusade() const { return isCrusadeFuncOpen() && (setStarRewarWarn() || ifAtkTimesExist()); }
