#include "brimvale/Peerless/model/PeerlessFunc.h"

#include "Hero.tables.h"
#include "Kingdom.tables.h"
#include "base/util/BigNumber.h"
#include "engine/platform/Log.h"
#include "engine/text/Text.h"
#include "engine/widget/ImageView.h"

namespace PeerlessFunc {

std::string getPowerChinese(long long power) { return GlobalFunc::getBigNumberDec(power); }

static double heroOf(int level) { return kingdom_KingdomEliteChallengeVO.getShowHeroId(level); }

void setHeroPortrait(ui::ImageView* image, int level) {
    image->loadTexture(formatText("image/hero/halfbody/%d.png", {hero_HeroTemplateVO.getBodyId(heroOf(level))}));
}

void setHeroPortraitName(ui::Text* label, int level) { label->setString(hero_HeroTemplateVO.getName(heroOf(level))); }

}  // namespace PeerlessFunc
