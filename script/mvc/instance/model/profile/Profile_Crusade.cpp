#include "profile/Profile_Crusade.h"

#include "Crusade.tables.h"
#include "base/Services.h"
#include "base/util/Records.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "profile/Profile.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_Common.h"
#include "profile/ReachedRewards.h"

using Section = GCCrusadePanelMessage::Sections;

static const auto& rewards = crusade_CrusadeStarTotalBonuseTemplateVO;

Profile_Crusade::Profile_Crusade() {
    lights(kHomeFuncWarnType::kBattle, [this] { return allWarnForCrusade(); });
    on(GC_CRUSADE_PANEL, [this](auto& all) {
        panel = all;
        setHasGetBonusList(all.receivedStarBonuseId);
        emit(g_signal_paneldata_back);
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

int64_t Profile_Crusade::getAllStarNum() const {
    int64_t stars = 0;
    for (const auto& section : panel.sections) stars += section.starTotal;
    return stars;
}

std::vector<int> Profile_Crusade::getBoxBonusStateByChapter(int place) const {
    return place >= 1 && place <= std::ssize(panel.sections) ? panel.sections[place - 1].starBoxStatus : std::vector<int>();
}

void Profile_Crusade::setHasGetBonusList(const std::vector<int>& received) {
    panel.receivedStarBonuseId = received;
    refreshWarn(kHomeFuncWarnType::kBattle);
}

std::vector<int> Profile_Crusade::getStarJiangLiList() const { return ReachedRewards::inOrder(rewards, panel.receivedStarBonuseId); }

int Profile_Crusade::getBuyAtkCost(int count) {
    return Profile_Character::getBuyNextCountCost(DailyCounter::CURSADE_BUY_TIMES, l_profile->character->getHadBuyZTSFAtkTimes(), count);
}

bool Profile_Crusade::isCrusadeFuncOpen() {
    const auto& common = *l_profile->common;
    return common.checkSysFuncIsOpen(kSysFuncTypeSwitch::ZHENG_TAO_SIFANG) && common.isGameFuncOpen(kGameFuncType::kZhengTaoSiFang);
}

bool Profile_Crusade::ifAtkTimesExist() { return isCrusadeFuncOpen() && l_profile->character->getCursadeFightTimes().curCount > 0; }

bool Profile_Crusade::setStarRewarWarn() const {
    return ReachedRewards::isOneReady(rewards, panel.receivedStarBonuseId, getAllStarNum(),
                                      [](int64_t reward) { return rewards.getNeedStar(reward); });
}

bool Profile_Crusade::allWarnForCrusade() const { return isCrusadeFuncOpen() && (setStarRewarWarn() || ifAtkTimesExist()); }
