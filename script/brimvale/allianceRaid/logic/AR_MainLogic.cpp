#include <algorithm>

#include "AR_LevelMain.ui.h"
#include "AR_LevelReward.ui.h"
#include "AR_Main.ui.h"
#include "Guildraid.tables.h"
#include "MapPlace.ui.h"
#include "base/util/CommonUtil.h"
#include "base/util/Records.h"
#include "base/util/TimeUtil.h"
#include "brimvale/allianceRaid/model/RaidHours.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/global/model/Payment.h"
#include "engine/platform/Log.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_GuildRaid.h"
#include "profile/Profile_Role.h"

class AR_MainLogic : public AR_MainBase {
    Profile_GuildRaid& raid = *l_profile->guildRaid;
    int page = 0;  // from 0

    static int chapters() { return static_cast<int>(guildraid_GuildRaidChapterTemplateVO.getKeyList().size()); }
    int onePage() const { return view->Node_city.size(); }
    int lastPage() const { return std::max(0, chapters() - 1) / onePage(); }

    void setView() override {
        on(GC_OPEN_GUILD_RAID_PANEL, [this] { refreshView(); });
        on(GC_START_CHALLENGE, [this] { refreshView(); });
        dot(view->Btn_Reward, [this] { return raid.isCanGetChapterBonus(); });
        showPage(0);
    }
    void requestMsg() override { raid.doOpenGuidRaid(); }

    void refreshView() {
        const auto& current = raid.getCurChapter();
        const auto& names = guildraid_GuildRaidChapterTemplateVO;
        showPage(std::max(0, current.id - 1) / onePage());
        view->Txt_LevelName->setString(l_lang->getText("AllianceRankCellLogic1", {current.id}) + " " + names.getNameKey(current.id));
        view->Txt_Bar->setString(formatText("%d%%", {current.rateOfProgress}));
        view->Bar_Level->setPercent(static_cast<float>(current.rateOfProgress));
        view->Txt_Restart->setString(l_lang->getText("AR_MainLogic0", {names.getNameKey(raid.getNextResetChapter())}));
        TimeUtil::countdown(view->RestartTime, TimeUtil::getNowTimeStamp() + CommonUtil::todayEndTimeSpan());
        emit(g_signal_FuncWarnRefresh, kHomeFuncWarnType::kAlliance);
    }
    void showPage(int number) {
        page = std::clamp(number, 0, lastPage());
        view->Btn_GoLeft->setVisible(page > 0);
        view->Btn_GoRight->setVisible(page < lastPage());
        for (int place = 0; place < onePage(); ++place) {
            const int chapter = page * onePage() + place + 1;
            view->Node_city[place]->setVisible(chapter <= chapters());
            if (chapter <= chapters()) view->Node_city[place]->update({chapter});
        }
    }
    void onBtn_GoLeftClick() override { showPage(page - 1); }
    void onBtn_GoRightClick() override { showPage(page + 1); }
    void onButton_27Click() override { open(AR_PlayerRank{}); }
    void onBtn_RewardClick() override { open(AR_LevelReward{}); }
    void onBtn_RestartClick() override { open(AR_Restart{}); }
    void onBtn_HelpClick() override {
        help({"AR_LevelMainLogic4", "AR_LevelMainLogic5", "AR_LevelMainLogic6", "AR_LevelMainLogic8", "AR_LevelMainLogic9",
              "AR_LevelMainLogic10", "AR_LevelMainLogic11", "AR_LevelMainLogic12"});
    }
};
LOGIC(AR_Main)

class AR_LevelCityLogic : public AR_LevelCityBase {
    Profile_GuildRaid& raid = *l_profile->guildRaid;

    // Of those that are passed, only some are still there to be visited.
    bool canEnter() const {
        const int current = raid.getCurChapter().id;
        if (arg.chapter >= current) return arg.chapter == current;
        const auto& open = raid.getCanOpenChapterIds();
        return open.empty() || arg.chapter >= open.front();
    }
    void updateView() override {
        const auto& chapters = guildraid_GuildRaidChapterTemplateVO;
        const int current = raid.getCurChapter().id;
        const bool isLocked = arg.chapter > current;
        const std::string before = chapters.getNameKey(chapters.getPreChapterId(arg.chapter));
        view->Img_City->update({chapters.getNameKey(arg.chapter), arg.chapter == current ? "sword" : "village",
                                isLocked ? l_lang->getText("AR_LevelCityLogic0", {before}) : l_lang->getText("AllianceRankCellLogic1", {arg.chapter}),
                                canEnter(), [this] { return contains(raid.getCanReceiveChapterIds(), arg.chapter); }});
        view->img_Pass->setVisible(arg.chapter < current);
    }
    void onImg_CityClick() override {
        if (canEnter() && RaidHours::requireOpen()) open(AR_LevelMain{arg.chapter});
    }
};
LOGIC(AR_LevelCity)

class RaidChallengesLogic : public RaidChallengesBase {
    void setView() override {
        on({g_signal_Property_change_number, GC_OPEN_GUILD_RAID_PANEL}, [this] { updateView(); });
    }
    void updateView() override {
        view->Text_shengyu->setString(l_profile->role->getGuildRaidChagCnt());
        const int64_t next = l_profile->guildRaid->getNextRecoverTime();
        view->Node_next->setVisible(next > TimeUtil::getNowTimeStamp());
        TimeUtil::countdown(view->RecoveryTime2, next, [this] { l_profile->guildRaid->doOpenGuidRaid(); });
    }
    void onButton_buycishuClick() override {
        buyAttempts(l_profile->character->getGuildCanByCnt(), Profile_GuildRaid::getConstCountByNum,
                    [](int count) { send(CG_BUY_CHALLENGE_COUNT{count}); });
    }
};
LOGIC(RaidChallenges)
