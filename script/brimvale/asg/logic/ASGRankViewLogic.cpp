#include <algorithm>
#include <string>
#include <vector>

#include "ASGRank.ui.h"
#include "ASGRankView.ui.h"
#include "ASGzbRankView.ui.h"
#include "base/util/Records.h"
#include "brimvale/asg/model/ASGFunc.h"
#include "brimvale/asg/model/ContestStage.h"
#include "brimvale/common/model/Country.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_ASG.h"

class ASGRankViewLogic : public ASGRankViewBase {
    Profile_ASG& contest = *l_profile->asg;
    bool isChampionship = false;
    bool isKnown = false;  // the ranks have come
    int country = 0;       // whose players are shown; 0: those of all

    void setView() override {
        isChampionship = ownName == ASGRankViewzb::module;
        if (!isChampionship) country = std::clamp(contest.getCountry(), 1, 4);
        on(isChampionship ? g_signal_championRankList : g_signal_scoreMatchRankList, [this] {
            isKnown = true;
            updateView();
        });
    }
    void requestMsg() override { isChampionship ? contest.requestChampionMatchRankList() : contest.requestScoreMatchRank(); }

    void updateView() override {
        view->Text_46->setString(contest.getCountryName());
        view->Text_48->setString(ASGFunc::getRankText(isChampionship ? contest.getNewestChampionRank() : contest.getScoreMatchRank()));
        view->Text_50->setString(contest.getScore());
        show(country);
    }
    void show(int chosen) {
        country = chosen;
        ui::Button* const tabs[] = {view->Button_7, view->Button_8, view->Button_9, view->Button_10, view->Button_11};
        for (int i = isChampionship ? 0 : 1; i <= 4; ++i) {
            tabs[i]->setEnabled(i != country);
            if (i > 0) tabs[i]->setString(countryName(i));
        }
        view->Text_countt->setVisible(isKnown && players().empty());
        asynLoadListView(view->ListView_1, players(), [](auto& player) { return create(ASGRankViewCell{player}); });
    }
    std::vector<ContendRankPlayer> players() const {
        if (!isChampionship) {
            const auto* ranks = findBy(contest.getScoreMatchRankList(), &ASGState::CountryRanks::countryInex, country);
            return ranks ? ranks->challengeList : std::vector<ContendRankPlayer>();
        }
        auto best = contest.getChampionMatchRankList();
        std::erase_if(best, [this](auto& player) { return country && player.country != country; });
        return best;
    }

    void onButton_7Click() override { show(0); }
    void onButton_8Click() override { show(1); }
    void onButton_9Click() override { show(2); }
    void onButton_10Click() override { show(3); }
    void onButton_11Click() override { show(4); }
    void onButton_42Click() override { open(ASGzbRankView{isChampionship ? ContestStage::championship : ContestStage::scoreMatch}); }
};
LOGIC(ASGRankView)
