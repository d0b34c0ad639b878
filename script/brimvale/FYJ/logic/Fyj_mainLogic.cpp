#include <algorithm>

#include "CounsellorList2.ui.h"
#include "Fyj_main.ui.h"
#include "History.tables.h"
#include "Rewards.ui.h"
#include "base/TagEnum.h"
#include "base/util/Records.h"
#include "brimvale/FYJ/model/ChapterGate.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "brimvale/global/model/Locked.h"
#include "mvc/instance/command/Command.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Jump.h"
#include "profile/Profile_Fengyunji.h"
#include "profile/Profile_Role.h"

class Fyj_mainLogic : public Fyj_mainBase {
    int chapter = 1;

    void setView() override {
        on(g_signal_EXCHANGE_FUBEN_RENWU, [this](int id) { updateRenwu(id); });
        on({g_signal_EXCHANGE_STATUS_RENWU, GC_FENGYUN_QUEST_LIST}, [this] { updateRenwu(chapter); });
        updateRenwu(l_profile->Fengyunji->getselectId().value_or(1));
        constexpr int opens = 10;
        if (l_profile->role->getLevel() < opens) showFirstSteps();
    }

    void updateView() override {
        std::vector<int64_t> chapters = history_FengyunTemplateVO.getKeyList();
        std::erase_if(chapters, [](auto id) { return history_FengyunTemplateVO.getShowLevel(id) > l_profile->role->getLevel(); });
        asynLoadListView(view->ListView_3, chapters, [](auto id) { return create(Fyj_btn{static_cast<int>(id)}); });
    }

    void updateRenwu(int id) {
        const auto& chapters = history_FengyunTemplateVO;
        chapter = id;
        view->Image_60->loadTexture(formatText("image/ui/fyj/%d.jpg", {chapters.getPicId(id)}));
        view->Text_t->setString(chapters.getName(id));
        view->ListView_4->update({rewards()});
        view->Button_go->setVisible(Jump(chapters.getJumpId(id)).isThere());
        showQuests();
    }

    // The server sets how much there is of all but the gold.
    Items rewards() const {
        constexpr int most = 5;
        const auto& chapters = history_FengyunTemplateVO;
        Items all = Items::gold(static_cast<int64_t>(chapters.getGiveGold(chapter)));
        for (int place = 1; place <= most && chapters.getBonusType(chapter, place) != 0; ++place)
            all.push_back({.type = static_cast<int>(chapters.getBonusType(chapter, place)),
                           .id = static_cast<int>(chapters.getBonusId(chapter, place))});
        return all;
    }

    void showQuests() {
        const auto& chronicle = *l_profile->Fengyunji;
        const auto& states = chronicle.getListData().questList;
        const auto& quests = history_FengyunQuestTemplateVO.keysWith("typeId", chapter);
        for (int line = 0; line < view->Row_task.size(); ++line) {
            const bool isShown = !states.empty() && line < std::ssize(quests);
            view->Row_task[line]->setVisible(isShown);
            if (!isShown) continue;
            const auto* state = findBy(states, &GCFengyunQuestListMessage::QuestList::questID, quests[line]);
            showQuest(line, quests[line], state ? state->currentCount : 0);
        }
        view->Button_get->setVisible(!chronicle.isRewarded(chapter));
        view->Button_get->setEnabled(chronicle.isDone(chapter));
        view->Image_65->setVisible(chronicle.isRewarded(chapter));
    }
    void showQuest(int line, int64_t quest, int count) {
        const auto& quests = history_FengyunQuestTemplateVO;
        view->Text_task[line]->setString(l_lang->getText("Fyj_mainLogic2", {quests.getDesc(quest), count, quests.getQuestParm(quest)}));
    }

    // Who is new here sees what to do, but has to grow before the chronicle counts it.
    void showFirstSteps() {
        view->Button_go->setEnabled(false);
        view->Button_get->setEnabled(false);
        for (int line = 0; line < view->Row_task.size(); ++line) view->Row_task[line]->setVisible(line < 3);
        for (int line = 0; line < 3; ++line) showQuest(line, 1001 + line, 0);
    }

    void onButton_helpClick() override { help({"Fyj_mainLogic0", "Fyj_mainLogic1"}); }
    void onButton_getClick() override {
        send(CG_FENGYUN_FINISH_QUEST{chapter});
        rest(view->Button_get, GC_FENGYUN_QUEST);
    }
    void onButton_goClick() override {
        if (const char* reason = closedGate(chapter)) return alert(reason);
        constexpr int counsellors = 18;
        if (chapter == counsellors) open(CounsellorList2{.srcType = 1});
        const Jump way(history_FengyunTemplateVO.getJumpId(chapter));
        way.go();
        if (l_command->getModuleByName(way.module)) close();
    }
};
LOGIC(Fyj_main)

class Fyj_btnLogic : public Fyj_btnBase {
    void setView() override {
        on(g_signal_EXCHANGE_FUBEN_RENWU, [this](int chosen) { mark(chosen); });
        showWhile(view->Image_warn, [this] { return l_profile->Fengyunji->isDone(arg.id); });
    }

    void updateView() override {
        const auto& chapters = history_FengyunTemplateVO;
        const bool isOpen = l_profile->role->getLevel() >= chapters.getOpenLevel(arg.id);
        view->Image_icon->loadTexture(formatText("image/ui/suoyinicon/%d.png", {chapters.getIcon(arg.id)}));
        showLocked(*view->Image_icon, !isOpen);
        view->Button_1->setTouchEnabled(isOpen);
        view->Text_name->setString(chapters.getName(arg.id));
        view->Text_1->setVisible(!isOpen);
        view->Text_1->setString(l_lang->getText("Fyj_btnLogic0", {chapters.getOpenLevel(arg.id)}));
        mark(l_profile->Fengyunji->getselectId().value_or(1));
    }
    void mark(int chosen) { GlobalFunc::markRow(view->Button_1, chosen == arg.id); }

    void onButton_1Click() override {
        l_profile->Fengyunji->setselectId(arg.id);
        emit(g_signal_EXCHANGE_FUBEN_RENWU, arg.id);
    }
};
LOGIC(Fyj_btn)
