#include "Kh_main.ui.h"
#include "KingHall.tables.h"
#include "Person.ui.h"
#include "RankNumber.ui.h"
#include "Rewards.ui.h"
#include "base/util/TimeUtil.h"
#include "brimvale/global/model/ServerLabel.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_KingHall.h"
#include "profile/Profile_Role.h"

class Kh_mainCell1Logic : public Kh_mainCell1Base {
    Profile_KingHall& hall = *l_profile->kinghall;

    bool hasAsked = false;  // for the reward

    void setView() override {
        on(g_signal_Daily_Data_Info, [this] { showCount(); });
        on(g_signal_GET_GUESS_BONUS, [this] { hasAsked = true; });
        on(g_signal_GET_TOP_PLAYER, [this] { showPlayers(); });
        dot(view->Button_guess, [this] { return !hasAsked && hall.hasReward(); });
    }
    void updateView() override {
        view->Text_rankname->setString(hall.getActivityName());
        view->Text_timeval->setString(Profile_KingHall::getShowDay());
        const int left = hall.getKingPanelInfo().leftTime;
        view->Text_left->setVisible(left > 0);
        view->Text_10s->setVisible(left > 0);
        TimeUtil::countdown(view->Text_10s, TimeUtil::getNowTimeStamp() + left, [this] { hall.askOpenPanel(); });
        showCount();
        showPlayers();
    }
    void showCount() { view->Text_surplusVal->setString(l_profile->character->getKingHallGuessCount().curCount); }
    void showPlayers() {
        const auto& players = hall.getTopPlayer();
        for (int place = 0; place < view->ProjectNode_.size(); ++place)
            view->ProjectNode_[place]->update({place < std::ssize(players) ? players[place] : GeneralRankPlayerInfo()});
    }
    void onButton_guessClick() override { open(Kh_guessBox{}); }
    void onButton_rankClick() override { hall.getOpenRank(view); }
};
LOGIC(Kh_mainCell1)

class Kh_guessPlayerLogic : public Kh_guessPlayerBase {
    void updateView() override {
        const GeneralRankPlayerInfo& player = arg.player;
        view->setVisible(player.rank > 0);
        if (player.rank <= 0) return;
        view->Image_hero->Img_card->setVisible(false);  // this one is larger
        view->Image_hero->update({player.icon, player.quality, player.name, player.firstAtk});
        view->Image_rank->update({player.rank});
        showServerName(view->Text_server, player.serverId);
        view->Button_guess->setVisible(l_profile->kinghall->canGuess());
        view->Image_get->setVisible(l_profile->kinghall->getKingPanelInfo().guessRank == player.rank);
    }
    void onButton_guessClick() override { open(Kh_guessYes{arg.player.rank}); }
};
LOGIC(Kh_guessPlayer)

class Kh_guessYesLogic : public Kh_guessYesBase {
    void updateView() override { view->Text_Lvc->setString(l_lang->getText("Kh_guessYesLogic0", {arg.rankId})); }
    void onButton_yesClick() override {
        l_profile->kinghall->askGuess(arg.rankId);
        close();
    }
};
LOGIC(Kh_guessYes)

class Kh_guessBoxLogic : public Kh_guessBoxBase {
    void setView() override {
        on({g_signal_GET_TIME_GUESS, g_signal_GET_KINFHSLL_PANEL_INFO}, [this] { updateView(); });
    }
    void updateView() override {
        const auto guess = l_profile->kinghall->getKingPanelInfo();
        const bool hasWon = guess.guessRank > 0 && guess.guessSuccess;
        view->Btn_close->setVisible(!hasWon || !guess.receiveWinGuessBonus);
        view->Btn_close->setEnabled(hasWon && !guess.receiveWinGuessBonus);
        view->Image_get->setVisible(hasWon && guess.receiveWinGuessBonus);
        l_lang->setString(view->Text_state, guess.guessRank <= 0 ? "Kh_guessBoxLogic0"
                                            : hasWon             ? "Kh_guessBoxLogic2"
                                            : guess.leftTime > 0 ? "Kh_guessBoxLogic1"
                                                                 : "Kh_guessBoxLogic3");
        view->Row_bonus->update({bonus()});
    }
    static Items bonus() {
        const auto& rows = kingHall_GuessBonusTemplateVO;
        const int level = l_profile->role->getLevel();
        for (const int64_t row : rows.getKeyList())
            if (rows.getMinLevel(row) <= level && level <= rows.getMaxLevel(row)) return rows.getBonusInfo(row);
        return Items::gold(100);
    }
    void onBtn_closeClick() override {
        l_profile->kinghall->receiveReward();
        close();
    }
};
LOGIC(Kh_guessBox)
