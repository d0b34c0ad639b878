/*
 * Gives each signal a fixed number through plain enums; no code runs here. An enum keeps to one
 * thousand of its own, so the number alone tells the domain: 33018 / 1000 is 33, which is
 * Signal_Cwar. The enums are unscoped, so their names land directly in the scope of whoever
 * includes them and turn into int without a cast; a name must therefore differ from those in all
 * the other enums too. The compiler accepts two names with one number. Each value is written out,
 * so a line can be added or moved without shifting another.
 */
#pragma once

// The signals that the client raises itself, by domain. They share their numbers with the events of the server
// (GC_...), and a listener hears both: 10019 is also GC_CHAPTER_INFO. Three ids have two names.

enum Signal_Login {
    // This run goes to 10019 without a gap. Before a new number is taken, here or in another enum,
    // look it up among the GC_ events as well: being free in this header does not keep it clear of
    // the server's.
    g_signal_Receive_Login_Back = 10001,
    g_signal_Load_ServerList_Finish = 10002,
    g_signal_Role_Create_Result = 10003,
    g_signal_Role_Auto_RoleName_Result = 10004,
    g_signal_Role_Check_RoleName_Result = 10005,
    g_signal_GC_SEND_TAG = 10006,
    g_signal_GC_ICON_FLASHING = 10007,
    g_signal_Change_Current_Server = 10008,
    g_signal_ServerList = 10009,
    g_signal_Network_Error = 10010,
    g_signal_Socket_Closed = 10011,
    g_signal_Socket_Connected = 10012,
    g_signal_GC_RES_SERVER_TIME = 10013,
    g_signal_GC_LOGIN_NOTIC_FINISHED = 10014,
    g_signal_GC_SYS_NOTICE = 10015,
    g_signal_Socket_Failure = 10016,
    g_signal_device_network_close = 10017,
    g_signal_recentLogin_serverList = 10018,
    g_signal_rigester_account = 10019,
};

enum Signal_DailyTask {
    g_signal_Receive_Update_Back = 13001,
    g_signal_Bonuses_Update_Back = 13002,
    g_signal_Daily_Task_Change = 13003,
};

// Numbered in blocks of ten, one for each list: 14001, 14011, 14021, 14031 and 14041 begin them. A
// new signal goes to the end of its block, such as 14004 for FriendList, so that the blocks stay
// apart.
enum Signal_Friend {
    g_signal_FriendList_Update_Back = 14001,
    g_signal_FriendList_Added_Back = 14002,
    g_signal_FriendList_Delete_Back = 14003,
    g_signal_FriendApply_Update_Back = 14011,
    g_signal_FriendApply_Added_Back = 14012,
    g_signal_FriendApply_Delete_Back = 14013,
    g_signal_FriendMana_Update_Back = 14021,
    g_signal_FriendMana_Added_Back = 14022,
    g_signal_FriendMana_Delete_Back = 14023,
    g_signal_FriendRecommendReady = 14031,
    g_signal_FriendRecommendUpdate = 14032,
    g_signal_FriendRecommendRemove = 14033,
    // Here Delete comes before Added, and there is no Update. The offset in a block thus does not
    // tell the kind of change: 14042 is an Added, while 14002 and 14012 are Added and 14022 too,
    // but 14032 is an Update.
    g_signal_BlackList_Delete_Back = 14041,
    g_signal_BlackList_Added_Back = 14042,
};

enum Signal_Mails {
    g_signal_MailList_Update = 15001,
    g_signal_RemoveNewMail = 15002,
    g_signal_UpdateAllMail = 15003,
};

// Two runs, 16001 to 16007 and 16020 to 16044, with no names between them. 16007 and 16042 are
// each given twice, so the number of names is larger than the number of distinct ids.
enum Signal_Hero {
    g_signal_Hero_Fate_Up = 16001,
    g_signal_Hero_Choose_Train = 16002,
    g_signal_Heor_Update_Train = 16003,
    g_signal_Hero_Gift_Up = 16004,
    g_signal_Hero_Level_Up = 16005,
    g_signal_Hero_Combine_Update = 16006,
    g_signal_Hero_Awake_Up = 16007,
    // Equal to g_signal_Hero_Awake_Up, so whoever listens for one of them is also reached by the
    // other and cannot tell from the id which name was used. A switch cannot have a case for both,
    // since equal case values do not compile.
    g_signal_Hero_Awake_Equip_Update = 16007,
    // The names with check in them are not one closed range. 16020 to 16025 are, but 16026 is an
    // update, and others follow at 16027, 16031, 16038 and 16044, with one more at 43002 in
    // Signal_Weapon. Code that wants them all has to name them one by one.
    g_signal_Hero_check_newinfo = 16020,
    g_signal_Hero_check_equipment_newinfo = 16021,
    g_signal_Hero_check_bingzhong_newinfo = 16022,
    g_signal_Hero_check_fujiangs_newinfo = 16023,
    g_signal_Hero_check_all_newinfo = 16024,
    g_signal_Hero_check_juexing_newinfo = 16025,
    g_signal_Hero_fashion_update_newinfo = 16026,
    g_signal_Hero_check_junshi_newinfo = 16027,
    // In the three pairs of Prew signals the one ending in fanzhuan has the lower number and its
    // partner the next: 16028 and 16029, 16035 and 16036, 16042 and 16043.
    g_signal_Hero_Huashen_Prew_huashenfanzhuan = 16028,
    g_signal_Hero_Huashen_Prew_huashen = 16029,
    g_signal_Hero_GodLike_Succ = 16030,
    g_signal_Hero_check_GodLike_newinfo = 16031,
    g_signal_Hero_GodLike_Quality_Change = 16032,
    g_signal_Hero_PeiYang_IntelReplace = 16033,
    g_signal_Hero_wing_update_newinfo = 16034,
    g_signal_Hero_Shilian_Prew_shilianfanzhuan = 16035,
    g_signal_Hero_Shilian_Prew_shilian = 16036,
    g_signal_Hero_Shilian_Update_shilian = 16037,
    g_signal_Hero_check_shilian_newinfo = 16038,
    g_signal_Hero_Shilian_go_shilianview = 16039,
    g_signal_Hero_bagua_quick_select = 16040,
    g_signal_Hero_bagua_quick_unselect = 16041,
    g_signal_Hero_Refresh_NirvanaView = 16042,
    // Shares 16042 with g_signal_Hero_Refresh_NirvanaView. Giving either a new value separates
    // their listeners, so look at the uses of both names first.
    g_signal_Hero_Yuesheng_Prew_yueshengfanzhuan = 16042,
    g_signal_Hero_Yuesheng_Prew_yuesheng = 16043,
    g_signal_Hero_check_yuesheng_newinfo = 16044,
};

enum Signal_Activity {
    g_signal_UpdateMammonInfo = 17001,
    g_signal_ActivityState = 17002,
    g_signal_UpdateActivity = 17003,
    g_signal_GetFundBonusSucc = 17004,
    g_signal_GetFundServerCount = 17005,
    g_signal_FirstChargeState = 17006,
    g_signal_UpdateActCell = 17007,
    g_signal_BuyActItem = 17008,
};

enum Signal_Ornaments {
    g_signal_Ornaments_choose = 18001,
    g_signal_Ornaments_updateOrnamentsData = 18002,
    g_signal_Ornaments_Melt_Select = 18003,
    g_signal_Ornaments_refresh_leftpanel = 18004,
};

// Many of these names say nothing of their domain, such as g_signal_applyChars. Since all the
// enums share one scope, such a short name is then taken for the others too.
enum Signal_Alliance {
    g_signal_queryguildList = 19001,
    g_signal_applyStateChange = 19002,
    g_signal_announceChange = 19003,
    g_signal_applyChars = 19004,
    g_signal_updateApplyChars = 19005,
    g_signal_updateMemberList = 19006,
    g_signal_guildNotice = 19007,
    g_signal_guildPrayInfo = 19008,
    g_signal_guildPraySucc = 19009,
    g_signal_guildDetailInfo = 19010,
    g_signal_guildPrayBonusSucc = 19011,
    g_signal_allianceLiveBonus = 19012,
    g_signal_allianceLiveSortType = 19013,
};

enum Signal_Shop {
    g_signal_Receive_Shop_UpDate = 20001,
    g_signal_Add_Mark_AwakeItem = 20002,
    g_signal_Erasure_Mark_AwakeItem = 20003,
};

// Starts at 21000 itself, where other enums start at 001. A test for the domain has to include the
// round number: id / 1000 == 21 holds for 21000 as for 21004, id > 21000 would lose the first.
enum Signal_Fuben {
    g_signal_Fuben_OnceSwipOK_Back = 21000,
    g_signal_Fuben_Auto_ScrollTo = 21001,
    g_signal_Fuben_Auto_ScrollTo_FAST = 21002,
    g_signal_Fuben_Auto_OpenView = 21003,
    g_signal_Fuben_remove_newcarapter_effect = 21004,
};

enum Signal_Equip {
    g_signal_equip_wear = 22001,
    g_signal_equip_putoff = 22002,
    // The same id as g_signal_equip_putoff: a listener for the one also runs when the other is
    // raised, and must be able to bear that.
    g_signal_equip_panel_swich = 22002,
};

enum Signal_Escort {
    g_signal_ShangDui_Select_Back = 23000,
    g_signal_GuiMo_Select_Back = 23001,
    g_signal_JiaoMie_Select_Back = 23002,
    g_signal_skillUpgrade = 23003,
    g_signal_onConvoyCityChange = 23004,
};

enum Signal_Formation {
    g_signal_formation_onitemclick_back = 24000,
    g_signal_formation_update = 24001,
};

enum Signal_Global {
    g_signal_GoldUpdate = 26000,
    g_signal_SilverUpdate = 26001,
    g_signal_TiliUpdate = 26002,
    g_signal_JingliUpdate = 26003,
    g_signal_ZhanliUpdate = 26004,
    g_signal_JingJiUpdate = 26005,
    g_signal_JiangHunUpdate = 26006,
    g_signal_WeiWangUpdate = 26007,
    g_signal_CONTRIBUTEUpdate = 26008,
    g_signal_EXPLOITSUpdate = 26009,
    g_signal_CRUSADETOKENUpdate = 26010,
    g_signal_SOLDIERSOULUpdate = 26011,
    g_signal_ARMYCONTRIBUTEUpdate = 26012,
    g_signal_GODSOLEUpdate = 26013,
    g_signal_NoReceiveMessage = 26014,
    g_signal_exp_cur = 26015,
    g_signal_exp_max = 26016,
};

enum Signal_Bag {
    g_signal_ItemLeftNull = 30001,
    g_signal_GoToRefine = 30002,
    g_signal_GoToTreasureRefine = 30003,
    g_signal_bagMainAddItem = 30004,
    g_signal_bagMainRemoveItem = 30005,
    g_signal_bagMainUpdateAmount = 30006,
    g_signal_debrisBagAddItem = 30007,
    g_signal_debrisBagDelItem = 30008,
};

// The names with new_hulao follow the rest without a gap, from 31008 to 31012. The next number
// after them is 31013.
enum Signal_Tiger {
    g_signal_HuLaoBossInfo = 31000,
    g_signal_remainTimes = 31001,
    g_signal_chargeTimeRecoverInfo = 31002,
    g_signal_inspiringInfoUpdate = 31003,
    g_signal_hulaoRank = 31004,
    g_signal_hulaoBonusState = 31005,
    g_signal_hulaoBossHpUpdate = 31006,
    g_signal_hulaoBattleLog = 31007,
    g_signal_new_hulao_switch = 31008,
    g_signal_new_hulao_challengeCount = 31009,
    g_signal_new_hulao_boughtChallengeCount = 31010,
    g_signal_new_hulao_nextChallengeCountRecoverTime = 31011,
    g_signal_new_hulao_hurtSum = 31012,
};

enum Signal_SysBonus {
    g_signal_Receive_SysBonus_UpDate = 32000,
};

enum Signal_Cwar {
    g_signal_showCityInfoView = 33001,
    g_signal_hideCityInfoView = 33002,
    g_signal_onCityDetailInfo = 33003,
    g_signal_onFinishCityDetectFight = 33004,
    // 33005 has no name, so the run from 33001 to 33025 holds 24 signals, not 25. A loop over the
    // range would meet a number that nothing here stands for.
    g_signal_updateWorldPoint = 33006,
    g_signal_updateCharacter = 33007,
    g_signal_updateGaiKuangCountryView = 33008,
    g_signal_handleUpdateCityInfoView = 33009,
    g_signal_updateCityViewAfterFight = 33010,
    g_signal_onRevive = 33011,
    g_signal_onCwarFinish = 33012,
    g_signal_updateEndTime = 33013,
    g_signal_onDestroyChoose = 33014,
    g_signal_onCityInfoViewMayNeedUpdate = 33015,
    g_signal_onCityDetailPanelAndCityGuardPanelBothOpened = 33016,
    g_signal_onCityDetailPanelAndCityGuardPanelClose = 33017,
    g_signal_onCwarMsgCityDetectList = 33018,
    g_signal_missionClickCity = 33019,
    g_signal_refreshKingOrders = 33020,
    g_signal_orderClickCity = 33021,
    g_signal_questDetail = 33022,
    g_signal_questState = 33023,
    g_signal_mineState = 33024,
    g_signal_moveToMine = 33025,
};

enum Signal_Dnew {
    g_signal_dnew_update_state = 34000,
};

enum Signal_Chat {
    g_signal_ChangeScope = 35000,
    g_signal_ClearCountryScope = 35001,
};

enum Signal_Master {
    g_signal_EquipInfoUpdate = 36000,
};

enum Signal_Groupon {
    g_signal_onOpenPanel = 37000,
    g_signal_onUpdateGroupItem = 37001,
    g_signal_onOpenNumPanel = 37002,
    g_signal_hideHomeTopBtn = 37003,
};

// Two runs: 38000 to 38006, then 38010 and 38011. The numbers 38007 to 38009 have no name here.
enum Signal_ASG {
    g_signal_updateActInfo = 38000,
    g_signal_updateScoreMatchOpponents = 38001,
    g_signal_scoreMatchRankList = 38002,
    g_signal_scoreMatchTop1s = 38003,
    g_signal_invited = 38004,
    g_signal_onDrawPrize = 38005,
    g_signal_onChosenCountry = 38006,
    g_signal_updateChampionMatchInfo = 38010,
    g_signal_championRankList = 38011,
};

enum Signal_Jingying {
    g_signal_jingying_remove_newcarapter_effect = 39000,
};

enum Signal_Title {
    g_signal_onActivateTitle = 40001,
    g_signal_onStateList = 40002,
    g_signal_onChoosen = 40010,
};

// The Click signals repeat the order of the After signals seven higher: After_Hero_Rburn_Select is
// 41001 and Click_Hero_Select_Rburn 41008, After_Ornaments_Rburn_Select is 41005 and its Click
// 41012. The two for Pet, 41006 and 41007, have no Click partner. An insertion in the middle would
// break this distance.
enum Signal_Recovery {
    g_signal_After_Hero_Rburn_Select = 41001,
    g_signal_After_Hero_Split_Select = 41002,
    g_signal_After_Equip_Rburn_Select = 41003,
    g_signal_After_Equip_Split_Select = 41004,
    g_signal_After_Ornaments_Rburn_Select = 41005,
    g_signal_After_Pet_Rburn_Select = 41006,
    g_signal_After_Pet_Split_Select = 41007,
    g_signal_Click_Hero_Select_Rburn = 41008,
    g_signal_Click_Hero_Select_Split = 41009,
    g_signal_Click_Equip_Select_Rburn = 41010,
    g_signal_Click_Equip_Select_Split = 41011,
    g_signal_Click_Ornaments_Select_Rburn = 41012,
};

enum Signal_Pet {
    g_signal_Show_Pet_Part_Detail = 42001,
};

// Some names begin with Hero although their numbers are not in the 16000s, so neither the prefix
// nor the thousand alone finds everything that is called Hero.
enum Signal_Weapon {
    g_signal_onweapon_topose_select_update = 43001,
    g_signal_Hero_check_weapon_newinfo = 43002,
    g_signal_Hero_swing_select = 43003,
    g_signal_Hero_swing_baoshi_select = 43004,
    g_signal_Hero_swing_baoshi_unselect = 43005,
    g_signal_Hero_swing_baoshi_update = 43006,
    g_signal_Hero_swing_wings_newinfo = 43007,
    g_signal_onweapon_sell_select_update = 43008,
    g_signal_onweapon_detial_close = 43009,
    g_signal_Hero_swing_baoshi_select_back = 43010,
    g_signal_Hero_swing_baoshi_mutalselect_back = 43011,
    g_signal_ontreasure_sell_select_update = 43012,
    g_signal_godweapon_atlas_info = 43013,
    g_signal_godweapon_atlas_slot_operation = 43014,
};

enum Signal_Gong {
    g_signal_gong_page_refresh = 44001,
    g_signal_gong_city_refresh = 44002,
};

// The ending ZhengZhan keeps general names such as UPDATE_TEAM_BONUS_ADD from meeting those of
// other enums in the common scope. A new name here should carry it too.
enum Signal_ZhengZhanJiuZhou {
    g_signal_UPDATE_READY_BUTTON_STATES_ZhengZhan = 45000,
    g_signal_UPDATE_TEAM_BONUS_ADD_ZhengZhan = 45001,
    g_signal_LEAVEL_TEAM_JIUZHOUZHENGZHAN_ZhengZhan = 45002,
    g_signal_UPTATE_INVITATION_LIST_ZhengZhan = 45003,
    g_signal_UPTATE_INVITATION_LIST_WARING_ZhengZhan = 45004,
    g_signal_SET_CROSS_TEAM_UI_ZZJZ_ZhengZhan = 45005,
    g_signal_ZHENG_ZHAN_TITLE_TEAMPLATE_ID_ZhengZhan = 45006,
    g_signal_ZHENG_ZHAN_SCORCE_ZhengZhan = 45007,
    g_signal_ZHENG_ZHAN_MEDAL_ZhengZhan = 45008,
    g_signal_ZHENG_ZHAN_PASSED_CHECK_POINT_ID_ZhengZhan = 45009,
    g_signal_ZHENG_ZHAN_BONUS_COUNT_ZhengZhan = 45010,
    g_signal_UPDATE_ZZJZ_SHOW_ZhengZhan = 45011,
};

enum Signal_Babel {
    g_signal_UPDATE_BABEL_OPEN_COUNT = 46000,
    g_signal_UPDATE_BABEL_NOWPASSLEVEL = 46001,
    g_signal_UPDATE_BABEL_SCORE = 46002,
    g_signal_UPDATE_BABEL_TRYCOUNT = 46003,
    g_signal_UPDATE_BABEL_ENEMYBUFFS = 46004,
    g_signal_UPDATE_BABEL_SELFBUFFS = 46005,
    g_signal_UPDATE_BABEL_GETBONUSLIST = 46006,
    g_signal_UPDATE_BABEL_BAGITEM = 46007,
    g_signal_UPDATE_BABEL_RANK = 46008,
    g_signal_UPDATE_BABEL_ALLSERVER_RANK = 46009,
};

// After 47011 the numbers jump to 47056, which leaves 47012 to 47055 without names. The names do
// not mention the domain: g_signal_UPDATE_ITEM_COUNT belongs to this enum alone, and another enum
// cannot use it again.
enum Signal_Assault {
    g_signal_UPDATE_STAR_COUNT = 47000,
    g_signal_UPDATE_STAR_BONUS_HAS = 47001,
    g_signal_UPDATE_WARRIOR_SOUL = 47002,
    g_signal_UPDATE_CHOOSE_ITEM_LIST = 47003,
    g_signal_UPDATE_ITEM_COUNT = 47004,
    g_signal_UPDATE_MIGIC_ITEM_COUNT = 47005,
    g_signal_UPDATE_ITEM_EXP = 47006,
    g_signal_UPDATE_BAG_DATA = 47007,
    g_signal_UPDATE_DONATE_INFO = 47008,
    g_signal_UPDATE_ROLE_LEVEL = 47009,
    g_signal_OPEN_FUNC_ARRIVE = 47010,
    g_signal_CLEAR_BUFF = 47011,
    g_signal_UPDATE_DIFFICULT = 47056,
    g_signal_UPDATE_XINGFAN_PANEL_INFO = 47057,
    g_signal_UPDATE_CHALLENGE_COUNT = 47058,
    g_signal_ACHEVEMENT_INFO = 47059,
};

enum Signal_AllianceCityExt {
    g_signal_BuildPanelMsg = 48000,
    g_signal_BuildingProduce = 48001,
    g_signal_BuildingPositionPanel = 48002,
    g_signal_BuildingDinnerHouseOpenState = 48003,
    g_signal_BuildingDinnerLists = 48004,
    g_signal_BuildingDinnerLogs = 48005,
    g_signal_ZHUBI_VALUE = 48006,
    g_signal_Update_Building_Value = 48007,
    g_signal_BuildingDinner_DetailInfo = 48008,
    g_signal_updata_friend_online = 48009,
    g_signal_open_friend_req_panel = 48010,
    g_signal_Invitation_List = 48011,
    g_signal_alliancecityext_reddot = 48012,
    g_signal_alliancecityext_ranklist = 48013,
    g_signal_alliancecityext_shopUpdate = 48014,
    g_signal_alliancecityext_shopcount_refresh = 48015,
};

enum Signal_GSWS {
    g_signal_updata_panel_info = 49000,
    g_signal_updata_rank_info = 49001,
    g_signal_updata_straight_data = 49002,
};

enum Signal_GodBook {
    g_signal_God_HeroBook_Value = 50000,
    g_signal_God_Hero_Legend_Fram_Update = 50001,
    g_signal_God_Hero_Legend_cycleCount = 50002,
};

// The only signal whose name lacks the g_ at the front, so a search for g_signal does not find it.
enum Signal_Lingjuege {
    lingjuege_refresh_listview = 51000,
};

// Stands far above the other domains, the highest of which is 51000. The six names from 90009 to
// 90014 begin with g_signale_, so a search for g_signal_ passes over them. The numbers run without
// a gap to 90026.
enum Signal_Common {
    g_signal_ItemGain = 90001,
    g_signal_LevelUp = 90002,
    g_signal_Daily_Data_Info = 90003,
    g_signal_Recover_info = 90004,
    g_signal_Property_change_number = 90005,
    g_signal_FuncWarning = 90006,
    g_signal_FuncWarnRefresh = 90007,
    g_signal_GeneralShopRefrsh = 90008,
    g_signale_Guide_Trigger = 90009,
    g_signale_PlayerNewFuncAni = 90010,
    g_signale_GC_LIMIT_BUY = 90011,
    g_signale_InitTopBtns = 90012,
    g_signale_GCSysFuncChange = 90013,
    g_signale_RANK_LIKE_UPDATE = 90014,
    g_signal_ENTER_BACKGROUND_EVENT = 90015,
    g_signal_ENTER_FOREGROUND_EVENT = 90016,
    g_signal_Menu_Switch_Event = 90017,
    g_signal_Show_Tips_Event = 90018,
    g_signal_reName = 90019,
    g_signal_pet_change_number = 90020,
    g_signal_jiangling_refresh_number = 90021,
    g_signal_Hero_OneKey_Stop = 90022,
    g_signal_shenwu_jiangli_dot = 90023,
    g_signal_shenwu_jiangli_hid_dot = 90024,
    g_signal_Weekly_Data_Info = 90025,
    g_signal_Hero_Dot_CacheInfo = 90026,
};
