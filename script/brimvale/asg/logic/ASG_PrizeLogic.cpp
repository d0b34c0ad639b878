#include "ASG_Prize.ui.h"
#include "Contend.tables.h"
#include "QuestRow.ui.h"
#include "mvc/instance/command/ListLoader.h"
#include "network/player.h"
#include "profile/Profile_ASG.h"

class ASG_PrizeLogic : public ASG_PrizeBase {
    void setView() override {
        on({g_signal_onDrawPrize, GC_DAILY_DATA_INFO}, [this] { updateView(); });
    }

    void updateView() override {
        const auto& prizes = contend_ContendScoreMatchWinCountBonusTemplateVO;
        asynLoadListView(view->ListView_1, prizes.getKeyList(), [&prizes](int64_t prize) {
            const int id = static_cast<int>(prize), wins = prizes.getWinCount(id);
            return create(QuestRow{.text = l_lang->getText("ASG_PrizeLogic0", {wins}),
                                   .have = l_profile->asg->getScoreMatchWinTime(),
                                   .need = wins,
                                   .rewards = prizes.getBonus(id),
                                   .isTaken = l_profile->asg->haveGottenPrize(id),
                                   .take = [id] { l_profile->asg->requireGetPrize(id); },
                                   .answer = GC_CONTEND_DRAW_WIN_COUNT_BONUS_SUCCESS});
        });
    }
};
LOGIC(ASG_Prize)
