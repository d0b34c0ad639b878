#include "brimvale/quest/model/QuestRows.h"

#include <algorithm>

#include "GL_StarBox.ui.h"
#include "Quest.tables.h"
#include "base/Services.h"
#include "brimvale/homemain/model/House.h"
#include "mvc/instance/command/Command.h"
#include "profile/Jump.h"
#include "profile/Profile_DailyTask.h"

using Tasks = Profile_DailyTask;

QuestRow rowOf(const QuestState& quest, const std::string& text, std::function<void(const std::string&)> goTo) {
    const auto& quests = quest_QuestTemplateVO;
    const int id = quest.questID;
    const auto need = static_cast<int64_t>(quests.getTargetParams(id));
    const std::string way = quest_QuestJumpTemplateVO.getJumpId(quests.getTargetType(id));
    QuestRow row{.text = text,
                 .have = quest.status == Tasks::underWay ? std::min<int64_t>(quest.currentCount, need - 1) : need,
                 .need = need,
                 .rewards = quests.getBonuses(id),
                 .isTaken = quest.status == Tasks::rewarded,
                 .isOpen = Tasks::isQuestOpen(id) && (quest.status != Tasks::underWay || Jump(way).isThere()),
                 .answer = GC_QUEST_UPDATE,
                 .opensAt = levelOf(quest_QuestJumpTemplateVO.getBindFuncId(quests.getTargetType(id)))};
    row.take = [id] { Tasks::sendQuestGetMessage(id); };
    row.go = [way, goTo] { goTo ? goTo(way) : Jump(way).go(); };
    return row;
}

RewardBar barOf(const std::vector<QuestState>& boxes, int points) {
    RewardBar bar{.have = points};
    for (const QuestState& box : boxes) {
        const auto look = [id = box.questID](BoxState state) {
            const auto take = [id] { Tasks::sendQuestGetMessage(id); };
            l_command->createModule(GL_StarBox::module, GL_StarBox{quest_QuestTemplateVO.getBonuses(id), state, take});
        };
        bar.boxes.push_back(
            {static_cast<int64_t>(quest_QuestTemplateVO.getTargetParams(box.questID)), box.status == Tasks::rewarded, look});
    }
    return bar;
}
