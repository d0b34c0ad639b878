/*
 * Keeps the breach team, its enemies, the last fight and the ranking in step with the server's
 * messages, and tells the screens with signals that carry no data, so that they read the new state
 * from the store. A fight result isn't shown at once: hearResult stores it and starts a short
 * timer, and showResult opens the fight when that ends. A team that comes in between is parked and
 * taken over by hearTeam afterwards. The rest answers for red dots and gives screens small
 * helpers.
 */
#include "profile/Profile_Breach.h"

#include "Breach.tables.h"
#include "Globalbuycishu.ui.h"
#include "base/Json.h"
#include "base/Services.h"
#include "base/theme/Palette.h"
#include "base/theme/Styles.h"
#include "brimvale/battle/model/ARModel.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "brimvale/language/Lang.h"
#include "engine/platform/Log.h"
#include "engine/text/Text.h"
#include "engine/widget/Widget.h"
#include "profile/DailyCounter.h"
#include "profile/Profile.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_Common.h"
#include "profile/Profile_CommonShop.h"
#include "profile/Profile_Role.h"
#include "profile/ScreenHelpers.h"

Profile_Breach::Profile_Breach() {
    lights(kHomeFuncWarnType::kBreach, [this] { return breachWarn(); });
    on(GC_BREACH_TEAM_INFO, [this](auto& team) { hearTeam(team); });
    on(GC_CROSS_TEAM_INVITATION, [this](auto& list) {
        hear(list);
        emit(g_signal_FuncWarnRefresh);  // for the other teams, too, whose stores don't
    });
    // Here nothing is emitted when hear returns false, while the whole list above emits whatever
    // hear says.
    on(GC_ADD_INVITATION, [this](auto& added) {
        if (!hear(added)) return;
        emit(g_signal_FuncWarnRefresh);
        emit(g_signal_FLASH_INVIT_MAIL_LIST);
    });
    on(GC_REMOVE_INVITATION, [this](auto& removed) {
        if (!hear(removed)) return;
        emit(g_signal_FLASH_INVIT_MAIL_LIST);
        emit(g_signal_FuncWarnRefresh);
    });
    on(GC_UPDATE_POSITION_READY, [this](auto& change) {
        if (hear(change)) emit(g_signal_GET_CROSS_TEAM_INFO);
    });
    on(GC_CROSS_TEAM_UPDATE_BONUS_ADD, [this](auto& change) {
        if (hear(change)) emit(g_signal_RESET_TEAM_BONUSE_ADD);
    });
    // New enemies that were asked for go on show at once through setEnemyList. Those that come
    // with a team leave enemyList as it is until a screen takes them over.
    on(GC_REFRESH_OPPO_FORMATION, [this](auto& enemies) {
        npcTemplateIds.assign(enemies.templateIds.begin(), enemies.templateIds.end());
        setEnemyList();
        emit(g_signal_RESET_EMENY_FIELD);
    });
    on(GC_BREACH_BATTLE_RESULT, [this](auto& battle) { hearResult(battle); });
    on(GC_BREACH_SWAP_TEAMER_POSITION, [this](auto& change) { swap(change.fromTeamerPosition, change.toTeamerPosition); });
    on(GC_CROSS_TEAM_RANK_LIST, [this](auto& list) {
        // A list for another team type must not replace the breach ranking or open its screen.
        if (list.teamType != teamType) return;
        rank = list;
        emit(g_signal_OPEN_BREACH_RANK);
    });
    on(GC_WATCH_CROSS_PLAYER, [this](auto& player) { crossPlayer = player; });
}

void Profile_Breach::clear() {
    // Otherwise a result that still waits would open the fight screen after the clearing.
    resultTimer.stop();
    CrossTeamStore::clear();
}

// The team

void Profile_Breach::hearTeam(const GCBreachTeamInfoMessage& team) {
    // One team is parked at most: a later message overwrites an earlier one. Until then teamers,
    // enemies and stage remain those of the fight.
    if (resultTimer.isRunning()) {
        parked = team;
        return;
    }
    setTeam(team);
    npcTemplateIds = team.npcTemplateIds;
    // Without a raidId the stage stays as it was.
    if (const Value raid = json2tableOrNull(team.extraInfo)["raidId"]; !raid.isNull()) stageId = static_cast<int>(raid.toInt());
    emit(g_signal_CREATE_BREACH_TEAM);
}

void Profile_Breach::swap(int from, int to) {
    for (auto& teamer : teamers) {
        // The else keeps a member who has just moved from being moved back. With from 0 and to 2,
        // positions 0, 1, 2 become 2, 1, 0.
        if (teamer.position == from)
            teamer.position = to;
        else if (teamer.position == to)
            teamer.position = from;
    }
    // Puts the list back in order of position, for those who go through it by index.
    std::ranges::sort(teamers, {}, &CrossTeamer::position);
    emit(g_signal_SWAP_BREACH_TEAM_FINISH);
    emit(g_signal_CREATE_BREACH_TEAM);
}

void Profile_Breach::leftCrossTeam() {
    leave();
    emit(g_signal_LEAVEL_BREACH_TEAM);
}

void Profile_Breach::createBreachBuyTimes() const { offerBonusTimes(BreachBuyTimes::module, DailyCounter::BREACH_BONUS_TIMES); }

// The fight

// With its result comes the team for the next one. That waits until the fight is on the screen.
void Profile_Breach::hearResult(const GCBreachBattleResultMessage& battle) {
    result = battle;
    // A copy, because the next team replaces teamers while the fight may still be watched.
    fighters = teamers;
    resultTimer.once(0.12, [this] { showResult(); });
}

void Profile_Breach::showResult() {
    // The screen opens first, so that the signals of the parked team and of the result come when
    // it is there. The exchange empties parked, so no team is taken over twice.
    startFight();
    if (const auto team = std::exchange(parked, std::nullopt)) hearTeam(*team);
    emit(g_signal_GC_BREACH_BATTLE_RESULT);
}

// Ranking and rules

std::string Profile_Breach::getBreachRank() const {
    // Only a rank below 0 gives the text; 0 and above are shown as numbers.
    return rank.selfRank < 0 ? l_lang->getText("AllianceRankLogic1") : std::to_string(rank.selfRank);
}

std::vector<int64_t> Profile_Breach::getBreachTitleList() { return breach_BreachTitleTemplateVO.getKeyList(); }
std::vector<std::string> Profile_Breach::getHelpText() { return l_lang->getTexts("Profile_Breach", 0, 8); }

// Red dots

bool Profile_Breach::isOpen() {
    const auto& common = *l_profile->common;
    return common.checkSysFuncIsOpen(kSysFuncTypeSwitch::BREACH) && common.isGameFuncOpen(kGameFuncType::kBreach);
}

bool Profile_Breach::shopWarn() { return isOpen() && l_profile->commonshop->breachShopWarn(); }
bool Profile_Breach::bonuseWarn() { return isOpen() && l_profile->role->getBreachBonuseCount() > 0; }

// For screens

ui::Text* Profile_Breach::createHurtWorld(int hurt) {
    // Callers must expect null for negative damage, while 0 still gives a "-0".
    if (hurt < 0) return nullptr;
    auto* text = new ui::Text(formatText("-%d", {hurt}), 24, palette::white);
    addEdge(*text, palette::ink, 2);
    // The text removes itself after 0.3 + 0.15 + 0.3 = 0.75 seconds, so nobody should keep the
    // pointer longer.
    text->run(ui::sequence(ui::moveBy(0.3f, {0, 50}), ui::delay(0.15f), ui::fadeOut(0.3f), ui::removeSelf()));
    return text;
}

void Profile_Breach::addBattleStart(ui::Node* node, float speed) { ARModel::addBattleStart(node, speed); }

void Profile_Breach::setTouchInView(ui::Widget* view, std::function<void(const ui::Touch&)> listener) {
    // Without a view or a listener the view keeps its own touch setting.
    if (!view || !listener) return;
    view->setTouchEnabled(false);
    ScreenHelpers::addTouchToView(view, std::move(listener));
}
