#include "Person.ui.h"
#include "Price.ui.h"
#include "TigerInfo.ui.h"
#include "TigerMainView.ui.h"
#include "Tigerjiangli.ui.h"
#include "TigerlRank.ui.h"
#include "Worldboss.tables.h"
#include "base/util/Records.h"
#include "base/util/TimeUtil.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "brimvale/global/model/Payment.h"
#include "profile/Profile_Battle.h"
#include "profile/Profile_Tiger.h"

class TigerMainViewLogic : public TigerMainViewBase {
    Profile_Tiger& pass = *l_profile->tiger;

    void setView() override {
        on(g_signal_HuLaoBossInfo, [this] { showBoss(); });
        on(g_signal_hulaoBossHpUpdate, [this] { followFight(); });
        on(g_signal_chargeTimeRecoverInfo, [this] { showCharges(); });
        on(g_signal_inspiringInfoUpdate, [this] { showBoosts(); });
        dot(view->Button_gift, [this] { return pass.isCanGetTigerWarBonus(); });
    }
    void requestMsg() override {
        send(CG_OPEN_HULAO_BIGWAR_PANEL_MSG{});
        send(CG_REQ_INSPIRING_INFO{});
    }
    void destoryModule() override { send(CG_CLOSE_HULAO_BIGWAR_PANEL_MSG{}); }
    void updateView() override {
        followFight();
        showCharges();
        showBoosts();
    }
    void followFight() {
        showBoss();
        if (pass.getBossInfo().alive && pass.getBossInfo().curHp <= 0) requestMsg();  // when does it come back?
    }

    void showBoss() {
        const auto& boss = pass.getBossInfo();
        const auto& rows = worldboss_HuLaoBossTemplateVO;
        view->Node_boss->setVisible(boss.templateId);
        view->Node_boss->update({boss.bossIcon, rows.getBossNameKey(boss.templateId)});
        view->Bar_health->setPercent(boss.maxHp ? 100.f * static_cast<float>(boss.curHp) / static_cast<float>(boss.maxHp) : 0);
        view->Text_health->setString(
            l_lang->getText("TigerMainViewLogic0", {GlobalFunc::getBigNumberDec(boss.curHp), GlobalFunc::getBigNumberDec(boss.maxHp)}));
        view->Text_last->stopAllActions();
        view->Text_last->setString(boss.heroName.empty() ? "" : l_lang->getText("TigerMainViewLogic1", {boss.heroName}));
        if (boss.templateId && !boss.alive) showReturn(boss.rebornTime);
    }
    void showReturn(int time) {
        constexpr int toBeSure = 1;  // that the server's clock has passed it, too
        TimeUtil::countdown(
            view->Text_last, time + toBeSure, [this] { requestMsg(); },
            [](long long left) { return l_lang->getText("TigerMainViewLogic9", {TimeUtil::formatTimeInterval4(left)}); });
    }
    void showCharges() {
        const auto& charges = pass.getChargeTimeRecoverInfo();
        view->Text_charges->setString(charges ? charges->curChargeTimes : 0);
        const bool isFull = !charges || charges->curChargeTimes >= charges->chargeTimesLimit;
        view->Text_next->setVisible(!isFull);
        if (!isFull)
            TimeUtil::countdown(view->Text_next, charges->nextGainTime, {}, [](long long left) {
                return l_lang->getText("TigerMainViewLogic2", {TimeUtil::formatTimeInterval4(left)});
            });
    }
    void showBoosts() {
        for (int kind = 1; kind <= std::ssize(view->Boost_); ++kind) {
            const auto* boost = findBy(pass.getActInspiringInfo(), &GCInspiringInfoMessage::InspiringInfo::inspiringType, kind);
            view->Boost_[kind - 1]->update({kind, boost ? boost->level : 0});
        }
    }

    void onButton_chargeClick() override {
        const auto& charges = pass.getChargeTimeRecoverInfo();
        if (!charges || charges->curChargeTimes < 1) return alert("TigerMainViewLogic3");
        if (!pass.getBossInfo().alive) return alert("TigerMainViewLogic4");
        if (l_profile->battle->expect()) send(CG_ATTACK_HULAO_BOSS{pass.getBossInfo().bossLevel});
    }
    void onButton_buyClick() override {
        const auto& charges = pass.getChargeTimeRecoverInfo();
        if (!charges) return;
        buyAttempts(
            charges->maxBuytTimes - charges->buyedTimes, [bought = charges->buyedTimes](int count) { return priceOf(bought, count); },
            [](int count) { send(CG_BUY_HULAO_BATTLE_TIME{count}); });
    }
    static int priceOf(int bought, int count) {
        const auto& prices = worldboss_HuLaoBuyBattleTimeCostTemplateVO;
        double sum = 0;
        for (int time = bought + 1; time <= bought + count; ++time) sum += prices.getCostCount(time);
        return static_cast<int>(sum);
    }

    void onButton_rankClick() override { open(TigerlRank{}); }
    void onButton_giftClick() override { open(Tigerjiangli{}); }
    void onButton_logClick() override { open(TigerInfo{}); }
    void onButton_helpClick() override {
        help({"TigerMainViewLogic5", "TigerMainViewLogic6", "TigerMainViewLogic7", "TigerMainViewLogic8"});
    }
};
LOGIC(TigerMainView)

class TigerBoostLogic : public TigerBoostBase {
    static constexpr int highest = 10;
    int row(int level) const { return arg.kind * 100 + level; }
    Items cost() const {
        const auto& steps = worldboss_HuLaoBigWarInspiringTemplateVO;
        const int next = row(arg.level + 1);
        return {steps.getCostTye(next), steps.getCostId(next), steps.getCostCount(next)};
    }
    void updateView() override {
        const bool isFull = arg.level >= highest;
        view->Text_name->setString(l_lang->getText(arg.kind == 1 ? "TigerBoostLogic0" : "TigerBoostLogic1", {arg.level}));
        view->Text_gives->setString(arg.level ? worldboss_HuLaoBigWarInspiringTemplateVO.getDesc(row(arg.level))
                                              : l_lang->getText("TigerBoostLogic2"));
        view->Button_up->setVisible(!isFull);
        view->Node_cost->setVisible(!isFull);
        if (!isFull) view->Node_cost->update({cost()});
    }
    void onButton_upClick() override {
        pay(cost(), [kind = arg.kind] { send(CG_INSPIRING_ACTIVATE{kind}); });
    }
};
LOGIC(TigerBoost)
