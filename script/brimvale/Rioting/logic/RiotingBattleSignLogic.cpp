#include "CShopMainView.ui.h"
#include "RiotingBattleSign.ui.h"
#include "Riotinglist.ui.h"
#include "brimvale/enum/kShopType.h"
#include "engine/platform/Log.h"
#include "network/LongText.h"
#include "profile/Profile_Alliance.h"
#include "profile/Profile_MixBattle.h"
#include "profile/Profile_Role.h"

class RiotingBattleSignLogic : public RiotingBattleSignBase {
    const int phase = l_profile->mixBattle->getActionStatus();

    static bool isOfficer() { return l_profile->alliance->getkPrivilegeByCharacterId(l_profile->role->getRoleUUID()).value_or(0) >= 1; }
    static const GCCrossBigRangeBattlePanelMessage& panel() { return l_profile->mixBattle->getPanelData(); }

    void setView() override {
        on(g_signal_big_battle_panel_data, [this] { initPanel(); });
        on(GC_CROSS_BIG_RANGE_BATTLE_STATUS, [this] {
            if (panel().status != phase) close();  // the gate leads to the next one
        });
        constexpr int firstRule = 3;
        for (int rule = 0; rule < view->Text_rule.size(); ++rule)
            l_lang->setString(view->Text_rule[rule], formatText("RiotingBattleSignLogic%d", {firstRule + rule}));
    }
    void updateView() override { initPanel(); }

    void initPanel() {
        const bool isSigned = panel().signStatus == 1, canSign = isOfficer() && !isSigned;
        view->CheckBox_1->setSelected(panel().autoEnterStatus == 1);
        view->CheckBox_1->setVisible(canSign);
        view->Text_149->setVisible(canSign);
        view->Button_sign->setEnabled(canSign);
        l_lang->setString(view->Button_sign, isSigned  ? "AllianceBattleSignLogic0"
                                             : canSign ? "AllianceBattleSignLogic1"
                                                       : "RiotingBattleSignLogic1");
    }

    void signUp(bool always) {
        if (!isOfficer()) {
            initPanel();
            return alert("RiotingBattleSignLogic2");
        }
        send(CG_CROSS_BIG_RANGE_BATTLE_ENTER{always, textToLong(l_profile->role->getGuildId()).value_or(0)});
        after(0.3f, [] { send(CG_CROSS_BIG_RANGE_BATTLE_PANEL{}); });
    }
    void onButton_signClick() override { signUp(false); }
    void onCheckBox_1Click() override {
        if (view->CheckBox_1->isSelected()) signUp(true);
    }
    void onButton_viewClick() override { open(Riotinglist{}); }
    void onButton_31Click() override { open(CShopMainView{kShopType::kRiotingShop}); }
};
LOGIC(RiotingBattleSign)
