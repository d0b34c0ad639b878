#include <algorithm>
#include <map>

#include "ActMain.ui.h"
#include "base/ServerSwitches.h"
#include "brimvale/activity/model/ActPanel.h"
#include "brimvale/enum/kActType.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "mvc/instance/command/ListLoader.h"
#include "network/activity.h"
#include "network/quest.h"
#include "profile/Profile_Activity.h"
#include "profile/Profile_Common.h"

class ActMainLogic : public ActMainBase {
    std::vector<ActTab> tabs;
    ActTab shown;  // may have ended since
    ui::Weak<ModuleControl> panel;

    void setView() override {
        stretchDown(view->ListView_zuoceliebiao);
        stretchDown(view->Panel_rongqi);
        l_profile->activity->nActMainBottomY = view->getPosition().y;
        on(g_signal_FuncWarnRefresh, [this](kHomeFuncWarnType kind) {
            if (kind == kHomeFuncWarnType::kActivity) listTabs();
        });
        on({GC_GAIN_BONUS_SUCCESS, GC_WEIXIN_SHARE_UPDATE}, [this] { leaveWhatIsDone(); });
        on(GC_ACTIVITY_LIST, [this](auto& list) {  // a new day, or a new connection on which an answer was lost
            if (panel && list.activityType == shown.actType) panel->update();
        });
        tabs = ActTabs::list();
        const auto reward = std::ranges::find_if(tabs, &ActTab::hasReward);  // which the home screen has promised
        showSubPanel(reward == tabs.end() ? tabs.front() : *reward);
    }
    void removeSlot() override {
        l_profile->activity->curGainBonusTargetId.reset();
        emit(g_signal_FuncWarnRefresh, kHomeFuncWarnType::kActivity);
    }

    // From below the title to the lower edge, on any screen
    void stretchDown(ui::Node* node) const {
        constexpr float top = 80, bottom = 12;
        const float height = view->getContentSize().height - top - bottom;
        node->setContentSize({node->getContentSize().width, height});
        node->setPositionY(bottom + node->getAnchorPoint().y * height);
    }

    // A dot that goes out moves no tab away from the finger: they are only sorted anew when one has come or gone.
    void listTabs() {
        const auto before = placeOfShown();
        auto now = ActTabs::list();
        const auto isSame = [](const ActTab& a, const ActTab& b) { return a.isSame(b); };
        if (std::ranges::is_permutation(now, tabs, isSame))
            for (ActTab& tab : tabs) tab = *std::ranges::find_if(now, [&](const ActTab& other) { return other.isSame(tab); });
        else
            tabs = std::move(now);
        if (placeOfShown() != before) after(0.01f, [this] { scrollToShown(); });
        showTabs();
    }
    void showTabs() {
        asynLoadListView(view->ListView_zuoceliebiao, tabs, [this](const ActTab& tab) {
            return create(Actbtntreasure{tab, tab.isSame(shown), [this, tab] { choose(tab); }});
        });
    }
    // Who has taken the last reward of an event finds its tab further down, and still chosen.
    ptrdiff_t placeOfShown() const {
        return std::ranges::find_if(tabs, [this](const ActTab& tab) { return tab.isSame(shown); }) - tabs.begin();
    }
    void scrollToShown() {
        const auto last = std::max<ptrdiff_t>(1, std::ssize(tabs) - 1);
        view->ListView_zuoceliebiao->scrollToPercentVertical(100.f * static_cast<float>(placeOfShown()) / static_cast<float>(last), 0.5f);
    }
    void choose(const ActTab& tab) {
        if (!tab.isSame(shown)) showSubPanel(tab);
    }

    void showSubPanel(const ActTab& tab) {
        shown = tab;
        l_profile->activity->curGainBonusTargetId.reset();  // its panel is gone
        auto* made = ModuleControl::create(tab.subPanel);
        made->setContentSize(view->Panel_rongqi->getContentSize());
        made->init();
        if (auto* activity = made->calls<ActPanel>()) activity->showActivity(tab.actId);
        panel = refill(view->Panel_rongqi, made);
        if (tab.actType == kActType::SINGLE_CHARGE_WEAL) noteTopUpsSeen();
        showTabs();  // in the order in which they stood, so that none jumps away from the finger
    }
    // Its dot no longer says that a top-up would still earn something.
    static void noteTopUpsSeen() {
        l_profile->common->ACT_MAIN_VIEW_OPENED = true;
        emit(g_signal_FuncWarnRefresh, kHomeFuncWarnType::kActivity);
    }

    void leaveWhatIsDone() {
        const bool staysOpen = shown.actType == kActType::TIME_BUY || shown.actType == kActType::SINGLE_CHARGE_WEAL;
        if (!l_profile->activity->activityWarnIsShow || staysOpen || shown.isRed()) return;
        tabs = ActTabs::list();
        choose(tabs.front());
        after(0.01f, [this] { view->ListView_zuoceliebiao->scrollToPercentVertical(0, 0.5f); });
    }
};
LOGIC(ActMain)

class ActbtntreasureLogic : public ActbtntreasureBase {
    void updateView() override {
        static const std::map<int, const char*> signs = {
            {ActTab::BOWL, "bowl"},
            {ActTab::GIFT_CODE, "ticket"},
            {ActTab::FUND, "growth"},
            {ActTab::SHARE, "share"},
            {ActTab::BANK, "card"},
            {ActTab::LUCKY_CHARM, "ingot"},
            {kActType::FOOD_SUPPLY, "pie"},
            {kActType::DAILY_REGIEST, "calendar"},
            {kActType::ACCUMULATED_CHARGE, "gold"},
            {kActType::FUNC_JOIN_COUNT, "arena"},
            {kActType::RAID_MULT_BONUS, "map"},
            {kActType::ARENA_MULT_BONUS, "sword"},
            {kActType::KINGDOM_MULT_BONUS, "tower"},
            {kActType::PVE_ELITE_RAID_BONUS, "skull"},
            {kActType::TIME_BUY, "cart"},
            {kActType::SINGLE_CHARGE_WEAL, "coin"},
            {kActType::LUXURY_LOGIN, "gift"},
            {kActType::KONG_MING, "lantern"},
            {kActType::OPEN_SERVER_RACE, "cup"},
            {kActType::TIANTIAN_FANLI, "readybox"},
        };
        if (const auto sign = signs.find(arg.tab.actType); sign != signs.end())
            view->Image_acticon->loadTexture(formatText("image/ui/icon/%s.png", {sign->second}));
        view->Text_3->setString(arg.tab.activityName);
        view->Image_xin->setVisible(arg.tab.mark == 1);
        view->Image_huo->setVisible(arg.tab.mark == 2);
        view->Image_choose->setVisible(arg.isChosen);
        dot(view, [this] { return LOCAL_CHECKDOT_SWITCH && arg.tab.isRed(); });
    }
    void onButton_1Click() override {
        if (arg.callback) std::function(arg.callback)();  // the list is filled anew
    }
};
LOGIC(Actbtntreasure)
