#include "FG_End.ui.h"
#include "FairHead.ui.h"
#include "ZhuanpanRankView.ui.h"
#include "base/util/TimeUtil.h"
#include "brimvale/asg/model/ASGFunc.h"
#include "profile/Profile_Fuguoqiangbing.h"

class FairHeadLogic : public FairHeadBase {
    using Game = kFuGuoQiangBingType;

    void setView() override {
        on(GC_RICH_BASE_INFO, [this](auto& info) {
            if (info.funcType == arg.game) show(info);
        });
        on(GC_RICH_RANK_PANEL, [this](auto& ranks) {
            if (ranks.funcType == arg.game) open(ZhuanpanRankView{arg.game});
        });
    }
    void show(const GCRichBaseInfoMessage& info) {
        view->Text_score->setString(arg.game == Game::MARKET_PATROL ? info.totalGainScore : info.currentScore);
        view->Text_rank->setString(ASGFunc::getRankText(info.rank));
        if (isOver(info)) return leave();
        TimeUtil::countdown(view->Text_time, info.bonusTime, [this] { leave(); });
    }
    // Dice and patrol end with their time. Wheels and cards go on until the server says so, unless they are open when it ends.
    bool isOver(const GCRichBaseInfoMessage& info) const {
        const bool endsWithItsTime = arg.game == Game::DICE_BOARD || arg.game == Game::MARKET_PATROL;
        return endsWithItsTime ? info.bonusTime <= TimeUtil::getNowTimeStamp() : l_profile->fuguoqiangbing->isOver(arg.game);
    }
    void leave() {
        open(FG_End{arg.game});
        close();
    }
};
LOGIC(FairHead)
