/*
 * Offers two meals side by side. The free one is an activity target whose state is read from the
 * profile at each redraw and each tap. The dinner that is bought depends on the server's last word
 * in dinner and on the progress in purchase: an order goes out, its order id starts the charge,
 * and the end of the purchase asks the server for news, which frees the button again. Messages
 * about orders are heeded just while purchase is ordered.
 */
#include "Charge.tables.h"
#include "Dinnerscence.ui.h"
#include "base/HostConfig.h"
#include "base/theme/Styles.h"
#include "brimvale/enum/kActGainStateType.h"
#include "brimvale/enum/kActStateType.h"
#include "brimvale/enum/kActType.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "brimvale/enum/kSysFuncTypeSwitch.h"
#include "brimvale/homemain/model/LoadingView.h"
#include "brimvale/vip/model/StoreOrder.h"
#include "network/activity.h"
#include "network/payment.h"
#include "network/system.h"
#include "profile/EndOfLogin.h"
#include "profile/Profile_Activity.h"
#include "profile/Profile_Common.h"
#include "profile/Profile_Recharge.h"
#include "sdk/SdkManager.h"

class DinnerscenceLogic : public DinnerscenceBase {
    void setView() override {
        on({g_signal_FuncWarnRefresh, g_signal_UpdateActivity, GC_ACTIVITY_LIST}, [this] { showMeal(); });
        on(g_signale_GCSysFuncChange, [this](auto& change) {
            if (change.funcIndex == kSysFuncTypeSwitch::LUXURY_DINNER) showDinner();
        });
        on(GC_LUXURY_DINNER_INFO, [this](auto& info) {
            dinner = info;
            // An order still waiting for its id is not released here: this news may answer a
            // request sent before the order.
            if (purchase == over) purchase = none;
            showButton();
        });
        on(GC_ORDER_ID, [this](auto& order) {
            if (purchase == ordered) pay(order);
        });
        on({GC_FAILED_MSG, GC_LOGIC_OPERATE_FAIL}, [this] {
            // With nothing ordered, the failure belongs to some other request, and the loading
            // view must be left to it.
            if (purchase == ordered) giveUp();
        });
        // What was ordered on a lost connection won't come.
        on({g_signal_purchaseOver, g_signal_GC_LOGIN_NOTIC_FINISHED}, [this] {
            purchase = over;
            showDinner();
        });
    }
    void updateView() override {
        showMeal();
        showDinner();
    }

    // The free meal

    static const ActivityStateEntry* meal() { return l_profile->activity->getFirstActivity(kActType::FOOD_SUPPLY); }
    static bool isLaid() { return meal() && meal()->actState == kActStateType::OPEN; }
    static int gained() {
        // No activity or an empty target list counts as UNFINISH, so there is nothing to claim and
        // front() isn't called on an empty list.
        return meal() && !meal()->targetList.empty() ? meal()->targetList.front().curState : static_cast<int>(kActGainStateType::UNFINISH);
    }

    void showMeal() {
        const bool canEat = isLaid() && gained() == kActGainStateType::FINISH;
        redress(*view->Button_1, canEat ? "golden" : "plain");
        // The gray look isn't the guard: onButton_1Click checks the state again and tells the
        // player when no meal is laid or it has been eaten.
        view->Button_1->setGray(!canEat);
    }

    void onButton_1Click() override {
        if (!isLaid()) return alert("DinnerscenceLogic1");
        if (gained() == kActGainStateType::GAIN) return alert("DinnerscenceLogic0");
        if (gained() != kActGainStateType::FINISH) return;
        send(CG_GAIN_ACTIVITY_BONUS{meal()->id, 0, ""});  // the server knows which target
        rest(view->Button_1, GC_UPDATE_ACTIVITY);
    }

    // The dinner that is bought. From the order on it can't be bought again, until the server has said what has come of it.

    enum { none, ordered, over } purchase = none;     // in between, the store knows that the player pays
    std::optional<GCLuxuryDinnerInfoMessage> dinner;  // nothing: the server hasn't told yet

    void showDinner() {
        const bool isThere = l_profile->common->checkSysFuncIsOpen(kSysFuncTypeSwitch::LUXURY_DINNER);
        view->Node_luxury->setVisible(isThere);
        // The reply ends in showButton and not here, otherwise each answer would cause the next
        // request.
        if (isThere) send(CG_REQUEST_LUXURY_DINNER_INFO{});
        showButton();
    }

    void showButton() {
        const bool isTaken = dinner && dinner->claimed, canTake = dinner && dinner->canClaimed;
        const bool isBusy = purchase != none || l_profile->recharge->isPaying();
        // Off until the first news has come, which onButton_2Click relies on when it reads dinner.
        // A dinner ready to claim stays available even during a payment, while buying has to wait.
        view->Button_2->setEnabled(dinner && !isTaken && (canTake || !isBusy));
        const std::string price = priceOf(offer());
        view->Button_2->setString(isTaken         ? l_lang->getText("ChkinHaohuaLogic0")
                                  : canTake       ? l_lang->getText("ActGMMainCellLogic8")
                                  : price.empty() ? l_lang->getText("Dinnerscence_Button_2")
                                                  : price);
    }

    void onButton_2Click() override {
        if (!dinner->canClaimed) return order();
        send(CG_CLAIM_LUXURY_DINNER_BONUS{});
        rest(view->Button_2, GC_LUXURY_DINNER_INFO);
    }

    // 0: it isn't sold
    static int offer() {
        constexpr int luxuryDinner = 3;
        // The first charge row of this type is the one sold; its key serves as the offer for
        // price, order and check alike.
        const auto& offers = charge_ChargeTemplateVO.keysWith("chargeType", luxuryDinner);
        return offers.empty() ? 0 : static_cast<int>(offers.front());
    }

    void order() {
        if (hostConfig.isInReview) return;
        if (!offer()) return alert("DinnerscenceLogic2");
        // Set before showButton, which then locks the button, and before the send, so that the
        // answer finds the order waiting.
        purchase = ordered;
        showButton();
        l_loadingView->addLoading();
        send(orderOf(offer()));
    }

    void pay(const GCOrderIdMessage& order) {
        const auto bought = purchaseOf(order);
        if (!bought) return giveUp();
        // The id of an order for something else changes nothing: purchase stays ordered and goes
        // on waiting for its own.
        if (!isOf(*bought, offer())) return;
        purchase = none;
        // Looks about 67 ms later, when the charge below has been started, and puts up the loading
        // view if the payment is still running. The lambda captures nothing, so it doesn't depend
        // on this page.
        after(1 / 15.f, [] {
            if (l_profile->recharge->isPaying()) l_loadingView->addLoading(5);
        });
        l_profile->recharge->charge(*bought);
    }

    void giveUp() {
        // Takes back the loading view that order() put up.
        l_loadingView->removeLoading();
        purchase = none;
        showButton();
    }
};
LOGIC(Dinnerscence)
