#include <algorithm>

#include "AR_LevelReward.ui.h"
#include "CounsellorListNone.ui.h"
#include "Guildraid.tables.h"
#include "QuestRow.ui.h"
#include "brimvale/allianceRaid/model/RaidStage.h"
#include "brimvale/asg/model/ASGFunc.h"
#include "brimvale/enum/kGuildPrivilege.h"
#include "brimvale/friend/model/Ranked.h"
#include "brimvale/global/model/DropBox.h"
#include "mvc/instance/command/ListLoader.h"
#include "network/guildRaid.h"
#include "profile/Profile_Alliance.h"
#include "profile/Profile_GuildRaid.h"

class AR_LevelRewardLogic : public AR_LevelRewardBase {
    enum State { ready = 1, taken, notPassed };
    struct Reward {
        int chapter, state;
        int weight() const { return state == taken ? 10 : state; }
    };

    void setView() override {
        on(GC_OPEN_FINISH_CHAPTER_PANEL, [this](auto& panel) { refreshView(panel.bonusReceiveTypes); });
    }
    void requestMsg() override { send(CG_OPEN_FINISH_CHAPTER_PANEL{}); }

    template <class States>
    void refreshView(const States& states) {
        std::vector<Reward> rewards;
        for (int place = 0; place < std::ssize(states) && place + 1 < RaidStage::endless; ++place)
            rewards.push_back({place + 1, states[place]});
        std::ranges::stable_sort(rewards, {}, &Reward::weight);
        asynLoadListView(view->ListReward, std::move(rewards), [](auto& reward) { return create(row(reward)); });
    }
    static QuestRow row(const Reward& reward) {
        const auto& chapters = guildraid_GuildRaidChapterTemplateVO;
        constexpr int shown = 3;
        const int chapter = reward.chapter;
        return {.text = l_lang->getText("AR_LevelRewardLogic0",
                                        {l_lang->getText("AllianceRankCellLogic1", {chapter}), chapters.getNameKey(chapter)}),
                .have = reward.state == ready || reward.state == taken,
                .need = 1,
                .rewards = contentOfBox(chapters.getFirstPassDropBoxId(chapter), shown),
                .isTaken = reward.state == taken,
                .take = [chapter] { doGainRwd(chapter); }};
    }
    static void doGainRwd(int chapter) { send(CG_RECEIVE_FIRST_PASS_CHAPTER{chapter}); }
};
LOGIC(AR_LevelReward)

class AR_RestartLogic : public AR_RestartBase {
    Profile_GuildRaid& raid = *l_profile->guildRaid;

    // From the endless chapter the way leads back at once.
    int chapterOf(int back) const {
        const int current = raid.getCurChapter().id;
        return current - back - (current == RaidStage::endless);
    }
    void setView() override {
        on(GC_OPEN_GUILD_RAID_PANEL, [this] { updateView(); });
    }
    bool isKnown() const { return raid.getCurChapter().id != 0; }
    void requestMsg() override {
        if (!isKnown()) raid.doOpenGuidRaid();
    }
    void updateView() override {
        const auto& chapters = guildraid_GuildRaidChapterTemplateVO;
        const bool canGoBack = chapterOf(1) > 0;
        view->Image_2->setVisible(isKnown());
        view->Image_3->setVisible(isKnown());
        view->Image_3->setOpacity(canGoBack ? 255 : 130);
        view->Image_2->setString(l_lang->getText("AR_RestartLogic2", {chapters.getNameKey(chapterOf(0))}));
        view->Image_3->setString(canGoBack ? l_lang->getText("AR_RestartLogic3", {chapters.getNameKey(chapterOf(1))})
                                           : l_lang->getText("AR_RestartLogic4"));
        show(raid.getNextResetChapter() >= chapterOf(0) ? 0 : 1);
    }
    void show(int back) {
        view->Image_xuanzhong1->setVisible(back == 0);
        view->Image_xuanzhong2->setVisible(back == 1);
    }
    void choose(int back) {
        if (l_profile->alliance->getkPrivilege() < kGuildPrivilege::kViceChairman) return alert("AR_RestartLogic0");
        if (chapterOf(back) <= 0) return alert("AR_RestartLogic1");
        show(back);
        send(CG_RESET_CHAPTER{chapterOf(back)});
    }
    void onImage_2Click() override { choose(0); }
    void onImage_3Click() override { choose(1); }
};
LOGIC(AR_Restart)

class AR_PlayerRankLogic : public AR_PlayerRankBase {
    void setView() override {
        on(GC_MAX_DAMAGE_RANK_PANEL, [this](auto& ranking) { setInfor(ranking); });
    }
    void requestMsg() override { send(CG_MAX_DAMAGE_RANK_PANEL{}); }

    void setInfor(const GCMaxDamageRankPanelMessage& ranking) {
        view->Text_MyRankNum->setString(ASGFunc::getRankText(ranking.selfRank));
        view->Text_damage->setString(GlobalFunc::getBigNumberDec(ranking.selfMaxDamage));
        view->Text_actnum->setString(ranking.selfAttackCount);
        view->Text_17->setVisible(ranking.rankCharacters.empty());
        std::vector<RankRow> rows;
        for (const auto& player : ranking.rankCharacters) {
            RankRow row = ranked(player, {{l_lang->getText("AR_PlayerRankLogic0"), player.maxDamage},
                                          {l_lang->getText("AR_PlayerRankLogic1"), player.attackCount}});
            row.rank = &player - ranking.rankCharacters.data() + 1;
            if (player.maxDamage || player.attackCount) rows.push_back(std::move(row));
        }
        asynLoadListView(view->ListView_1, std::move(rows), [](auto& row) { return create(row); });
    }
};
LOGIC(AR_PlayerRank)
