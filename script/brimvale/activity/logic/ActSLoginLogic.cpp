#include <algorithm>

#include "ActSLogin.ui.h"
#include "GlobalTab.ui.h"
#include "Item.ui.h"
#include "Luxurylanding.tables.h"
#include "base/TagEnum.h"
#include "base/effect/EffectManager.h"
#include "base/util/CommonUtil.h"
#include "base/util/TimeUtil.h"
#include "brimvale/activity/model/ActTarget.h"
#include "brimvale/enum/kActGainStateType.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "network/activity.h"
#include "profile/Profile_Activity.h"
#include "profile/Profile_Bag.h"

class ActSLoginLogic : public ActSLoginBase {
    int key = 1;        // the chosen tier
    bool isRun = true;  // refreshes come in bursts

    void setView() override {
        on(g_signal_UpdateActivity, [this](auto& update) {
            if (update.actId == actId) setKeyChoose(key);
        });
        on(g_signal_FuncWarnRefresh, [this] { flashPage(); });
    }

    void updateView() override {
        const auto tiers = findTiers();
        view->Tabs->setVisible(!tiers.empty());
        view->inforPanel->setVisible(false);
        view->Row_time->setVisible(false);
        if (tiers.empty()) return;
        const auto nameOf = [](const GmActTarget& tier) { return l_lang->getText("ActSLoginLogic0", {amountOf(tier)}); };
        const auto hasNews = [](int tier) {
            const auto& activities = *l_profile->activity;
            return activities.getLuxurylandingWarn()[tier - 1] || activities.getLuxuryCanBuy()[tier - 1];
        };
        view->Tabs->update({{nameOf(tiers[0]), nameOf(tiers[1])}, [this](int tier) { setKeyChoose(tier); }, key, hasNews});
        updateCdTime();
        setKeyChoose(key);
    }

    const GmActInfo* activity() const { return l_profile->activity->getGmActInfoById(actId); }
    static int amountOf(const GmActTarget& tier) { return tier.targetValue.empty() ? 0 : tier.targetValue.front(); }

    // Both, or none
    std::vector<GmActTarget> findTiers() const {
        auto tiers = activity() ? activity()->targetMsgInfo : std::vector<GmActTarget>();
        std::ranges::sort(tiers, {}, &GmActTarget::targetId);
        tiers.resize(tiers.size() < 2 ? 0 : 2);
        return tiers;
    }

    void updateCdTime() {
        const int64_t end = activity()->endTime;
        view->Row_time->setVisible(end > TimeUtil::getNowTimeStamp());
        TimeUtil::countdown(view->Text_time, end, [this] { view->Row_time->setVisible(false); });
    }

    void flashPage() {
        if (!std::exchange(isRun, false)) return;
        setKeyChoose(key);
        after(2, [this] { isRun = true; });
    }

    void setKeyChoose(int tier) {
        const auto tiers = findTiers();
        if (tiers.empty()) return;
        key = tier;
        const GmActTarget& chosen = tiers[tier - 1];
        const int64_t end = activity()->endTime;
        const bool isBought = chosen.state.curState == kActGainStateType::FINISH, isOver = end <= TimeUtil::getNowTimeStamp();
        view->inforPanel->setVisible(!isBought || !isOver);
        view->inforPanel->update({chosen.targetId, amountOf(chosen), startText(end + 1), isBought, isOver});
        auto* grid = refill(view->Panel_N, isBought && isOver ? makeGrid(chosen.targetId, CommonUtil::getDaysDistance(end)) : nullptr);
        if (grid) grid->setPosition(0, view->Panel_N->getContentSize().height - grid->getContentSize().height);
        l_profile->activity->closeLuxuryCanBuyWarn(tier);
    }
    static std::string startText(int64_t time) { return l_lang->getText("ActSLoginLogic3", {CommonUtil::timeStampConvertToDate(time)}); }
    ui::Node* makeGrid(int tier, int day) const {
        const auto masks = l_profile->activity->getLuxurylandingLoginKey();
        return create(ActSLoginCell2{tier, actId, day, masks.size() < 2 ? 0 : masks[key - 1]});
    }

    void onButton_helpClick() override {
        const auto tiers = findTiers();
        if (tiers.empty()) return;
        const std::string amounts = l_lang->getText("ActSLoginLogic2", {amountOf(tiers[0]), amountOf(tiers[1])});
        help({"ActSLoginLogic1", amounts.c_str(), "ActSLoginLogic4", "ActSLoginLogic5"});
    }
};
LOGIC(ActSLogin)

class ActSLoginCell1Logic : public ActSLoginCell1Base {
    void updateView() override {
        view->Text_gold->setString(l_lang->getText("ActSLoginCell1Logic0", {arg.gold}));
        view->Text_help->setString(arg.start);
        view->Text_help->setVisible(!arg.isOver);
        view->Button_20->setEnabled(!arg.isBought && !arg.isOver);
        view->Button_20->setString(l_lang->getText(arg.isBought ? "FundMainCell1Logic1"
                                                   : arg.isOver ? "GrouponMainLogic2"
                                                                : "DinnerscenceLogic5"));
    }
    void onButton_20Click() override {
        open("VipMainView");
        close("ActMain");
    }
    void onButton_lookClick() override { open(ActSLoginLook{arg.tier}); }
};
LOGIC(ActSLoginCell1)

class ActSLoginCell2Logic : public ActSLoginCell2Base {
    void updateView() override {
        constexpr int most = 21;
        view->Grid_days->removeAllChildren();
        int number = 0;
        for (const int64_t reward : luxurylanding_LuxuryLoginBonusTemplateVO.keysWith("chargeId", arg.tier)) {
            if (++number > most) break;
            const bool isTaken = arg.takenDays >> (number - 1) & 1;
            view->Grid_days->addChild(create(ActSLoginItem1{static_cast<int>(reward), number, arg.tier, arg.actId, arg.day, isTaken}));
        }
        const ui::Size size = view->Grid_days->getContentSize();
        view->setContentSize(size);
        view->Grid_days->setPosition(size.width / 2, size.height / 2);
    }
};
LOGIC(ActSLoginCell2)

class ActSLoginItem1Logic : public ActSLoginItem1Base {
    bool isToday() const { return arg.actId && arg.day > 0 && arg.number == arg.day; }
    Item reward() const {
        const auto& rewards = luxurylanding_LuxuryLoginBonusTemplateVO;
        return {.type = static_cast<int>(rewards.getBonusBonusType0(arg.reward)),
                .id = static_cast<int>(rewards.getBonusBonusId0(arg.reward)),
                .count = static_cast<int64_t>(rewards.getBonusBonusCount0(arg.reward)),
                .isshowdetail = !isToday()};
    }

    void updateView() override {
        const bool hasCome = arg.actId && arg.day > 0 && arg.number <= arg.day;
        view->Text_day->setString(l_lang->getText("ActSLoginItem1Logic0", {arg.number}));
        view->ItemPic->update(reward());
        view->Img_get->setVisible(hasCome && arg.isTaken);
        view->Panel_1->setVisible(hasCome && (arg.isTaken || !isToday()));
        const bool canTake = isToday() && !arg.isTaken;
        view->Btn_Get->setVisible(canTake);
        view->Text_day->setVisible(!canTake);
        if (canTake) shine();
    }
    void shine() {
        const ui::Size size = view->ItemPic->getContentSize();
        refill(view->ItemPic, EffectManager("47").play(1, 11).node.get())->setPosition(size.width / 2, size.height / 2 + 3);
    }

    void onBtn_GetClick() override {
        if (!hasRoom()) return alert("ActSLoginItem1Logic2");
        claimBonus(arg.actId, arg.tier);
        rest(view->Btn_Get, GC_UPDATE_ACTIVITY);
    }
    bool hasRoom() const {
        constexpr int firstTreasure = 20000, neverFull = 80003, most = 300;
        const Item gift = reward();
        if (gift.type != TagEnum::ITEM || gift.id < firstTreasure || gift.id == neverFull) return true;
        return gift.count + std::ssize(l_profile->bag->getBagListByType(Profile_Bag::TREASURE)) <= most;
    }
};
LOGIC(ActSLoginItem1)

class ActSLoginLookLogic : public ActSLoginLookBase {
    void updateView() override { view->Node_look->update({arg.tier, 0, 0, 0}); }
};
LOGIC(ActSLoginLook)
