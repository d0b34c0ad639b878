#include "Item.ui.h"
#include "LineUp.ui.h"
#include "Npc.tables.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "engine/platform/Log.h"

class LineUpLogic : public LineUpBase {
    int chosen = 0;  // place, from 0

    void updateView() override {
        const int count = static_cast<int>(arg.rivals.size());
        for (int i = 0; i < view->Rival_.size(); ++i) {
            view->Rival_[i]->setVisible(i < count);
            if (i >= count) continue;
            arg.rivals[i].choose = [this, i] { choose(i); };
            view->Rival_[i]->update(arg.rivals[i]);
        }
        view->Text_note->setString(arg.note);
        const auto canFight = [this](int place) { return !arg.rivals[place].isBeaten; };
        for (int i = 0; i < count && !canFight(chosen % count); ++i) ++chosen;  // on to the next one
        if (count > 0) choose(chosen % count);
    }
    void choose(int place) {
        chosen = place;
        for (int i = 0; i < view->Rival_.size(); ++i) view->Rival_[i]->logic->mark(i == chosen);
        const auto& rival = arg.rivals[chosen];
        view->Text_name->setString(rival.name);
        view->Text_power->setString(rival.power.empty() ? arg.power : rival.power);
        for (int i = 0; i < view->Head_.size(); ++i) {
            const double enemy = npc_NpcPackageTemplateVO.getNpcs(rival.army, i);
            view->Head_[i]->setVisible(enemy != 0);
            view->Head_[i]->update({.isshowdetail = false,
                                    .icon = static_cast<int>(npc_NpcTemplateVO.getIcon(enemy)),
                                    .quality = static_cast<int>(npc_NpcTemplateVO.getQuality(enemy))});
        }
    }
    void onBtn_fightClick() override {
        if (arg.fight) arg.fight(chosen + 1);
    }
};
LOGIC(LineUp)

class RivalLogic : public RivalBase {
    void updateView() override {
        view->Img_body->loadTexture(formatText("image/hero/halfbody/%d.png", {arg.bust}));
        view->Img_body->setGray(arg.isBeaten);
        view->Img_beaten->setVisible(arg.isBeaten);
        view->Text_name->setString(arg.name);
        view->Image_card->setTouchEnabled(!arg.isBeaten);
    }
    void mark(bool isChosen) override { GlobalFunc::markRow(view->Image_card, isChosen); }
    void onImage_cardClick() override {
        if (arg.choose) arg.choose();
    }
};
LOGIC(Rival)
