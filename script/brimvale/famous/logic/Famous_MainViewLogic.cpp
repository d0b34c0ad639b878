#include <algorithm>

#include "Famous.tables.h"
#include "Famous_MainView.ui.h"
#include "GL_StarBox.ui.h"
#include "GlobalTalk.ui.h"
#include "Price.ui.h"
#include "Rewards.ui.h"
#include "brimvale/Peerless/model/PeerlessBgView.h"
#include "brimvale/global/model/HeroView.h"
#include "brimvale/global/model/Payment.h"
#include "network/battle.h"
#include "network/campaign.h"
#include "network/system.h"
#include "profile/Profile_Battle.h"
#include "profile/Profile_Camp.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_Famous.h"

static Items costOf(int stage) {
    constexpr int food = 4;  // the currency
    return {TagEnum::CURRENCY, food, famous_FamousRaidTemplateVO.getCostFood(stage)};
}

class Famous_MainViewLogic : public Famous_MainViewBase {
    Profile_Famous& famous = *l_profile->famous;
    int chapter = 0;

    void setView() override {
        view->addChild(new PeerlessBgView("1001"), -1);
        on({GC_FAMOUS_RAID_DATA, GC_FAMOUS_CHAPTER_INFO, GC_FAMOUS_RAID_INFO, GC_DAILY_DATA_INFO}, [this] { updateView(); });
        dot(view->Btn_box, [this] { return famous.checkHasBonusByBid(chapter); });
    }
    // The server may know more chapters than this client.
    int last() const { return std::clamp(famous.getChaptersLenth(), 1, static_cast<int>(Profile_Famous::getChapters().size())); }

    void updateView() override {
        if (chapter == 0) chapter = last();
        const auto& chapters = famous_FamousRaidChapterTemplateVO;
        const auto stages = Profile_Famous::getSubChapterById(chapter);
        for (int place = 0; place < view->Node_stage.size(); ++place) {
            const bool isThere = place < std::ssize(stages);
            view->Node_stage[place]->setVisible(isThere);
            if (isThere) view->Node_stage[place]->update({chapter, stages[place]});
        }
        view->Title->setString(chapters.getFameName(chapter));
        view->Text_desc->setString(chapters.getDesc(chapter));
        view->Text_left->setString(l_profile->character->getMingjiangTime());
        if (!stages.empty()) view->Node_cost->update({costOf(stages.front())});
        view->Btn_left->setVisible(chapter > 1);
        view->Btn_right->setVisible(chapter < last());
    }
    void turn(int step) {
        chapter += step;
        updateView();
    }
    void onBtn_leftClick() override { turn(-1); }
    void onBtn_rightClick() override { turn(1); }

    void onBtn_boxClick() override {
        const int box = static_cast<int>(famous_FamousRaidChapterTemplateVO.getPassBox(chapter));
        const auto state = static_cast<BoxState>(famous.checkChapterGiftState(chapter));
        open(GL_StarBox{Profile_Camp::getDropGroupItemListInfo(box), state, [chapter = chapter] { send(CG_GET_RAID_BOX_BONUS{chapter}); }});
    }
    void onBtn_helpClick() override { help({"Famous_MainViewLogic0", "Famous_MainViewLogic1", "Famous_MainViewLogic2"}); }
};
LOGIC(Famous_MainView)

class FamousStageLogic : public FamousStageBase {
    int status() const {
        const auto* stage = l_profile->famous->getSubChapterStateDataById(arg.chapter, arg.stage);
        return stage ? stage->status : StageProgress::LOCKED;
    }

    void updateView() override {
        const auto& stages = famous_FamousRaidTemplateVO;
        auto* hero = refill(view->Panel_hero, new HeroView(static_cast<int>(stages.getModelId(arg.stage))));
        hero->setScale(0.8f);
        hero->setPosition(105, 0);
        hero->setOpacity(status() == StageProgress::LOCKED ? 140 : 255);
        view->Img_pass->setVisible(status() == StageProgress::PASSED);
        view->Text_name->setString(stages.getName(arg.stage));
        view->Row_rewards->update({rewards()});
        dot(view->Img_plate, [this] { return status() != StageProgress::LOCKED && l_profile->character->getMingjiangTime() > 0; });
        view->Node_talk->removeAllChildren();
        if (status() == StageProgress::OPEN) view->Node_talk->addChild(create(GlobalTalk{Profile_Famous::getRaidTalkContent(arg.stage)}));
    }
    Items rewards() const {
        Items all = famous_FamousRaidTemplateVO.getRegiestBonusList(arg.stage);
        for (const auto& gift : Profile_Famous::getNormalGifts(arg.stage))
            all.push_back({.type = gift.type, .id = gift.id, .rangeCount = formatText("%d-%d", {gift.low, gift.high})});
        return all;
    }

    void onPanel_heroClick() override {
        if (status() == StageProgress::LOCKED) return alert("Famous_MainViewLogic3");
        if (l_profile->character->getMingjiangTime() <= 0) return alert("Famous_MainViewLogic4");
        pay(costOf(arg.stage), GC_BATTLE_VS_INFO, [stage = arg.stage] {
            if (l_profile->battle->expect()) send(CG_ATTACK_FAMOUS_RAID{stage});
        });
    }
};
LOGIC(FamousStage)
