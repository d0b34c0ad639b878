#include <algorithm>

#include "ASG_Prize.ui.h"
#include "Contend.tables.h"
#include "Item.ui.h"
#include "brimvale/global/model/ItemInfo.h"
#include "mvc/instance/command/ListLoader.h"
#include "network/player.h"
#include "profile/Profile_ASG.h"

static const auto& prizes = contend_ContendScoreMatchWinCountBonusTemplateVO;

class ASG_PrizeLogic : public ASG_PrizeBase {
    void updateView() override {
        asynLoadListView(view->ListView_1, prizes.getKeyList(), [](int64_t id) { return create(ASG_PrizeCell{static_cast<int>(id)}); });
    }
};
LOGIC(ASG_Prize)

class ASG_PrizeCellLogic : public ASG_PrizeCellBase {
    void setView() override {
        on({g_signal_onDrawPrize, GC_DAILY_DATA_INFO}, [this] { updateView(); });
    }

    void updateView() override {
        for (const auto& [type, id, count] : prizes.getBonus(arg.id)) {  // there is one
            view->Item_prize->update({.type = type, .id = id, .count = static_cast<int64_t>(count)});
            view->Text_name->setString(GlobalFunc::getItemInfo(type, id).itemname);
        }
        const int needed = prizes.getWinCount(arg.id), wins = std::min(l_profile->asg->getScoreMatchWinTime(), needed);
        const bool isDrawn = l_profile->asg->haveGottenPrize(arg.id);
        view->Text_jindu->setString(l_lang->getText("ASG_PrizeCellLogic0", {wins, needed}));
        view->Panel_1->setVisible(!isDrawn && wins == needed);
        view->Image_YiLingQu->setVisible(isDrawn);
    }

    void onPanel_1Click() override { l_profile->asg->requireGetPrize(arg.id); }
};
LOGIC(ASG_PrizeCell)
