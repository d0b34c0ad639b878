#include <algorithm>

#include "ArenaMain.ui.h"
#include "ArenaquickSet.ui.h"
#include "Globalbuyanduse.ui.h"
#include "Titlecell.ui.h"
#include "base/effect/EffectManager.h"
#include "base/theme/Palette.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/global/model/HeroView.h"
#include "brimvale/global/model/NumberLabel.h"
#include "profile/Profile_Common.h"
#include "profile/Profile_Role.h"

class ArenaMainPlayerLogic : public ArenaMainPlayerBase {
    void updateView() override {
        const ArenaChallenger& rival = arg.rankData;
        view->Txt_Rank->setString(rival.rank);
        view->Txt_Name->setString(rival.name);
        view->Txt_Name->setTextColor(rival.rank == arg.myRank ? palette::green : palette::white);
        view->Img_NameBg->setScale(std::min(1.f, 220 / view->Img_NameBg->getContentSize().width));  // long names stay in the card
        view->ProjectNode_5->update({rival.title});
        refill(view->Node_Power, createZhanliLabel(rival.firstAtk));
        view->Button_5ci->setVisible(arg.myRank < rival.rank &&
                                     l_profile->common->isGameFuncPreviewOpen(kGameFuncType::kArenaBattleFiveTime));
        view->Img_next->setVisible(arg.isNext);
        showFigure(rival.masterTempId);
        if (rival.rank <= 10) refill(view->Node_light, EffectManager("41").play(1, 8).node.get());
    }

    void showFigure(int hero) {
        auto* figure = refill(view->Panel_Hero, new HeroView(hero));
        figure->setPosition(85, 0);
        figure->setScale(-1, 1);  // he faces the player
    }

    void onPanel_HeroClick() override {
        if (arg.func) arg.func(arg.rankData.rank);
    }
    void onButton_5ciClick() override {
        if (!requireGameFunc(kGameFuncType::kArenaBattleFiveTime)) return;
        if (l_profile->role->getToken() < 2) {
            alert("ArenaMainPlayerLogic0");
            return open(Globalbuyanduse{});
        }
        open(ArenaquickSet{arg.myRank, arg.rankData.rank});
    }
};
LOGIC(ArenaMainPlayer)
