#include "profile/Profile_Fengyunji.h"

#include <algorithm>

#include "History.tables.h"
#include "base/Services.h"
#include "base/util/Records.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "profile/Profile.h"
#include "profile/Profile_Common.h"

using Quest = GCFengyunQuestListMessage::QuestList;

Profile_Fengyunji::Profile_Fengyunji() {
    lights(kHomeFuncWarnType::kFengyunji, [this] { return isWarn(); });
    on(GC_FENGYUN_QUEST_LIST, [this](auto& quests) { list = quests; });
    on(GC_FENGYUN_QUEST, [this](auto& change) {
        update = change;
        if (auto* quest = findBy(list.questList, &Quest::questID, change.questTempId)) {
            quest->currentCount = change.questCond;
            quest->status = change.status;
        }
        emit(g_signal_EXCHANGE_STATUS_RENWU, update);
    });
}

enum { done = 2, rewarded = 3 };
static bool belongsTo(const Quest& quest, int64_t chapter) { return history_FengyunQuestTemplateVO.getTypeId(quest.questID) == chapter; }

bool Profile_Fengyunji::isDone(int64_t chapter) const {
    bool hasQuests = false;
    for (const Quest& quest : list.questList) {
        if (!belongsTo(quest, chapter)) continue;
        if (quest.status != done) return false;
        hasQuests = true;
    }
    return hasQuests;
}

bool Profile_Fengyunji::isRewarded(int64_t chapter) const {
    return std::ranges::any_of(list.questList, [&](auto& quest) { return quest.status == rewarded && belongsTo(quest, chapter); });
}

bool Profile_Fengyunji::isWarn() const {
    return l_profile->common->checkSysFuncIsOpen(kSysFuncTypeSwitch::FENGYUNJI) &&
           std::ranges::any_of(history_FengyunTemplateVO.getKeyList(), [this](int64_t chapter) { return isDone(chapter); });
}
