#include "GlobalTalk.ui.h"
#include "Hero.tables.h"
#include "Kingdom.tables.h"
#include "PeerlessAttributeScene.ui.h"
#include "PeerlessMainScene.ui.h"
#include "Stars.ui.h"
#include "base/effect/EffectManager.h"
#include "base/widget/DarkNode.h"
#include "brimvale/Peerless/model/ChapterBox.h"
#include "brimvale/global/model/HeroView.h"
#include "mvc/instance/model/cfg2profile/FuncCfg.h"
#include "profile/Profile_Kingdom.h"

class PeerlessMainSceneCellLogic : public PeerlessMainSceneCellBase {
    int64_t thisRaidLevel = 0, toFightLevel = 0;
    int preStatus = -1;  // none yet
    ui::Weak<ui::Node> talk;

    void setView() override {
        on(g_signal_ON_DATE_UPDATE_KINGDOM_VIEW, [this] { updateView(); });
    }

    void updateView() override {
        const auto& run = *l_profile->kingdom;
        const int status = run.getInfo().status;
        if (status > Profile_Kingdom::CHOICE || run.getToFightLevel() > Profile_Kingdom::getMaxLevel()) return;
        toFightLevel = run.getToFightLevel();
        thisRaidLevel = (toFightLevel - 1) / ChapterBox::stages * ChapterBox::stages + arg.raidPositionIdx;
        showStage();
        showTalk();
        if (preStatus == Profile_Kingdom::CHOICE && status == Profile_Kingdom::FIGHT)
            view->Panel_hero->addChild(EffectManager("24").play(1, 9, true).node.get(), 100)->setPosition(100, 90);
        preStatus = status;
    }

    void showStage() {
        const bool isPassed = thisRaidLevel < toFightLevel;
        view->Panel_hero->setVisible(!isPassed);
        view->Node_Pass->setVisible(isPassed);
        view->Text_npcname->setString(kingdom_KingdomRaidTemplateVO.getName(thisRaidLevel));
        view->Text_num->setString(l_lang->getText("PeerlessAttributeSceneLogic0", {thisRaidLevel}));
        if (isPassed) return view->Node_stars->update({static_cast<double>(l_profile->kingdom->getRaidStar(thisRaidLevel)), 3});
        auto* hero = refill(view->Panel_hero, new HeroView(static_cast<int>(kingdom_KingdomRaidTemplateVO.getIcon(thisRaidLevel))));
        hero->setPosition(100, 0);
        darkNode2(hero, thisRaidLevel != toFightLevel);
    }

    // Who is next says something from time to time.
    void showTalk() {
        removeNode(talk);
        refill(view->Node_light, new ui::Node);
        if (thisRaidLevel == toFightLevel) refill(view->Node_light, EffectManager("27").play(1, 8).node.get());
        say();
    }
    void say() {
        if (thisRaidLevel != toFightLevel) return;  // he has been beaten meanwhile
        const std::string words = FuncCfg::getLangStrFromTalk(1, static_cast<int>(thisRaidLevel));
        auto* bubble = create(GlobalTalk{words, [this] {
                                             after(10, [this] {
                                                 removeNode(talk);
                                                 say();
                                             });
                                         }});
        view->addChild(bubble, 100)->setPosition(110, 280);
        talk = bubble;
    }

    void onPanel_heroClick() override {
        if (thisRaidLevel != toFightLevel) return alert("PeerlessMainSceneCellLogic0");
        open(PeerlessAttributeScene{static_cast<int>(toFightLevel)});
    }
};
LOGIC(PeerlessMainSceneCell)
