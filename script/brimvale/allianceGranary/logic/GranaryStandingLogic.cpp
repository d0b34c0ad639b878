#include "AllianceGranaryMain.ui.h"
#include "base/util/TimeUtil.h"
#include "brimvale/allianceGranary/model/GranaryPurchase.h"
#include "profile/Profile_GuildGranary.h"

class GranaryStandingLogic : public GranaryStandingBase {
    Profile_GuildGranary& granary = *l_profile->guildGranary;

    void setView() override {
        on(g_signal_GUILD_FOOD_SELF_INFO, [this] { showFood(); });
        on(GC_FOOD_WAR_ACT_STATUS, [this] { showTime(); });
    }
    void updateView() override {
        showFood();
        showTime();
    }
    void showFood() {
        view->Text_count->setString(Profile_GuildGranary::showFoodWarRank(granary.getSelfFood(), granary.getSelfRank()));
        view->Text_acount->setString(Profile_GuildGranary::showFoodWarRank(granary.getGuildFood(), granary.getGuildRank()));
    }
    void showTime() {
        TimeUtil::countdown(view->Text_time, granary.getNextStatusTime(), [this] {
            if (arg.atEnd) arg.atEnd();
        });
    }
};
LOGIC(GranaryStanding)

class GranaryAttacksLogic : public GranaryAttacksBase {
    Profile_GuildGranary& granary = *l_profile->guildGranary;

    void setView() override {
        on(g_signal_GUILD_FOOD_SELF_INFO, [this] { updateView(); });
        on(GC_FOOD_WAR_ADD_TIME, [this] {
            constexpr int hour = 3600;
            granary.resetNextAttackTime(hour);
            updateView();
        });
    }
    void updateView() override {
        view->Text_addcount->setString(granary.getAttackTimes());
        TimeUtil::countdown(view->Text_addTime, granary.getNextAttackTime());
    }
    void onButton_addClick() override { GranaryPurchase::open(Profile_GuildGranary::attacks); }
};
LOGIC(GranaryAttacks)
