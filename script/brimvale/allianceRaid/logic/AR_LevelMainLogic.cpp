#include <algorithm>

#include "AR_LevelBoxList.ui.h"
#include "AR_LevelMain.ui.h"
#include "AR_LevelReward.ui.h"
#include "AR_Main.ui.h"
#include "GlobalHelp.ui.h"
#include "GlobalTalk.ui.h"
#include "Guildraid.tables.h"
#include "brimvale/Peerless/model/PeerlessBgView.h"
#include "brimvale/allianceRaid/model/RaidHelp.h"
#include "brimvale/allianceRaid/model/RaidStage.h"
#include "brimvale/global/model/HeroView.h"
#include "engine/platform/Log.h"
#include "profile/EndOfLogin.h"
#include "profile/Profile_Famous.h"
#include "profile/Profile_GuildRaid.h"

class AR_LevelMainLogic : public AR_LevelMainBase {
    Profile_GuildRaid& raid = *l_profile->guildRaid;
    int speaker = 0;
    ui::Weak<ui::Node> bubble;

    void setView() override {
        view->addChild(new PeerlessBgView("1001"), -1);
        for (auto* stage : view->ProjectNode_guanqia) stage->setVisible(false);
        on(GC_OPEN_CHAPTER_PANEL, [this](auto& chapter) { refreshView(chapter); });
    }

    void updateView() override {
        view->Title->setString(l_lang->getText("AllianceRankCellLogic1", {arg.chapter}) + " " +
                               guildraid_GuildRaidChapterTemplateVO.getNameKey(arg.chapter));
        view->Node_foot->update({arg.chapter});
        send(CG_OPEN_CHAPTER_PANEL{arg.chapter});
        raid.doOpenGuidRaid();  // a fight changes what the foot says
    }

    void refreshView(const GCOpenChapterPanelMessage& chapter) {
        const auto stages = RaidStage::ofChapter(arg.chapter);
        for (int place = 0; place < view->ProjectNode_guanqia.size(); ++place) {
            const bool isThere = place < std::ssize(stages);
            view->ProjectNode_guanqia[place]->setVisible(isThere);
            if (isThere)
                view->ProjectNode_guanqia[place]->update(
                    {stages[place], place + 1, at(chapter.leftHps, place), at(chapter.receiveState, place)});
        }
        speaker = 0;
        speak();
    }
    template <class Number>
    static Number at(const std::vector<Number>& list, int place) {
        return place < std::ssize(list) ? list[place] : 0;
    }

    // One after the other, with a pause between them.
    void speak() {
        if (bubble) bubble->removeFromParent();
        after(4, [this] {
            const auto stages = RaidStage::ofChapter(arg.chapter);
            if (stages.empty()) return;
            speaker %= std::min(static_cast<int>(stages.size()), view->ProjectNode_guanqia.size());
            const std::string words = Profile_Famous::getRaidTalkContent(stages[speaker], 5);
            bubble = view->ProjectNode_guanqia[speaker++]->Node_talk->addChild(create(GlobalTalk{words, [this] { speak(); }}));
        });
    }

    void destoryModule() override { raid.doOpenGuidRaid(); }  // the map beneath is drawn again
    void onButton_PrankClick() override { open(AR_PlayerRank{}); }
    void onBtn_HelpClick() override { open(GlobalHelp{raidHelp()}); }
};
LOGIC(AR_LevelMain)

class AR_LevelFightLogic : public AR_LevelFightBase {
    static const Guildraid_GuildRaidSessionTemplateVO& stages() { return guildraid_GuildRaidSessionTemplateVO; }
    int chapter() const { return static_cast<int>(stages().getChapter(arg.stage)); }

    void updateView() override {
        const auto all = static_cast<int64_t>(stages().getTotalHp(arg.stage));
        const bool isBeaten = all <= arg.lost, isEndless = chapter() == RaidStage::endless;
        const float percent = isEndless || all <= 0 ? 0 : std::min(100.f, 100 * static_cast<float>(arg.lost) / static_cast<float>(all));
        view->Img_Pass->setVisible(isBeaten);
        view->Panel_Level->setTouchEnabled(!isBeaten);
        view->Bar_Fight->setPercent(percent);
        view->Txt_Bar->setString(formatText("%.2f%%", {percent}));
        view->Name->setString(stages().getNameKey(arg.stage));
        auto* enemy = refill(view->Panel_Level, new HeroView(static_cast<int>(stages().getModelId(arg.stage))));
        enemy->setScale(0.8f);
        enemy->setPosition(105, 0);
        showBox(isEndless);
    }
    void showBox(bool isEndless) {
        enum { ready = 1, taken };
        view->Btn_Box->setVisible(!isEndless);
        view->Btn_Box->loadTexture(arg.boxState == ready   ? "image/ui/global/box/readybox.png"
                                   : arg.boxState == taken ? "image/ui/global/box/openbox.png"
                                                           : "image/ui/global/box/box.png");
    }
    void onPanel_LevelClick() override { open(AR_LevelInfo{arg.stage, chapter(), arg.index}); }
    void onBtn_BoxClick() override { open(AR_LevelBoxList{chapter(), arg.stage}); }
};
LOGIC(AR_LevelFight)
