/*
 * Runs the cave's main window: monsters, scores and a countdown while the event is on, the ranks
 * of guild and player otherwise, with the day buttons and the progress box in both cases. Messages
 * end in updateView, which draws the whole window anew from the profile. Kept here are the chosen
 * day and the two ranks, which come in messages of their own. A day button calls back into choose,
 * which checks whether the day may be entered before it redraws.
 */
#include <algorithm>

#include "AllianceCave.tables.h"
#include "AllianceCaveMain.ui.h"
#include "AllianceCaveRank.ui.h"
#include "GL_StarBox.ui.h"
#include "RankRow.ui.h"
#include "Rewards.ui.h"
#include "base/util/Records.h"
#include "base/util/TimeUtil.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "network/rankHall.h"
#include "profile/Profile_Alliance.h"
#include "profile/Profile_AllianceCave.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_Common.h"
#include "profile/Profile_Fashion.h"
#include "profile/Profile_Role.h"

class AllianceCaveMainLogic : public AllianceCaveMainBase {
    // Bound once and not a copy, so each redraw sees the profile's present state; the object must
    // stay in place while the window lives.
    Profile_AllianceCave& cave = *l_profile->allianceCave;
    // 0 until the first updateView has picked a day; from then on choose alone changes it.
    int day = 0;
    int AllianceRank = 0, perRank = 0;  // among all servers; 0: none

    void setView() override {
        on({GC_GUILD_CAVE_PANEL, GC_GUILD_CAVE_SELF_INFO, g_signal_Daily_Data_Info}, [this] { updateView(); });
        // When the event ends with the window open, the ranks are needed for the first time, so
        // they're asked for here as well; askRanks itself does nothing while the event runs.
        on(GC_GUILD_CAVE_STATUS, [this] {
            askRanks();
            updateView();
        });
        // AllianceCaveRankLogic sends the same two requests, so these handlers may also meet the
        // answers to its questions.
        on(GC_CROSS_GUILD_RANK_LIST, [this](auto& best) { dataAlliance(best.guilds); });
        on(GC_CROSS_GROUP_RANK_LIST, [this](auto& best) { dataPerson(best.generalRankPlayerInfo); });
        dot(view->Button_reward, [] { return isLit(12); });
        dot(view->Button_clear, [this] { return cave.isDongKuWarn() || isLit(10) || isLit(11); });
    }
    static bool isLit(int redPoint) { return l_profile->common->getGuildReadPoint().contains(redPoint); }

    void requestMsg() override {
        send(CG_GUILD_CAVE_PANEL{});
        askRanks();
    }
    void askRanks() const {
        if (isRunning()) return;
        // 1 asks for guilds and 2 for players, as in the enum of AllianceCaveRankLogic.
        send(CG_CROSS_GROUP_GUILD_RANK_LIST{1});
        send(CG_CROSS_GROUP_RANK_LIST{2});
    }

    bool isRunning() const { return cave.getStatus().status != 0; }

    void updateView() override {
        // The day asked for by the opener counts once, forced into 1 to days. Without the test for
        // 0, each server message would throw the player back from the day he has chosen.
        if (day == 0) day = cave.getDayIndex(std::clamp(arg.index, 1, Profile_AllianceCave::days));
        view->Node_1->setVisible(isRunning());
        view->Node_count->setVisible(isRunning());
        view->Node_over->setVisible(!isRunning());
        isRunning() ? showMonsters() : initNode_over();
        initBtnDay();
        initBox();
    }

    void showMonsters() {
        // Places count from 1 as getMonster takes them, the view's array from 0.
        for (int place = 1; place <= Profile_AllianceCave::monsters; ++place)
            view->npc[place - 1]->update({Profile_AllianceCave::getMonster(day, place)});
        view->Text_PointNum->setString(cave.getSelfInfo().selfScore);
        view->Text_AlliancePointNum->setString(cave.getGuildScore());
        view->Text_count->setString(l_profile->character->getLMDKAttackTimes());
        TimeUtil::countdown(view->Text_timeNum, cave.getFinishTime());
    }

    // Days

    void initBtnDay() {
        for (int each = 1; each <= Profile_AllianceCave::days; ++each)
            view->btn_day[each - 1]->update(
                {each, each == day, canEnter(each), cave.getPercent(each), [this](int chosen) { choose(chosen); }});
    }
    // While the event runs this is its current day, otherwise the number of days in the panel
    // info: five entries give 5.
    int lastDay() const { return isRunning() ? cave.getStatus().day : static_cast<int>(cave.getPanelInfo().size()); }
    // Day 1 is always open, and testing it first keeps isReached from being asked about day 0. On
    // day 3, day 3 opens once day 2 is reached, while day 4 stays shut whatever was reached.
    bool canEnter(int each) const { return each == 1 || (each <= lastDay() && cave.isReached(each - 1)); }
    void choose(int each) {
        // Tells the two refusals apart: if the day before is reached, the day just hasn't come
        // yet; otherwise the goal of the day before is lacking.
        if (!canEnter(each)) return alert(cave.isReached(each - 1) ? "AllianceCaveMainLogic1" : "AllianceCaveMainLogic0");
        day = cave.getDayIndex(each);
        updateView();
    }

    void initBox() {
        // Capped, so that 1200 points of 1000 read as 1000 of 1000.
        const int mark = Profile_AllianceCave::getPassMark(day), process = std::min(cave.getProcess(day), mark);
        view->Text_bar->setString(GlobalFunc::getBigNumberDec(process) + "/" + GlobalFunc::getBigNumberDec(mark));
        view->LoadingBar_1->setPercent(cave.getPercent(day));
        view->Button_passBox->update({mark, cave.isBoxTaken(day), [this](BoxState state) { lookIntoBox(state); }, process});
    }
    void lookIntoBox(BoxState state) {
        // The day is copied, so the claim goes to the box that was opened even if another day is
        // chosen before the callback runs.
        open(GL_StarBox{allianceCave_GuildCaveLevelTemplateVO.getBonuses(day), state,
                        [day = day] { send(CG_GUILD_CAVE_PROCESS_BONUS{day}); }});
    }

    // The end

    bool hasTakenPart() const { return !cave.getPanelInfo().empty(); }
    // Rank 0 means none and gets a note in words; a real rank needs no note.
    static std::string rankNote(int rank) { return rank ? "" : l_lang->getText("AllianceRankLogic1"); }
    void initNode_over() {
        const Profile_Role& role = *l_profile->role;
        // Without panel info the guild is shown with rank 0 and score 0, even if a rank has
        // arrived.
        const int guildRank = hasTakenPart() ? AllianceRank : 0;
        view->Row_guild->update({.rank = guildRank,
                                 .name = role.getGuildName(),
                                 .note = rankNote(guildRank),
                                 .values = {{l_lang->getText("AllianceCaveRankLogic1"), hasTakenPart() ? cave.getGuildScore() : 0}},
                                 .emblem = arg.guildIcon});
        view->Row_player->update({.rank = perRank,
                                  .head = {.isshowdetail = false,
                                           .icon = l_profile->fashion->getFashionHeadIconId(role.getIcon()),
                                           .quality = role.getQuality()},
                                  .name = role.getName(),
                                  .note = rankNote(perRank),
                                  .values = {{l_lang->getText("AllianceCaveRankLogic4"), cave.getSelfInfo().selfScore}}});
    }
    // Takes the rank the server wrote into the entry, not the position in the list. A guild that
    // isn't in the list keeps the rank it had, 0 at the outset.
    void dataAlliance(const std::vector<CrossGuildRankInfo>& guilds) {
        if (const auto* own = findBy(guilds, &CrossGuildRankInfo::guildId, l_profile->alliance->getGuildInfo().id))
            AllianceRank = own->rank;
        updateView();
    }
    void dataPerson(const std::vector<GeneralRankPlayerInfo>& players) {
        if (const auto* own = findBy(players, &GeneralRankPlayerInfo::charId, l_profile->role->getRoleUUID())) perRank = own->rank;
        updateView();
    }

    void onButton_rankClick() override { open(AllianceCaveRank{cave.getSelfInfo().selfScore, cave.getGuildScore()}); }
    void onButton_scoreClick() override { open("AllianceCaveScore"); }
    void onButton_rewardClick() override { open("AllianceCaveDaily"); }
    void onButton_clearClick() override { open("AllianceCaveBonus"); }
    void onButton_addCountClick() override { Profile_AllianceCave::buyAttacks(); }
    void onButton_helpClick() override {
        help({"AllianceCaveMainLogic2", "AllianceCaveMainLogic3", "AllianceCaveMainLogic4", "AllianceCaveMainLogic5",
              "AllianceCaveMainLogic6", "AllianceCaveMainLogic7", "AllianceCaveMainLogic8", "AllianceCaveMainLogic9",
              "AllianceCaveMainLogic10"});
    }
};
LOGIC(AllianceCaveMain)

class AllianceCaveDayLogic : public AllianceCaveDayBase {
    void updateView() override {
        view->Button_1->setString(l_lang->getText("AllianceCaveDay", {arg.day}));
        // A locked day stays pressable on purpose: the press reaches choose, which tells the
        // player why he can't enter.
        view->Button_1->setEnabled(!arg.isChosen);
        view->Img_lock->setVisible(!arg.isOpen && !arg.isChosen);
        view->Image_bar->setVisible(arg.isOpen && !arg.isChosen);  // that of the chosen day stands below, and larger
        view->LoadingBar_1->setPercent(arg.percent);
    }
    void onButton_1Click() override { std::function(arg.callback)(arg.day); }  // a copy, since it fills this anew
};
LOGIC(AllianceCaveDay)
