/*
 * Holds two windows, one for founding a guild with name, emblem and price, one for renaming a
 * guild. Both trim the typed name and have faultOfGuildName judge it before a request goes out.
 * The renaming window then stays open until guild details with another name arrive.
 */
#include <array>

#include "AllianceCreateView.ui.h"
#include "Price.ui.h"
#include "base/util/StringUtil.h"
#include "brimvale/alliance/model/GuildName.h"
#include "brimvale/enum/kConstantsNumberType.h"
#include "brimvale/global/model/Payment.h"
#include "profile/Profile_Alliance.h"
#include "profile/Profile_Common.h"
#include "profile/Profile_Role.h"

class AllianceCreateViewLogic : public AllianceCreateViewBase {
    // Counted from 1 to 4 and sent with the founding request.
    int emblem = 1;

    void setView() override { choose(1); }
    void updateView() override { view->Node_cost1->update({Items::gold(cost())}); }
    static int cost() { return l_profile->common->numberConstantValue(kConstantsNumberType::GUILD_CREATE_COST); }

    void choose(int number) {
        emblem = number;
        // Their order must match the numbers the click handlers pass: choose(3) shows the third
        // mark, at index 2, and hides the rest.
        const std::array marks{view->Image_170, view->Image_170_Copy, view->Image_170_Copy_0, view->Image_170_Copy_1};
        for (size_t i = 0; i < marks.size(); ++i) marks[i]->setVisible(static_cast<int>(i) + 1 == emblem);
    }
    void onImage_xuanzhong1Click() override { choose(1); }
    void onImage_xuanzhong2Click() override { choose(2); }
    void onImage_xuanzhong2_CopyClick() override { choose(3); }
    void onImage_xuanzhong4Click() override { choose(4); }

    // Who has too little gold is told so before he hears that the name is too short.
    void onButton_chuangjianClick() override {
        const std::string name = StringUtil::trim(view->TextField->getString());
        // Found at once but told at two points: an empty name right away, any other fault after
        // the checks of membership and gold.
        const std::string fault = faultOfGuildName(name);
        if (name.empty()) return alert(fault);
        if (Profile_Alliance::isPalyerJoinAlliance()) return alert("AllianceCreateViewLogic1");
        if (!l_profile->role->chkGolEnough(cost())) return;
        if (!fault.empty()) return alert(fault);
        payNow(Items::gold(cost()), {GC_CREATE_GUILD_SUCC, view->Button_chuangjian}, [&] { send(CG_CREATE_GUILD{name, emblem}); });
    }
};
LOGIC(AllianceCreateView)

class AllianceChangeNameLogic : public AllianceChangeNameBase {
    // The name at opening. The profile may already hold the new name when the signal comes, so it
    // can't serve for the comparison.
    std::string oldName;

    // Details of the guild come at many occasions; only one with another name is the answer.
    void setView() override {
        oldName = l_profile->alliance->getGuildInfo().name;
        on(g_signal_guildDetailInfo, [this](auto& guild) {
            if (guild.name == oldName) return;
            alert("PlayerChangeNameLogic0");
            close();
        });
    }

    void onButton_YesClick() override {
        const std::string name = StringUtil::trim(view->TextField_1->getString());
        const std::string fault = faultOfGuildName(name);
        // No price is checked here, so every fault is told at once.
        if (!fault.empty()) return alert(fault);
        send(CG_GUILD_NAME_CHANGE{l_profile->alliance->getGuildInfo().id, name});
        rest(view->Button_Yes, GC_GUILD_DETAIL_PANEL);
    }
};
LOGIC(AllianceChangeName)
