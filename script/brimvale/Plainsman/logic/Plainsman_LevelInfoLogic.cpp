#include <algorithm>

#include "Counsellor.tables.h"
#include "Hero.tables.h"
#include "Item.ui.h"
#include "Person.ui.h"
#include "Plainsman_LevelInfo.ui.h"
#include "base/util/Records.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "brimvale/global/model/ServerLabel.h"
#include "profile/Profile_Battle.h"
#include "profile/Profile_Luanshi.h"

class Plainsman_LevelInfoLogic : public Plainsman_LevelInfoBase {
    // An attack only names the place.
    bool standsThere() const {
        return std::ranges::any_of(l_profile->luanshi->getLuanShiPanelData().selfMap, [this](const LuanshiMapEntry& now) {
            return now.trackIndex == arg.entry.trackIndex && now.position == arg.entry.position &&
                   now.luanshiPlayer.charId == arg.entry.luanshiPlayer.charId;
        });
    }
    void setView() override {
        on(g_signal_luanshi_data_back, [this] {
            if (!standsThere()) close();
        });
    }
    void updateView() override {
        const LuanshiPlayer& enemy = arg.entry.luanshiPlayer;
        view->Image_145->update({enemy.icon, enemy.name, enemy.guildName});
        view->Text_140->setString(l_lang->getText("Plainsman_LevelInfoLogic0", {arg.entry.winGetScore}));
        view->Text_lvnum->setString(l_lang->getText("ActGMMainCellLogic1", {enemy.level}));
        view->Text_zhanlinum->setString(GlobalFunc::getBigNumberDec(enemy.firstAtk));
        showServerName(view->Text_zhanli_Copy, enemy.serverId);
        showCounsellor(enemy.petTemplateId);
        showHeroes(enemy);
    }
    void showCounsellor(int pet) {
        const auto& counsellors = counsellor_PetTemplateVO;
        const auto hero = counsellors.getHeroId(pet);
        view->Node_counsellor->setVisible(hero > 0);
        if (hero <= 0) return;
        view->ProjectNode_14->update({.isshowdetail = false,
                                      .icon = hero_HeroTemplateVO.getHeadId(hero),
                                      .quality = static_cast<int>(counsellors.getQualityIndex(pet))});
    }
    // The one who leads stands first, in the player's own quality.
    void showHeroes(const LuanshiPlayer& enemy) {
        const auto& heroes = hero_HeroTemplateVO;
        auto ids = enemy.heroTemplateIds;
        std::ranges::stable_sort(ids, {}, [&](int hero) { return heroes.getLeaderFlag(hero); });
        const int count = static_cast<int>(ids.size());
        for (int i = 0; i < view->Node_hero.size(); ++i) {
            view->Node_hero[i]->setVisible(i < count);
            if (i >= count) continue;
            view->Node_hero[i]->update({.isshowdetail = false,
                                        .icon = heroes.getHeadId(ids[i]),
                                        .quality = i == 0 ? enemy.quality : heroes.getHeroQuality(ids[i])});
        }
    }

    void onBtn_startClick() override {
        Profile_Luanshi& ladder = *l_profile->luanshi;
        const LuanshiMapEntry entry = arg.entry;
        if (!l_profile->battle->expect(entry.luanshiPlayer.name)) return;
        close();
        ladder.setEnermyData(entry.luanshiPlayer);
        ladder.setAttackHero(findBy(ladder.getLuanShiPanelData().selfMap, &LuanshiMapEntry::position, 0) != nullptr);
        send(CG_LUANSHI_BATTLE{entry.trackIndex, entry.position});
    }
};
LOGIC(Plainsman_LevelInfo)
