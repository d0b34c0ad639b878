#include <algorithm>

#include "AllianceCampSetTalk.ui.h"
#include "AllianceGranaryMyGranary.ui.h"
#include "CounsellorListNone.ui.h"
#include "FormationMain.ui.h"
#include "Globalyesorno.ui.h"
#include "Item.ui.h"
#include "Person.ui.h"
#include "Price.ui.h"
#include "base/util/TimeUtil.h"
#include "brimvale/allianceGranary/model/GranaryPurchase.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "brimvale/global/model/Payment.h"
#include "brimvale/global/model/ServerLabel.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_Battle.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_GuildGranary.h"

class AllianceGranaryMyGranaryLogic : public AllianceGranaryMyGranaryBase {
    Profile_GuildGranary& granary = *l_profile->guildGranary;

    void setView() override {
        on(g_signal_SHOW_MY_FOOD_LIST, [this] { setMyGranaryList(); });
        on(g_signal_GUILD_FOOD_SELF_INFO, [this] { setNum(); });
    }
    void updateView() override {
        granary.askMyFood();
        setNum();
        if (!granary.getBeAttackWarn()) return;
        granary.setBeAttackRecord(false);
        emit(g_signal_FuncWarnRefresh, kHomeFuncWarnType::kAlliance);
    }
    void setNum() {
        view->Text_Food->setString(granary.getSelfFood());
        view->Text_Count1->setString(granary.getRevengeCount());
        view->Text_Count2->setString(granary.getHelpCount());
        TimeUtil::countdown(view->Text_MyFood_Copy, granary.getNextAttackTime());
    }

    static void sort(std::vector<Robbery>& list) {
        std::ranges::stable_sort(list, [](const Robbery& a, const Robbery& b) {
            if (a.gain != b.gain) return a.gain > b.gain;
            return a.robber.offlineTimestampSeconds < b.robber.offlineTimestampSeconds;
        });
    }
    void setMyGranaryList() {
        std::vector<Robbery> own, shared, all;
        for (const auto& record : granary.getSelfRecords()) own.push_back({record.character, record.gain, record.guildId});
        for (const auto& record : granary.getSharedRecords())
            shared.push_back({record.character, record.gain, record.guildId, record.helpId, record.helpName});
        sort(own);
        sort(shared);
        // Friends and the player take turns.
        for (size_t place = 0; place < std::max(own.size(), shared.size()); ++place) {
            if (place < shared.size()) all.push_back(shared[place]);
            if (place < own.size()) all.push_back(own[place]);
        }
        view->Text_Food->setString(granary.getSelfFood());
        view->Node_none->setVisible(all.empty());
        asynLoadListView(view->ListView_1, std::move(all), [](auto& robbery) { return create(AllianceGranaryMyGranaryCell{robbery}); });
    }

    void onButton_ADD1Click() override { GranaryPurchase::open(Profile_GuildGranary::revenges); }
    void onButton_ADD2Click() override { GranaryPurchase::open(Profile_GuildGranary::helps); }
    void onButton_20Click() override { open(FormationMain{}); }
    void onButton_20_CopyClick() override { open(AllianceGranarySetTalk{}); }
};
LOGIC(AllianceGranaryMyGranary)

class AllianceGranaryMyGranaryCellLogic : public AllianceGranaryMyGranaryCellBase {
    Profile_GuildGranary& granary = *l_profile->guildGranary;

    void updateView() override {
        const auto& robber = arg.robbery.robber;
        view->Image_1->update({.isshowdetail = false, .icon = robber.icon, .quality = robber.quality});
        view->Text_Name->setString(robber.name);
        view->Text_power->setString(GlobalFunc::getBigNumberDec(robber.firstAtk));
        view->Text_food->setString(arg.robbery.gain);
        view->Text_Name_Copy->setString(
            arg.robbery.isOwn() ? "" : l_lang->getText("AllianceGranaryMyGranaryCellLogic0", {arg.robbery.helpName}));
        view->Button_help->setVisible(arg.robbery.isOwn());
        l_lang->setString(view->Button_attack,
                          arg.robbery.isOwn() ? "AllianceGranaryMyGranaryCellLogic1" : "AllianceGranaryMyGranaryCellLogic2");
    }
    void onButton_attackClick() override {
        const bool isOwn = arg.robbery.isOwn();
        if ((isOwn ? granary.getRevengeCount() : granary.getHelpCount()) < 1)
            return GranaryPurchase::open(isOwn ? Profile_GuildGranary::revenges : Profile_GuildGranary::helps);
        open(AllianceCaveRevenge{arg.robbery});
    }
    void onButton_helpClick() override {
        const auto& calls = l_profile->character->getDailyDataInfoByType(Profile_GuildGranary::callForHelp);
        if (calls.maxCount > 0 && calls.curCount >= calls.maxCount) return alert("GlobalbuycishuLogic0");  // it counts those that were made
        const int price = Profile_GuildGranary::getBuyNumValue(Profile_GuildGranary::callForHelp, 1);
        if (!canPay(Items::gold(price))) return;
        if (granary.getRevengeCount() < 1) return alert("AllianceGranaryMyGranaryCellLogic5");
        open(Globalyesorno{.dis = l_lang->getText("AllianceCavehelpLogic0", {price}),
                           .callback = [price, robber = arg.robbery.robber.charId] {
                               payNow(Items::gold(price), [robber] { l_profile->guildGranary->askFoodWarHelp(robber); });
                           }});
    }
};
LOGIC(AllianceGranaryMyGranaryCell)

class AllianceCaveRevengeLogic : public AllianceCaveRevengeBase {
    void updateView() override {
        const auto& robber = arg.robbery.robber;
        l_lang->setString(view->Text_Title, arg.robbery.isOwn() ? "AllianceCaveRevengeLogic2" : "AllianceCaveRevengeLogic1");
        view->Image_hero->update({robber.icon, robber.quality, robber.name, robber.firstAtk});
        showServerName(view->Text_server, robber.serverId);
        view->Text_Name_Copy_Copy->setString(robber.guildName);
        view->Text_Name_Copy_0_Copy_0->setString(robber.level);
        view->Text_Name_Copy_2->setString(l_lang->getText("AllianceCaveRevengeLogic0", {arg.robbery.gain}));
    }
    void onButton_yesClick() override {
        const Robbery robbery = arg.robbery;
        if (!l_profile->battle->expect(robbery.robber.name)) return;
        close();
        Profile_GuildGranary& granary = *l_profile->guildGranary;
        granary.setAttackCharacter(robbery.robber);
        granary.foodWarAttack(robbery.guildId, robbery.robber.charId,
                              robbery.isOwn() ? Profile_GuildGranary::revenge : Profile_GuildGranary::help, robbery.helpId);
    }
};
LOGIC(AllianceCaveRevenge)
