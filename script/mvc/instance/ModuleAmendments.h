#pragma once

#include "base/TagEnum.h"
#include "mvc/instance/view/BgEnum.h"

// What is said about modules by hand, and holds over their layouts. Modules that don't exist yet may stand here.
namespace amendments {

struct Group {
    int value;
    const char* modules;
};

inline constexpr Group layers[] = {
    {TagEnum::bgTag, "CwarMainView HomeMainView"},
    {TagEnum::headTag, "ChatMainView"},
    {TagEnum::windowTopTag, "Globalyesorno"},
    {TagEnum::guideTag, "LoginNotice"},
};

inline constexpr Group backgrounds[] = {
    {BG_NONE, "AlertTxt BattleView ChatMainView CreateMain GlobalBonus Guide HomeMainView Login TalkMain"},
    {BG_TREE, "EL_MainView Famous_MainView GL_Begin GL_End GL_MainView"},
    {BG_TRANSPARENT,
     "A_buildanimalsLook A_buildBanquetADD A_buildBanquetGet A_buildBanquetYON A_buildGeneralLook A_buildInfo A_buildJunshiLook "
     "A_buildMailList A_buildRewardjoin A_buildRewardSet A_buildUp A_StoneItemPanel A_WoodItemPanel Actreward AImageStarUp "
     "AllianceApplyList AllianceCampATT AllianceCampReset AllianceCampSkillUp AllianceCaveBuy1 AllianceCaveBuy2 AllianceCaveBuyTimes "
     "AllianceCreateView AllianceInput AllianceMeritItemPanel AllianceRank AllianceSearchView AllianceSmithyCityFind Allianceyesorno "
     "Alliancezhuanrang AR_LevelBoxList AR_LevelInfo AR_LevelReward AR_LookBox AR_Restart ArenaHint1 ArenaquickSet "
     "ArrayImageAchievementATT2 ArrayImagefilter ASGroupon_AddView ASGroupon_BuyTimes ASGroupon_MailList Assaultdifficulty AssaultNPC "
     "AssaultSelectItem BabelBuyTimes BabelHelpyesorno BabelJNMJ BabelSMShopMainViewOK Babelzhuangtai Backpackadd2 BagSelectOnePopup "
     "Bf_buildziyuan BreachAddView BreachBuyTimes BreachCreateTeam BreachMailList BreachReward ChatBlackListView ChatSelectView "
     "Counsellorronghesure CShopBuyConfirmView Cwarbuy CwarKingRank CwarQuestBonus CwarQuestMain DBHeCheng Dbmianzhan "
     "Equipcolourgoldtianfu Equipgildgoldtianfu EquipOnList EscortReceiveView2 EscortType1 EscortType2 FashionFL Fgjiangli FriendCankan "
     "FriendDetailView FriendRecommend FuDaiGoBuy GBBookSell GBcompose1 GBcomposeamount GBcomposebreak GBhuninfo GBhuninfo2 "
     "GBhunrecounttype GBhunyijian GBRAddView GBRBuyTimes GBRMailList GeneraHuashenView GeneraHuashenView0 GeneralfeishengView "
     "GeneralGuizhenView GeneralLookTf GeneralLuehuoView GeneralNingyuanView GeneralPeiyangType GeneralShengHuaLook GiftView GL_LvBox "
     "GL_MaxPass GL_StarRankView Globalbuyanduse Globalbuycishu GlobalBuyConfirm GlobalDetailBg GlobalGoBuy GlobalHelp GlobalOpen "
     "Globalsuoyin GlobalVipCount GuideFuncOpen HelpdailyList HolyanimalsMasterskill HolyanimalsTrainATT HolyanimalsTrainTupo "
     "HolyanimalsTrainTupoup HolyanimalsTujiaAdd JS10Bonus JS_Round JSEventBox JSEventCaiQuan JSEventCaiQuanJiangLi JSEventFight "
     "JSEventMoney JSEventShop LoginNotice MailsSend Mailstxt MartialSkillsCheck MNLM_Block MNLM_dice MNLM_Event MNLM_Round MNLM_Shop "
     "OrcInvasion_BuyTimes OrcInvasionAddView OrcInvasionReward Ornamentstianfu PeerlessLookBox PeerlessRank QuestBonus "
     "Rebelgongxunjiangli RecruitFenjieView RecruitMainViewInner RecruitPaiqiView ShopBuyConfirmView SixDoorItemShowUpInside "
     "SixDoorItemShowUpInsideSelect SysSettingLayer TigerInfo Tigerjiangli Totem_att Totem_geminfo Totem_TF WeaponBookGroupViewReset "
     "WeaponBookGroupViewShuxing WeaponBookGroupViewUp50 WeaponColorgoldhuafunew WingsHuZhenAtt Worldjiangli WorldlBuyTimes "
     "WorldRankView Worldreward WorldRizhi"},
    {BG_NOTCLOSE,
     "A2_qusetLook A_buildCost A_buildMain A_buildStone A_buildWood ActSLoginLook AllianceBonuslist AllianceCampSetTalk "
     "AllianceChangeName Arenaquick ASGroupon_Timing ASGroupon_Timing2 AssaultBuyConfirm AssaultBuyTimes AssaultPre AssaultSpawn "
     "AssaultYes BabelhelpList BabelztInfo Backpackadd BagSelectOnePopupok BattlePause Bf_Fz Bf_Fz2 Bf_Fz3 Bf_Fzfarm Bf_location "
     "Bf_playerInfo BiographyRecovery BreachFightMain BreachTiming BS_ABattle_MianView BS_camp_MianView BS_cwar_MianView "
     "BS_duel_MainView BS_duobao_MianView BS_fuben_MianView BS_husongshangdui_MianView BS_jingjichang_MianView BS_richangfuben_MianView "
     "BS_sanguowushuang_MianView BS_sanguowushuangjingying_MainView BS_tomb_MianView CwarSaodang Dbquick Dbquick1 GBRBoss GBRTiming "
     "GL_quick Globalyesorno HolyanimalsShowView King_PlayerRank LoginInformation Mat_end MausoleumlLevel PeerlessBuyItem "
     "PeerlessGetBox PeerlessPlusScene PeerlessThreeStar PlayerLevelUp RiotingCankan2 SettingSend SoulChange SoulFix SoulFixInfo "
     "SoulTianFu VIPPCClient WeaponJingLianTiShi"},
};

// Sheets that a module needs besides those of its layout. Each counts as often as it is named.
struct Sheets {
    const char* module;
    const char* sheets;
};

inline constexpr Sheets sheets[] = {
    {"A2_Main", "assault"},
    {"A2_quest", "vice"},
    {"A_buildanimals", "IWillBeBack AllianceSmithy"},
    {"A_buildBanquetGet", "AllianceCity"},
    {"A_buildGeneral", "IWillBeBack AllianceSmithy"},
    {"A_buildJunshi", "IWillBeBack AllianceSmithy"},
    {"A_buildList5", "assault"},
    {"A_buildList6", "assault"},
    {"A_buildList7", "assault"},
    {"ActjeDHMain", "vice"},
    {"ActjeMain", "suoyinicon"},
    {"ActMain", "login fund vice GiftCode"},
    {"AllianceBattleMain", "activity"},
    {"AllianceCampLvUp", "IWillBeBack"},
    {"AllianceCampMain", "battlesettlement"},
    {"AllianceCaveBonus", "fuguoqiangbing fuguoqiangbing_1"},
    {"AllianceCaveDaily", "AllianceCity"},
    {"AllianceCaveRank", "AllianceCity"},
    {"AllianceListView", "Alliance"},
    {"AllianceLiveMainView", "title suoyinicon Alliance"},
    {"AllianceMainView", "suoyinicon title"},
    {"AllianceMeritMain", "AllianceCity"},
    {"AR_LevelMain", "suoyinicon"},
    {"AR_Main", "suoyinicon"},
    {"ArenaMain", "suoyinicon title"},
    {"ArrayImage", "office"},
    {"ArrayImage2", "office"},
    {"ArrayImageMain", "War"},
    {"ASG_JiFenHuigu", "suoyinicon"},
    {"ASG_JiFenMain", "suoyinicon"},
    {"ASG_ZhengBaMain", "suoyinicon"},
    {"ASGame_Main", "suoyinicon"},
    {"ASGLibao", "vice"},
    {"ASGRankView", "title"},
    {"ASGRankViewCell2", "vice"},
    {"ASGzbRankView", "title title item"},
    {"AssaultMain", "Breach vice"},
    {"BabelMianView", "vice"},
    {"BabelRankView", "fuguoqiangbing fuguoqiangbing_1"},
    {"BackorList", "ornaments"},
    {"Backpackdebris", "vice"},
    {"Backpackmain", "suoyinicon vice battlesettlement ornaments ArtifactAltar"},
    {"BagSelectOnePopup1", "AdvancedImage ArtifactAltar"},
    {"Bf_AnpcEnemyInfo", "AllianceCity"},
    {"Bf_Atest", "AllianceCity"},
    {"Bf_Boss", "vice AllianceCity"},
    {"Bf_buildziyuan", "AllianceCity"},
    {"Bf_log", "AllServerGame"},
    {"Bf_main", "battlefield AllianceCity ArtifactAltar"},
    {"BonusMain", "world AllianceCity"},
    {"BreachMain", "office"},
    {"ChkinView", "vice chkin"},
    {"ConferUpgradeView", "battlesettlement"},
    {"CounsellorList", "general battlesettlement"},
    {"CounsellorList2", "Counsellor"},
    {"CounsellorMasterMainView", "general battlesettlement Counsellor formation"},
    {"Counsellorronghesure", "vice"},
    {"CounsellorShowView", "formation"},
    {"Cr_Main", "office crusade"},
    {"Cr_rank", "fuguoqiangbing fuguoqiangbing_1"},
    {"CShopMainView", "chkin"},
    {"CwarMainView", "suoyinicon"},
    {"Dbmain", "suoyinicon vice"},
    {"EL_MainView", "Famous EliteLevel suoyinicon vice"},
    {"EquipUpgradeView", "formation"},
    {"EscortMainView", "suoyinicon"},
    {"EscortOneKey", "formation"},
    {"Famous_BossInfo", "suoyinicon vice"},
    {"Famous_LevelMain", "suoyinicon"},
    {"Famous_MainView", "Famous"},
    {"fgjiangli", "activity vice"},
    {"FivePropertiesRankView", "title"},
    {"FivePropertiesshop", "newSign"},
    {"FLZHmain", "chkin"},
    {"FriendDetailView", "title"},
    {"FShopListCellView", "suoyinicon"},
    {"Fyj_main", "fyj"},
    {"GBBookbag", "generalWeapon AllianceCity formation"},
    {"GBhunbag", "Breach"},
    {"GBhuninfo2", "Counsellor"},
    {"GBMain", "Breach"},
    {"GBRLevel", "Breach"},
    {"GBRmain", "vice"},
    {"GeneralIBagua", "equip"},
    {"GeneralList", "suoyinicon general battlesettlement"},
    {"GeneralSkilltreeMain", "AllianceCity"},
    {"GeneraltupoitemPanel", "vice"},
    {"GetpassShop", "seven"},
    {"GL_LevelMain", "suoyinicon vice"},
    {"GlobalBonus", "AdvancedImage AllianceCity ornaments ArtifactAltar"},
    {"GlobalDetailBg", "vice Counsellor battlesettlement formation"},
    {"Globalsuoyin", "suoyinicon"},
    {"GrouponMain", "vice chkin"},
    {"GSWSStraight", "AllServerGame"},
    {"Guide", "guide"},
    {"HelpdailyList", "AdvancedImage"},
    {"HelpMainView", "vice"},
    {"HolyanimalsList2", "Counsellor"},
    {"HolyanimalsMasterMainView", "formation"},
    {"HolyanimalsShowView", "vice"},
    {"HomeMainView", "recruit generalbook world suoyinicon ornaments SixDoor"},
    {"ItemOneKeyOpenBox", "AdvancedImage ArtifactAltar"},
    {"IWBBmain", "War vice seven"},
    {"JSEventCaiQuan", "battlesettlement"},
    {"Kh_main", "Alliance fuguoqiangbing fuguoqiangbing_1"},
    {"Kingduanwei", "title"},
    {"LTB_Main", "vice daily activity"},
    {"MartialSkills", "activity AllianceCity Totem"},
    {"MartialSkillsMainView", "Martialskills"},
    {"MausoleumlLevel", "Mausoleum"},
    {"MNLM_dice", "fuguoqiangbing fuguoqiangbing_1"},
    {"MNLM_Round", "vice"},
    {"MNLM_Shop", "vice"},
    {"PeerlessLookBox", "vice"},
    {"PeerlessMainScene", "suoyinicon"},
    {"PlayerMain", "title"},
    {"PlayerStrong", "equip"},
    {"QuestMainView", "vice"},
    {"RebelMain", "suoyinicon"},
    {"RecoveryMainView", "vice suoyinicon ornaments"},
    {"RecruitMainView", "suoyinicon"},
    {"RiotingBattleSet", "fuguoqiangbing fuguoqiangbing_1"},
    {"Seven2ndMainView", "vice"},
    {"SevenMainView", "vice"},
    {"SixDoorMainView", "battlesettlement"},
    {"SoulMain", "soul"},
    {"SysSettingLayer", "setting suoyinicon"},
    {"TigerlRank", "Alliance"},
    {"TigerMainView", "suoyinicon"},
    {"Titlemain", "title"},
    {"Totem_main", "office"},
    {"ViceHelpView", "vice general"},
    {"VipMainView", "vip seven vice"},
    {"WarMain", "suoyinicon War War War"},
    {"WeaponMain", "generalWeapon ornaments"},
    {"WingsMain", "AdvancedImage ornaments Counsellor formation display"},
    {"WorldMainView", "Alliance world"},
    {"WorldRankView", "fuguoqiangbing fuguoqiangbing_1"},
    {"YShopMainView", "chkin"},
    {"ZhuanpanMain", "vice suoyinicon"},
    {"ZhuanpanRankView", "vice"},
};

}  // namespace amendments
