#include "GlobalTab.ui.h"
#include "RankRow.ui.h"
#include "TigerlRank.ui.h"
#include "brimvale/asg/model/ASGFunc.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_Role.h"
#include "profile/Profile_Tiger.h"

class TigerlRankLogic : public TigerlRankBase {
    enum { damage = 1, beaten };
    int kind = damage;

    void setView() override {
        on(g_signal_hulaoRank, [this](auto& ranking) {
            if (ranking.rankType == kind) showPlayers(ranking.rankList);
        });
    }
    void updateView() override {
        view->Tabs->update({{l_lang->getText("TigerlRankTab1"), l_lang->getText("TigerlRankTab2")},
                            [this](int tab) {
                                view->ListView_1->jumpToTop();
                                choose(tab);
                            },
                            kind});
        choose(kind);
    }
    void choose(int chosen) {
        kind = chosen;
        const auto own = l_profile->role->getHuLaoPropertyInfo();
        view->Text_own->setString(ASGFunc::getRankText(kind == damage ? own.nWushuangRank : own.nKillCountRank));
        send(CG_REQUEST_HULAO_RANK{kind});
    }
    void showPlayers(const std::vector<HulaoRankRow>& players) {
        asynLoadListView(view->ListView_1, players, [kind = kind](auto& player) {
            return create(RankRow{.rank = player.rank,
                                  .head = {.isshowdetail = false, .icon = player.icon, .quality = player.qualityIndex},
                                  .name = player.rankName,
                                  .values = {{l_lang->getText(kind == damage ? "TigerlRankTab1" : "TigerlRankTab2"), player.rankValue}},
                                  .rewards = Profile_Tiger::getGiftInfo(kind, player.rank),
                                  .isOwn = player.rankName == l_profile->role->getName()});
        });
    }
};
LOGIC(TigerlRank)
