#include "AR_Main.ui.h"
#include "Guildraid.tables.h"
#include "base/util/CommonUtil.h"
#include "base/util/TimeUtil.h"
#include "brimvale/allianceRaid/model/RaidHours.h"
#include "brimvale/global/model/Payment.h"
#include "engine/platform/Log.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_GuildRaid.h"
#include "profile/Profile_Role.h"

class RaidFootLogic : public RaidFootBase {
    Profile_GuildRaid& raid = *l_profile->guildRaid;

    void setView() override {
        on({GC_OPEN_GUILD_RAID_PANEL, GC_OPEN_CHAPTER_PANEL}, [this] { updateView(); });
    }
    void updateView() override {
        const auto& names = guildraid_GuildRaidChapterTemplateVO;
        const auto& current = raid.getCurChapter();
        if (!current.id) return;  // not told yet
        const int chapter = arg.chapter ? arg.chapter : current.id;
        const int progress = chapter < current.id ? 100 : current.rateOfProgress;
        view->Txt_LevelName->setString(l_lang->getText("AllianceRankCellLogic1", {chapter}) + " " + names.getNameKey(chapter));
        view->Txt_Bar->setString(formatText("%d%%", {progress}));
        view->Bar_Level->setPercent(static_cast<float>(progress));
        view->Txt_Restart->setString(l_lang->getText("AR_MainLogic0", {names.getNameKey(raid.getNextResetChapter())}));
        TimeUtil::countdown(view->RestartTime, TimeUtil::getNowTimeStamp() + CommonUtil::todayEndTimeSpan(),
                            [this] { raid.doOpenGuidRaid(); });
        const auto [first, last] = RaidHours::get();
        view->RecoveryTime1->setString(l_lang->getText("AR_LevelMainLogic2", {first, last}));
    }
};
LOGIC(RaidFoot)

class RaidChallengesLogic : public RaidChallengesBase {
    void setView() override {
        on({g_signal_Property_change_number, GC_OPEN_GUILD_RAID_PANEL}, [this] { updateView(); });
    }
    void updateView() override {
        view->Text_shengyu->setString(l_profile->role->getGuildRaidChagCnt());
        const int64_t next = l_profile->guildRaid->getNextRecoverTime();
        view->Node_next->setVisible(next > TimeUtil::getNowTimeStamp());
        TimeUtil::countdown(view->RecoveryTime2, next, [] { l_profile->guildRaid->doOpenGuidRaid(); });
    }
    void onButton_buycishuClick() override {
        buyAttempts(l_profile->character->getGuildCanByCnt(), Profile_GuildRaid::getConstCountByNum,
                    [](int count) { send(CG_BUY_CHALLENGE_COUNT{count}); });
    }
};
LOGIC(RaidChallenges)
