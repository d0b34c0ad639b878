#include <cmath>

#include "Alliance.tables.h"
#include "AllianceLiveMainView.ui.h"
#include "Item.ui.h"
#include "base/TagEnum.h"
#include "brimvale/enum/kGuildPrivilege.h"
#include "engine/platform/Log.h"
#include "network/guildActivity.h"
#include "profile/Profile_Alliance.h"

class AllianceLivejiangliLogic : public AllianceLivejiangliBase {
    const Profile_Alliance& guild = *l_profile->alliance;
    static int64_t round(double number) { return static_cast<int64_t>(std::floor(number + 0.5)); }

    void setView() override {
        on(GC_UPDATE_GUILD_ACT, [this] { updateView(); });
    }
    void updateView() override {
        constexpr int gold = 1, medals = 25;
        view->Text_47_Copy->setString(guild.getGuildAct());
        l_lang->setString(view->Text_47_Copy_0, formatText("AlliancePlayerListCellLogic%d", {guild.getkPrivilege()}));
        view->Item_gold->update({.type = TagEnum::CURRENCY, .id = gold, .count = getPersonalGold()});
        view->Item_medals->update({.type = TagEnum::CURRENCY, .id = medals, .count = getAllianceMedalPool()});
    }
    int64_t getPersonalGold() const {
        const int64_t share = (int64_t{guild.getGuildAct()} + 49) / 50;
        return guild.getkPrivilege() >= kGuildPrivilege::kViceChairman ? round(static_cast<double>(share) * 1.5) : share;
    }
    int64_t getAllianceMedalPool() const {
        const auto& tiers = alliance_GuildActTemplateVO;
        const int act = guild.getGuildAct();
        int64_t pool = 0;
        for (const int64_t tier : tiers.getKeyList())
            if (tiers.getMinValue(tier) < act && act <= tiers.getMaxValue(tier)) pool = round(act * tiers.getParam(tier));
        return pool;
    }
};
LOGIC(AllianceLivejiangli)
