#include "ArenaMain.ui.h"
#include "Hero.tables.h"
#include "Titlecell.ui.h"
#include "base/theme/Palette.h"
#include "brimvale/global/model/HeroView.h"
#include "brimvale/global/model/NumberLabel.h"

class ArenaMainPlayerLogic : public ArenaMainPlayerBase {
    void updateView() override {
        const ArenaChallenger& rival = arg.rankData;
        view->Txt_Rank->setString(rival.rank);
        view->Txt_Name->setString(rival.name);
        view->Txt_Name->setTextColor(rival.rank == arg.myRank ? palette::green : palette::white);
        view->ProjectNode_5->update({rival.title});
        refill(view->Node_Power, createZhanliLabel(rival.firstAtk));
        showFigure(rival.masterTempId);
    }

    void showFigure(int hero) {
        const auto& heroes = hero_HeroTemplateVO;
        auto* figure = new HeroView(heroes.getRideModelId(hero), heroes.getBattleBodyId(hero));
        refill(view->Panel_Hero, figure)->setPosition(85, 0);
        figure->setScale(-1, 1);  // he faces the player
    }

    void onPanel_HeroClick() override {
        if (arg.func) arg.func(arg.rankData.rank);
    }
};
LOGIC(ArenaMainPlayer)
