/*
 * Fills one guild's row in the guild list and the window that shows a guild found by search, both
 * with a button to apply or withdraw. The two views share helpers for the member count and the
 * button's label. A click passes the guild's id to the alliance profile, and the labels are
 * redrawn from that profile when the state of applications changes.
 */
#include "AllianceListView.ui.h"
#include "AllianceSearchView.ui.h"
#include "base/util/StringUtil.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "profile/Profile_Alliance.h"

static std::string membersOf(const GuildBrief& guild) {
    // The limit is looked up by level, so 12 members under a limit of 30 read "12/30".
    return formatText("%d/%d", {guild.memberCount, Profile_Alliance::getMaxGuildMemberByLevel(guild.level)});
}

static void showApplication(ui::Button* button, int64_t guildId) {
    l_lang->setString(button, l_profile->alliance->isApplied(guildId) ? "AllianceListCellLogic2" : "AllianceListCellLogic1");
}

class AllianceListCellLogic : public AllianceListCellBase {
    void setView() override {
        // Two events lead here, and just the button is redrawn, since nothing else in the row
        // depends on applications.
        on({g_signal_applyStateChange, GC_APPLY_GUILD_LIST}, [this] { showApplication(view->Button_shenqing, arg.guild.id); });
    }

    void updateView() override {
        const GuildBrief& guild = arg.guild;
        view->Image_touxiang->loadTexture(GlobalFunc::getEmblem(guild.icon));
        view->Text_lianmengming->setString(StringUtil::clearEnterChar(guild.name));
        view->Text_lianmengdengji->setString(l_lang->getText("AllianceListCellLogic0") + std::to_string(guild.level));
        view->Text_lv_mengzhuming->setString(guild.leaderName);
        view->Text_zhanli_num->setString(membersOf(guild));
        view->Text_lianmengxuanyan->setString(guild.outNotice);
        showApplication(view->Button_shenqing, guild.id);
    }

    void onButton_shenqingClick() override {
        l_profile->alliance->applyOrWithdraw(arg.guild.id);
        // A guild still marked as applied means that a withdrawal was sent, so the button is tied
        // to the cancel answer, otherwise to the apply answer. This holds as long as
        // applyOrWithdraw leaves the mark alone until the server replies.
        if (l_profile->alliance->isApplied(arg.guild.id))
            rest(view->Button_shenqing, GC_CANCEL_APPLY_GUILD_SUCC);
        else
            rest(view->Button_shenqing, GC_APPLY_GUILD_SUCC);
    }
};
LOGIC(AllianceListCell)

class AllianceSearchViewLogic : public AllianceSearchViewBase {
    void setView() override {
        on({g_signal_applyStateChange, GC_APPLY_GUILD_LIST}, [this] { showApplication(view->Button_shenqing, arg.guild.id); });
    }
    void updateView() override {
        const GuildBrief& guild = arg.guild;
        view->Image_lianmenghuizhang1->loadTexture(GlobalFunc::getEmblem(guild.icon));
        view->Text_name->setString(guild.name);
        view->Text_mengzhu_name->setString(guild.leaderName);
        view->Text_lv_value->setString(std::to_string(guild.level));
        view->Text_num_zhi->setString(membersOf(guild));
        view->Text_xuanyan->setString(guild.outNotice);
        showApplication(view->Button_shenqing, guild.id);
    }

    void onButton_shenqingClick() override {
        l_profile->alliance->applyOrWithdraw(arg.guild.id);
        close();
    }
};
LOGIC(AllianceSearchView)
