#include "AllianceLivechoujiang.ui.h"
#include "CounsellorListNone.ui.h"
#include "Person.ui.h"
#include "base/util/TimeUtil.h"
#include "brimvale/common/model/LangUtil.h"
#include "brimvale/enum/kActGainStateType.h"
#include "engine/platform/Log.h"
#include "mvc/instance/command/ListLoader.h"
#include "network/guildActivity.h"
#include "profile/Profile_Role.h"

class AllianceLivechoujiangLogic : public AllianceLivechoujiangBase {
    GCOpenGuildActBonusPanelMessage panel;
    size_t shownLog = 0;  // from 1; 0: none yet

    void setView() override {
        on(GC_OPEN_GUILD_ACT_BONUS_PANEL, [this](auto& answer) { showPanel(answer); });
        on(g_signal_Property_change_number, [this] { showDraw(); });
        const auto& role = *l_profile->role;
        view->PlayerBust->update({role.getIcon(), role.getName(), ""});
    }
    void requestMsg() override { send(CG_OPEN_GUILD_ACT_BONUS_PANEL{}); }
    void updateView() override { showDraw(); }

    void showDraw() {
        const int state = l_profile->role->getGuildActBonusStatus();
        view->Text_need->setVisible(state == kActGainStateType::UNFINISH);
        view->Panel_draw->setVisible(state != kActGainStateType::UNFINISH);
        view->Button_3->setVisible(state == kActGainStateType::FINISH);
        view->Image_479->setVisible(state == kActGainStateType::GAIN);
    }
    void showPanel(const GCOpenGuildActBonusPanelMessage& answer) {
        panel = answer;
        showDraw();
        view->Text_214->setString(panel.leftGuildMedal);
        view->timenum_Copy->setString(formatText("%d/%d", {panel.receiveBonusCount, panel.maxCount}));
        TimeUtil::countdown(view->timenum, TimeUtil::getNowTimeStamp() + panel.leftTime);
        shownLog = 0;
        showBounsLogs();
    }
    // One after the other, the last of them first.
    void showBounsLogs() {
        const auto& logs = panel.logs;
        if (logs.empty()) return l_lang->setString(view->Text_417, "AllianceLivechoujiangLogic0");
        shownLog = shownLog <= 1 ? logs.size() : shownLog - 1;
        const LangBuilder& entry = logs[shownLog - 1];
        view->Text_417->setString(LangUtil::resolveSingleLangBuilder(entry, entry.extraInfo));
        after(2.5f, [this] { showBounsLogs(); });
    }
    void onButton_3Click() override { send(CG_RANDOM_GUILD_ACT_BONUS{}); }
    void onButton_41Click() override { open(AllianceLivejiangliopen{panel}); }
};
LOGIC(AllianceLivechoujiang)

class AllianceLivejiangliopenLogic : public AllianceLivejiangliopenBase {
    void setView() override {
        on(GC_OPEN_GUILD_ACT_BONUS_PANEL, [this](auto& answer) {
            arg.panel = answer;
            updateView();
        });
    }
    void updateView() override {
        view->Text_101->setString(formatText("%d/%d", {arg.panel.receiveBonusCount, arg.panel.maxCount}));
        view->Text_103->setString(arg.panel.leftGuildMedal);
        view->Node_none->setVisible(arg.panel.logs.empty());
        asynLoadListView(view->ListView_3, arg.panel.logs, [](auto& entry) { return create(AllianceLivejiangliopencell{entry}); });
    }
};
LOGIC(AllianceLivejiangliopen)

class AllianceLivejiangliopencellLogic : public AllianceLivejiangliopencellBase {
    void updateView() override { view->Text_02->setString(LangUtil::resolveSingleLangBuilder(arg.entry, arg.entry.extraInfo)); }
};
LOGIC(AllianceLivejiangliopencell)
