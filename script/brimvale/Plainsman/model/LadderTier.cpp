#include "brimvale/Plainsman/model/LadderTier.h"

#include "Menofwar.tables.h"
#include "engine/platform/Log.h"
#include "engine/text/Text.h"
#include "engine/widget/ImageView.h"

int LadderTier::of(int score) {
    const auto& tiers = menofwar_LuanshiDanTemplateVO;
    int reached = 0;
    for (const int64_t tier : tiers.getKeyList())
        if (tiers.getNeedScore(tier) <= score) reached = static_cast<int>(tier);
    return reached;
}

std::string LadderTier::nameOf(int score) { return menofwar_LuanshiDanTemplateVO.getDanName(of(score)); }

void LadderTier::show(int tier, ui::ImageView* icon, ui::Text* name) {
    if (!tier) return;
    name->setString(menofwar_LuanshiDanTemplateVO.getDanName(tier));
    icon->loadTexture(formatText("image/ui/gsws/%d.png", {menofwar_LuanshiDanTemplateVO.getIcon(tier)}));
}
