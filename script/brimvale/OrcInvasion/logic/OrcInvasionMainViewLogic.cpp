#include "GlobalHelp.ui.h"
#include "OrcInvasionAddView.ui.h"
#include "OrcInvasionMainView.ui.h"
#include "OrcInvasionRankView.ui.h"
#include "OrcInvasionReward.ui.h"
#include "OrcInvasionRizhi.ui.h"
#include "base/Json.h"
#include "base/util/TimeUtil.h"
#include "brimvale/battle/model/ARModel.h"
#include "brimvale/global/model/Payment.h"
#include "engine/scene/Action.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_Invasion.h"

class OrcInvasionMainViewLogic : public OrcInvasionMainViewBase {
    Profile_Invasion& invasion = *l_profile->invasion;
    bool isClashing = false;

    void setView() override {
        on(g_signal_yizu_data_back, [this] { showHills(); });
        on(GC_INVASION_NO_BATTLE, [this](auto& refusal) { tellWhy(refusal); });
        on(GC_INVASION_DETAIL, [this] { showAttacks(); });
        dot(view->Button_14_Copy, [this] { return invasion.bonusDot(); });
        for (auto* hill : view->Node_hill) hill->setVisible(false);
    }
    void updateView() override {
        send(CG_INVASION_GET_POSITION{});
        showAttacks();
    }
    void showAttacks() { view->Text_46->setString(invasion.getAtkTimes()); }

    void showHills() {
        for (int place = 0; place < view->Node_hill.size(); ++place) {
            view->Node_hill[place]->setVisible(true);
            view->Node_hill[place]->update({place});
        }
        const auto& turn = invasion.getInvasionData();  // while none is under way, the next one
        showTurn((invasion.getIsOpen() ? turn.endLunCiTime : turn.beginLunCiTime) / 1000);
    }

    void showTurn(int64_t end) {
        constexpr int stillFar = 600;
        const int64_t left = end - TimeUtil::getNowTimeStamp();
        const bool isPaused = !invasion.getIsOpen() && left > 0;
        view->Text_85_Copy->setVisible(invasion.getIsOpen() || isPaused);
        l_lang->setString(view->Text_85, invasion.getIsOpen() ? "OrcInvasionMainView_Text_85"
                                         : isPaused           ? "OrcInvasionMainViewLogic9"
                                                              : "CommonUtil53");
        if (left <= 0 || left >= stillFar) clash();
        TimeUtil::countdown(view->Text_85_Copy, end, [this] { clash(); });
    }

    // Those who hold the hills strike the invader.
    void clash() {
        if (!invasion.getIsOpen() || std::exchange(isClashing, true)) return;
        ARModel::playShamFighting(
            view->Image_159, {-10, view->Image_159->getContentSize().height / 2}, [this] { shake(); }, 1.5f);
    }
    void shake() {
        view->Image_159->run(ui::sequence(ui::moveBy(0.05f, {15, 15}), ui::moveBy(0.1f, {-30, -30}), ui::moveBy(0.05f, {15, 15}),
                                          ui::call([this] { isClashing = false; })));
    }

    void tellWhy(const GCInvasionNoBattleMessage& refusal) {
        if (refusal.msgResult == "0") return alert("OrcInvasionMainViewLogic7");
        if (refusal.msgResult == "1") return alert("OrcInvasionMainViewLogic8");
        if (refusal.msgResult != "2") return;
        const int rest = static_cast<int>((json2tableOrNull(refusal.extraInfo)["cdTime"].toInt() + 999) / 1000);
        invasion.setCDtime(rest);
        alert(l_lang->getText("OrcInvasionPlayerLogic1", {rest}));
    }

    void onButton_16Click() override {
        if (!invasion.getIsOpen()) return alert("CommonUtil53");
        buyAttempts(l_profile->character->getInvasionBuyTimes(), Profile_Invasion::getInvasionBuyPrices,
                    [](int count) { send(CG_INVASION_BUY_BOUNS_NUM{count}); });
    }
    void onButton_13Click() override { open(OrcInvasionRankView{}); }
    void onButton_14Click() override { open(OrcInvasionAddView{}); }
    void onButton_5Click() override { open(OrcInvasionRizhi{}); }
    void onButton_14_CopyClick() override { open(OrcInvasionReward{}); }
    void onImage_bangzhuwenhaoClick() override { open(GlobalHelp{l_lang->getTexts("OrcInvasionMainViewLogic", 0, 6)}); }
};
LOGIC(OrcInvasionMainView)
