#include <cstdlib>

#include "CounsellorListNone.ui.h"
#include "Plainsman_recordList.ui.h"
#include "base/util/CommonUtil.h"
#include "brimvale/Plainsman/model/LadderTier.h"
#include "engine/platform/Log.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_Luanshi.h"

class Plainsman_recordListLogic : public Plainsman_recordListBase {
    void setView() override {
        on(g_signal_rizhi_data_back, [this] { showLog(l_profile->luanshi->getRecordData()); });
    }
    void requestMsg() override { send(CG_LUANSHI_BATTLE_LOG{}); }

    void showLog(const GCLuanshiBattleLogMessage& log) {
        view->Node_none->setVisible(log.battleLog.empty());
        asynLoadListView(view->ListView_1, log.battleLog, [](auto& fight) { return create(Plainsman_recordListcell{fight}); });
        view->Text_2->setString(l_lang->getText(log.changeScoreCount < 0 ? "Plainsman_recordListLogic3" : "Plainsman_recordListLogic0",
                                                {log.addLogCount, std::abs(log.changeScoreCount), log.score}));
    }
};
LOGIC(Plainsman_recordList)

class Plainsman_recordListcellLogic : public Plainsman_recordListcellBase {
    const char* sentence() const {
        const bool isGain = arg.fight.changeScore > 0;
        if (arg.fight.attack) return isGain ? "Plainsman_recordListcellLogic0" : "Plainsman_recordListcellLogic2";
        return isGain ? "Plainsman_recordListcellLogic3" : "Plainsman_recordListcellLogic4";
    }
    void updateView() override {
        const LuanshiFight& fight = arg.fight;
        view->name->setString(CommonUtil::timeStampConvertToDate(fight.time / 1000));
        view->name_txt2->setString(l_lang->getText(sentence(), {fight.enemyName, LadderTier::nameOf(fight.enemyScore)}));
        view->name_Copy_Copy_Copy->setString(
            l_lang->getText("Plainsman_recordListcellLogic1", {formatText("%+d", {fight.changeScore}), fight.score}));
    }
};
LOGIC(Plainsman_recordListcell)
