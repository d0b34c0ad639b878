#pragma once

#include <optional>

#include "network/fengyun.h"
#include "profile/Store.h"

struct FengyunjiState {
    GCFengyunQuestListMessage list;
    GCFengyunQuestMessage update;
    std::optional<int> selectId;
};

inline constexpr Signal<GCFengyunQuestMessage> g_signal_EXCHANGE_STATUS_RENWU{"EXCHANGE_STATUS_RENWU"};
inline constexpr Signal<int> g_signal_EXCHANGE_FUBEN_RENWU{"EXCHANGE_FUBEN_RENWU"};  // the player looks at this chapter

// Quests of the chronicle. A chapter's reward waits when all its quests are done.
class Profile_Fengyunji : public Store<FengyunjiState> {
public:
    Profile_Fengyunji();

    const GCFengyunQuestListMessage& getListData() const { return list; }
    const GCFengyunQuestMessage& getUpdateData() const { return update; }  // the last change
    bool isDone(int64_t chapter) const;                                    // its reward waits
    bool isRewarded(int64_t chapter) const;
    bool isWarn() const;

    // The chapter that the player looked at last
    void setselectId(int id) { selectId = id; }
    std::optional<int> getselectId() const { return selectId; }
};
