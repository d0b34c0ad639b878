#include <ranges>

#include "CounsellorListNone.ui.h"
#include "TigerInfo.ui.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_Tiger.h"

class TigerInfoLogic : public TigerInfoBase {
    void setView() override {
        on(g_signal_hulaoBattleLog, [this] { updateView(); });
    }
    void requestMsg() override { send(CG_REQ_BIG_WAR_REPORT{}); }
    void updateView() override {
        std::vector<TigerInfoCell> hits;
        for (const HulaoReport& hit : std::views::reverse(l_profile->tiger->getBattleLog()))
            hits.push_back(
                {l_lang->getText("TigerInfoLogic0", {hit.characterName, hit.bossName}), GlobalFunc::getBigNumberDec(hit.harmValue)});
        view->Node_none->setVisible(hits.empty());
        asynLoadListView(view->ListView_1, hits, [](auto& hit) { return create(hit); });
    }
};
LOGIC(TigerInfo)

class TigerInfoCellLogic : public TigerInfoCellBase {
    void updateView() override {
        view->Text_what->setString(arg.text);
        view->Text_damage->setString(arg.damage);
    }
};
LOGIC(TigerInfoCell)
