#include "Martial.tables.h"
#include "MartialSkillsinfo.ui.h"
#include "base/effect/EffectManager.h"
#include "base/util/Attribute.h"

class MartialSkillsItemLogic : public MartialSkillsItemBase {
    int ownLevel() const { return arg.key % 1000; }

    void updateView() override {
        view->Image_3->loadTexture(formatText("image/ui/Totem/%d.png", {martial_MartialAttributeTemplateVO.getIconId(arg.key)}));
        view->Image_3->setGray(ownLevel() > arg.level);
        view->Text_level->setString(ownLevel());
    }
    void effectAppear() override {
        view->Image_3->setGray(false);
        view->addChild(EffectManager("9").play(1, 8, true, [] {}).node.get())->setPosition(view->Image_3->getPosition());
    }
    void onImage_3Click() override { open(MartialSkillsCheck{arg.key}); }
};
LOGIC(MartialSkillsItem)

class MartialSkillsCheckLogic : public MartialSkillsCheckBase {
    void updateView() override {
        view->Text_1->setString(l_lang->getText("ActGMMainCellLogic1", {arg.key % 1000}));
        const auto added = CommonUtil::readKeys(martial_MartialAttributeTemplateVO.getCurrentLevelAttributeList(arg.key));
        if (added.empty()) return;
        view->Text_2->setString(added[0].name);
        view->Text_2_Copy->setString(added[0].valuestr());
    }
};
LOGIC(MartialSkillsCheck)
