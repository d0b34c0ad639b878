/*
 * Lists the round rewards with their needed count, their bonuses and a way to take them. The rows
 * are sorted once when the view is filled. Taking one sends a request, and the server's success
 * message then adds the id to the taken ones and draws the rows again in the same order, so that
 * none jumps away under the player's finger.
 */
#include <algorithm>

#include "MNLM_Round.ui.h"
#include "QuestRow.ui.h"
#include "Rich.tables.h"
#include "base/util/CommonUtil.h"
#include "mvc/instance/command/ListLoader.h"
#include "network/boardEvent.h"

class MNLM_RoundLogic : public MNLM_RoundBase {
    std::vector<int64_t> order;  // stays as it was when the list opened

    bool isTaken(int64_t id) const { return std::ranges::count(arg.roundBonus, id) > 0; }

    void setView() override {
        on(GC_GET_ROUND_BONUS_SUCC, [this](auto& reward) {
            arg.roundBonus.push_back(reward.id);
            showRewards();
        });
    }
    void updateView() override {
        const auto& rewards = rich_RichTravelQuestTemplateVO;
        view->Text_CiShu->setString(arg.rounds);
        order = rewards.getKeyList();
        // Pairs compare by their first part and false sorts before true, so what can still be
        // taken comes first, and within each half the lower count: (false, 30) stands before
        // (true, 10).
        std::ranges::stable_sort(order, {}, [&](int64_t id) { return std::pair(isTaken(id), rewards.getNeadCount(id)); });
        showRewards();
    }
    void showRewards() {
        asynLoadListView(view->ListView_item, order, [this](int64_t id) {
            const auto& rewards = rich_RichTravelQuestTemplateVO;
            return create(QuestRow{.text = rewards.getDesc(id),
                                   .have = arg.rounds,
                                   .need = static_cast<int64_t>(rewards.getNeadCount(id)),
                                   .rewards = rewards.getBonuses(id),
                                   .isTaken = isTaken(id),
                                   .take = [id] { send(CG_GET_ROUND_BONUS{static_cast<int>(id)}); },
                                   .width = 590});
        });
    }
};
LOGIC(MNLM_Round)
