#include "CounsellorListNone.ui.h"
#include "GlobalTab.ui.h"
#include "ZhuanpanRankView.ui.h"
#include "brimvale/friend/model/Ranked.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_Fuguoqiangbing.h"

using Game = kFuGuoQiangBingType;
using Fair = Profile_Fuguoqiangbing;

class ZhuanpanRankViewLogic : public ZhuanpanRankViewBase {
    enum class Page { rewards, bestRewards, players, bestPlayers, allRewards };
    int tab = 1;

    std::vector<Page> pages() const {
        switch (arg.type) {
            case Game::GOLD_WHEEL: return {Page::allRewards, Page::bestPlayers};
            case Game::DARK_GOLD_WHEEL: return {Page::rewards, Page::players};
            case Game::MARKET_PATROL: return {Page::bestRewards, Page::players};
            default: break;
        }
        if (arg.type >= Game::COLOUR_WHEEL) return {Page::bestRewards, Page::players};
        return {Page::rewards, Page::bestRewards, Page::players, Page::bestPlayers};
    }
    static std::string nameOf(Page page, bool isOneOfTwo) {
        switch (page) {
            case Page::players: return l_lang->getText("ZhuanpanRankViewLogic8");
            case Page::bestPlayers: return l_lang->getText("ZhuanpanRankViewLogic7");
            case Page::bestRewards:
                if (!isOneOfTwo) return l_lang->getText("ZhuanpanRankViewElite");
                [[fallthrough]];
            default: return l_lang->getText("ZhuanpanRankViewLogic9");
        }
    }

    void setView() override {
        if (ownName == JS_Rank::module) tab = 2;
    }
    void updateView() override {
        const auto all = pages();
        std::vector<std::string> names;
        for (const Page page : all) names.push_back(nameOf(page, all.size() == 2));
        view->Title->setString(l_lang->getText("FairGame" + std::to_string(arg.type)));
        view->Tabs->update({names, [this](int chosen) { choose(chosen); }, tab});
        choose(tab);
    }
    void choose(int chosen) {
        tab = chosen;
        const Fair& fair = *l_profile->fuguoqiangbing;
        view->ListView_1->jumpToTop();
        show(pages()[tab - 1]);
        view->Text_rank_num->setString(isRanked() ? std::to_string(fair.getOwnRank()) : l_lang->getText("AllianceRankLogic1"));
        view->Text_info_num->setString(fair.getOwnScore());
        view->Text_help->setVisible(fair.getEliteScore() > 0);
        view->Text_help->setString(l_lang->getText("ZhuanpanRankViewLogic2", {fair.getEliteScore()}));
    }

    // Every other page is about the best, whom a score makes.
    bool isRanked() const {
        const Fair& fair = *l_profile->fuguoqiangbing;
        const bool wantsBest = arg.type != Game::GOLD_WHEEL && tab % 2 == 0;
        return fair.getOwnRank() > 0 && !(wantsBest && fair.getOwnScore() < fair.getEliteScore());
    }

    void show(Page page) {
        const Fair& fair = *l_profile->fuguoqiangbing;
        switch (page) {
            case Page::rewards: return list(Fair::getBonuseNormalList(arg.type));
            case Page::bestRewards: return list(Fair::getBonuseEliteList(arg.type));
            case Page::allRewards: return list(Fair::getBonusejsEliteList(arg.type));
            case Page::players: return list(fair.getRankList(), false);
            case Page::bestPlayers: return list(fair.getEliteRankList(), true);
        }
    }
    void list(std::vector<Fair::RankBonus> bands) {
        view->Node_none->setVisible(false);
        asynLoadListView(view->ListView_1, std::move(bands), [](const auto& band) {
            return create(RankBand{band.min, band.max, band.bonuses});
        });
    }
    void list(std::vector<RichRankRow> players, bool isBest) {
        view->Node_none->setVisible(players.empty());
        asynLoadListView(view->ListView_1, std::move(players), [game = arg.type, isBest](const RichRankRow& player) {
            const auto band = bandOf(game, player.rank, isBest);
            RankRow row = ranked(player.character, {{l_lang->getText("RankScore"), player.score}}, band ? Items(band->bonuses) : Items());
            row.rank = player.rank;
            return create(row);
        });
    }
    static std::optional<Fair::RankBonus> bandOf(int game, int rank, bool isBest) {
        if (game == Game::GOLD_WHEEL || game >= Game::COLOUR_WHEEL) return Fair::getBonusejsEliteByRankAndType(game, rank);
        if (isBest || game == Game::MARKET_PATROL) return Fair::getBonuseEliteByRankAndType(game, rank);
        return Fair::getBonuseNormalByRankAndType(game, rank);
    }
};
LOGIC(ZhuanpanRankView)
