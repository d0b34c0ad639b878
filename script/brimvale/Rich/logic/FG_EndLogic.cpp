#include "FG_End.ui.h"
#include "Person.ui.h"
#include "ZhuanpanRankView.ui.h"
#include "base/util/TimeUtil.h"
#include "brimvale/friend/model/Ranked.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_Fuguoqiangbing.h"

class FG_EndLogic : public FG_EndBase {
    void setView() override {
        on(GC_RICH_RANK_PANEL, [this](auto& ranks) {
            if (ranks.funcType == arg.game) openRank();
        });
        on(GC_RICH_BASE_INFO, [this](auto& info) {
            if (info.funcType == arg.game) TimeUtil::countdown(view->Text_Time, info.stopTime);
        });
    }
    void updateView() override {
        view->Title->setString(l_lang->getText("FairGame" + std::to_string(arg.game)));
        view->Row_chips->setVisible(arg.game == kFuGuoQiangBingType::CARD_FLIP);
        into_fg_end();
    }
    void into_fg_end() {
        Profile_Fuguoqiangbing::openActionRank(arg.game);
        send(CG_OPEN_RICH_PANEL{arg.game});
    }

    void openRank() {
        constexpr size_t shown = 3;
        const auto& event = *l_profile->fuguoqiangbing;
        auto best = event.getRankList();
        if (best.size() > shown) best.resize(shown);
        view->Text_NoRank->setVisible(best.empty());
        view->Node_best->setVisible(!best.empty());
        if (!best.empty()) view->Node_best->update({best[0].character.icon, best[0].character.name, best[0].character.guildName});
        asynLoadListView(view->List_best, std::move(best), [place = 0](const RichRankRow& player) mutable {
            RankRow row = ranked(player.character, {{l_lang->getText("RankScore"), player.score}});
            row.rank = ++place;
            return create(row);
        });
        view->Text_JFtotal_Copy->setString(event.getOwnScore());
        view->Text_JFtotal_Copy_Copy->setString(event.getOwnRank() ? std::to_string(event.getOwnRank())
                                                                   : l_lang->getText("AllianceRankLogic1"));
    }
    void onBtn_RankClick() override { open(ZhuanpanRankView{arg.game}); }
};
LOGIC(FG_End)
