#include "Item.ui.h"
#include "Npc.tables.h"
#include "RebelMain.ui.h"
#include "base/util/TimeUtil.h"
#include "brimvale/enum/kQualityFontColor3b.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "profile/Profile_Role.h"

class RebelArmyLogic : public RebelArmyBase {
    bool isThere() const { return arg.army.curHp > 0 && arg.army.escapeTimestamp > TimeUtil::getNowTimeStamp(); }

    void updateView() override {
        const auto& army = arg.army;
        view->Item_head->update({.isshowdetail = false, .icon = army.bodyIcon, .quality = army.quality});
        view->Text_name->setString(npc_NpcTemplateVO.getName(army.nameKey));
        view->Text_finder->setString(l_lang->getText("RebelArmyLogic0", {army.detectorName}));
        view->Bar_health->setPercent(army.hpMax > 0 ? 100 * static_cast<float>(army.curHp) / static_cast<float>(army.hpMax) : 0);
        view->Text_health->setString(GlobalFunc::getBigNumberDec(army.curHp) + " / " + GlobalFunc::getBigNumberDec(army.hpMax));
        showState();
    }
    void showState() {
        const bool isOwn = arg.army.detectorId == l_profile->role->getRoleUUID();
        view->Btn_attack->setVisible(isThere());
        view->Btn_share->setVisible(isThere() && isOwn && !arg.army.shared);
        if (isThere()) return TimeUtil::countdown(view->Text_time, arg.army.escapeTimestamp, [this] { showState(); });
        view->Text_time->setString(l_lang->getText(arg.army.curHp > 0 ? "RebelArmyLogic2" : "RebelArmyLogic1"));
    }

    void onBtn_shareClick() override {
        send(CG_SHARE_REBEL_ARMY{});
        rest(view->Btn_share, GC_SHARE_REBEL_ARMY_SECCESSED);
    }
    void onBtn_attackClick() override { open(RebelAttack{arg.army.detectorId}); }
};
LOGIC(RebelArmy)
