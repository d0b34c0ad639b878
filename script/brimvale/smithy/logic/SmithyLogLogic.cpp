#include "CounsellorListNone.ui.h"
#include "Item.ui.h"
#include "Smithy.tables.h"
#include "SmithyMap.ui.h"
#include "brimvale/friend/model/PlayerHead.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_Gong.h"

class SmithyLogLogic : public SmithyLogBase {
    void setView() override {
        on(GC_BLACKSMITH_RECORD, [this](auto& attacks) {
            view->Node_none->setVisible(attacks.records.empty());
            asynLoadListView(view->List_attacks, attacks.records, [](auto& attack) { return create(SmithyAttack{attack}); });
        });
        on(GC_BLACKSMITH_SEARCH, [](auto& found) { found.cityId ? open(SmithyCity{found.cityId}) : alert("SmithyAttackLogic1"); });
    }
    void requestMsg() override { send(CG_BLACKSMITH_RECORD{}); }
};
LOGIC(SmithyLog)

class SmithyAttackLogic : public SmithyAttackBase {
    void updateView() override {
        const int town = static_cast<int>(smithy_SmithCityTemplateVO.getQuality(arg.attack.cityId));
        view->Img_head->update(PlayerHead::of(arg.attack.character));
        view->Text_name->setString(arg.attack.character.name);
        view->Text_what->setString(l_lang->getText("SmithyAttackLogic0", {Profile_Gong::getCityNameByQuality(town)}));
        view->Button_find->setVisible(!arg.attack.revenge);
    }
    void onButton_findClick() override {
        send(CG_BLACKSMITH_SEARCH{arg.attack.character.charId});
        rest(view->Button_find, GC_BLACKSMITH_SEARCH);
    }
};
LOGIC(SmithyAttack)
