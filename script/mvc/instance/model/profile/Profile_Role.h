#pragma once

#include <memory>
#include <optional>
#include <unordered_map>

#include "base/ReactiveTable.h"
#include "base/util/Records.h"
#include "network/player.h"
#include "profile/Heartbeat.h"
#include "profile/RoleProperty.h"
#include "profile/Store.h"

struct GCFindRebelPanelMsgMessage;
struct GCGainItemPopupMessage;

// Who the player is in the game.
struct RoleRecord : RoleInfo {
    int64_t characterId = 0, userId = 0;
    int64_t createTime = 0;  // in milliseconds
    int rank = 0;
    int comment = 1;  // 0: may be asked for a rating
};

struct RoleState {
    RoleRecord role;
    std::unordered_map<int, int64_t> characterNumber;
    std::unordered_map<int, std::string> characterString;
    std::unordered_map<int, int> moneyMax;
    std::vector<RecoverInfo> tRecoveList;
    std::unordered_map<int, int> cdInfoList;
    Value chargeInfo;
    std::vector<BonusEntry> won;  // and not shown yet

    bool IS_PLAYER_LEVELUP = false;          // in a battle, and the player doesn't know yet
    bool IS_PLAYER_LEVELUP_SAODANG = false;  // likewise anywhere else
    bool isUseItemOneKey = false;            // many items are being used: g_signal_ITEM_ONE_KEY_USE brings what they give
    bool IS_SHOW_BOUNS_BTN = false;          // the button for boxes from the server
    bool isOpendYSopInside = false;          // the player has seen this shop
    bool isOpenNewHaoHua = false;            // and this way to sign in
    bool isOpenHaoHua = false, isOpenedWuJiangShop = false;

    // The rebel that the player has just found, for two screens to announce. Each takes back its own flag.
    bool isFindRebel = false, isFindRebelExtra = false;
    std::shared_ptr<const GCFindRebelPanelMsgMessage> rebelMessage, rebelMessageExtra;

    std::shared_ptr<const char> player = std::make_shared<char>();  // gone when somebody else plays
};

// Marks that screens leave for each other. They stay until the client ends.
struct RoleMarks {
    bool IS_ARENA_QUICK = false, isSaoDang = false, isAutoUseDbOneKey = false, isAutoOpenChkin = false;
    bool isOpendeTupoShop = false, isOpendeCwarShop = false, isOpendeCampShop = false, isOpendeYShop = false;
    std::vector<int64_t> firendsList;
    bool isDbWin = true, isJiangXingUse = true, isShowErrorPos = false;
    bool getIsShowErrorPos() const { return isShowErrorPos; }
    void setShowErrorPos(bool show) { isShowErrorPos = show; }
};

inline constexpr Signal<> g_signal_UPDATE_ROLE_LEVEL{47009};
inline constexpr Signal<> g_signal_Recover_info{90004};
inline constexpr Signal<> g_signal_Property_change_number{90005};
inline constexpr Signal<> g_signal_reName{90019};
inline constexpr Signal<std::vector<BonusEntry>> g_signal_FGQB_CAIQUAN_GET_ITEM{"FGQB_CAIQUAN_GET_ITEM"};
inline constexpr Signal<GCGainItemPopupMessage> g_signal_ITEM_ONE_KEY_USE{"ITEM_ONE_KEY_USE"};
inline constexpr Signal<std::vector<BonusEntry>> g_signal_ITEM_YIJIAN_GET_ITEM{"ITEM_YIJIAN_GET_ITEM"};
inline constexpr Signal<> g_signal_OPEN_CAMP_PANEL_WAIT{"OPEN_CAMP_PANEL_WAIT"};
inline constexpr Signal<> g_signal_RESET_MONEY_MAX{"RESET_MONEY_MAX"};

// The player: the role, what the server counts about it, and the currencies. All is 0 or empty until the server has told it.
class Profile_Role : public Store<RoleState>, public RoleProperty, public RoleMarks {
public:
    Profile_Role();

    const RoleRecord& getRole() const { return role; }
    const std::string& getName() const { return role.name; }
    int64_t getRoleUUID() const { return role.roleUUID; }            // what records call charId
    int64_t getRoleCharacterId() const { return role.characterId; }  // for services outside the game
    int64_t getUserId() const { return role.userId; }
    int getRank() const { return role.rank; }
    int getCountry() const { return role.country; }
    int64_t getRoleCreateTime() const { return role.createTime; }
    int getComment() const { return role.comment; }

    static long long getClientTimeStamp();  // the server's clock
    void tellNewLevel();                    // if the player doesn't know it yet

    using RoleState::IS_PLAYER_LEVELUP, RoleState::IS_PLAYER_LEVELUP_SAODANG, RoleState::isUseItemOneKey, RoleState::IS_SHOW_BOUNS_BTN,
        RoleState::isOpendYSopInside, RoleState::isOpenNewHaoHua, RoleState::isOpenHaoHua, RoleState::isOpenedWuJiangShop,
        RoleState::isFindRebel, RoleState::isFindRebelExtra, RoleState::rebelMessage, RoleState::rebelMessageExtra;

    int getLevel() const { return number(LEVEL); }
    int getVip() const { return number(VIP_LEVEL); }
    int getCurRechargeGold() const { return number(VIP_EXP); }
    int getCurExp() const { return number(CURRENT_EXP); }
    int getMaxExp() const { return number(EXP_MAX); }
    int64_t getBattlePower() const { return valueOf(characterNumber, FIRST_ATK); }
    int getPlayerId() const { return number(MASTER_TEMP); }  // the template of the hero that is the player
    int getIcon() const { return number(PHOTOID); }
    int getQuality() const { return number(QUALITY); }
    int getOfficeId() const { return number(OFFICE_ID); }
    int getCurrentTitle() const { return number(TITLE_IN_USE); }
    int getStatusMask() const { return number(STATUS_MASK); }
    struct ExpInfo {
        int curExp, maxExp;
    };
    ExpInfo getRoleExpInfo() const;  // of the hero that is the player

    // Calls back when a property becomes another, and at once if it is known. Keep the binding for as long as you want to hear of it.
    [[nodiscard]] ReactiveTable::Binding bindCharacterNumberChange(int property, std::function<void(int64_t value)> callback);

    // Currencies
    int64_t getConsumeNumById(int currency) const;  // 0 for what is no currency
    int64_t getGold() const { return int64_t{getZengSongjinbi()} + getChongZhijinbi() + getVVIPValue(); }
    int64_t getAllGold() const { return getGold(); }
    int getZengSongjinbi() const { return number(GOLDOFGIFT); }
    int getChongZhijinbi() const { return number(GOLDOFCHARGE); }
    int getVVIPValue() const { return number(VVIP); }
    int64_t getSilver() const;
    bool chkGolEnough(int64_t cost) const;                                              // if not, offers to buy some
    bool chkSliverEnough(int64_t cost) const { return cost < getSilver(); }             // one must remain
    int getMoneyMax(int currency) const { return valueOf(moneyMax, currency); }         // 0: as much as you like
    const std::vector<RecoverInfo>& getRoleRecoverInfo() const { return tRecoveList; }  // those that grow by themselves
    int getLastGainTime(int currency) const;                                            // when such a one last grew; 0: it doesn't

    int getTili() const { return number(FOOD); }
    int getJingli() const { return number(TOKEN); }
    int getToken() const { return number(TOKEN); }
    int getWeiWang() const { return number(FAME); }
    int getHeroFame() const { return number(FAME); }
    int getGongHui() const { return number(GUILD_CONTRIBUTE); }
    int getPanJun() const { return number(EXPLOITS); }
    int getZhengFa() const { return number(CRUSADE_TOKEN); }
    int getJingJI() const { return number(ARENA_POINT); }
    int getJiangHun() const { return number(HERO_SOUL); }
    int getHeroSoul() const { return number(HERO_SOUL); }
    int getSoliderSoual() const { return number(SOLDIER_SOUL); }
    int getArmyContribute() const { return number(ARMY_CONTRIBUTE); }
    int getGodSoul() const { return number(GOD_SOUL); }
    int getGodSoulCount() const { return number(GOD_SOUL); }
    int getLuckValue() const { return number(ASTROLOGY_STAR_LUCKY_VALUE); }
    int getGrouponTicket() const { return number(GROUP_BUY_DISCOUNT); }
    int getASGMedal() const { return number(CORSS_CONTEND_MEDAL); }
    int getBrainPower() const { return number(BRAIN); }
    int getCrossTeamScore() const { return number(CROSS_TEAM_SCORE); }
    int getSpirtJade() const { return number(SPIRIT_JADE); }
    int getGodHeroBookAdventurePoint() const { return number(GOD_HERO_BOOK_ADVENTURE_POINT); }
    int getBreachGodCount() const { return number(BREACH_GOD); }
    int getAllianceMedal() const { return number(GUILD_MEDAL); }
    int getKingCrafeSkillPoint() const { return number(KING_CRAFT_SKILL_POINT); }
    int getAnimalSoul() const { return number(ANIMAL_SOUL); }
    int getJunXieXiang() const { return number(JUNXIE_XIANG); }
    int getFluorite() const { return number(FLUORITE); }
    int getFluorife() const { return number(FLUORITE); }
    int getRecruitIcon() const { return number(RECRUIT_ICON); }
    int getJiuZhouXunZhang() const { return number(ZHENG_ZHAN_MEDAL); }
    int getSoulCrystal() const { return number(SOUL_CRYSTAL); }
    int getZhuLuHonor() const { return number(ZHU_LU_HONOR); }
    int getHAPPY_BI() const { return number(HAPPY_BI); }
    int getWarriorSoul() const { return number(WARRIOR_SOUL); }
    int getZHUBIValue() const { return number(ZHU_BI); }
    int getCURGENERAL_BI() const { return number(CURGENERAL_BI); }
    int getWuXingDian() const { return number(WU_XING_DIAN); }
    int getCAILUN_BI() const { return number(CAILUN_BI); }
    int getBigPROSBATTLE() const { return number(BIG_PROS_BATTLE); }
    int getLiujinLing() const { return number(LIUJINLING); }
    int getXuanjinLing() const { return number(XUANJINLING); }
    int getChiyanLing() const { return number(CHIYANLING); }

    // When a waiting time ends, by the server's clock
    enum CDType { RECRUIT_FREE, RECRUIT_SUPER, MAMMON, JIANGXING = 4, ADVICE_CD, RESET_GUILD_TREE_CD };
    std::optional<int> getCdInfoByType(CDType type) const;  // nothing: the server has told none

    // Guild
    const std::string& getGuildId() const { return text(GUILD_ID); }  // also "0": in no guild
    const std::string& getGuildName() const { return text(GUILD_NAME); }
    struct GuildInfo {
        std::string id, name, nextTime;
    };
    GuildInfo getPlayerGuildInfo() const { return {text(GUILD_ID), text(GUILD_NAME), text(NEXT_GUILD_TIME)}; }
    int getGuildRaidChagCnt() const { return number(GUILD_RAID_CHALLENGE_COUNT); }
    int getGuildActBonusStatus() const { return number(GUILD_ACT_BONUS_STATUS); }
    int getGuildCampPosition() const { return number(GUILD_CITY_CAMP_POSITION); }  // -1: none
    int getGuileSkillPoint() const { return number(GUILD_CITY_CAMP_SKILL_POINT); }
    int getRedPacketSendNum() const { return number(RED_PACKET_SEND_GOLDS); }
    int getRedPacketReceivedNum() const { return number(RED_PACKET_RECEIVED_GOLDS); }

    // Shops and recruiting
    int getVipMallStatus() const { return number(VIP_MALL_STATUS); }
    int getVipGiftStatus() const { return number(VIP_GIFT_STATUS); }
    int getVipMallTime() const { return number(VIP_MALL_TIME); }
    bool haveFundBought() const { return number(FOUNDATION) == 1; }
    int getResolveDefaultGreen() const { return number(RECRUIT_RESOLVE_DEFAULT_GREEN); }
    int getResolveDefaultBlue() const { return number(RECRUIT_RESOLVE_DEFAULT_BLUE); }
    int getResolveDefaultPur() const { return number(RECRUIT_RESOLVE_DEFAULT_PUR); }
    int getAwakeFreeCount() const { return number(AWAKE_SHOP_FREE_COUNT); }
    int getHeroFreeCount() const { return number(HERO_SHOP_FREE_COUNT); }
    int getCwarFreeCount() const { return number(BIG_WAR_SHOP_FREE_COUNT); }
    int getSoulFreeCount() const { return number(SOUL_CRYSTAL_SHOP_REFRESH_COUNT); }
    int getCampFreeCount() const { return number(CAMP_REFRESH_TIME); }
    int getGrouponPoint() const { return number(GROUP_BUY_NUM); }
    void setChargeInfo(const Value& purchase) { chargeInfo = purchase; }  // to be reported when its gold has come

    // What the red dots of the shops ask.
    bool getChongzhiWarn() const { return true; }
    bool getMeirifuliWarn() const;  // the day's bonus for the VIP level waits
    bool getYuekaWarn() const;      // that of a month card waits
    bool getVipShopWarn() const;    // goods for the VIP level have not been bought
    bool getVipLibaoWarn() const;   // likewise gift packs

    void goMarket() const;  // may ask the player for a rating in the phone's store
    void igNoreBounsBtn() { IS_SHOW_BOUNS_BTN = false; }

    // Modes of play
    int64_t getMaxHeart() const;    // damage done to rebels, at most
    int64_t getMaxGongXun() const;  // altogether
    int getShangHaiRank() const { return number(REBEL_MAX_DAMAGE_RANKING); }
    int getGongXunRank() const { return number(REBEL_ACCUMULATIVE_DAMAGE_RANKING); }
    void setShangHaiRank(int rank) { correct(REBEL_MAX_DAMAGE_RANKING, rank); }
    void setGongXunRank(int rank) { correct(REBEL_ACCUMULATIVE_DAMAGE_RANKING, rank); }
    int getPeerlessMaxArriveLevel() const { return number(KINGDOM_MAX_RAID_ID); }
    int getPeerlessEliteNowLevel() const { return number(KINGDOM_ELITE_LEVEL); }
    struct HuLaoPropertyInfo {
        int nWushuangValue, nWushuangRank, nKillCount, nKillCountRank, nGuildWushuangRank, nMaxDeamgeValue, nMaxDeamgeRank;
    };
    HuLaoPropertyInfo getHuLaoPropertyInfo() const {
        return {number(HULAO_WUSHUANG_VALUE),
                number(HULAO_WUSHUANG_RANK),
                number(HULAO_KILL_COUNT),
                number(HULAO_KILL_COUNT_RANK),
                number(HULAO_GUILD_WUSHUANG_VALUE_RANK),
                number(HULAO_MAX_DEAMGE_VALUE),
                number(HULAO_MAX_DEAMGE_VALUE_RANK)};
    }
    int getCwarCountry() const { return number(WORLD_COUNTRY); }
    int getASGCountry() const { return number(CONTEND_COUNTRY); }
    int getASGScore() const { return number(CONTEND_SCORE); }
    int getASGScoreMatchRank() const { return number(CONTEND_SCORE_MATCH_RANK); }
    int getChampionMatchRank() const { return number(CROSS_CHAMPTIONSHIP_RANK); }
    int getCrossTeamHonor() const { return number(CROSS_TEAM_HONOR); }
    int getCrossHonorId() const { return number(CROSS_TEAM_HONOR_TEAMPLATE_ID); }
    int getCrossBonuseCount() const { return number(CROSS_TEAM_BONUSE_COUNT); }
    int getBreachScore() const { return number(BREACH_SCORE); }
    int getBreachTitleTemplateId() const { return number(BREACH_TITLE_TEAMPLATE_ID); }
    int getBreachBonuseCount() const { return number(BREACH_BONUS_COUNT); }
    int getHeroBonusCountZhengZhan() const { return number(ZHENG_ZHAN_BONUS_COUNT); }
    int getJiuZhouTeampId() const { return number(ZHENG_ZHAN_TITLE_TEAMPLATE_ID); }
    int getJiuZhouIntegral() const { return number(ZHENG_ZHAN_SCORCE); }
    int getZhengZhanPassedCheckPointId() const { return number(ZHENG_ZHAN_PASSED_CHECK_POINT_ID); }
    int getZhuLuScore() const { return number(ZHU_LU_SCORCE); }
    int getCounsellorYiChuExp() const { return number(COUNSELLOR_YICHU_EXP); }

private:
    int number(int property) const;
    const std::string& text(int property) const { return valueOf(characterString, property); }
    void hearNumber(int property, int value);
    void hearText(int property, const std::string& value);
    int64_t replace(int property, int64_t value);  // returns the old one
    void correct(int property, int value);
    void onGainItems(const GCGainItemPopupMessage& gain);
    void trackCharge(const std::vector<BonusEntry>& items);
    void handleMsgGCLevelUp();

    std::unordered_map<int, ReactiveTable> observed;  // the properties that somebody has bound
    Heartbeat heartbeat;
};

// The old and the new number.
struct PropertyChange {
    int o, n;
};
inline constexpr Signal<PropertyChange> g_signal_TiliUpdate{26002};
inline constexpr Signal<PropertyChange> g_signal_CRUSADETOKENUpdate{26010};

struct BattlePowerChange {
    int64_t oldValue;
};
inline constexpr Signal<BattlePowerChange> g_signal_ZhanliUpdate{26004};
