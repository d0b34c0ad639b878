/*
 * Builds the street outside the guild's own grounds, with an entrance to each guild war and event
 * open to the player. On opening it asks for the smithy record and the cave panel if those are
 * open, and updateView then sets up houses from switches, levels and news. Most entrances test
 * their conditions again on the click, as these may have changed since the street was built. The
 * melee alone waits for a server answer before it goes anywhere.
 */
#include "AllianceCaveMain.ui.h"
#include "AllianceMainViewout.ui.h"
#include "Bf_main.ui.h"
#include "base/theme/town/Landmarks.h"
#include "brimvale/alliance/model/GuildEntrance.h"
#include "brimvale/enum/kActStateType.h"
#include "brimvale/enum/kGameFuncType.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "brimvale/homemain/model/House.h"
#include "network/blacksmith.h"
#include "network/guildCave.h"
#include "profile/Jump.h"
#include "profile/Profile_Activity.h"
#include "profile/Profile_Alliance.h"
#include "profile/Profile_AllianceBattle.h"
#include "profile/Profile_AllianceCave.h"
#include "profile/Profile_BattleField.h"
#include "profile/Profile_Common.h"
#include "profile/Profile_Gong.h"
#include "profile/Profile_GuildGranary.h"
#include "profile/Profile_MixBattle.h"
#include "profile/Profile_Role.h"
#include "profile/Profile_Tiger.h"
#include "profile/Profile_World.h"

class AllianceMainViewoutLogic : public AllianceMainViewoutBase {
    bool waitmsg = false;        // for the melee's panel, which also comes unasked
    bool isToBeAvenged = false;  // the last attack on the player's smithy
    // Used for the dark house and for the check in enterSiege, so the level shown is the one that
    // is enforced.
    static constexpr int siegeLevel = 105;

    static bool isOn(int part) { return l_profile->common->checkSysFuncIsOpen(part); }
    static bool hasFunc(int function) { return l_profile->common->isGameFuncOpen(function); }
    // Both the player's function and the server's switch must be open; the cave follows the same
    // pattern.
    static bool isSiegeOpen() { return hasFunc(kGameFuncType::kBlackSmith) && isOn(kSysFuncTypeSwitch::TARN_GM_OPEN); }
    static bool isCaveOpen() { return hasFunc(kGameFuncType::kLianMengDongKu) && isOn(kSysFuncTypeSwitch::ALLIANCE_CAVE); }

    void setView() override {
        on(GC_BLACKSMITH_RECORD, [this](auto& attacks) {
            // Just the last record counts, and a revenge of 0 marks it as unanswered. An empty
            // record leaves the flag as it was.
            if (!attacks.records.empty()) isToBeAvenged = attacks.records.back().revenge == 0;
        });
        on(g_signal_big_battle_panel_data, [this] {
            // The flag is read and cleared in one step, so one request leads to at most one entry,
            // and a panel that arrives unasked is ignored.
            if (std::exchange(waitmsg, false)) enterMelee();
        });
    }
    void requestMsg() override {
        if (isSiegeOpen()) send(CG_BLACKSMITH_RECORD{});
        if (isCaveOpen()) send(CG_GUILD_CAVE_PANEL{});
    }

    // Who works at no fire can take one. Who was driven out of his looks for the other once.
    bool hasSiegeNews() const {
        // No smithy is news by itself. With one, both the open revenge and the profile's getRedP
        // are needed.
        return l_profile->gong->getSelfCityInfo().cityId == 0 || (isToBeAvenged && l_profile->alliance->getRedP());
    }

    void updateView() override {
        // The battlefield's profile receives the guild before its house and news are worked out
        // below.
        l_profile->battlefield->setGuildInfo(l_profile->alliance->getGuildInfo());
        std::vector<StreetHouse> houses;
        // Houses are appended in the order of the calls, and one that isn't there leaves no gap. A
        // dark house gets the level that opens it, while for a lit one the level argument is
        // ignored.
        const auto add = [&houses](bool isThere, const char* id, const char* sign, auto enter, std::function<bool()> hasNews,
                                   bool isLit = true, int level = 0) {
            if (!isThere) return;
            houses.push_back(GuildEntrance::house("AllianceMainViewout", id, sign, enter, std::move(hasNews), isLit));
            if (!isLit) houses.back().level = level;  // that opens it
        };
        // Copies the store's pointer and asks it when the dot is worked out, so news that comes
        // after the street was built still counts.
        const auto newsOf = [](const BaseStore* store) { return [store] { return store->isLit(kHomeFuncWarnType::kAlliance); }; };
        const bool knowsCave = hasFunc(kGameFuncType::kLianMengDongKu);
        add(true, "Button_lianmengfuben", "boss", GuildEntrance::enterRaid, GuildEntrance::hasNewsOfRaid);
        add(Profile_GuildGranary::isGuildFoodOpen(), "Button_lianmengduoliang", "food", enterFoodWar, newsOf(l_profile->guildGranary));
        add(true, "Button_hulaodazhan", "fort", enterTigerPass, newsOf(l_profile->tiger));
        add(isOn(kSysFuncTypeSwitch::GUILD_WAR), "Button_lianmengzhan", "horn", GuildEntrance::enterWar, newsOf(l_profile->allianceBattle));
        // At level 90 the house stands dark with 105 on it; from 105 on it is lit.
        add(
            isSiegeOpen(), "Button_tarnmarch", "anvil", enterSiege, [this] { return hasSiegeNews(); },
            l_profile->role->getLevel() >= siegeLevel, siegeLevel);
        // Three cases: while the function is locked, the cave stands dark with its opening level;
        // once unlocked with the switch on, it is lit; unlocked with the switch off, it is gone.
        add(!knowsCave || isCaveOpen(), "Button_lianmengdongku", "bat", enterCave, newsOf(l_profile->allianceCave), knowsCave,
            levelOf(kGameFuncType::kLianMengDongKu));
        add(Profile_World::isWorldSysOpen(), "Button_zltx", "world", enterWorld, {});
        add(Profile_BattleField::isBattleFieldFuncOpen(), "Button_lianmengzhanchang", "sword", enterBattlefield,
            newsOf(l_profile->battlefield));
        add(isOn(kSysFuncTypeSwitch::CrossBigBattle), "Button_kfzz", "flag", [this] { askMelee(); }, {});
        view->Image_ditu->update({static_cast<int>(town::District::guild), std::move(houses)});
    }

    static void enterFoodWar() {
        const int status = l_profile->guildGranary->getFoodWarStatus();
        // The house is there just while the food war is open, but it may have closed since, so the
        // click asks again.
        if (!Profile_GuildGranary::isGuildFoodOpen() || status == Profile_GuildGranary::closed)
            return alert("AllianceMeritMainCell1Logic7");
        // Running and over lead to different views; a status that is neither of these does
        // nothing.
        if (status == Profile_GuildGranary::running) Jump("AllianceGranaryMain").go();
        if (status == Profile_GuildGranary::over) Jump("AllianceGranaryEnd").go();
    }

    static void enterTigerPass() {
        if (l_profile->activity->getHuLaoActState() == kActStateType::DUMMY) return alert("WarElementLogic4");
        Jump("TigerMainView").go();
    }

    static void enterSiege() {
        if (l_profile->role->getLevel() < siegeLevel) return alert(l_lang->getText("AllianceMainViewLogic14", {siegeLevel}));
        Jump("SmithyMap").go();
    }

    static void enterCave() {
        if (!hasFunc(kGameFuncType::kLianMengDongKu)) return alert("AllianceMainViewoutLogic0");
        const auto& days = l_profile->allianceCave->getPanelInfo();
        // The cave opens on the last day in the panel, or on day 1 if the panel is still empty.
        open(AllianceCaveMain{l_profile->alliance->getGuildInfo().icon, days.empty() ? 1 : days.back().openDay});
    }

    static void enterWorld() {
        if (!Profile_Alliance::isPalyerJoinAlliance()) return alert("WarElementLogic14");
        const int status = l_profile->world->getWorldGetWorldStatue();
        if (status == Profile_World::closed) return alert("WarElementLogic12");
        // Closed was turned away above, so whatever is not over leads to the main view.
        Jump(status == Profile_World::over ? "WorldEnd" : "WorldMainView").go();
    }

    static void enterBattlefield() {
        if (Profile_BattleField::isBattleFieldFuncOpen()) return open(Bf_main{l_profile->alliance->getGuildInfo()});
        // The switch picks the reason given: one text if the battlefield is switched on but not
        // open, another if it is switched off.
        alert(isOn(kSysFuncTypeSwitch::BATTLE_FIELD) ? "AllianceMainViewoutLogic1" : "GeneralMainViewLogic3");
    }

    // Who has waited too long for the answer is somewhere else in his thoughts.
    void askMelee() {
        // Set before the request, so that the answer can't find it cleared. Once the delay has
        // run, an answer counts as unasked and no longer pulls the player out of another view.
        waitmsg = true;
        send(CG_CROSS_BIG_RANGE_BATTLE_PANEL{});
        after(5, [this] { waitmsg = false; });
    }

    static void enterMelee() {
        constexpr int level = 6;
        constexpr size_t members = 30;
        const auto& guild = *l_profile->alliance;
        // Both limits must be met: level 6 with 30 members is large, level 7 with 29 is not.
        const bool isLarge = guild.getGuildInfo().level >= level && guild.getGuildMemberList().size() >= members;
        const auto& panel = l_profile->mixBattle->getPanelData();
        if (panel.status == Profile_MixBattle::closed) return alert("CommonUtil53");
        if (panel.status == Profile_MixBattle::signUp) return isLarge ? Jump("RiotingBattleSign").go() : alert("AllianceMainViewoutLogic3");
        // Closed and sign-up are dealt with above. Here any status but battle ends silently, so
        // enterStatus is read during a battle alone.
        if (panel.status != Profile_MixBattle::battle) return;
        if (panel.enterStatus == 0) return alert("AllianceMainViewoutLogic4");
        // Size matters again here, as the guild may have shrunk since it signed up.
        if (panel.enterStatus == 1) return isLarge ? Jump("RiotingBattleSet").go() : alert("AllianceMainViewoutLogic3");
        alert(panel.enterStatus == 2 ? "AllianceMainViewoutLogic5" : "AllianceMainViewoutLogic2");
    }
};
LOGIC(AllianceMainViewout)
