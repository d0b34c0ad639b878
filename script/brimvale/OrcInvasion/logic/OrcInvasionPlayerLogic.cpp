#include "Hero.tables.h"
#include "OrcInvasionMainView.ui.h"
#include "Person.ui.h"
#include "base/util/Records.h"
#include "base/util/TimeUtil.h"
#include "brimvale/global/model/ServerLabel.h"
#include "profile/Profile_Battle.h"
#include "profile/Profile_Invasion.h"
#include "profile/Profile_Role.h"

class OrcInvasionPlayerLogic : public OrcInvasionPlayerBase {
    using Holder = GCInvasionGetPositionMessage::PositionMsgBean;
    Profile_Invasion& invasion = *l_profile->invasion;

    const Holder* holder() const { return findBy(invasion.getInvasionData().positionMsgBean, &Holder::positionIndex, arg.place); }

    void setView() override {
        dot(view->Image_53, [this] { return invasion.canAttack(); });
        dot(view->Panel_Hero, [this] { return invasion.canAttack() && !view->Image_safe->isVisible(); });
    }
    void updateView() override {
        const Holder* held = holder();
        view->Node_1->setVisible(held);
        view->Image_53->setVisible(!held);
        view->Text_free->setVisible(invasion.getIsOpen());
        view->Image_safe->setVisible(false);
        if (!held) return;
        const int quality = hero_HeroTemplateVO.getHeroQuality(held->charIcon);
        view->Panel_Hero->update({held->charIcon, quality, held->charName, held->charAtk});
        showServerName(view->Text_qufu, held->serverId);
        view->Text_tongmeng->setString(held->guildName);
        showSafety(held->upPosition / 1000 + 30);
    }
    void showSafety(int64_t end) {
        view->Text_winnum_Copy->stopAllActions();
        if (end <= TimeUtil::getNowTimeStamp()) return;
        view->Image_safe->setVisible(true);
        TimeUtil::countdown(view->Text_winnum_Copy, end, [this] { view->Image_safe->setVisible(false); });
    }

    // The server decides about those who are safe.
    bool canGoThere() {
        if (!invasion.getIsOpen()) return alert("CommonUtil53"), false;
        if (holder() && holder()->charId == l_profile->role->getRoleUUID()) return false;
        if (invasion.getRoleState()) return alert("OrcInvasionPlayerLogic0"), false;
        return true;
    }
    void onPanel_HeroClick() override {
        if (!canGoThere()) return;
        if (const int rest = invasion.getCDtime(); rest > 0) return alert(l_lang->getText("OrcInvasionPlayerLogic1", {rest}));
        if (l_profile->battle->expect(holder() ? holder()->charName : "")) send(CG_INVASION_BEGIN_BATTLE{arg.place});
    }
    void onImage_53Click() override {
        if (!canGoThere()) return;
        invasion.setCDtime(0);
        send(CG_INVASION_BEGIN_BATTLE{arg.place});
    }
};
LOGIC(OrcInvasionPlayer)
