/*
 * Leads into the guild's war and its raid, and tells whether something outside the gate wants
 * attention. The two enter functions test one condition after another and stop at the first that
 * fails, as a rule with an alert that gives the reason. enterWar() picks the screen from the phase
 * of the war and the guild's own status in it. Nothing is stored here; the profiles are read anew
 * at each call.
 */
#include "brimvale/alliance/model/GuildEntrance.h"

#include <algorithm>

#include "AlertTxt.ui.h"
#include "base/Services.h"
#include "base/util/CommonUtil.h"
#include "brimvale/allianceBattle/model/GuildWar.h"
#include "brimvale/enum/kConstantsNumberType.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/language/Lang.h"
#include "mvc/instance/command/Command.h"
#include "profile/Jump.h"
#include "profile/Profile.h"
#include "profile/Profile_Alliance.h"
#include "profile/Profile_AllianceBattle.h"
#include "profile/Profile_AllianceCave.h"
#include "profile/Profile_BattleField.h"
#include "profile/Profile_Common.h"
#include "profile/Profile_GuildGranary.h"
#include "profile/Profile_Role.h"
#include "profile/Profile_Tiger.h"

using War = Profile_AllianceBattle;

// These free functions have no logic class whose alert() they could use, so the alert is opened as
// a module.
static void tell(const char* key, const std::vector<FormatValue>& values = {}) {
    l_command->createModule(AlertTxt::module, AlertTxt{l_lang->getText(key, values)});
}

// Who joined today doesn't fight.
static bool mayFight() {
    // A player who isn't in the list doesn't fight either, as any_of is false without a match, and
    // so for an empty list.
    return std::ranges::any_of(l_profile->alliance->getGuildMemberList(), [](const GuildMemberEntry& member) {
        return member.characters[0].charId == l_profile->role->getRoleUUID() && CommonUtil::getDaysDistance(member.joinTimeSecond) > 0;
    });
}

StreetHouse GuildEntrance::house(const std::string& module, const char* id, const char* sign, std::function<void()> enter,
                                 std::function<bool()> hasNews, bool isLit) {
    // The text's key joins module and id with an underscore: "Street" and "cave" read
    // "Street_cave".
    return {id, l_lang->getText(module + "_" + id), sign, std::move(enter), std::move(hasNews), isLit};
}

bool GuildEntrance::hasNewsOfRaid() {
    return l_profile->alliance->isCanGetAllianceRaidBonus() || l_profile->alliance->isCanBattleAllianceRaid();
}

bool GuildEntrance::hasNewsOutside() {
    // Pointers to the common base let one question reach stores of different classes. The raid
    // isn't among them and is asked first.
    const std::initializer_list<const BaseStore*> stores = {l_profile->allianceBattle, l_profile->allianceCave, l_profile->battlefield,
                                                            l_profile->guildGranary, l_profile->tiger};
    return hasNewsOfRaid() ||
           std::ranges::any_of(stores, [](const BaseStore* store) { return store->isLit(kHomeFuncWarnType::kAlliance); });
}

void GuildEntrance::enterWar() {
    constexpr int guildLevel = 5;
    const auto& guild = *l_profile->alliance;
    const int phase = l_profile->allianceBattle->getAlliaceBattleState(),
              status = l_profile->allianceBattle->guildWarStatusInfo.guildStatus;
    // The order decides which reason the player reads: while the war is closed, he hears nothing
    // of levels he may lack as well.
    if (phase == War::kClosed) return tell("CommonUtil53");
    if (status == War::kRemove) return tell("AllianceMainViewLogic13");
    if (guild.getGuildInfo().level < guildLevel) return tell("AllianceMainViewLogic11", {guildLevel});
    if (!GuildWar::mayEnter()) return tell("AllianceMainViewLogic14", {War::NEED_ROLE_LEVEL});
    if (phase == War::kApply) return Jump("AllianceBattleSign").go();
    // Phases other than these two end here without an alert. kApply has already led to the
    // sign-up, so from here on the guild must have applied.
    if (phase != War::kReady && phase != War::kBattle) return;
    if (status != War::kApplyed) return tell("AllianceMainViewLogic16");
    // While the war is ready, round 1 or below leads to AllianceBattleView and round 2 or above to
    // AllianceBattleToday.
    if (phase == War::kReady)
        return Jump(l_profile->allianceBattle->guildWarStatusInfo.round <= 1 ? "AllianceBattleView" : "AllianceBattleToday").go();
    // Only asked in the battle phase, so a member who joined today still gets to the screens of
    // the ready phase.
    if (!mayFight()) return tell("AllianceMainViewLogic17");
    Jump("AllianceBattleCity").go();
}

void GuildEntrance::enterRaid() {
    const int needed = l_profile->common->numberConstantValue(kConstantsNumberType::GUILD_RAID_OPEN_LEVEL);
    if (l_profile->alliance->getGuildInfo().level < needed) return tell("AllianceMainViewLogic9", {needed});
    Jump("AR_Main").go();
}
