#include <algorithm>
#include <set>

#include "MNLM_Round.ui.h"
#include "QuestRow.ui.h"
#include "Rich.tables.h"
#include "mvc/instance/command/ListLoader.h"
#include "network/boardEvent.h"

class MNLM_RoundLogic : public MNLM_RoundBase {
    std::vector<int64_t> order;  // stays as it was when the list opened
    std::set<int64_t> taken;     // by the list with which it was opened, and since

    bool isPatrol() const { return ownName == JS_Round::module; }
    bool isTaken(int64_t id) const { return taken.contains(id); }
    int64_t needOf(int64_t id) const {
        return static_cast<int64_t>(isPatrol() ? rich_RichDiscoverQuestTemplateVO.getScore(id)
                                               : rich_RichTravelQuestTemplateVO.getNeadCount(id));
    }

    void setView() override {
        on(GC_GET_ROUND_BONUS_SUCC, [this](auto& reward) { take(reward.id, false); });
        on(GC_GET_DISCOVER_SCORE_BONUS_SUCC, [this](auto& reward) { take(reward.id, true); });
        on(GC_RICH_TRAVEL_INFO, [this](auto& board) {
            if (!isPatrol()) hear(board.roundBonus);
        });
        on(GC_RICH_DISCOVER_INFO, [this](auto& patrol) {
            if (isPatrol()) hear(patrol.scoreBonus);
        });
    }
    void hear(const std::vector<int>& told) {
        const size_t before = taken.size();
        taken.insert(told.begin(), told.end());
        if (taken.size() > before) showRewards();
    }
    void take(int id, bool isOfPatrol) {
        if (isOfPatrol != isPatrol()) return;
        taken.insert(id);
        showRewards();
    }

    void updateView() override {
        view->Text_CiShu->setString(arg.have);
        taken.insert(arg.taken.begin(), arg.taken.end());
        order = isPatrol() ? rich_RichDiscoverQuestTemplateVO.getKeyList() : rich_RichTravelQuestTemplateVO.getKeyList();
        std::ranges::stable_sort(order, {}, [this](int64_t id) { return std::pair(isTaken(id), needOf(id)); });
        showRewards();
    }
    void showRewards() {
        asynLoadListView(view->ListView_item, order, [this](int64_t id) {
            QuestRow row{.have = arg.have, .need = needOf(id), .isTaken = isTaken(id)};
            if (isPatrol()) {
                const auto& rewards = rich_RichDiscoverQuestTemplateVO;
                row.text = l_lang->getText("JS_RoundCellLogic0", {row.need});
                row.rewards = {rewards.getBonusType(id), rewards.getBonusId(id), rewards.getBonusCount(id)};
                row.take = [id] { send(CG_GET_DISCOVER_SCORE_BONUS{static_cast<int>(id)}); };
                row.answer = GC_GET_DISCOVER_SCORE_BONUS_SUCC;
            } else {
                row.text = rich_RichTravelQuestTemplateVO.getDesc(id);
                row.rewards = rich_RichTravelQuestTemplateVO.getBonuses(id);
                row.take = [id] { send(CG_GET_ROUND_BONUS{static_cast<int>(id)}); };
                row.answer = GC_GET_ROUND_BONUS_SUCC;
            }
            return create(row);
        });
    }
};
LOGIC(MNLM_Round)
