/*
 * Shows the ranking of weapons across servers. The screen requests one kind of ranking and fills
 * its list when the matching answer arrives; each cell then draws one player with server, score,
 * weapon and place.
 */
#include "CounsellorListNone.ui.h"
#include "RankNumber.ui.h"
#include "WeaponPicture.ui.h"
#include "WeaponRankView.ui.h"
#include "base/Json.h"
#include "base/TagEnum.h"
#include "brimvale/global/model/ItemInfo.h"
#include "brimvale/global/model/ServerLabel.h"
#include "mvc/instance/command/ListLoader.h"
#include "network/rankHall.h"

class WeaponRankViewLogic : public WeaponRankViewBase {
    static constexpr int godWeapons = 2;

    void setView() override {
        on(GC_CROSS_GENERAL_RANK_LIST, [this](auto& ranks) {
            // Answers for other rankings come by the same message, so the kind is checked first.
            if (ranks.rankOfFunctionType == godWeapons) showRanks(ranks.generalRankPlayerInfo);
        });
    }
    void requestMsg() override { send(CG_CROSS_GENERAL_RANK_LIST{godWeapons}); }

    void showRanks(std::vector<GeneralRankPlayerInfo> players) {
        // Emptiness is asked before the list is moved into the loader.
        view->Node_none->setVisible(players.empty());
        asynLoadListView(view->ListView_1, std::move(players), [](auto& player, int index) {
            // Indexes start at 0 and places at 1, so the first player gets 1.
            return create(WeaponRankViewcell{player, index + 1});
        });
    }
};
LOGIC(WeaponRankView)

class WeaponRankViewcellLogic : public WeaponRankViewcellBase {
    void updateView() override {
        view->Text_18->setString(arg.data.name);
        showServerName(view->Text_20, arg.data.serverId);
        view->Text_score->setString(arg.data.rankValue);
        const int weapon = static_cast<int>(json2tableOrNull(arg.data.extraInfo)["gwId"].toInt());
        view->Image_39->update({.templateId = weapon});
        // Has to follow the update above, since drawing a weapon turns its name background on
        // again.
        view->Image_39->Image_namebg->setVisible(false);  // it is made for dark ground
        GlobalFunc::showName(view->Text_22, TagEnum::ITEM, weapon);
        view->Node_rank->update({arg.index});
    }
};
LOGIC(WeaponRankViewcell)
