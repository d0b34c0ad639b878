#include "ASGroupon_Rank.ui.h"
#include "Breach.tables.h"
#include "CounsellorListNone.ui.h"
#include "GlobalTab.ui.h"
#include "RankRow.ui.h"
#include "Teamfight.tables.h"
#include "base/util/AttributeText.h"
#include "base/util/CommonUtil.h"
#include "brimvale/asg/model/ASGFunc.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_ASGP.h"
#include "profile/Profile_Breach.h"
#include "profile/Profile_Role.h"

class ASGroupon_RankLogic : public ASGroupon_RankBase {
    enum Page { best = 1, titles, rewards };
    int page = 0;  // 0: the one that the screen was opened with

    bool isBreach() const { return ownName == BreachRank::module; }
    const GCCrossTeamRankListMessage& ranking() const {
        return isBreach() ? l_profile->breach->getCrossTeamRank() : l_profile->asgp->getCrossTeamRank();
    }
    int ownHonor() const { return isBreach() ? l_profile->role->getBreachScore() : l_profile->role->getCrossTeamHonor(); }

    void setView() override {
        view->Title->setString(l_lang->getText(isBreach() ? "WarElementLogic7" : "WarElementLogic6"));
        on(isBreach() ? g_signal_OPEN_BREACH_RANK : g_signal_SET_CROSS_TEAM_UI, [this] { updateView(); });
    }
    void requestMsg() override { isBreach() ? l_profile->breach->openBreachRank() : l_profile->asgp->requestCrossTeamRank(); }

    void updateView() override { show(page ? page : arg.page); }
    void show(int chosen) {
        page = chosen;
        std::vector<std::string> names = {l_lang->getText("ASGroupon_RankLogic0"), l_lang->getText("ASGroupon_RankLogic1")};
        if (!isBreach()) names.push_back(l_lang->getText("ASGroupon_RankLogic2"));
        view->Tabs->update({names, [this](int tab) { choose(tab); }, page});

        const int rank = ranking().selfRank;
        view->Text_own->setString(ASGFunc::getRankText(rank));
        view->Text_honor->setString(GlobalFunc::getBigNumberDec(ownHonor()));
        view->Text_ownTitle->setString(titleOf(rank, ownHonor()));
        view->Node_none->setVisible(page == best && ranking().rankLists.empty());
        page == titles ? showTitles() : page == rewards ? showRewards(rank) : showBest(rank);
    }
    void choose(int tab) {
        view->ListView_1->jumpToTop();
        show(tab);
    }

    void showBest(int own) {
        asynLoadListView(view->ListView_1, ranking().rankLists, [this, own](auto& player, int place) {
            return create(RankRow{.rank = place + 1,
                                  .head = {.isshowdetail = false, .icon = player.icon, .quality = player.quality},
                                  .name = player.name,
                                  .note = titleOf(place + 1, player.crossTeamHonor),
                                  .serverId = player.serverId,
                                  .values = {{l_lang->getText("ASGroupon_RankLogic3"), player.crossTeamHonor}},
                                  .isOwn = place + 1 == own});
        });
    }
    void showRewards(int own) {
        asynLoadListView(view->ListView_1, Profile_ASGP::getRankBonuseList(), [own](int64_t band) {
            const auto& bands = teamfight_CrossTeamRankBonusTemplateVO;
            const int64_t min = bands.getRoleRankMin(band), max = bands.getRoleRankMax(band);
            return create(RankBand{min, max, bands.getBonuses(band), min <= own && own <= max});
        });
    }
    void showTitles() {
        asynLoadListView(view->ListView_1, allTitles(), [own = titleOf(ranking().selfRank, ownHonor())](TeamTitleRow title) {
            title.isOwn = title.name == own;
            return create(title);
        });
    }

    // The highest comes first.
    std::vector<TeamTitleRow> allTitles() const {
        return isBreach() ? read(breach_BreachTitleTemplateVO) : read(teamfight_CrossTeamHonorTemplateVO);
    }
    template <class Table>
    static std::vector<TeamTitleRow> read(const Table& table) {
        std::vector<TeamTitleRow> titles;
        for (const int64_t title : table.getKeyList())
            titles.push_back({table.getNameKey(title), inWords(CommonUtil::readKeys(table.getAttributes(title))),
                              static_cast<int>(table.getMinRank(title)), static_cast<int>(table.getMinHonor(title))});
        return titles;
    }
    std::string titleOf(int rank, int honor) const {
        for (const auto& title : allTitles())
            if (rank > 0 && rank <= title.rank && honor >= title.honor) return title.name;
        return l_lang->getText("ChatBlackCellLogic0");
    }
};
LOGIC(ASGroupon_Rank)

class TeamTitleRowLogic : public TeamTitleRowBase {
    void updateView() override {
        GlobalFunc::markOwn(view->Image_1, arg.isOwn);
        view->Text_name->setString(arg.name);
        view->Text_gives->setString(arg.gives);
        view->Row_needs->setVisible(arg.honor > 0);  // else all have it
        view->Text_rank->setString(arg.rank);
        view->Text_honor->setString(GlobalFunc::getBigNumberDec(arg.honor));
    }
};
LOGIC(TeamTitleRow)
