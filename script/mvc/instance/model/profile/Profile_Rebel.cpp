/*
 * Fetches rebel armies and rankings for screens and works out which gifts the player can take. A
 * request stores its callback and then sends; the matching message calls it back. Rankings first
 * update the player's own place in the role profile, so a callback can already read it. Gift
 * states come from the server's list, the tables and the player's exploits, and the red dot uses
 * the same list as the screens.
 */
#include "profile/Profile_Rebel.h"

#include <algorithm>
#include <tuple>

#include "Rebel.tables.h"
#include "base/Services.h"
#include "base/util/Records.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "mvc/instance/model/cfg2profile/TableRow.h"
#include "profile/Profile.h"
#include "profile/Profile_Activity.h"
#include "profile/Profile_Role.h"

// The server's rankings bring the player's own places up to date.
static void noteRank(const std::vector<RebelDamageRankRow>& ranking, void (Profile_Role::*setRank)(int)) {
    const auto own = std::ranges::find(ranking, l_profile->role->getRoleUUID(), &RebelDamageRankRow::charId);
    // A player who isn't in the ranking keeps the place known before, and no signal goes out.
    // Otherwise the position counts from 1: index 2 is place 3.
    if (own == ranking.end()) return;
    (l_profile->role->*setRank)(static_cast<int>(own - ranking.begin()) + 1);
    emit(g_signal_UPDATE_RANK_INFO);
}

Profile_Rebel::Profile_Rebel() {
    lights(kHomeFuncWarnType::kRebel, [this] { return l_profile->role->isFindRebel || checkHasBonus(); });
    on(GC_REBEL_PANEL_INFO_MSG, [this](auto& list) {
        // onArmies itself must remain for later messages; the ranking callbacks below are called
        // directly, since they serve one request.
        auto once = onArmies;  // the copy is used up
        once(list.rebelArmyInfo);
    });
    on(GC_REBEL_ACCUMULATIVE_DAMAGE_RANKING, [this](auto& ranking) {
        noteRank(ranking.rankList, &Profile_Role::setGongXunRank);
        onExploits(ranking.rankList);
    });
    on(GC_REBEL_MAX_DAMAGE_RANKING, [this](auto& ranking) {
        noteRank(ranking.rankList, &Profile_Role::setShangHaiRank);
        onBlows(ranking.rankList);
    });
    on(GC_ACCUMULATIVE_DEMAGE_BONUS, [this](auto& all) { gifts = all.bonusState; });
    on(GC_RECEIVE_ACCUMULATIVE_DEMAGE_BONUS, [this](auto& taken) {
        // Marks the gifts in the stored list, so they turn to taken at the next getRebelGiftList.
        // Ids that aren't in the list are ignored.
        for (const int id : taken.templateId)
            if (auto* gift = findBy(gifts, &GCAccumulativeDemageBonusMessage::BonusState::templateId, id)) gift->received = true;
    });
    on(GC_FIND_REBEL_PANEL_MSG, [](auto& found) {
        auto& role = *l_profile->role;
        role.isFindRebel = role.isFindRebelExtra = true;
        // Both pointers share one copy of the message, which is const, so neither holder can
        // change it for the other.
        role.rebelMessage = role.rebelMessageExtra = std::make_shared<const GCFindRebelPanelMsgMessage>(found);
    });
}

void Profile_Rebel::getRebelList(OnAnswer<Armies> callback) {
    // Stored before sending, so the answer finds it. A second request replaces the callback of the
    // first.
    onArmies = std::move(callback);
    send(CG_REQ_REBEL_PANEL_MSG{});
}

void Profile_Rebel::getRebelGXRankList(OnAnswer<Ranking> callback) {
    onExploits = std::move(callback);
    send(CG_REBEL_ACCUMULATIVE_DAMAGE_RANKING{});
}

void Profile_Rebel::getRebelSHRankList(OnAnswer<Ranking> callback) {
    onBlows = std::move(callback);
    send(CG_REBEL_MAX_DAMAGE_RANKING{});
}

// Gifts

template <class Table>
static std::vector<int64_t> rowsFor(const Table& table, int rank) {
    std::vector<int64_t> rows;
    std::ranges::copy_if(table.getKeyList(), std::back_inserter(rows),
                         [&](int64_t row) { return table.getRankLow(row) <= rank && rank <= table.getRankHeight(row); });
    return rows;
}

std::vector<int64_t> Profile_Rebel::getRebelGXGift(int rank) { return rowsFor(rebel_RebelAccumulativeDamageRankBonusTemplateVO, rank); }
std::vector<int64_t> Profile_Rebel::getRebelSHGift(int rank) { return rowsFor(rebel_RebelMaxDamageRankBonusTemplateVO, rank); }

std::vector<Profile_Rebel::Gift> Profile_Rebel::getRebelGiftList() const {
    const auto& table = rebel_RebelAccumulativeDamageBonusTemplateVO;
    const bool isFestival = l_profile->activity->checkFestivalActIsOpen();
    const int64_t exploits = l_profile->role->getMaxGongXun();
    std::vector<Gift> list;
    for (const auto& gift : gifts) {
        if (table.getRowData(gift.templateId).isEmpty()) continue;  // the server knows more of them than this client
        // Festival gifts vanish from the list, and so from the red dot, while no festival is on.
        if (table.getFestival(gift.templateId) == 1 && !isFestival) continue;
        const auto needed = static_cast<int64_t>(table.getNeedExploits(gift.templateId));
        // Taken is checked first, as the exploits still suffice after a gift was received.
        // Reaching the need exactly is enough.
        list.push_back({gift.templateId, gift.received ? taken : exploits >= needed ? ready : outOfReach, needed});
    }
    // The numeric order of GiftState decides the order on screen, so changing the enum changes the
    // list. With 5000 exploits, gifts for 3000 (taken), 5000 and 8000 come out as 5000, 8000,
    // 3000.
    std::ranges::stable_sort(list, {}, [](const Gift& gift) { return std::tuple(gift.state, gift.needExploits); });
    return list;
}

bool Profile_Rebel::checkHasBonus() const { return std::ranges::count(getRebelGiftList(), ready, &Gift::state) > 0; }
