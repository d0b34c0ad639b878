#include <numeric>

#include "GL_MainView.ui.h"
#include "GL_WorldMap.ui.h"
#include "MapPlace.ui.h"
#include "base/theme/town/Landmarks.h"
#include "brimvale/campaign/model/CampaignStage.h"
#include "brimvale/global/model/GrowMap.h"
#include "mvc/instance/command/ListLoader.h"
#include "mvc/instance/model/cfg2profile/TableRow.h"

class GL_ChaptersLogic : public GL_ChaptersBase {
    bool wasShown = false;

    void setView() override { growMap(*view->List_chapters); }

    void updateView() override {
        constexpr int columns = 4;
        const bool isElite = ownName == EL_Chapters::module;
        std::vector<int> chapters(campaignOf(isElite).getMainChapterIds().size());
        std::iota(chapters.begin(), chapters.end(), 1);
        asynLoadListView(
            view->List_chapters, std::move(chapters),
            [isElite](int chapter) {
                return create(GL_Chapter{chapter, isElite});
            },
            {.columns = columns, .onDone = [this, isElite] {
                 if (std::exchange(wasShown, true)) return;
                 view->List_chapters->jumpToItem(static_cast<size_t>(std::max(campaignOf(isElite).getBPassLevel() - 1, 0)) / columns);
             }});
    }
};
LOGIC(GL_Chapters)

class GL_ChapterLogic : public GL_ChapterBase {
    const Campaign& campaign() const { return campaignOf(arg.isElite); }
    bool isOpen() const { return campaign().getMainChapterStateDataById(arg.chapter); }
    std::string nameOf(int chapter) const { return campaign().getMainChapterDataById(chapter)["name"].toText(); }

    void setView() override {
        on({GC_RAID_DATA, GC_CHAPTER_INFO, GC_RAID_INFO}, [this] { updateView(); });
    }
    void updateView() override {
        constexpr int eachStage = 3;  // stars
        const int all = eachStage * static_cast<int>(campaign().getSubChapterById(arg.chapter).size());
        const int stars = campaign().getBeforTotalJifen(arg.chapter);
        const bool isPresent = arg.chapter == campaign().getBPassLevel();
        view->Btn_chapter->update({.name = nameOf(arg.chapter),
                                   .sign = isPresent ? "sword" : "village",
                                   .note = isOpen() ? l_lang->getText("GL_ChapterLogic0", {stars, all}) : "",
                                   .isLit = isOpen(),
                                   .hasNews = [this] { return campaign().checkHasBonusByBid(arg.chapter); },
                                   .banner = isPresent ? town::bannerOf(true) : 0});
    }
    void onBtn_chapterClick() override {
        if (!isOpen()) return alert(l_lang->getText("GL_ChapterLogic1", {nameOf(arg.chapter - 1)}));
        if (arg.isElite) return open(EL_WorldMap{.bid = arg.chapter, .showyun = false});
        open(GL_WorldMap{.bid = arg.chapter, .showyun = false});
    }
};
LOGIC(GL_Chapter)
