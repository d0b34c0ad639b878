#include <algorithm>

#include "CounsellorListNone.ui.h"
#include "GlobalTab.ui.h"
#include "Guildraid.tables.h"
#include "Kh_rank.ui.h"
#include "KingHall.tables.h"
#include "RankRow.ui.h"
#include "brimvale/asg/model/ASGFunc.h"
#include "brimvale/friend/model/Ranked.h"
#include "engine/platform/Log.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_Alliance.h"
#include "profile/Profile_KingHall.h"

class Kh_mainCell3Logic : public Kh_mainCell3Base {
    static constexpr int first = 25;  // stars, which everybody can see
    Profile_KingHall& hall = *l_profile->kinghall;
    int page = 1;

    void setView() override {
        on(g_signal_OPEN_All_RANK, [this] { showRows(); });
        hall.setFuncId(first);
    }
    void requestMsg() override { turnTo(page); }
    void updateView() override { showKinds(); }

    void showKinds() {
        auto kinds = kingHall_GuessRankTemplateVO.getKeyList();
        std::erase_if(kinds, [](int64_t kind) { return !Profile_KingHall::checkCanVisible(static_cast<int>(kind)); });
        std::ranges::sort(kinds, std::greater());
        asynLoadListView(view->ListView_3, std::move(kinds), [this](int64_t kind) {
            return create(Kh_rankIcon{static_cast<int>(kind), [this](int chosen) { choose(chosen); },
                                      [this](int other) { return other == hall.getFuncId(); }});
        });
    }
    void choose(int kind) {
        hall.setFuncId(kind);
        view->ListView_2->jumpToTop();
        showKinds();
        turnTo(1);
        show({});  // until the answer comes, if the ranking is open
    }
    void turnTo(int number) {
        page = number;
        if (number <= 2) hall.setIndex(number);
        if (number == 1) hall.sendPage1Meg();
        if (number == 2) hall.sendPage2Meg();
        if (number == 3) hall.sendPage3Meg();
    }

    void showRows() { show(hall.getBreachRankList()); }
    void show(const std::vector<RankHallRow>& rows) {
        view->Node_tab->update({hall.getRankTile(), [this](int number) { turnTo(number); }, page});
        view->Text_myrank->setString(ASGFunc::getRankText(rows.empty() ? 0 : rows.front().myRank));
        view->Node_none->setVisible(rows.empty());
        asynLoadListView(view->ListView_2, rows, [titles = hall.getrankPlayeTile()](auto& row) { return create(rowOf(row, titles)); });
    }

    static RankRow rowOf(const RankHallRow& entry, const std::vector<std::string>& titles) {
        RankRow row = entry.isGuild ? ofGuild(entry) : ofPlayer(entry);
        row.rank = entry.rank;
        row.serverId = entry.serverId;
        const std::string title = titles.empty() ? "" : entry.page == 2 ? titles.back() : titles.front();
        if (!entry.rankValue.empty()) row.values.insert(row.values.begin(), {title, entry.rankValue});
        if (entry.rankZJ) row.values.insert(row.values.begin(), {title, chapterOf(entry.guildRaidId)});
        return row;
    }
    static RankRow ofPlayer(const RankHallRow& entry) {
        RankRow row = ranked(entry, {{l_lang->getText("RankPower"), entry.firstAtk}});
        if (entry.guildName.empty()) row.note = l_lang->getText("CwarKingRankCellLogic1");
        return row;
    }
    static RankRow ofGuild(const RankHallRow& entry) {
        const std::string level = l_lang->getText("ActGMMainCellLogic1", {entry.level});
        RankRow row{.name = entry.name, .emblem = std::max(1, entry.icon)};
        row.note = entry.leaderName.empty() ? level : l_lang->getText("Kh_rankRowLogic0", {level, entry.leaderName});
        if (entry.memberCount) row.values.push_back({"", l_lang->getText("Kh_rankRowLogic1", {entry.memberCount, entry.memberCountMax})});
        row.isOwn = entry.id && entry.id == l_profile->alliance->getGuildInfo().id;
        return row;
    }
    static std::string chapterOf(int reached) {
        const int chapter = std::max(1, reached);
        return l_lang->getText("AllianceRankCellLogic1", {chapter}) + " " + guildraid_GuildRaidChapterTemplateVO.getNameKey(chapter);
    }
};
LOGIC(Kh_mainCell3)

class Kh_rankIconLogic : public Kh_rankIconBase {
    void updateView() override {
        // The pictures of the rankings from 1 to 25
        static constexpr int pictures[] = {1181, 1150, 1113, 1167, 1007, 1152, 1160, 1183, 1177, 1179, 1178, 1055, 1100,
                                           1020, 1123, 1182, 1180, 1184, 1185, 1018, 1023, 1019, 1176, 1175, 1026};
        if (arg.kind < 1 || arg.kind > std::ssize(pictures)) return;
        view->Image_1->loadTexture(formatText("image/ui/suoyinicon/%d.png", {pictures[arg.kind - 1]}));
        l_lang->setString(view->Text_kind, formatText("Kh_rankIcon%d", {arg.kind}));
        view->Image_bg->setVisible(arg.isChosen && arg.isChosen(arg.kind));
    }
    void onPanel_touchClick() override {
        if (arg.choose) arg.choose(arg.kind);
    }
};
LOGIC(Kh_rankIcon)
