/*
 * Shows the player's own guild: emblem, level, experience, notice and a street of houses that lead
 * to its functions. Opening it requests the guild panel and the members. The detail signal runs
 * updateView in full, while lighter signals redraw just the figures or the lottery button. Guild
 * data is read from the profile, and an id of 0 counts as not known, which drawing and several
 * buttons check first. System switches decide which images and houses appear, and a change of them
 * rebuilds the street.
 */
#include "Alliance.tables.h"
#include "AllianceCreateView.ui.h"
#include "AllianceInput.ui.h"
#include "AllianceMainView.ui.h"
#include "CShopMainView.ui.h"
#include "GlobalHelp.ui.h"
#include "base/theme/town/Landmarks.h"
#include "brimvale/alliance/model/GuildEntrance.h"
#include "brimvale/enum/kActGainStateType.h"
#include "brimvale/enum/kConstantsNumberType.h"
#include "brimvale/enum/kGuildNoticeType.h"
#include "brimvale/enum/kGuildPrivilege.h"
#include "brimvale/enum/kShopType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "engine/scene/Action.h"
#include "mvc/instance/command/Command.h"
#include "profile/Jump.h"
#include "profile/Profile_Alliance.h"
#include "profile/Profile_AllianceBattle.h"
#include "profile/Profile_AllianceCity.h"
#include "profile/Profile_AllianceCityExt.h"
#include "profile/Profile_Common.h"
#include "profile/Profile_Role.h"

class AllianceMainViewLogic : public AllianceMainViewBase {
    // Read afresh from the profile on each call, so no copy in this view can go stale.
    static const GuildPanelInfo& guild() { return l_profile->alliance->getGuildInfo(); }
    static bool isKnown() { return guild().id != 0; }
    static bool isOn(int part) { return l_profile->common->checkSysFuncIsOpen(part); }
    // Whoever is not a plain member counts, so a vice chairman may edit the notice as well as the
    // chairman.
    static bool isOfficer() { return l_profile->alliance->getkPrivilege() != kGuildPrivilege::kMember; }

    void setView() override {
        on(g_signal_guildDetailInfo, [this] { updateView(); });
        // These go to showGuild and not to updateView, because updateView also sends requests,
        // which a changed member list does not call for.
        on({g_signal_updateMemberList, g_signal_CONTRIBUTEUpdate}, [this] { showGuild(); });
        on(g_signal_announceChange, [this] { showGuild(); });
        // A prayer changes the guild's figures, so the panel is requested again instead of being
        // added up here.
        on(g_signal_guildPraySucc, [] { send(CG_GUILD_DETAIL_PANEL{}); });
        on(g_signale_GCSysFuncChange, [this] { checkGameFuncHasOpen(); });
        on(g_signal_Property_change_number, [this] { showLottery(); });

        const auto& guilds = *l_profile->alliance;
        dot(view->Button_24, GuildEntrance::hasNewsOutside);
        // The lambda outlives setView, but the reference it holds is to the profile's alliance
        // object and not to a local one. One dot stands for two kinds of reward, and either lights
        // it.
        dot(view->Image_53, [&guilds] { return guilds.isCanGetRedPacketBonus() || guilds.isCanGetRedPacketAchievement(); });
        dot(view->Image_54, [&guilds] { return guilds.checkGuildActWarn(); });
        dot(view->Image_quest, [] { return l_profile->allianceCity->isMeritWarn(); });
        dot(view->Image_camp, [] { return l_profile->allianceCity->isCampWarn(); });
        // The street and the switched images are set up before any guild data is there. A house
        // pressed too early does nothing, because its action checks isKnown.
        checkGameFuncHasOpen();
        showOffice();
        sway(view->Button_24);
    }

    void requestMsg() override {
        send(CG_GUILD_DETAIL_PANEL{});
        send(CG_GUILD_MEMBER_PANEL{});
        l_profile->allianceCity->asgGuildCampInfor(l_profile->role->getGuildCampPosition());
    }

    // Ten units up in one second and ten down in the next, which ends where it began, so the
    // endless loop does not drift.
    static void sway(ui::Node* gate) { gate->run(ui::forever(ui::sequence(ui::moveBy(1, {0, 10}), ui::moveBy(1, {0, -10})))); }

    void updateView() override {
        // Without a guild there is nothing to ask the camp and quest profiles for, so the check
        // stands before the requests.
        if (!isKnown()) return;
        if (Profile_AllianceCityExt::isOpenAllianceCityExt()) {
            l_profile->allianceCity->askGuildCampList();
            l_profile->alliancecityext->requestredallmsg();
        }
        l_profile->allianceCity->askBackQest();
        showGuild();
        checkGameFuncHasOpen();
        checkIsNeedShowReName();
    }

    void showGuild() {
        if (!isKnown()) return;
        const GuildPanelInfo& now = guild();
        // The experience needed at the current level. It serves as the upper figure and as the
        // whole of the bar: 300 of 1200 fills a quarter.
        const auto need = alliance_GuildLevelTemplateVO.getExp(now.level);
        view->Image_lianmenglogo->loadTexture(GlobalFunc::getEmblem(now.icon));
        view->Text_lianmengming->setString(now.name);
        view->Text_lianmengdengjishu->setString(std::to_string(now.level));
        view->Text_dangqianchengyuan->setString(std::to_string(now.memberCount));
        view->Text_chengyuanshangxian->setString(formatText("/ %d", {Profile_Alliance::getMaxGuildMemberByLevel(now.level)}));
        view->Text_dangqianjindu->setString(GlobalFunc::getBigNumberDec(now.curExp));
        view->Text_jindushangxian->setString("/ " + GlobalFunc::getBigNumberDec(static_cast<long long>(need)));
        // A level with no experience to reach has no upper figure worth showing, so "/ 0" is
        // hidden.
        view->Text_jindushangxian->setVisible(need > 0);
        GlobalFunc::setPart(view->LoadingBar_jindutiao, now.curExp, need);
        view->TextField_1->setString(now.innerNotice);
        view->Text_gongxianshuzhi->setString(std::to_string(l_profile->role->getGongHui()));
        showOffice();
    }
    void showOffice() {
        view->Text_dianjixiugai->setVisible(isOfficer());
        // Text and touch follow the same test, so a plain member sees no hint and can't open the
        // editor by touching the notice.
        view->Image_gonggaobeijing->setTouchEnabled(isOfficer());
    }

    // What the server can switch off.
    void checkGameFuncHasOpen() {
        view->Image_53->setVisible(isOn(kSysFuncTypeSwitch::RED_PACKET));
        view->Image_54->setVisible(isOn(kSysFuncTypeSwitch::ALLIANCE_ACTIVE));
        // Quest and camp images hang on one switch and come and go together.
        view->Image_quest->setVisible(isOn(kSysFuncTypeSwitch::ALLIANCE_CITY));
        view->Image_camp->setVisible(isOn(kSysFuncTypeSwitch::ALLIANCE_CITY));
        showLottery();
        showHouses();
    }
    // The button shows for every status except UNFINISH. It is redrawn on property changes as
    // well, since the status is read from the role.
    void showLottery() { view->Button_23->setVisible(l_profile->role->getGuildActBonusStatus() != kActGainStateType::UNFINISH); }

    void showHouses() {
        constexpr float panel = 92;
        const auto& guilds = *l_profile->alliance;
        // Wraps an entrance so that the guild is checked at the moment of the click and not when
        // the street is built. The wrapper copies the action, because the house lives on after
        // this method returns.
        const auto house = [](const char* id, const char* sign, auto enter, std::function<bool()> hasNews, bool isLit = true) {
            const auto enterIfKnown = [enter] {
                if (isKnown()) enter();
            };
            return GuildEntrance::house("AllianceMainView", id, sign, enterIfKnown, std::move(hasNews), isLit);
        };
        std::vector<StreetHouse> houses{
            house(
                "Button_yishidating", "crown", [] { Jump("AllianceInfoMain").go(); }, [&guilds] { return guilds.isHaveApplyers(); }),
            house(
                "Button_lianmengjisi", "candle", [] { Jump("AllianceSacrificeMainView").go(); },
                [&guilds] { return guilds.isCanGetAllianceSacrifice() || guilds.isCanGetAllianceSacrificeGift(); }),
            house(
                "Button_lianmengshangdian", "cart", [] { open(CShopMainView{kShopType::kGuildShop}); },
                [&guilds] { return guilds.isShowGuildLimitShopWarn() || guilds.isCanGetAllianceBonus(); }),
            house("Button_lianmengfuben", "boss", GuildEntrance::enterRaid, GuildEntrance::hasNewsOfRaid),
        };
        // Added between raid and war, so the house keeps its place in the row. With the switch off
        // it is left out entirely, and an empty function means it has no news to report.
        if (isOn(kSysFuncTypeSwitch::GUILD_SKILL)) houses.push_back(house("Button_lianmengjineng", "book", enterSkills, {}));
        const bool isWar = isOn(kSysFuncTypeSwitch::GUILD_WAR);
        // Unlike the skills house, this one stays in the street when its switch is off, but unlit
        // and with a click that does nothing. The switch is copied when the street is built, and a
        // change takes effect because checkGameFuncHasOpen builds the street again.
        houses.push_back(house(
            "Button_lianmengzhan", "horn",
            [isWar] {
                if (isWar) GuildEntrance::enterWar();
            },
            [] { return l_profile->allianceBattle->hasNews(); }, isWar));
        view->Image_ditu->update({static_cast<int>(town::District::guild), std::move(houses), panel});
    }

    static void enterSkills() {
        const int needed = l_profile->common->numberConstantValue(kConstantsNumberType::GUILD_SKILL_OPEN_LEVEL);
        // The level is compared at the click, so a guild that has just risen gets in without a
        // rebuild. With a needed level of 5, a guild at 4 gets the message and one at 5 enters.
        if (guild().level < needed) return alert(l_lang->getText("AllianceMainViewLogic9", {needed}));
        Jump("AllianceSkill").go();
    }

    // The server no longer takes a full stop in names, but older guilds have some.
    static void checkIsNeedShowReName() {
        // A name such as "Iron.Fist" qualifies, but just the leader is asked.
        const bool mustRename = guild().name.find('.') != std::string::npos && l_profile->alliance->isGuildLeader();
        // updateView runs on each detail signal, so without the isOpen test the rename window
        // would be opened again on top of itself.
        if (mustRename && !l_command->isOpen({"AllianceChangeName"})) open("AllianceChangeName");
    }

    void onImage_gonggaobeijingClick() override {
        // The editor starts with the present notice, so the guild must be known first.
        if (isKnown()) open(AllianceInput{kGuildNoticeType::kInnerNotice, guild().innerNotice});
    }
    void onImage_bangzhuClick() override { open(GlobalHelp{l_lang->getTexts("AllianceMainViewLogic", 0, 8)}); }
    void onBtn_RankClick() override { Jump("AllianceRank").go(); }
    void onImage_53Click() override { Jump("AllianceBonus").go(); }
    void onImage_54Click() override { Jump("AllianceLiveMainView").go(); }
    void onButton_23Click() override { Jump("AllianceLivechoujiang").go(); }
    void onImage_campClick() override { Jump("AllianceCampMain").go(); }
    void onImage_questClick() override {
        // A camp position of -1 stops here with a message before the merit view is reached.
        if (l_profile->role->getGuildCampPosition() == -1) return alert("AllianceMainViewLogic18");
        Jump("AllianceMeritMain").go();
    }
    void onButton_24Click() override {
        if (isKnown()) Jump("AllianceMainViewout").go();
    }
};
LOGIC(AllianceMainView)
