/*
 * Lists the event's quests on two tabs: those of today, with their progress and reward, and missed
 * ones that can be recovered for gold. The window collects quest ids for the chosen tab and makes
 * one kind of cell or the other; the cells look up their own texts, states and prices. Their
 * clicks send requests, and the messages that come back make the window rebuild its list.
 */
#include "Activity.tables.h"
#include "GlobalTab.ui.h"
#include "Price.ui.h"
#include "Stage.tables.h"
#include "TQT_quest.ui.h"
#include "base/util/Records.h"
#include "brimvale/enum/kActGainStateType.h"
#include "brimvale/enum/kActType.h"
#include "brimvale/global/model/Payment.h"
#include "mvc/instance/command/Command.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Jump.h"
#include "profile/Profile_Activity.h"
#include "profile/Profile_Alliance.h"
#include "profile/Profile_TQT.h"

static constexpr const auto& quests = stage_TongQueQuestTemplateVO;

class TQT_questLogic : public TQT_questBase {
    enum { today = 1, missed };
    int tab = today;

    void setView() override {
        // These refresh the list on whichever tab is open. A successful recovery, further down,
        // also redraws the tabs and stays on the missed ones.
        on({g_signal_actList_Back, GC_TONGQUE_QUEST_RECOVER_LIST}, [this] { chooseKey(tab); });
        on({g_signal_UPDATE_RED_POINT, GC_GAIN_BONUS_SUCCESS}, [this] { chooseKey(tab); });
        on(GC_TONGQUE_QUEST_RECOVER_SUCCEED, [this] { showTab(missed); });
    }
    void updateView() override { showTab(tab); }

    void showTab(int shown) {
        chooseKey(shown);
        view->Node_tabs->update({l_lang->getTexts("TQT_questLogic", 0, 1), [this](int chosen) { chooseKey(chosen); }, shown,
                                 [](int each) { return each == today && Profile_TQT::canAccent(); }});
    }
    // Stores the tab and rebuilds the list without touching the tab buttons, so the buttons' own
    // callback can use it. Opening the window goes through showTab, which sets up both.
    void chooseKey(int shown) {
        tab = shown;
        std::vector<int> ids = l_profile->TQT->getRecoverQuests();
        if (tab == today) {
            ids.clear();
            for (const auto& target : Profile_TQT::getActData()) ids.push_back(target.targetId);
            // The activity data comes in no promised order; sorting keeps the quests in place from
            // one refresh to the next.
            std::ranges::sort(ids);
        }
        view->Text_40->setVisible(tab == missed && ids.empty());
        // The tab is captured by value, so cells made later still fit the ids collected here, even
        // if the player has switched meanwhile.
        asynLoadListView(view->ListView_1, ids, [shown](int quest) -> ui::Node* {
            if (shown == today) return create(TQT_questCell{quest});
            return create(TQT_questCell2{quest});
        });
    }
};
LOGIC(TQT_quest)

class TQT_questCellLogic : public TQT_questCellBase {
    void updateView() override {
        const auto* target = findBy(Profile_TQT::getActData(), &ActivityTargetState::targetId, arg.id);
        // A quest without activity data, or without a condition in it, counts as not begun and
        // shows 0.
        const int progress = target && !target->condList.empty() ? target->condList[0].condVal : 0;
        const int state = Profile_TQT::getCurState(arg.id);
        view->Text_questname->setString(quests.getDesc(arg.id));
        view->Text_rateNow->setString(formatText("%d/%d", {progress, quests.getQuestParm(arg.id)}));
        view->Text_reward->setString(l_lang->getText("TQT_questCell2Logic0", {quests.getBuildValBonus(arg.id)}));
        view->btn_get->setVisible(state == kActGainStateType::FINISH);
        // A quest whose panel id leads nowhere gets no button, even while it is unfinished.
        view->btn_go->setVisible(state == kActGainStateType::UNFINISH && way().isThere());
        view->Image_yilingqu->setVisible(state == kActGainStateType::GAIN);
    }
    Jump way() const { return Jump(activity_ActivityCondShowTemplateVO.getJumpPanelId(quests.getQuestKey(arg.id))); }

    void onBtn_getClick() override {
        const auto* event = l_profile->activity->getFirstActivity(kActType::BRONZE_TERRACE);
        // The event is looked up at the click, since it may have ended after the cell was drawn.
        // Nothing is sent then.
        if (!event) return;
        send(CG_GAIN_ACTIVITY_BONUS{event->id, arg.id});
        // Asked for after the bonus, so that the panel can already count the build value gained.
        send(CG_OPEN_TONGQUE_PANEL{});
        rest(view->btn_get, GC_GAIN_BONUS_SUCCESS);
    }
    void onBtn_goClick() override {
        // Quests with these keys are done in an alliance. A player without one gets only the
        // alert, and no jump is tried.
        constexpr int inGuild[] = {73, 48, 74, 77};
        if (contains(inGuild, static_cast<int>(quests.getQuestKey(arg.id))) && !Profile_Alliance::isPalyerJoinAlliance())
            return alert("TQT_questCellLogic0");
        const Jump there = way();
        there.go();
        // The event windows close only once the target is open; after a refused jump the player
        // stays in the list.
        if (!l_command->isOpen({there.module.c_str()})) return;  // the player was told why not
        close("TQT_main");
        close("TQT_quest");
    }
};
LOGIC(TQT_questCell)

class TQT_questCell2Logic : public TQT_questCell2Base {
    Items cost() const { return Items::gold(quests.getRecoverCost(arg.id)); }

    void updateView() override {
        view->Text_questname->setString(quests.getDesc(arg.id));
        view->Text_reward->setString(l_lang->getText("TQT_questCell2Logic0", {quests.getBuildValBonus(arg.id)}));
        view->Text_rateNow->update({cost()});
    }
    void onBtn_getClick() override {
        // The callback copies the quest id and does not capture the cell, so it does not need the
        // cell to exist when it runs.
        pay(cost(), {GC_TONGQUE_QUEST_RECOVER_SUCCEED, view->btn_get}, [quest = arg.id] {
            send(CG_TONGQUE_QUEST_RECOVER{quest});
            send(CG_OPEN_TONGQUE_PANEL{});
        });
    }
};
LOGIC(TQT_questCell2)
