#include "AR_LevelMain.ui.h"
#include "AR_LevelReward.ui.h"
#include "AR_Main.ui.h"
#include "GlobalHelp.ui.h"
#include "Guildraid.tables.h"
#include "MapPlace.ui.h"
#include "base/util/Records.h"
#include "brimvale/allianceRaid/model/RaidHelp.h"
#include "brimvale/allianceRaid/model/RaidHours.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/global/model/GrowMap.h"
#include "profile/Profile_GuildRaid.h"

static constexpr int onePage = 6;
static int chapters() { return static_cast<int>(guildraid_GuildRaidChapterTemplateVO.getKeyList().size()); }

class AR_MainLogic : public AR_MainBase {
    Profile_GuildRaid& raid = *l_profile->guildRaid;
    int current = 0;  // the chapter to which the map has turned

    void setView() override {
        on({GC_OPEN_GUILD_RAID_PANEL, GC_START_CHALLENGE}, [this] { refreshView(); });
        dot(view->Btn_Reward, [this] { return raid.isCanGetChapterBonus(); });
        showWhile(view->Node_foot->Node_challenges->Button_buycishu, RaidHours::isOpen);
        view->PageView_1->onTurned([this] { refreshBtns(); });
    }
    void requestMsg() override { raid.doOpenGuidRaid(); }
    void updateView() override {
        if (view->PageView_1->getPageCount() == 0) addPage(0);
    }

    // One in a frame: the screen moves on while they are made.
    void addPage(int page) {
        if (page * onePage >= chapters()) return refreshView();
        view->PageView_1->addPage(create(AR_MainCell{page}));
        after(1 / 60.f, [this, page] { addPage(page + 1); });
    }
    void refreshView() {
        const int now = raid.getCurChapter().id, page = (now - 1) / onePage;
        const bool isThere = now && page < view->PageView_1->getPageCount();
        if (isThere && std::exchange(current, now) != now) view->PageView_1->scrollToPage(page);
        refreshBtns();
        emit(g_signal_FuncWarnRefresh, kHomeFuncWarnType::kAlliance);
    }
    void refreshBtns() {
        const int page = view->PageView_1->getCurPageIndex();
        view->Btn_GoLeft->setVisible(page > 0);
        view->Btn_GoRight->setVisible(page + 1 < view->PageView_1->getPageCount());
    }
    void turn(int step) {
        view->PageView_1->scrollToPage(view->PageView_1->getCurPageIndex() + step);
        refreshBtns();
    }
    void onBtn_GoLeftClick() override { turn(-1); }
    void onBtn_GoRightClick() override { turn(1); }
    void onButton_27Click() override { open(AR_PlayerRank{}); }
    void onBtn_RewardClick() override { open(AR_LevelReward{}); }
    void onBtn_RestartClick() override { open(AR_Restart{}); }
    void onBtn_HelpClick() override { open(GlobalHelp{raidHelp()}); }
};
LOGIC(AR_Main)

class AR_MainCellLogic : public AR_MainCellBase {
    void setView() override { growMap(*view->Node_cities); }
    void updateView() override {
        for (int place = 0; place < onePage; ++place) view->Node_city[place]->update({arg.page * onePage + place + 1});
    }
};
LOGIC(AR_MainCell)

class AR_LevelCityLogic : public AR_LevelCityBase {
    Profile_GuildRaid& raid = *l_profile->guildRaid;

    void setView() override {
        on({GC_OPEN_GUILD_RAID_PANEL, GC_START_CHALLENGE}, [this] { updateView(); });
    }
    // Of those that are passed, only some are still there to be visited.
    bool canEnter() const {
        const int current = raid.getCurChapter().id;
        if (arg.chapter >= current) return arg.chapter == current;
        const auto& open = raid.getCanOpenChapterIds();
        return open.empty() || arg.chapter >= open.front();
    }
    void updateView() override {
        const auto& names = guildraid_GuildRaidChapterTemplateVO;
        const int current = raid.getCurChapter().id;  // 0: not told yet
        view->setVisible(current && arg.chapter <= chapters());
        const bool isLocked = arg.chapter > current;
        const std::string before = names.getNameKey(names.getPreChapterId(arg.chapter));
        view->Img_City->update(
            {names.getNameKey(arg.chapter), arg.chapter == current ? "sword" : "village",
             isLocked ? l_lang->getText("AR_LevelCityLogic0", {before}) : l_lang->getText("AllianceRankCellLogic1", {arg.chapter}),
             canEnter(), [this] { return contains(raid.getCanReceiveChapterIds(), arg.chapter); }});
        view->img_Pass->setVisible(arg.chapter < current);
    }
    void onImg_CityClick() override {
        if (canEnter() && RaidHours::requireOpen()) open(AR_LevelMain{arg.chapter});
    }
};
LOGIC(AR_LevelCity)
