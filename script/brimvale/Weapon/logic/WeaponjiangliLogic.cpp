#include <algorithm>

#include "Godweapon.tables.h"
#include "QuestRow.ui.h"
#include "Weaponjiangli.ui.h"
#include "base/util/CommonUtil.h"
#include "base/util/Records.h"
#include "mvc/instance/command/ListLoader.h"
#include "network/quest.h"
#include "profile/Profile_Weapon.h"

static const auto& steps = godweapon_GodWeaponTransmuteDailyAchievementTemplateVO;

class WeaponjiangliLogic : public WeaponjiangliBase {
    static constexpr int refining = 1;  // other features have such rewards, too
    GCDailyAchievementBonusInfoMessage progress;

    enum Order { ready, notYet, taken };
    Order orderOf(int64_t step) const {
        if (progress.dailyAchValue < steps.getTargetCount(step)) return notYet;
        return contains(progress.drawedAchBonusTemplateIds, step) ? taken : ready;
    }

    void setView() override {
        on(GC_DAILY_ACHIEVEMENT_BONUS_INFO, [this](auto& info) {
            if (info.dailyAchType == refining) follow(info);
        });
    }
    void requestMsg() override { send(CG_DAILY_ACHIEVEMENT_BONUS_INFO{refining}); }

    void follow(const GCDailyAchievementBonusInfoMessage& info) {
        progress = info;
        updateView();
        if (std::ranges::any_of(steps.getKeyList(), [this](auto step) { return orderOf(step) == ready; })) return;
        l_profile->weapon->weapon_jiangli_dot = false;
        emit(g_signal_shenwu_jiangli_hid_dot);
    }

    void updateView() override {
        auto list = steps.getKeyList();
        CommonUtil::tableSortAsc(list, [this](auto step) { return orderOf(step); });
        asynLoadListView(view->ListView_1, std::move(list), [this](auto step) {
            const auto count = static_cast<int64_t>(steps.getTargetCount(step));
            return create(QuestRow{.text = l_lang->getText("WeaponjianglicellLogic0", {count}),
                                   .have = progress.dailyAchValue,
                                   .need = count,
                                   .rewards = steps.getAchieveBonus(step),
                                   .isTaken = orderOf(step) == taken,
                                   .take = [id = static_cast<int>(step)] {
                                       send(CG_DAILY_ACHIEVEMENT_BONUS_INFO_DRAW{refining, id});
                                   }});
        });
    }
};
LOGIC(Weaponjiangli)
