#include <algorithm>

#include "AllianceLivelianmeng.ui.h"
#include "Person.ui.h"
#include "brimvale/allianceLive/model/LiveSignals.h"
#include "brimvale/friend/model/Ranked.h"
#include "engine/platform/Log.h"
#include "engine/platform/Settings.h"
#include "mvc/instance/command/ListLoader.h"
#include "network/guild.h"
#include "profile/Profile_Alliance.h"

enum SortType { dailyLive = 1, weeklyLive };
static constexpr auto sortKey = "allianceLiveSortType";
static int chosenSort() { return settings().integer(sortKey) == weeklyLive ? weeklyLive : dailyLive; }
static std::string nameOf(int type) { return l_lang->getText(formatText("KSortTypeDesc%d", {type})); }

class AllianceLivelianmengLogic : public AllianceLivelianmengBase {
    const Profile_Alliance& guild = *l_profile->alliance;

    void setView() override {
        on(g_signal_updateMemberList, [this] { showGuildMemberList(); });
        on(g_signal_allianceLiveSortType, [this] {
            updateView();
            showGuildMemberList();
        });
    }
    void requestMsg() override { send(CG_GUILD_MEMBER_PANEL{}); }
    void updateView() override {
        view->Text_point->setString(guild.getGuildAct());
        view->Text_7->setString(nameOf(chosenSort()));
    }

    void showGuildMemberList() {
        auto members = guild.getGuildMemberList();
        std::ranges::stable_sort(members, std::greater(),
                                 chosenSort() == dailyLive ? &GuildMemberEntry::todayAct : &GuildMemberEntry::weeklyAct);
        asynLoadListView(view->ListView_3, std::move(members), [](auto& member, int place) { return create(rowOf(member, place + 1)); });
    }
    static RankRow rowOf(const GuildMemberEntry& member, int place) {
        const RoleBrief& player = member.characters.front();
        RankRow row = ranked(player, {{nameOf(dailyLive), member.todayAct}, {nameOf(weeklyLive), member.weeklyAct}});
        row.rank = place;
        row.note = l_lang->getText(formatText("AlliancePlayerListCellLogic%d", {member.privilege})) + ", " +
                   Profile_Alliance::getOfflineTimeStr(player.offlineTimestampSeconds);
        row.head.callback = [member] { open(AllianceLiveGeneral{member}); };
        return row;
    }
    void onButton_5Click() override {
        constexpr int rewards = 3;
        emit(g_signal_allianceLiveBonus, rewards);
    }
    void onButton_19Click() override { open(AllianceLivepailietype{}); }
};
LOGIC(AllianceLivelianmeng)

class AllianceLivepailietypeLogic : public AllianceLivepailietypeBase {
    void updateView() override {
        for (const int type : {dailyLive, weeklyLive}) {
            view->Button_[type - 1]->setString(nameOf(type));
            view->Image_chosen[type - 1]->setVisible(type == chosenSort());
        }
    }
    void choose(int type) {
        settings().setInteger(sortKey, type);
        close();
        emit(g_signal_allianceLiveSortType, type);
    }
    void onButton_1Click() override { choose(dailyLive); }
    void onButton_2Click() override { choose(weeklyLive); }
};
LOGIC(AllianceLivepailietype)

class AllianceLiveGeneralLogic : public AllianceLiveGeneralBase {
    void updateView() override {
        if (arg.member.characters.empty()) return;
        const RoleBrief& player = arg.member.characters.front();
        view->ProjectNode_1->update({player.icon, player.quality, player.name, player.firstAtk});
        view->Text_on_Copy->setString(player.level);
        view->Text_2_now->setString(arg.member.todayAct);
        view->Text_2_now_Copy->setString(arg.member.weeklyAct);
        view->Text_2_now_Copy_0->setString(arg.member.todayContribute);
        view->Text_2_now_Copy_Copy->setString(arg.member.totalContribute);
        view->Btn_detail->setVisible(bool(PlayerHead::of(player).callback));
    }
    void onBtn_detailClick() override { PlayerHead::of(arg.member.characters.front()).callback(); }
};
LOGIC(AllianceLiveGeneral)
