#pragma once

#include <deque>
#include <map>
#include <set>

#include "base/util/Records.h"
#include "brimvale/enum/kConstantsNumberType.h"
#include "network/player.h"
#include "profile/ScreenHelpers.h"
#include "profile/Store.h"

class GameTable;
class Value;
struct GCGameNotificationMessage;

struct CommonState {
    std::vector<int> intConstants;
    std::vector<std::string> strConstants;
    std::set<int> guildRedPoints;
    int newOpenFuncId = 0;  // 0: none

    struct Notification {
        bool show;
        std::string extraInfo;
    };
    std::map<int, Notification> tGCGameRedList;  // by kGameRedNotic

    // What the player has seen or opened. The screens set these.
    bool LIMIT_BUY_SHOP_ITEM_REFRESH_BEENSHOW = false;
    bool ACT_MAIN_VIEW_OPENED = false;
    bool ACT_FESTIVAL_VIEW_OPEN = false;
    bool SERVER_DATA_PANEL_OPENED = false;
    bool SECOND_DAY_PANEL_OPENED = false;
    bool CUR_PANE_IS_PET_PART = false;
    bool bOpenScreenLog = false;

    int xzIndex = 1;  // a place that screens choose for each other
};

inline constexpr Signal<> g_signal_OPEN_FUNC_ARRIVE{47010};
inline constexpr Signal<> g_signal_shenwu_jiangli_dot{90023};

// What everybody asks before showing or allowing something: is this function open, does the server allow it, which numbers
// does it play by.
class Profile_Common : public Store<CommonState>, public ScreenHelpers {
public:
    Profile_Common();

    // A function of the game (kGameFuncType) opens for each player in turn; a switch (kSysFuncTypeSwitch) is on or off for all.
    bool isGameFuncOpen(int funcId) const;
    bool isGameFuncPreviewOpen(int funcId) const;  // it is open, or may at least be seen
    using GameFunc = GCGameFuncListMessage::Funcs;
    const GameFunc* getGameFuncInfo(int funcId) const { return findBy(gameFuncs, &GameFunc::id, funcId); }  // null: there is none
    bool checkSysFuncIsOpen(int funcIndex) const { return openSwitches.contains(funcIndex); }

    // By kConstantsNumberType and kConstantsStringType; 0 or "" when the server has not told it.
    int numberConstantValue(size_t index) const { return index < intConstants.size() ? intConstants[index] : 0; }
    std::string strConstantValue(size_t index) const { return index < strConstants.size() ? strConstants[index] : ""; }
    int getMaxHeroCount() const { return numberConstantValue(kConstantsNumberType::MAX_HERO_COUNT); }
    int getXiaoRenCost() const { return numberConstantValue(kConstantsNumberType::XIAO_REN_COST); }
    int getAnimalRecruitNormal1() const { return numberConstantValue(kConstantsNumberType::ANIMAL_RECRUIT_NORMAL1); }
    int getAnimalRecruitNormal5() const { return numberConstantValue(kConstantsNumberType::ANIMAL_RECRUIT_NORMAL5); }
    int getAnimalRecruitHeight1() const { return numberConstantValue(kConstantsNumberType::ANIMAL_RECRUIT_HEIGHT1); }
    int getAnimalRecruitHeight5() const { return numberConstantValue(kConstantsNumberType::ANIMAL_RECRUIT_HEIGHT5); }
    int getSmith1HourCost() const { return numberConstantValue(kConstantsNumberType::SMITH_HOUR_COST); }
    int getSmithAttackCost() const { return numberConstantValue(kConstantsNumberType::SMITH_ATTACK_COST); }
    int getChangeXuanyanConst() const { return numberConstantValue(kConstantsNumberType::CHANGE_XUANYAN_COST); }
    int getServerId() const { return numberConstantValue(kConstantsNumberType::SERVER_ID); }
    int getMaxPrayTimes() const { return numberConstantValue(kConstantsNumberType::MAX_PRAY_TIMES); }

    // Red dots that the server lights.
    const std::set<int>& getGuildReadPoint() const { return guildRedPoints; }
    bool isShowWarn(int notifId) const { return valueOf(tGCGameRedList, notifId).show; }
    Value getGameNotificationExtraInfo(int notifId) const;

    // The function that has just opened, to be shown to the player.
    int getNewOpenFuncId() const { return newOpenFuncId; }
    void clearNewOpenFuncId() { newOpenFuncId = 0; }
    static const std::deque<std::string>& getDebugContent();  // what the screen log shows: the newest last
    void clear() override;
    bool isShowNewFuncAni() const;

    using CommonState::LIMIT_BUY_SHOP_ITEM_REFRESH_BEENSHOW, CommonState::ACT_MAIN_VIEW_OPENED, CommonState::ACT_FESTIVAL_VIEW_OPEN,
        CommonState::SERVER_DATA_PANEL_OPENED, CommonState::SECOND_DAY_PANEL_OPENED, CommonState::CUR_PANE_IS_PET_PART,
        CommonState::bOpenScreenLog;
    bool IS_SHOW_FIGHT_WARN = false;  // a quest has changed
    bool IS_TOUCH_OFFICE_STAR = false;

    void setXzIndex(int index) { xzIndex = index; }
    int getXzIndex() const { return xzIndex; }

    // Small things that screens ask.
    static bool isFormationChangeHero();                                         // a hero is being chosen for the formation
    static const GameTable& getItemProfileName(int bonusType);                   // the table that tells about such a reward
    static int getGoodsQualityById(int goodsId);                                 // in the shop of the country war
    static void listViewMoveByData(ui::ScrollView* list, int count, int index);  // near its end, to the end

private:
    void startFunc(int funcId);
    void hear(const GCGameNotificationMessage& notification);
    void showWeaponReward();

    // These stay until the next login brings new ones.
    std::vector<GameFunc> gameFuncs;
    std::set<int> openFuncs, openSwitches;
};

struct SysFuncChange {
    int funcIndex;
    bool funcOpen;
};
inline constexpr Signal<SysFuncChange> g_signale_GCSysFuncChange{90013};
