/*
 * Shows the guild's main page: the two notices, and a summary with buttons for applicants, leaving
 * and a paid call. The cells listen for guild details and the member list and redraw from the
 * profile, so changed rights show without reopening. An officer's tap on a notice opens
 * AllianceInput. Leaving asks the player first and judges the situation again when he answers.
 */
#include "Alliance.tables.h"
#include "AllianceApplyList.ui.h"
#include "AllianceCity.tables.h"
#include "AllianceInfoView.ui.h"
#include "AllianceInput.ui.h"
#include "Globalyesorno.ui.h"
#include "brimvale/enum/kGuildNoticeType.h"
#include "brimvale/enum/kGuildPrivilege.h"
#include "brimvale/enum/kQualityFontColor3b.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "brimvale/global/model/Payment.h"
#include "profile/Profile_Alliance.h"
#include "profile/Profile_AllianceCity.h"
#include "profile/Profile_Role.h"

// Looks the guild up at each call, so the cells below hold no copy that could age.
static const GuildPanelInfo& guild() { return l_profile->alliance->getGuildInfo(); }
// Every privilege other than plain member passes.
static bool isOfficer() { return l_profile->alliance->getkPrivilege() != kGuildPrivilege::kMember; }

class AllianceInfoViewLogic : public AllianceInfoViewBase {
    void setView() override {
        view->ProjectNode_xuanyan->update({kGuildNoticeType::kOuterNotice});
        view->ProjectNode_gonggao->update({kGuildNoticeType::kInnerNotice});
    }
};
LOGIC(AllianceInfoView)

class AllianceInfoCell1Logic : public AllianceInfoCell1Base {
    // Any type but the outer one reads the inner notice.
    const std::string& notice() const {
        return arg.announceType == kGuildNoticeType::kOuterNotice ? guild().outNotice : guild().innerNotice;
    }

    void setView() override {
        on({g_signal_announceChange, g_signal_guildDetailInfo, g_signal_updateMemberList}, [this] { updateView(); });
    }
    void updateView() override {
        view->TextField_name->setString(notice());
        view->Text_dianjixiugai->setVisible(isOfficer());
        // This is what keeps plain members out of the editor, as the click handler doesn't ask for
        // the privilege itself.
        view->Image_beijing->setTouchEnabled(isOfficer());
    }
    void onImage_beijingClick() override { open(AllianceInput{arg.announceType, notice()}); }
};
LOGIC(AllianceInfoCell1)

class AllianceInfoCell2Logic : public AllianceInfoCell2Base {
    void setView() override {
        on({g_signal_guildDetailInfo, g_signal_updateMemberList}, [this] { updateView(); });
        // The answer to the request of onButton_shenheClick; without applicants a message takes
        // the place of an empty window.
        on(g_signal_applyChars,
           [](auto& applicants) { applicants.empty() ? alert("AllianceInfoCell2Logic2") : open(AllianceApplyList{applicants}); });
        dot(view->Button_shenhe, [] { return Profile_Alliance::isHaveApplyers(); });
    }

    void updateView() override {
        // With id 0 there is no guild to show, so the cell stops before it looks up a level in the
        // tables; a later signal draws it.
        if (guild().id == 0) return;
        const auto need = alliance_GuildLevelTemplateVO.getExp(guild().level);
        view->Image_lianmenglogo->loadTexture(GlobalFunc::getEmblem(guild().icon));
        view->Text_lianmengming->setString(guild().name);
        view->Text_mengzhuming->setString(guild().leaderName);
        view->Text_dangqianrenshu->setString(guild().memberCount);
        view->Text_zongrenshu->setString(formatText("/ %d", {Profile_Alliance::getMaxGuildMemberByLevel(guild().level)}));
        view->Text_dengjishu->setString(guild().level);
        view->Text_dangqianjingyan->setString(guild().curExp);
        view->Text_xuyaojingyan->setString(formatText("/ %d", {need}));
        // A level that needs no experience hides this part: 120 of 500 reads "120 / 500", while
        // with a need of 0 just 120 stays.
        view->Text_xuyaojingyan->setVisible(need > 0);
        GlobalFunc::setPart(view->LoadingBar_3, guild().curExp, need);
        view->Text_gongxianshu->setString(l_profile->role->getGongHui());
        // One button serves both ends, so its label must follow the same question as leave: the
        // leader dissolves the guild, others quit it.
        l_lang->setString(view->Button_jiesan,
                          l_profile->alliance->isGuildLeader() ? "AllianceInfoCell2Logic0" : "AllianceInfoCell2Logic1");
        view->Button_shenhe->setVisible(isOfficer());
        view->Button_baihui->setVisible(isOfficer());
        showCity();
    }
    void showCity() {
        const auto& cities = allianceCity_GuildCityTemplateVO;
        const int level = l_profile->alliance->getGuildCityInfo().cityLevel;
        view->Text_cityName->setString(cities.getNameKey(level));
        view->Text_cityName->setTextColor(kQualityFontColor3b(static_cast<int>(cities.getQuality(level))));
        view->Text_cityName->setVisible(Profile_AllianceCity::isCityCampOpen());
    }

    void onButton_shenheClick() override { send(CG_GUILD_APPLY_PANEL{}); }

    void onButton_jiesanClick() override { leave(); }
    // The text key it returns also stands for the case itself, and leave compares by it. A member
    // gets Logic5, a leader of 9 gets Logic4, a leader of 10 gets Logic3.
    static std::string whatLeavingMeans() {
        constexpr int large = 10;
        if (!l_profile->alliance->isGuildLeader()) return "AllianceInfoCell2Logic5";
        return guild().memberCount < large ? "AllianceInfoCell2Logic4" : "AllianceInfoCell2Logic3";
    }
    // While the question waits, the player may become chairman, or somebody else.
    static void leave() {
        const std::string meaning = whatLeavingMeans();
        // The one case without a question: a leader of 10 or more is told so, and nothing can be
        // sent.
        if (meaning == "AllianceInfoCell2Logic3") return alert(meaning);
        open(Globalyesorno{.dis = l_lang->getText(meaning), .callback = [meaning] {
                               // Say a member was asked and has since become leader of 12: the key
                               // changes from Logic5 to Logic3, so leave starts over and refuses,
                               // where the old answer would have dissolved the guild.
                               if (whatLeavingMeans() != meaning) return leave();
                               if (l_profile->alliance->isGuildLeader()) return send(CG_DISMISS_GUILD{});
                               send(CG_QUIT_GUILD{});
                           }});
    }

    void onButton_baihuiClick() override {
        // One constant for question and payment, so the player pays the price he was told.
        constexpr int cost = 500;
        // The answer may come after this cell is gone, so the callbacks hold the button itself and
        // don't capture this.
        open(Globalyesorno{.dis = l_lang->getText("AllianceInfoCell2Logic6", {cost}), .callback = [button = ui::Ref(view->Button_baihui)] {
                               payNow(Items::gold(cost), [button] {
                                   send(CG_VISIT{});
                                   // Blocks a quick second press, which could lead to paying
                                   // twice; the touch returns after 2 seconds whether or not the
                                   // server has answered.
                                   button->setTouchEnabled(false);
                                   button->after(2, [button = button.get()] { button->setTouchEnabled(true); });
                               });
                           }});
    }
};
LOGIC(AllianceInfoCell2)
