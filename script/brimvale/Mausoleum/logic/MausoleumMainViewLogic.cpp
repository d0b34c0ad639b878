#include "MausoleumMailList.ui.h"
#include "MausoleumMain.ui.h"
#include "MausoleumMainView.ui.h"
#include "MausoleumlLevel.ui.h"
#include "Rewards.ui.h"
#include "Tomb.tables.h"
#include "brimvale/Mausoleum/model/TombFloors.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "brimvale/global/model/Locked.h"
#include "mvc/instance/command/Command.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_Tomb.h"

class MausoleumMainViewLogic : public MausoleumMainViewBase {
    void requestMsg() override { send(CG_TOMB_RAIDER_OPEN{}); }
    void setView() override {
        on(g_signal_tomb_data_back, [this] { dataBack(); });
        on(g_signal_battle_begin_open, [] { battleBegin(); });
        on(g_signal_Daily_Data_Info, [this] { initAttackTimes(); });
        dot(view->Button_24, [] { return l_profile->tomb->getIsInvite(); });
    }
    void updateView() override { initAttackTimes(); }

    void dataBack() {
        asynLoadListView(view->ListView_1, tomb_TombChapterTemplateVO.getKeyList(),
                         [](auto tomb) { return create(MausoleumMainViewcell{static_cast<int>(tomb)}); });
    }
    void initAttackTimes() { view->Text_resttime_bumber->setString(l_profile->character->getGumuChallengeTimes()); }

    static void battleBegin() {
        const bool lobbyOpensIt = l_command->isOpen({"MausoleumMain"});
        if (!lobbyOpensIt) open(MausoleumlLevel{});
    }

    void onButton_23Click() override {
        help({"MausoleumMainViewLogic0", "MausoleumMainViewLogic1", "MausoleumMainViewLogic2", "MausoleumMainViewLogic3",
              "MausoleumMainViewLogic4", "MausoleumMainViewLogic5"});
    }
    void onButton_24Click() override {
        l_profile->tomb->setInvite(false);
        open(MausoleumMailList{});
    }
};
LOGIC(MausoleumMainView)

class MausoleumMainViewcellLogic : public MausoleumMainViewcellBase {
    void setView() override {
        dot(view->Image_FrameBg,
            [this] { return l_profile->tomb->warFunc() && TombFloors::isOpen(arg.id) && !TombFloors::isOpen(arg.id + 1); });
    }
    void updateView() override {
        const int tomb = arg.id, cleared = TombFloors::cleared(tomb);
        const bool isOpen = TombFloors::isOpen(tomb);
        const auto& tombs = tomb_TombChapterTemplateVO;
        view->Text_17->setString(tombs.getChapterName(tomb));
        view->Img_FunBg->loadTexture(formatText("image/hero/halfbody/%d.png", {tombs.getIcon(tomb)}));
        showLocked(*view->Img_FunBg, !isOpen);
        view->Text_81->setString(l_lang->getText("MausoleumMainViewcellLogic1", {cleared, TombFloors::count(tomb)}));
        if (cleared) view->Row_daily->update({tomb_TombRaiderBonusTemplateVO.getDailyBonus(TombFloors::keyOf(tomb, cleared))});
        view->Row_daily->setVisible(cleared > 0);
        view->Text_82->setVisible(cleared > 0);
        view->Node_won->setVisible(isOpen);
        view->Node_Lock->setVisible(!isOpen);
        if (!isOpen) view->Text_42->setString(l_lang->getText("AR_LevelCityLogic0", {tombs.getChapterName(tomb - 1)}));
    }

    void onImage_FrameBgClick() override {
        if (l_profile->character->getGumuChallengeTimes() <= 0) return alert("PeerlessEliteMainLogic0");
        if (TombFloors::isOpen(arg.id)) open(MausoleumMain{true, arg.id});
    }
};
LOGIC(MausoleumMainViewcell)

class MausoleumMainlistcellLogic : public MausoleumMainlistcellBase {
    int floor() const { return arg.id - TombFloors::keyOf(arg.index, 0); }

    void setView() override {
        on(g_signal_update_ceng, [this](int chosen) { mark(chosen == floor()); });
    }
    void updateView() override {
        const bool canBeChosen = floor() <= TombFloors::cleared(arg.index) + 1;
        view->Text_floor->setString(l_lang->getText("MausoleumMainViewcellLogic0", {floor()}));
        view->Text_floor->setOpacity(canBeChosen ? 255 : 110);
        view->Button_16->setTouchEnabled(canBeChosen);
        mark(floor() == std::min(arg.ceng + 1, TombFloors::count(arg.index)));
    }
    void mark(bool isChosen) { GlobalFunc::markRow(view->Button_16, isChosen); }

    void onButton_16Click() override {
        emit(g_signal_update_ceng, floor());
        if (arg.callBack) std::function(arg.callBack)(floor());
    }
};
LOGIC(MausoleumMainlistcell)
