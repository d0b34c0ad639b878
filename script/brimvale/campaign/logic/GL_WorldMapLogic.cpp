#include <algorithm>

#include "FormationMain.ui.h"
#include "GL_StarBox.ui.h"
#include "GL_WorldMap.ui.h"
#include "Raid.tables.h"
#include "Rewards.ui.h"
#include "TalkMain.ui.h"
#include "brimvale/campaign/model/CampaignStage.h"
#include "brimvale/global/model/GrowMap.h"
#include "brimvale/global/model/Roads.h"
#include "engine/platform/Log.h"
#include "engine/scene/Action.h"
#include "engine/scene/Director.h"
#include "mvc/instance/command/Command.h"
#include "mvc/instance/command/Turns.h"
#include "mvc/instance/model/cfg2profile/TableRow.h"
#include "profile/Profile_Camp.h"
#include "profile/Profile_Formation.h"
#include "profile/Profile_Talk.h"
#include "profile/StageProgress.h"

class GL_WorldMapLogic : public GL_WorldMapBase {
    bool isElite() const { return ownName == EL_WorldMap::module; }
    const Campaign& campaign() const { return campaignOf(isElite()); }

    void setView() override {
        growMap(*view->Node_map);
        on({GC_RAID_DATA, GC_CHAPTER_INFO, GC_RAID_INFO, GC_CHAPTER_STAR_CHANGE, GC_FOREIGN_ENEMY_INVADE}, [this] { refresh(); });
        dot(view->Btn_formation, [] { return l_profile->formation->canFieldHero(); });
        dot(view->Btn_prev, [this] { return campaign().checkHasBonusByBid(arg.bid - 1); });
        dot(view->Btn_next, [this] { return campaign().checkHasBonusByBid(arg.bid + 1); });
    }
    void updateView() override {
        if (!arg.bid) arg.bid = currentChapter();
        refresh();
        const int stage = std::exchange(arg.jumpid, 0);
        if (!campaign().getSubChaterIndex(arg.bid, stage)) return;
        if (arg.showyun) clearMist();
        if (arg.autoOpen) openCampaignStage(isElite(), arg.bid, stage);
    }
    // The one before the last as long as its end is still to be told.
    int currentChapter() const {
        const int last = std::max(1, campaign().getBPassLevel());
        return !isElite() && l_profile->talk->getCharapterEndFlag(last - 1) ? last - 1 : last;
    }
    void refresh() {
        if (!isElite()) tellStories();
        showChapter();
    }
    void clearMist() {
        view->Panel_mist->setVisible(true);
        view->Panel_mist->run(ui::fadeOut(0.6f));
    }

    // The end of a chapter that was just finished leads to the next one, whose story follows at once.
    bool storiesWait = false;
    void tellStories() {
        const auto& due = *l_profile->talk;
        if (storiesWait || (!due.getCharapterEndFlag(arg.bid) && !due.getCharapterOpenFlag(arg.bid))) return;
        storiesWait = true;
        inTurn([this, map = ui::Weak<ui::Node>(view)] {
            if (!map) return;
            storiesWait = false;
            tell(takeStories());
            showChapter();
        });
    }
    std::vector<int> takeStories() {
        auto& due = *l_profile->talk;
        const auto& chapters = raid_ChapterTemplateVO;
        std::vector<int> stories;
        if (due.getCharapterEndFlag(arg.bid)) {
            due.setCharapterEndFlag(arg.bid, false);
            stories.push_back(static_cast<int>(chapters.getPassStory(arg.bid)));
            if (campaign().getMainChapterStateDataById(arg.bid + 1)) ++arg.bid;
        }
        if (due.getCharapterOpenFlag(arg.bid)) {
            due.setCharapterOpenFlag(arg.bid, false);
            stories.push_back(static_cast<int>(chapters.getOpenStory(arg.bid)));
        }
        std::erase(stories, 0);
        return stories;
    }
    static void tell(std::vector<int> stories) {
        if (stories.empty()) return;
        const int next = stories.front();
        stories.erase(stories.begin());
        l_command->createModule(TalkMain::module, TalkMain{next, [stories] { tell(stories); }});
    }

    void showChapter() {
        const auto& row = campaign().getMainChapterDataById(arg.bid);
        const std::string after = row[isElite() ? "passChapterWord" : "endLang"].toText();
        const auto stages = campaign().getSubChapterById(arg.bid);
        view->Title->setString(row["name"].toText());
        view->Img_map->loadTexture(formatText("image/ui/%s/wild/map%d.png", {isElite() ? "elite" : "chapter", arg.bid}));
        view->Text_words->setString(isFinished() && !after.empty() ? after : row["introduce"].toText());
        view->Text_count->setString(l_lang->getText("GL_WorldMapLogic0", {campaign().getBeforTotalJifen(arg.bid), 3 * stages.size()}));
        view->Btn_prev->setVisible(arg.bid > 1);
        view->Btn_next->setVisible(arg.bid < campaign().getBPassLevel());
        showStages(stages);
        showBoxes();
        if (view->Node_end) view->Node_end->update({arg.bid});
    }
    bool isFinished() const {
        const auto* state = campaign().getMainChapterStateDataById(arg.bid);
        return state && std::ranges::all_of(state->raids, [](const RaidState& raid) { return raid.status == StageProgress::PASSED; });
    }

    void showStages(const std::vector<int>& stages) {
        view->Node_way->removeAllChildren();
        view->Node_stages->removeAllChildren();
        noteNewStage(stages);
        ui::Vec2 before;
        for (size_t place = 0; place < stages.size(); ++place) {
            const ui::Vec2 there =
                isElite() ? ui::Vec2{110 + 185.f * place, place % 2 ? 245.f : 130.f} : onMap(campaign().getSubChapterPos(stages[place]));
            auto* stage = view->Node_stages->addChild(create(GL_Stage{arg.bid, stages[place], isElite()}));
            stage->setPosition(there - stage->Btn_stage->getPosition());
            if (place > 0) showWay(before, there, stages[place]);
            before = there;
        }
    }
    void showWay(ui::Vec2 from, ui::Vec2 to, int stage) {
        std::vector<ui::Vec2> way{from};
        for (const ui::Vec2 step : campaign().getRaidPath(campaign().getSubChapterDataById(stage)["path"].toText()))
            way.push_back(onMap(step));
        way.push_back(to);
        const auto since = static_cast<float>(ui::director().clock() - openedAt);
        for (size_t i = 1; i < way.size(); ++i)
            layRoad(*view->Node_way, way[i - 1], way[i], isOpen(stage), stage == newStage ? 0.3f * static_cast<float>(i) - since : 0);
    }
    bool isOpen(int stage) const { return CampaignStage{campaignOf(isElite()), arg.bid, stage}.isOpen(); }

    // The road to a stage that has just opened lights up piece by piece, as soon as the player sees it.
    int newStage = 0, chapter = 0;
    std::ptrdiff_t openStages = 0;
    double openedAt = 0;
    void noteNewStage(const std::vector<int>& stages) {
        if (!view->isRunning()) return;
        const auto open = std::ranges::count_if(stages, [this](int stage) { return isOpen(stage); });
        if (std::exchange(chapter, arg.bid) == arg.bid && open > openStages) {
            newStage = stages[static_cast<size_t>(open - 1)];
            openedAt = ui::director().clock();
        }
        openStages = open;
    }
    // The tables' maps are as high as the screen; here there are bars above and below.
    static ui::Vec2 onMap(ui::Vec2 place) { return {place.x * 0.94f, (place.y - 120) * 0.65f + 70}; }

    void showBoxes() {
        RewardBar bar{.have = campaign().getBeforTotalJifen(arg.bid)};
        int place = 0;
        for (const auto& box : campaign().getChapterGiftBox(arg.bid)) {
            const bool isTaken = campaign().getChapterBoxGainState(arg.bid, ++place) == 1;
            if (box.bonusBagId) bar.boxes.push_back({box.star, isTaken, [this, box](BoxState state) { openBox(box, state); }});
        }
        view->Bar_boxes->update(bar);
    }
    void openBox(const Campaign::StarBox& box, BoxState state) {
        const CG_GET_STAR_BONUS ask{campaign().raidType(), static_cast<int>(campaign().keyOf(arg.bid)), box.star};
        open(GL_StarBox{Profile_Camp::getDropGroupItemListInfo(box.bonusBagId), state, [ask] { send(ask); }});
    }

    void turn(int step) {
        arg.bid += step;
        updateView();
    }
    void onBtn_prevClick() override { turn(-1); }
    void onBtn_nextClick() override { turn(1); }
    void onBtn_formationClick() override { open(FormationMain{}); }
};
LOGIC(GL_WorldMap)
