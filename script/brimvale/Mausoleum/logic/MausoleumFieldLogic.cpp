#include <cstdlib>

#include "MausoleumlLevel.ui.h"
#include "Tomb.tables.h"
#include "base/effect/EffectManager.h"
#include "brimvale/global/model/GlobalFunc.h"

class MausoleumFieldLogic : public MausoleumFieldBase {
    static constexpr int reward = 1001;  // a picture
    bool is(const char* key) const { return arg.cell.key == key; }

    void updateView() override {
        const bool isLocked = is("X"), isGuarded = is("N"), canBeLifted = is("1");
        if (!isLocked) showThing();
        if (!isLocked || isThing(arg.cell.value)) view->Image_box->setVisible(canBeLifted || isGuarded || is("*"));
        view->Image_box->loadTexture(canBeLifted ? "image/ui/common/row.png" : "image/ui/common/row_on.png");
        view->Image_suo->setVisible(isLocked);
        view->Npc->setVisible(isGuarded);
        if (isGuarded) view->Npc->update({std::atoi(arg.cell.value.c_str()), std::atoll(arg.cell.hp.c_str())});
        view->Panel_tap->setTouchEnabled(canBeLifted || isGuarded || isThing(isLocked ? arg.cell.value : arg.cell.key));
    }
    static bool isThing(const std::string& key) { return key == "M" || key == "K" || key == "I" || key == "J"; }

    void showThing() {
        const std::string picture = pictureOfThing();
        view->Image_thing->stopAllActions();
        view->Image_thing->setPosition(view->getContentSize().width / 2, view->getContentSize().height / 2);
        view->Image_thing->setOpacity(255);
        view->Image_thing->setVisible(!picture.empty());
        if (!picture.empty()) view->Image_thing->loadTexture(picture);
        const bool isWanted = is("K") || (is("I") && arg.cell.value == "2");
        if (isWanted) view->Image_thing->run(ui::forever(ui::sequence(ui::moveBy(1, {0, 10}), ui::moveBy(1, {0, -10}))));
        if (is("M") && arg.cell.value == "K") addGateEffect();
    }
    std::string pictureOfThing() const {
        if (is("K")) return "image/ui/Mausoleum/itemkey.png";
        if (is("M")) return "image/ui/Mausoleum/tiemmen.png";
        if (!is("I") && !is("J")) return "";
        const int icon = is("J") ? reward : static_cast<int>(tomb_TombRaiderMapItemTemplateVO.getIcon(std::atoi(arg.cell.value.c_str())));
        return formatText("image/ui/Mausoleum/%d.png", {icon});
    }
    void addGateEffect() { refill(view->Image_thing, EffectManager("12").play(1, 6).node.get())->setPosition(30, 30); }

    void flyTo(ui::Vec2 point) override {
        view->setLocalZOrder(1);
        view->Image_thing->stopAllActions();
        view->Image_thing->run(ui::sequence(ui::moveTo(0.5f, view->convertFromScreen(point)), ui::fadeOut(0.1f)));
    }
    void onPanel_tapClick() override {
        if (arg.tap) std::function(arg.tap)();
    }
};
LOGIC(MausoleumField)

class MausoleumNPCLogic : public MausoleumNPCBase {
    void updateView() override {
        const auto& people = tomb_TombRaiderMapNpcTemplateVO;
        view->Image_1->loadTexture(formatText("image/hero/halfbody/%d.png", {people.getHalfImage(arg.id)}));
        view->Text_64->setString(GlobalFunc::getBigNumberDec(people.getAttackForce(arg.id)));
        view->Text_64_Copy->setString(GlobalFunc::getBigNumberDec(arg.hp));
    }
};
LOGIC(MausoleumNPC)
