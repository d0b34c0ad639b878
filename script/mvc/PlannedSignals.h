#pragma once

#include "base/Signal.h"

// Signals of screens and stores that aren't built yet. Who builds one moves its signals into its header, each with the record that it
// brings, and the names that two of them share.

inline constexpr Signal<> g_signal_Hero_Choose_Train{16002};
inline constexpr Signal<> g_signal_Hero_Huashen_Prew_huashenfanzhuan{16028};
inline constexpr Signal<> g_signal_Hero_Huashen_Prew_huashen{16029};
inline constexpr Signal<> g_signal_Hero_GodLike_Quality_Change{16032};
inline constexpr Signal<> g_signal_Hero_PeiYang_IntelReplace{16033};
inline constexpr Signal<> g_signal_Hero_Shilian_Prew_shilianfanzhuan{16035};
inline constexpr Signal<> g_signal_Hero_Shilian_Prew_shilian{16036};
inline constexpr Signal<> g_signal_Hero_Shilian_go_shilianview{16039};
inline constexpr Signal<> g_signal_Hero_bagua_quick_select{16040};
inline constexpr Signal<> g_signal_Hero_bagua_quick_unselect{16041};
inline constexpr Signal<> g_signal_Hero_Refresh_NirvanaView{16042};
inline constexpr auto g_signal_Hero_Yuesheng_Prew_yueshengfanzhuan = g_signal_Hero_Refresh_NirvanaView;
inline constexpr Signal<> g_signal_Hero_Yuesheng_Prew_yuesheng{16043};

inline constexpr Signal<> g_signal_ActivityState{17002};
inline constexpr Signal<> g_signal_FirstChargeState{17006};

inline constexpr Signal<> g_signal_Ornaments_updateOrnamentsData{18002};
inline constexpr Signal<> g_signal_Ornaments_Melt_Select{18003};
inline constexpr Signal<> g_signal_Ornaments_refresh_leftpanel{18004};

inline constexpr Signal<> g_signal_Fuben_OnceSwipOK_Back{21000};
inline constexpr Signal<> g_signal_Fuben_Auto_ScrollTo{21001};
inline constexpr Signal<> g_signal_Fuben_Auto_ScrollTo_FAST{21002};
inline constexpr Signal<> g_signal_Fuben_Auto_OpenView{21003};
inline constexpr Signal<> g_signal_Fuben_remove_newcarapter_effect{21004};

inline constexpr Signal<> g_signal_ShangDui_Select_Back{23000};
inline constexpr Signal<> g_signal_GuiMo_Select_Back{23001};
inline constexpr Signal<> g_signal_JiaoMie_Select_Back{23002};

inline constexpr Signal<> g_signal_formation_onitemclick_back{24000};

inline constexpr Signal<> g_signal_NoReceiveMessage{26014};

inline constexpr Signal<> g_signal_ItemLeftNull{30001};
inline constexpr Signal<> g_signal_GoToRefine{30002};
inline constexpr Signal<> g_signal_GoToTreasureRefine{30003};

inline constexpr Signal<> g_signal_showCityInfoView{33001};
inline constexpr Signal<> g_signal_hideCityInfoView{33002};
inline constexpr Signal<> g_signal_handleUpdateCityInfoView{33009};
inline constexpr Signal<> g_signal_onRevive{33011};
inline constexpr Signal<> g_signal_onCwarFinish{33012};
inline constexpr Signal<> g_signal_onCityDetailPanelAndCityGuardPanelBothOpened{33016};
inline constexpr Signal<> g_signal_onCityDetailPanelAndCityGuardPanelClose{33017};
inline constexpr Signal<> g_signal_missionClickCity{33019};
inline constexpr Signal<> g_signal_orderClickCity{33021};
inline constexpr Signal<> g_signal_moveToMine{33025};

inline constexpr Signal<> g_signal_EquipInfoUpdate{36000};

inline constexpr Signal<> g_signal_hideHomeTopBtn{37003};

inline constexpr Signal<> g_signal_jingying_remove_newcarapter_effect{39000};

inline constexpr Signal<> g_signal_onChoosen{40010};

inline constexpr Signal<> g_signal_After_Hero_Rburn_Select{41001};
inline constexpr Signal<> g_signal_After_Hero_Split_Select{41002};
inline constexpr Signal<> g_signal_After_Equip_Rburn_Select{41003};
inline constexpr Signal<> g_signal_After_Equip_Split_Select{41004};
inline constexpr Signal<> g_signal_After_Ornaments_Rburn_Select{41005};
inline constexpr Signal<> g_signal_After_Pet_Rburn_Select{41006};
inline constexpr Signal<> g_signal_After_Pet_Split_Select{41007};
inline constexpr Signal<> g_signal_Click_Hero_Select_Rburn{41008};
inline constexpr Signal<> g_signal_Click_Hero_Select_Split{41009};
inline constexpr Signal<> g_signal_Click_Equip_Select_Rburn{41010};
inline constexpr Signal<> g_signal_Click_Equip_Select_Split{41011};
inline constexpr Signal<> g_signal_Click_Ornaments_Select_Rburn{41012};

inline constexpr Signal<> g_signal_Show_Pet_Part_Detail{42001};

inline constexpr Signal<> g_signal_Hero_swing_select{43003};
inline constexpr Signal<> g_signal_Hero_swing_baoshi_select{43004};
inline constexpr Signal<> g_signal_Hero_swing_baoshi_unselect{43005};
inline constexpr Signal<> g_signal_Hero_swing_baoshi_update{43006};
inline constexpr Signal<> g_signal_Hero_swing_baoshi_select_back{43010};
inline constexpr Signal<> g_signal_Hero_swing_baoshi_mutalselect_back{43011};
inline constexpr Signal<> g_signal_ontreasure_sell_select_update{43012};

inline constexpr Signal<> g_signal_gong_page_refresh{44001};
inline constexpr Signal<> g_signal_gong_city_refresh{44002};

inline constexpr Signal<> g_signal_UPDATE_MIGIC_ITEM_COUNT{47005};
inline constexpr Signal<> g_signal_CLEAR_BUFF{47011};

inline constexpr Signal<> g_signal_ItemGain{90001};
inline constexpr Signal<> g_signal_LevelUp{90002};
inline constexpr Signal<> g_signale_Guide_Trigger{90009};
inline constexpr Signal<> g_signale_PlayerNewFuncAni{90010};
inline constexpr Signal<> g_signal_Menu_Switch_Event{90017};
inline constexpr Signal<> g_signal_jiangling_refresh_number{90021};
inline constexpr Signal<> g_signal_Weekly_Data_Info{90025};
