#include "FormationMain.ui.h"
#include "Hero.tables.h"
#include "Kingdom.tables.h"
#include "PeerlessAttributeScene.ui.h"
#include "Person.ui.h"
#include "Rewards.ui.h"
#include "Stars.ui.h"
#include "base/util/BigNumber.h"
#include "brimvale/enum/kActType.h"
#include "network/kingdom.h"
#include "profile/Profile_Activity.h"
#include "profile/Profile_Battle.h"

class PeerlessAttributeSceneLogic : public PeerlessAttributeSceneBase {
    void updateView() override {
        const auto& stages = kingdom_KingdomRaidTemplateVO;
        const std::string number = l_lang->getText("PeerlessAttributeSceneLogic0", {arg.stage});
        view->Title->setString(number);
        view->Image_banshenxiang->update(
            {hero_HeroTemplateVO.getBodyId(stages.getIcon(arg.stage)), stages.getName(arg.stage), stages.getPassLang(arg.stage)});
        view->Img_SBJL->setVisible(l_profile->activity->checkGMActRedWarn(kActType::KINGDOM_MULT_BONUS));
        const auto attack = [this](int star) { fight(star); };
        view->ProjectNode_jiandan->update({arg.stage, attack});
        view->ProjectNode_putong->update({arg.stage, attack});
        view->ProjectNode_kunnan->update({arg.stage, attack});
    }
    void fight(int star) {
        if (!l_profile->battle->expect()) return;
        send(CG_ATTACK_KINGDOM{arg.stage, static_cast<uint8_t>(star)});
        close();
    }
    void onButton_buzhenClick() override { open(FormationMain{}); }
};
LOGIC(PeerlessAttributeScene)

class PeerlessAttributeCell1Logic : public PeerlessAttributeCell1Base {
    int star() const { return ownName.back() - '0'; }

    void updateView() override {
        const auto& rewards = kingdom_KingdomBattleBonusTemplateVO;
        Items won = rewards.getBonusInfo1(star());
        for (const Item& second : Items(rewards.getBonusInfo2(star()))) won.push_back(second);
        view->Image_xingxing->update({static_cast<double>(star()), 3});
        const double power = kingdom_KingdomRaidTemplateVO.getBattlesNeedForce(arg.rid, star() - 1);
        view->Text_zhanlishu->setString(GlobalFunc::getBigNumberDec(static_cast<int64_t>(power)));
        view->Row_ziyuan->update({won});
    }
    void onButton_tiaozhanClick() override {
        if (arg.tapFunc) arg.tapFunc(star());
    }
};
LOGIC(PeerlessAttributeCell1)
