#include <algorithm>

#include "AllianceBattleRecord.ui.h"
#include "AllianceDongtaiView.ui.h"
#include "CounsellorListNone.ui.h"
#include "mvc/instance/command/ListLoader.h"
#include "network/guildWar.h"

class AllianceBattleRecordLogic : public AllianceBattleRecordBase {
    void setView() override {
        on(GC_GUILD_WAR_NOTICE, [this](auto& log) {
            auto notices = log.notices;
            std::ranges::reverse(notices);  // those of one second stay in their order
            std::ranges::stable_sort(notices, std::greater(), &NoticeEntry::time);
            view->Node_none->setVisible(notices.empty());
            asynLoadListView(view->ListView_1, std::move(notices), [](auto& notice) { return create(AllianceDongtaiCell{notice}); });
        });
    }
    void requestMsg() override { send(CG_GUILD_WAR_NOTICE{}); }
};
LOGIC(AllianceBattleRecord)
