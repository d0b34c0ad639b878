#include <algorithm>

#include "AllianceGranaryDaily.ui.h"
#include "AllianceGranaryMain.ui.h"
#include "AllianceGranaryMyGranary.ui.h"
#include "AllianceGranaryPersonal.ui.h"
#include "AllianceGranaryRank.ui.h"
#include "CounsellorListNone.ui.h"
#include "FormationMain.ui.h"
#include "GlobalTalk.ui.h"
#include "Item.ui.h"
#include "brimvale/allianceGranary/model/GranaryPurchase.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_Battle.h"
#include "profile/Profile_GuildGranary.h"

class AllianceGranaryPersonalLogic : public AllianceGranaryPersonalBase {
    Profile_GuildGranary& granary = *l_profile->guildGranary;

    void setView() override {
        on(g_signal_SHOW_FOOD_WAR_GUILD_MEMBER, [this] { showGuildMember(); });
        dot(view->Button_My, [this] { return granary.getBeAttackWarn(); });
        dot(view->Button_bonus, [this] { return granary.guildFoodQuestWarn(); });
    }
    void updateView() override {
        view->Node_7->update({});
        granary.askFoodWarGuildMemberInfo(arg.guildId);
    }

    void showGuildMember() {
        if (!granary.getGuildName().empty()) view->Title->setString(granary.getGuildName());
        auto members = granary.getGuildMemberList();
        std::ranges::stable_sort(members, std::greater(), &FoodWarGuild::GuildMembers::flowFood);
        view->Node_none->setVisible(members.empty());
        asynLoadListView(view->PageView_2, std::move(members),
                         [this](auto& member) {
                             return create(AllianceGranaryPersonalCell{member, arg.guildId});
                         },
                         {.columns = 3});
    }
    void onButton_My_CopyClick() override { open(FormationMain{}); }
    void onButton_rankClick() override { open(AllianceGranaryRank{}); }
    void onButton_MyClick() override { open(AllianceGranaryMyGranary{}); }
    void onButton_bonusClick() override { open(AllianceGranaryDaily{}); }
    void onButton_helpClick() override { GranaryPurchase::showHelp(); }
};
LOGIC(AllianceGranaryPersonal)

class AllianceGranaryPersonalCellLogic : public AllianceGranaryPersonalCellBase {
    void updateView() override {
        const auto& player = arg.member.character;
        view->Panel_head->update({.isshowdetail = false, .icon = player.icon, .quality = player.quality});
        view->Text_name->setString(player.name);
        view->Text_lv->setString(GlobalFunc::getBigNumberDec(player.firstAtk));
        view->Text_food->setString(arg.member.flowFood);
        view->Node_talk->update({arg.member.tag});
    }
    void onPanel_btnClick() override {
        Profile_GuildGranary& granary = *l_profile->guildGranary;
        if (granary.getAttackTimes() < 1) return alert("AllianceGranaryPersonalCellLogic0");
        if (!l_profile->battle->expect(arg.member.character.name)) return;
        granary.setAttackCharacter(arg.member.character);
        granary.foodWarAttack(arg.guildId, arg.member.character.charId, Profile_GuildGranary::attack);
    }
};
LOGIC(AllianceGranaryPersonalCell)
