#include "profile/HeroTips.h"

#include <cstdlib>

#include "Hero.tables.h"
#include "base/Services.h"
#include "base/theme/Palette.h"
#include "base/util/Attribute.h"
#include "base/util/CommonUtil.h"
#include "brimvale/enum/kQualityFontColor3b.h"
#include "brimvale/enum/kTipsWeight.h"
#include "brimvale/language/Lang.h"
#include "engine/platform/Log.h"
#include "mvc/framework/Tips.h"
#include "profile/HeroProperty.h"
#include "profile/Profile.h"
#include "profile/Profile_Common.h"
#include "profile/Profile_Hero.h"
#include "profile/Profile_Login.h"

using CommonUtil::colored;

static std::string nameOf(const HeroRecord& hero, const char* end = "") {
    return colored(kQualityFontColor3b(hero.quality), l_profile->hero->getHeroNameByUUID(hero.heroUUID) + end);
}

static void addTitle(const std::string& text) { Profile_Login::addGCMsgTips({text, kTipsWeight::kTitle}); }

// Losses are told to a tenth, but exactly where they count against players.
static std::string amountOf(int property, int change) {
    const bool isRounded = change < 0 && property != HeroProperty::pvp_damage && property != HeroProperty::pvp_protection;
    auto line = CommonUtil::getPropertyIntr(std::to_string(property), std::abs(change), 10'000);
    if (isRounded && line.isShare()) line.value = CommonUtil::roundOff(line.value, 2);
    return line.valuestr();
}

// What a hero has gained a moment ago is told with what he gains now.
static int takeWaiting(const HeroRecord& hero, const std::string& what) {
    int sum = 0;
    std::erase_if(CommonUtil::showTipList, [&](const CommonUtil::Tip& tip) {
        const bool isSame = tip.hero == hero.heroUUID && tip.what == what;
        if (isSame) sum += tip.change;
        return isSame;
    });
    return sum;
}

void tellAttribute(const HeroRecord& hero, int property, int change) {
    using P = HeroProperty;
    const bool isMain = property == P::phy_atk || property == P::hp_max || property == P::phy_def || property == P::mag_def;
    const bool isTold = !Profile_Common::isFormationChangeHero() || (change > 0 && isMain);
    if (change == 0 || !isTold) return;
    const std::string name = CommonUtil::getPropertyName(property);
    change += takeWaiting(hero, name);
    if (change == 0) return;
    const std::string amount = (change > 0 ? "+" : "-") + amountOf(property, change);
    const std::string text = nameOf(hero, ": ") + colored(change > 0 ? palette::green : palette::red, name + ": " + amount);
    Profile_Login::addGCMsgTips({.text = text, .what = name, .amount = amount, .change = change, .hero = hero.heroUUID});
}

void tellLevel(const HeroRecord& hero, int level) {
    addTitle(nameOf(hero) + colored(palette::white, l_lang->getText("Profile_Hero3", {level})));
}

void tellTalent(int property, int value) {
    addTitle(colored(palette::white, CommonUtil::getPropertyName(property) + std::to_string(value)));
}

void tellBond(int bondId) {
    const auto& bonds = hero_HeroKarmaTemplateVO;
    const auto hero = hero_HeroTemplateVO.getName(bonds.getEffectHero(bondId));
    addTitle(l_lang->getText("Profile_Hero4", {hero, bonds.getKarmaName(bondId)}));
}
