/*
 * Lists the guild's members and lets its officers manage them. A cell shows one member and picks
 * the button's meaning from the player's own office: a vice chairman goes straight to expelling,
 * while the leader opens a window to hand over the chair, appoint, demote or expel. Each of these
 * decisions passes through a question, and rights are tested again when it is answered. A new
 * member list rebuilds the cells, and a change of office closes the window.
 */
#include "AlliancePlayerListView.ui.h"
#include "Globalyesorno.ui.h"
#include "base/Json.h"
#include "brimvale/enum/kAllianceZhiWei.h"
#include "brimvale/enum/kGuildPrivilege.h"
#include "brimvale/friend/model/PlayerHead.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_Alliance.h"
#include "profile/Profile_AllianceCity.h"

class AlliancePlayerListViewLogic : public AlliancePlayerListViewBase {
    void setView() override {
        on(g_signal_updateMemberList, [this] { updateView(); });
    }
    void updateView() override {
        const auto build = [](auto& member) { return create(AlliancePlayerListCell{member}); };
        asynLoadListView(view->ListView_liebiaorongqi, l_profile->alliance->getGuildMemberList(), build, {.columns = 2});
    }
};
LOGIC(AlliancePlayerListView)

class AlliancePlayerListCellLogic : public AlliancePlayerListCellBase {
    bool expels = false;  // a vice chairman decides nothing else

    // Needs at least one character; updateView returns early for a member without any.
    const RoleBrief& person() const { return arg.member.characters[0]; }

    void updateView() override {
        if (arg.member.characters.empty()) return;
        view->Image_touxiang->update(PlayerHead::of(person()));
        view->Node_Vip->setVisible(person().vipLevel > 0);
        view->Text_xingming->setString(person().name);
        view->Text_lv_num->setString(person().level);
        view->Text_zhanli_num->setString(person().firstAtk);
        view->Text_jinrigongxian_num->setString(arg.member.todayContribute);
        view->Text_lishigongxian_num->setString(arg.member.totalContribute);
        showOffice();
        showMerit();
        const int since = person().offlineTimestampSeconds;
        // An offline time of 0 means the member is online. A time above 0 shows the other text,
        // with how long he has been away.
        view->Text_zhuangtai1->setVisible(since == 0);
        view->Text_zhuangtai2->setVisible(since > 0);
        if (since > 0) view->Text_zhuangtai2->setString(Profile_Alliance::getOfflineTimeStr(since));

        // Set on each update together with the label, so the click does what the button says.
        expels = l_profile->alliance->getkPrivilege() == kGuildPrivilege::kViceChairman;
        // Shown just for members the player ranks above, so not on his own row or a superior's.
        view->Button_Guanli->setVisible(l_profile->alliance->isAbove(person().charId));
        l_lang->setString(view->Button_Guanli, expels ? "AlliancePlayerListCellLogic4" : "AlliancePlayerListCell_Button_Guanli");
    }
    void showOffice() {
        const int office = arg.member.privilege;
        // The text's key is made from the office's number, and other numbers under the same prefix
        // belong to different texts. An office outside the range is therefore hidden instead of
        // showing a wrong text.
        const bool isKnown = office >= kGuildPrivilege::kMember && office <= kGuildPrivilege::kChairman;
        view->Text_Zhiwei->setVisible(isKnown);
        if (isKnown) l_lang->setString(view->Text_Zhiwei, "AlliancePlayerListCellLogic" + std::to_string(office));
        view->Text_Zhiwei->setTextColor(kAllianceZhiWei(office));
    }
    void showMerit() {
        view->Text_gongji->setVisible(Profile_AllianceCity::isCityCampOpen());
        view->Text_gongjiNum->setVisible(Profile_AllianceCity::isCityCampOpen());
        view->Text_gongjiNum->setString(json2tableOrNull(arg.member.extraInfo)["merit"].toInt());
    }

    void onButton_GuanliClick() override {
        if (expels) return expel(person().charId, person().name);
        // The leader may have handed over his chair since the cell was drawn, so the click asks
        // the profile again.
        if (!l_profile->alliance->isGuildLeader()) return alert("AlliancePlayerListCellLogic5");
        open(Alliancezhuanrang{person().charId, person().name, arg.member.privilege});
    }

public:
    // While the question waits, the player may lose his office, or the other one may get a higher one.
    static void expel(int64_t charId, const std::string& name) {
        // Static, because the management window calls it too. The callback copies the id alone and
        // so needs neither the cell nor the window to be still there.
        open(Globalyesorno{.dis = l_lang->getText("AlliancePlayerListCellLogic7", {name}), .callback = [charId] {
                               // Closed before the test, so the window goes away whether or not
                               // the expulsion is sent.
                               close("Alliancezhuanrang");
                               if (!l_profile->alliance->isAbove(charId)) return alert("AlliancePlayerListCellLogic5");
                               send(CG_KICK_GUILD_MEMBER{charId});
                           }});
    }
};
LOGIC(AlliancePlayerListCell)

class AlliancezhuanrangLogic : public AlliancezhuanrangBase {
    // Judged by the office passed in on opening. A change of office closes the window, so the
    // value is not used beyond it.
    bool isVice() const { return arg.kPrivilege == kGuildPrivilege::kViceChairman; }

    void setView() override {
        on(GC_GUILD_PRIVILGE_CHANGE, [this] { close(); });
    }
    void updateView() override {
        view->Text_name->setString(arg.name);
        l_lang->setString(view->Button_renming, isVice() ? "AlliancePlayerListCellLogic3" : "Alliancezhuanrang_Button_renming");
    }

    void onButton_zhuanrangClick() override { appoint(kGuildPrivilege::kChairman, "AlliancezhuanrangLogic0"); }
    void onButton_renmingClick() override {
        constexpr int mostVices = 2;
        // Demoting comes before the count, since it frees a place. With one vice chairman a second
        // can be appointed; with two the player gets a message and the window closes.
        if (isVice()) return appoint(kGuildPrivilege::kMember, "AlliancezhuanrangLogic3");
        if (l_profile->alliance->getViceChairmanNum() < mostVices)
            return appoint(kGuildPrivilege::kViceChairman, "AlliancezhuanrangLogic1");
        alert("AlliancezhuanrangLogic4");
        close();
    }
    void onButton_7Click() override { AlliancePlayerListCellLogic::expel(arg.charId, arg.name); }

    void appoint(int office, const char* question) const {
        open(Globalyesorno{.dis = l_lang->getText(question, {arg.name}), .callback = [charId = arg.charId, office] {
                               // Stricter than expelling: the player must still be leader as well
                               // as rank above the other, since a vice chairman may not hand out
                               // offices.
                               if (!l_profile->alliance->isGuildLeader() || !l_profile->alliance->isAbove(charId))
                                   return alert("AlliancePlayerListCellLogic5");
                               send(CG_GRANT_GUILD_PRIVILGE{charId, static_cast<int8_t>(office)});
                           }});
    }
};
LOGIC(Alliancezhuanrang)
