#pragma once

#include <vector>

#include "base/Signal.h"

// What the server counts about the player, by its numbers; texts from 501 to 512.
struct RoleProperty {
    enum {
        CURRENT_EXP = 401,
        EXP_MAX,
        LEVEL,
        PHOTOID,
        GOLDOFGIFT,
        GOLDOFCHARGE,
        GOLD_MAX,
        SILVER,
        SILVER_MAX,
        TOKEN,
        TOKEN_MAX,
        FOOD,
        FOOD_MAX,
        SPECIALTOKEN,
        BAG_SIZE,
        VIP_LEVEL,
        ATK_TYPE = 418,
        MAX_HERO_COUNT,
        STATE,
        TOTAL_CHARGE_POINT,
        COUPON,
        COUPON_MAX,
        STATUS_MASK,
        GOINTO_BATTLE_MAX_HERO_COUNT,
        BODY,
        MASTER_TEMP,
        MODEL,
        ARENA_POINT,
        QUALITY,
        HERO_SOUL,
        FAME,
        OFFICE_ID,
        GUILD_CONTRIBUTE,
        EXPLOITS,
        REBEL_ACCUMULATIVE_DAMAGE_RANKING = 438,
        REBEL_MAX_DAMAGE_RANKING,
        CRUSADE_TOKEN,
        VIP_MALL_STATUS,
        VIP_GIFT_STATUS,
        VIP_MALL_TIME,
        VIP_EXP,
        GUILD_LEVEL,
        KINGDOM_MAX_RAID_ID,
        MAX_NORMAL_RAID_ID,
        HULAO_WUSHUANG_VALUE,
        HULAO_WUSHUANG_RANK,
        HULAO_KILL_COUNT,
        HULAO_KILL_COUNT_RANK,
        HULAO_GUILD_WUSHUANG_VALUE_RANK,
        HULAO_MAX_DEAMGE_VALUE,
        HULAO_MAX_DEAMGE_VALUE_RANK,
        MAX_KINGDOM_STAR,
        FOUNDATION,
        RECRUIT_RESOLVE_DEFAULT_GREEN,
        RECRUIT_RESOLVE_DEFAULT_BLUE,
        RECRUIT_RESOLVE_DEFAULT_PUR,
        SOLDIER_SOUL,
        GUILD_RAID_CHALLENGE_COUNT,
        ARMY_CONTRIBUTE,
        AWAKE_SHOP_FREE_COUNT,
        HERO_SHOP_FREE_COUNT,
        BIG_WAR_SHOP_FREE_COUNT,
        GOD_SOUL,
        WORLD_COUNTRY,
        KINGDOM_ELITE_LEVEL,
        ASTROLOGY_STAR_LUCKY_VALUE,
        GROUP_BUY_NUM,
        GROUP_BUY_DISCOUNT,
        CONTEND_COUNTRY,
        CONTEND_SCORE,
        CONTEND_SCORE_MATCH_RANK,
        CORSS_CONTEND_MEDAL,
        TITLE_IN_USE,
        CROSS_CHAMPTIONSHIP_RANK,
        BRAIN = CROSS_CHAMPTIONSHIP_RANK,  // the server uses one number for both
        CAMP_REFRESH_TIME,
        RED_PACKET_SEND_GOLDS,
        RED_PACKET_RECEIVED_GOLDS,
        CROSS_TEAM_SCORE,
        CROSS_TEAM_HONOR,
        CROSS_TEAM_HONOR_TEAMPLATE_ID,
        CROSS_TEAM_BONUSE_COUNT,
        SPIRIT_JADE,
        GOD_HERO_BOOK_ADVENTURE_POINT,
        BREACH_SCORE,
        BREACH_TITLE_TEAMPLATE_ID,
        BREACH_BONUS_COUNT,
        BREACH_GOD,
        GUILD_ACT_BONUS_STATUS,
        GUILD_MEDAL,
        KING_CRAFT_SKILL_POINT,
        GUILD_CITY_CAMP_POSITION,
        GUILD_CITY_CAMP_SKILL_POINT,
        ANIMAL_SOUL,
        JUNXIE_XIANG,
        FLUORITE,
        RECRUIT_ICON,

        CREATE_TIME = 501,
        NAME,
        DEVICE_TOKEN,
        GUILD_ID,
        GUILD_NAME,
        NEXT_GUILD_TIME,
        BUY_SMALL_CARD_TIME,
        BUY_BIG_CARD_TIME,
        HULAO_GUILD_WUSHUANG_VALUE,
        REBEL_MAX_DAMAGE,
        REBEL_ACCUMULATIVE_DAMAGE,
        FIRST_ATK,

        ZHENG_ZHAN_BONUS_COUNT = 1301,
        ZHENG_ZHAN_TITLE_TEAMPLATE_ID,
        ZHENG_ZHAN_SCORCE,
        ZHENG_ZHAN_MEDAL,
        SOUL_CRYSTAL,
        SOUL_CRYSTAL_SHOP_REFRESH_COUNT,
        ZHENG_ZHAN_PASSED_CHECK_POINT_ID,
        ZHU_LU_HONOR,
        ZHU_LU_SCORCE,
        HAPPY_BI,
        WARRIOR_SOUL,
        ZHU_BI,
        SILVER_PLUS,
        CURGENERAL_BI,
        WU_XING_DIAN,
        VVIP,
        CAILUN_BI,
        BIG_PROS_BATTLE,
        COUNSELLOR_YICHU_EXP,
        LIUJINLING,
        XUANJINLING,
        DOUYIN_AWARD_STATE,
        CHIYANLING,
    };
};

// What a property is good for.
struct PropertyUse {
    int property;
    int currency;     // its number among the currencies; 0: it is none
    Signal<> signal;  // raised whenever the server tells the property
};
const std::vector<PropertyUse>& propertyUses();
inline constexpr Signal<> g_signal_GoldUpdate{26000};
inline constexpr Signal<> g_signal_SilverUpdate{26001};
inline constexpr Signal<> g_signal_JingliUpdate{26003};
inline constexpr Signal<> g_signal_JingJiUpdate{26005};
inline constexpr Signal<> g_signal_JiangHunUpdate{26006};
inline constexpr Signal<> g_signal_WeiWangUpdate{26007};
inline constexpr Signal<> g_signal_CONTRIBUTEUpdate{26008};
inline constexpr Signal<> g_signal_EXPLOITSUpdate{26009};
inline constexpr Signal<> g_signal_SOLDIERSOULUpdate{26011};
inline constexpr Signal<> g_signal_ARMYCONTRIBUTEUpdate{26012};
inline constexpr Signal<> g_signal_GODSOLEUpdate{26013};
inline constexpr Signal<> g_signal_exp_cur{26015};
inline constexpr Signal<> g_signal_exp_max{26016};
inline constexpr Signal<> g_signal_ZHENG_ZHAN_TITLE_TEAMPLATE_ID_ZhengZhan{45006};
inline constexpr Signal<> g_signal_ZHENG_ZHAN_SCORCE_ZhengZhan{45007};
inline constexpr Signal<> g_signal_ZHENG_ZHAN_MEDAL_ZhengZhan{45008};
inline constexpr Signal<> g_signal_ZHENG_ZHAN_PASSED_CHECK_POINT_ID_ZhengZhan{45009};
inline constexpr Signal<> g_signal_ZHENG_ZHAN_BONUS_COUNT_ZhengZhan{45010};
inline constexpr Signal<> g_signal_UPDATE_WARRIOR_SOUL{47002};
inline constexpr Signal<> g_signal_ZHUBI_VALUE{48006};
inline constexpr Signal<> g_signal_ANIMAL_SOUL_IN_ICON{"ANIMAL_SOUL_IN_ICON"};
inline constexpr Signal<> g_signal_BIG_PROS_BATTLE{"l_signal.global.g_signal_BIG_PROS_BATTLE"};
inline constexpr Signal<> g_signal_BREACH_BONUS_COUNT_CHANGE{"BREACH_BONUS_COUNT_CHANGE"};
inline constexpr Signal<> g_signal_BREACH_GOD_COUNT_CHANGE{"BREACH_GOD_COUNT_CHANGE"};
inline constexpr Signal<> g_signal_BREACH_SCORE_CHANGE{"BREACH_SCORE_CHANGE"};
inline constexpr Signal<> g_signal_BREACH_TITLE_TEAMPLATE_ID_CHANGE{"BREACH_TITLE_TEAMPLATE_ID_CHANGE"};
inline constexpr Signal<> g_signal_CAILUN_BI{"l_signal.global.g_signal_CAILUN_BI"};
inline constexpr Signal<> g_signal_CROSS_TEAM_BONUSE_COUNT_CHANGE{"CROSS_TEAM_BONUSE_COUNT_CHANGE"};
inline constexpr Signal<> g_signal_CURGENERAL_BI{"l_signal.global.g_signal_CURGENERAL_BI"};
inline constexpr Signal<> g_signal_FluoriteUpdate{"l_signal.global.g_signal_FluoriteUpdate"};
inline constexpr Signal<> g_signal_GOD_HERO_BOOK_ADVENTURE_POINT{"GOD_HERO_BOOK_ADVENTURE_POINT"};
inline constexpr Signal<> g_signal_GOD_HERO_BOOK_SPIRIT_JADE{"GOD_HERO_BOOK_SPIRIT_JADE"};
inline constexpr Signal<> g_signal_GUILD_CITY_CAMP_POSITION_UPDATEYDSY{"GUILD_CITY_CAMP_POSITION_UPDATEYDSY"};
inline constexpr Signal<> g_signal_HAPPY_BIUpdate{"l_signal.global.g_signal_HAPPY_BIUpdate"};
inline constexpr Signal<> g_signal_JUNXIE_XIANG_IN_ICON{"JUNXIE_XIANG_IN_ICON"};
inline constexpr Signal<> g_signal_LIUJINLING{"l_signal.global.g_signal_LIUJINLING"};
inline constexpr Signal<> g_signal_RECRUIT_ICON_CHANGE{"RECRUIT_ICON_CHANGE"};
inline constexpr Signal<> g_signal_SET_CROSS_TEAM_UI{"SET_CROSS_TEAM_UI"};
inline constexpr Signal<> g_signal_SOUL_CRYSTAL_CHANGE{"SOUL_CRYSTAL_CHANGE"};
inline constexpr Signal<> g_signal_TEAM_HONOR_CHANGE{"TEAM_HONOR_CHANGE"};
inline constexpr Signal<> g_signal_TEAM_SCORE_CHANGE{"TEAM_SCORE_CHANGE"};
inline constexpr Signal<> g_signal_XuanjinLing{"l_signal.global.g_signal_XuanjinLing"};
inline constexpr Signal<> g_signal_ZHU_LU_HONOR_CHANGE{"ZHU_LU_HONOR_CHANGE"};
inline constexpr Signal<> g_signal_ZhuanpanLing{"l_signal.global.g_signal_ZhuanpanLing"};
inline constexpr Signal<> g_signal_counsellor_yichu_exp_update{"counsellor_yichu_exp_update"};
inline constexpr Signal<> g_signal_wuxingdian_update{"wuxingdian_update"};
