#include "MausoleumFriend.ui.h"
#include "MausoleumMain.ui.h"
#include "MausoleumMainView.ui.h"
#include "MausoleumlLevel.ui.h"
#include "Tomb.tables.h"
#include "brimvale/Mausoleum/model/TombFloors.h"
#include "brimvale/enum/kQualityFontColor3b.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "brimvale/global/model/ServerLabel.h"
#include "engine/platform/Log.h"
#include "mvc/instance/command/Command.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_Fashion.h"
#include "profile/Profile_Friend.h"
#include "profile/Profile_Hero.h"
#include "profile/Profile_Role.h"
#include "profile/Profile_Tomb.h"

class MausoleumMainLogic : public MausoleumMainBase {
    Profile_Tomb& tomb = *l_profile->tomb;
    int ceng = 0;           // the chosen floor
    bool ready = false;     // the guest is
    int64_t partnerId = 0;  // whom the host knows of
    bool isInTeam = true;

    void setView() override {
        tomb.setTombPattern(false);
        on(g_signal_UPDATE_STAGE_DATA, [this] { updateTeamerData(); });
        on(GC_TOMB_RAIDER_GUEST_READY, [this](auto& answer) { isReady(answer.ready); });
        on(g_signal_battle_begin_open, [] { battleBegin(); });
        on(GC_TOMB_RAIDER_CHOOSE_STOREY, [](auto& choice) { alert(l_lang->getText("MausoleumMainLogic0", {choice.storey})); });
        on({GC_TOMB_RAIDER_REMOVE_STAGE, GC_TOMB_RAIDER_BACKSPACE}, [this] { removeTeamer(); });
        on(g_signal_update_MausoLevel_MainView, [this](auto& result) { initLeftList(result.win ? 0 : result.storey); });
        on(g_signal_Daily_Data_Info, [this] { initAttackTimes(); });
    }

    void updateView() override {
        view->Text_211->setString(tomb_TombChapterTemplateVO.getChapterName(arg.id));
        view->ListView_1->setVisible(arg.leader);
        view->Node_single->setVisible(arg.leader);
        view->Image_956->setVisible(arg.leader);
        view->Button_31->setVisible(!arg.leader);
        initAttackTimes();
        initLeftList();
        if (arg.leader) welcome({});  // until the server tells of somebody
        showTeam();
        assemble();
    }
    void assemble() {
        if (arg.leader) send(CG_TOMB_RAIDER_ASSEMBLE_PLATFORM{arg.id, static_cast<int16_t>(TombFloors::next(arg.id))});
    }
    void initAttackTimes() { view->Text_resttime_number->setString(l_profile->character->getGumuChallengeTimes()); }

    // The next floor is marked, or the one that was just lost.
    void initLeftList(int lost = 0) {
        ceng = lost ? lost : TombFloors::next(arg.id);
        const int won = lost ? lost - 1 : TombFloors::cleared(arg.id);
        const auto build = [this, won](int floor) {
            return create(MausoleumMainlistcell{floor, won, arg.id, [this](int chosen) { choose(chosen); }});
        };
        const auto showMarked = [this, won] {
            view->ListView_1->jumpToItem(static_cast<size_t>(std::min(won + 1, TombFloors::count(arg.id)) - 1));
        };
        asynLoadListView(view->ListView_1, TombFloors::keysOf(arg.id), build, {.onDone = showMarked});
    }
    void choose(int floor) {
        ceng = floor;
        send(CG_TOMB_RAIDER_CHOOSE_STOREY{arg.id, floor});
    }

    // Who is there

    void updateTeamerData() {
        if (arg.leader) welcome(tomb.getTeamerData());
        showTeam();
    }
    void welcome(const TombRaiderEntry& partner) {
        const bool isThere = partner.raiderId != 0;
        tomb.setTombState(isThere);
        if (std::exchange(partnerId, partner.raiderId) != partner.raiderId) ready = partner.ready;
        if (!isThere) return;
        tomb.setTombPattern(false);  // he may have been asked before the host chose to go alone
        view->CheckBox_11->setSelected(false);
    }
    void showTeam() {
        const bool hasPartner = tomb.getTombState(), canInvite = arg.leader && !tomb.getTombPattern();
        const TombRaiderEntry& other = tomb.getTeamerData();
        if (arg.leader) {
            view->Place_host->update({self()});
            view->Place_partner->update({hasPartner ? other : TombRaiderEntry{}, other.npc || ready});
        } else {
            view->Place_host->update({other});
            view->Place_partner->update({tomb.getSelfData(), ready});
        }
        view->Place_partner->setVisible(!arg.leader || !tomb.getTombPattern());
        view->Image_733->setVisible(canInvite);
        view->Image_842->setVisible(canInvite && !hasPartner);
        view->Button_21->setVisible(arg.leader && hasPartner);
    }
    TombRaiderEntry self() const {
        const auto& role = *l_profile->role;
        TombRaiderEntry self = tomb.getSelfData();
        self.raiderId = role.getRoleUUID();
        self.name = role.getName();
        self.quality = role.getQuality();
        self.battleForce = role.getBattlePower();
        self.icon = Profile_Fashion::getFashionBodyIconId(l_profile->hero->getLeaderHero().heroTempID);
        return self;
    }

    void isReady(bool is) {
        ready = is;
        view->Button_31->setString(l_lang->getText(is ? "AllianceListCellLogic2" : "BreachReadyLogic0"));
        view->Place_partner->Image_1771->setVisible(is);
    }
    // A host stays: he is told so when his partner has gone, and may still be told that he has left his team before.
    void removeTeamer() {
        if (!arg.leader) return beRemoved();
        welcome({});
        showTeam();
    }

    void onButton_31Click() override { send(CG_TOMB_RAIDER_GUEST_READY{tomb.getTeamerData().raiderId, !ready}); }
    void onButton_21Click() override { send(CG_TOMB_RAIDER_REMOVE_STAGE{tomb.getTeamerData().raiderId}); }
    void onImage_842Click() override {
        l_profile->friend_->requestFriendList([] { open(MausoleumFriend{l_profile->friend_->getFriendList()}); });
    }
    void onImage_733Click() override {
        if (tomb.getTombState()) return alert("MausoleumMainLogic1");
        send(CG_TOMB_RAIDER_INVENT_QUICK{});
        rest(view->Image_733, GC_TOMB_RAIDER_INVENT_SUCCESS);
    }
    void onCheckBox_11Click() override {
        if (tomb.getTombState()) {
            view->CheckBox_11->setSelected(false);
            return alert("MausoleumMainLogic6");
        }
        tomb.setTombPattern(view->CheckBox_11->isSelected());
        showTeam();
    }

    // The raid

    void onImage_956Click() override {
        if (!tomb.getTombState()) {
            if (!tomb.getTombPattern()) return alert("MausoleumMainLogic5");
            return send(CG_TOMB_RAIDER_BEGIN{true});
        }
        const TombRaiderEntry& partner = tomb.getTeamerData();
        if (!partner.npc && !ready) return alert("MausoleumMainLogic4");
        const int reach = reachOf(partner);
        if (reach + 1 < ceng) return alert(l_lang->getText("MausoleumMainLogic2", {reach, reach + 1}));
        send(CG_TOMB_RAIDER_BEGIN{false});
    }
    int reachOf(const TombRaiderEntry& partner) const {
        if (arg.id < partner.maxTombId) return TombFloors::count(arg.id);
        return partner.npc ? ceng : partner.maxStorey;
    }

    static void battleBegin() {
        SignalListener::close("BS_tomb_MianView");  // of the floor before
        open(MausoleumlLevel{});
    }

    void onButton_20Click() override {
        help({"MausoleumMainViewLogic0", "MausoleumMainViewLogic1", "MausoleumMainViewLogic2", "MausoleumMainViewLogic3",
              "MausoleumMainViewLogic4", "MausoleumMainViewLogic5"});
    }
    void onProjectNode_2Click() override { close(); }

    void beRemoved() {
        isInTeam = false;
        close();
    }
    void destoryModule() override {  // however the player goes out; a floor that begins has its own way back
        if (isInTeam && !l_command->isOpen({"MausoleumlLevel"})) tomb.exitTeam();
    }
};
LOGIC(MausoleumMain)

class MausoleumPlaceLogic : public MausoleumPlaceBase {
    void updateView() override {
        const TombRaiderEntry& raider = arg.raider;
        const bool isThere = raider.raiderId != 0;
        view->Image_37->setVisible(!isThere);
        view->Card_raider->setVisible(isThere);
        view->Text_635->setVisible(isThere);
        view->Image_1771->setVisible(isThere && arg.isReady);
        if (!isThere) return;
        view->Img_body->loadTexture(formatText("image/hero/halfbody/%d.png", {raider.icon}));
        view->Text_name->setString(raider.name);
        view->Text_name->setTextColor(kQualityFontColor3b(raider.quality));
        view->Text_number->setString(GlobalFunc::getBigNumberDec(raider.battleForce));
        showServerName(view->Text_635, raider.serverId);
    }
};
LOGIC(MausoleumPlace)
