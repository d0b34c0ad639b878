#include "Item.ui.h"
#include "Plainsman_LevelInfo.ui.h"
#include "PlainsmantainView.ui.h"
#include "base/effect/EffectManager.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "profile/Profile_Fashion.h"
#include "profile/Profile_Luanshi.h"
#include "profile/Profile_Role.h"

class PlainsmanCityLogic : public PlainsmanCityBase {
    void updateView() override {
        const Profile_Role& role = *l_profile->role;
        for (int mark = 0; mark < view->Image_mark.size(); ++mark) view->Image_mark[mark]->setVisible(arg.hp > mark);
        view->Text_43->setString(role.getName());
        view->Text_34num->setString(GlobalFunc::getBigNumberDec(role.getBattlePower()));
        view->Image_onhero->update(
            {.isshowdetail = false, .icon = l_profile->fashion->getFashionHeadIconId(role.getPlayerId()), .quality = role.getQuality()});
        view->Image_onhero->itemimg->setGray(arg.hp == 0);
    }

    // It is struck; then its new state is asked for.
    void setEffect() override {
        const auto blow = EffectManager("27").play(1, 8, true, [] { send(CG_LUANSHI_OPEN_PANEL{}); });
        view->Image_onhero->addChild(blow.node.get(), 100)->setPosition(49, 49);
    }
};
LOGIC(PlainsmanCity)

class PlainsmanenemyCityLogic : public PlainsmanenemyCityBase {
    bool isHeld() const { return arg.entry.luanshiPlayer.icon; }

    void updateView() override {
        view->Node_on->setVisible(isHeld());
        if (!isHeld()) return;
        const LuanshiPlayer& enemy = arg.entry.luanshiPlayer;
        view->Image_onhero->update(
            {.isshowdetail = false, .callback = [this] { onImage_city1Click(); }, .icon = enemy.icon, .quality = enemy.quality});
        view->Text_43->setString(enemy.name);
        view->Text_34num->setString(GlobalFunc::getBigNumberDec(enemy.firstAtk));
    }
    void onImage_city1Click() override {
        if (!isHeld()) return;
        if (l_profile->luanshi->getLuanShiPanelData().hp <= 0) return alert("PlainsmanenemyCityLogic0");
        open(Plainsman_LevelInfo{arg.entry});
    }
};
LOGIC(PlainsmanenemyCity)
