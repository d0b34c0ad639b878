#include <algorithm>
#include <map>

#include "ActGMMain.ui.h"
#include "Activity.tables.h"
#include "FG_End.ui.h"
#include "Price.ui.h"
#include "Rewards.ui.h"
#include "ShopBuyActiveView.ui.h"
#include "base/theme/Palette.h"
#include "base/theme/Styles.h"
#include "brimvale/enum/kActGainStateType.h"
#include "brimvale/enum/kActType.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "brimvale/global/model/Payment.h"
#include "network/activity.h"
#include "profile/Jump.h"
#include "profile/Profile_Activity.h"
#include "profile/Profile_Alliance.h"
#include "profile/Profile_Fuguoqiangbing.h"

class ActGMMainCellLogic : public ActGMMainCellBase {
    const GmActTarget& target() const { return arg.data.target; }
    int id() const { return target().targetId; }
    bool is(int type) const { return arg.data.actType == type; }
    bool mayTakePart() const { return describeUnmetConditions(target()).empty(); }
    Items price() const { return target().allCostInfo.empty() ? Items() : Items(std::vector{target().allCostInfo.front()}); }

    void setView() override {
        on(g_signal_UpdateActCell, [this](auto& data) {
            if (data.actId == arg.data.actId && data.target.targetId == id()) view->update({data});
        });
    }

    void updateView() override {
        const ActAim aim = findLastAim(target());
        const std::string unmet = describeUnmetConditions(target());
        view->Text_title->setString(is(kActType::TIME_BUY) ? "" : describeAim(aim.key, std::to_string(aim.value)));
        view->Text_title->setVisible(!is(kActType::TIME_BUY));
        view->Text_tiaojian->setString(unmet);
        view->Text_tiaojian->setVisible(!unmet.empty());
        view->ListView_1->update({unfoldChoices(target().targetBonusList)});
        view->Text_choice->setVisible(target().targetBonusList.size() == 1 && findChoice(target().targetBonusList));
        view->Node_price->setVisible(is(kActType::TIME_BUY) && !price().empty());
        view->Node_price->update({price()});
        showProgress(aim, target().getCondVal(aim.key));
        showDay(aim);
        showButton();
    }

    void showDay(const ActAim& aim) {
        view->Panel_day->setVisible(is(kActType::DAILY_REGIEST));
        view->Text_day->setString(aim.value);
        view->Img_reached->setVisible(target().getCondVal(aim.key) >= aim.value);
    }

    void showProgress(const ActAim& aim, int have) {
        const auto tell = [this](const char* text, int64_t count, int64_t most) {
            view->Text_time_jindu->setString(
                l_lang->getText(text, {GlobalFunc::getBigNumberDec(count), GlobalFunc::getBigNumberDec(most)}));
        };
        view->Text_time_jindu->setTextColor(act() == soldOut ? palette::red : palette::grey);
        if (is(kActType::TIME_BUY))
            return tell(aim.key == ActCondition::BUYS_OF_PLAYER ? "ActGMMainCellLogic5" : "ActGMMainCellLogic6", have, aim.value);
        if (!is(kActType::SINGLE_CHARGE_WEAL)) {
            const bool isReached = act() == take || act() == taken;
            return tell("ActGMMainCellLogic3", isReached ? std::min<int64_t>(have, aim.value) : have, aim.value);
        }
        const ActTopUps topUps(target());
        view->Text_time_jindu->setString(
            l_lang->getText("ActGMMainCellLogic4", {formatText("%d/%d", {topUps.most - topUps.taken, topUps.most})}));
    }

    // What its button does

    enum Act { taken, soldOut, wait, take, buy, topUp, go };
    Act act() const {
        if (is(kActType::TIME_BUY)) {
            const ActAim limit = findLastAim(target());
            return target().getCondVal(limit.key) < limit.value ? buy : soldOut;
        }
        if (is(kActType::SINGLE_CHARGE_WEAL)) {
            const ActTopUps topUps(target());
            return topUps.taken >= topUps.most ? taken : topUps.taken == topUps.made ? topUp : take;
        }
        if (target().state.curState == kActGainStateType::GAIN) return taken;
        if (target().state.curState == kActGainStateType::FINISH) return take;
        return is(kActType::FUNC_JOIN_COUNT) ? go : is(kActType::ACCUMULATED_CHARGE) ? topUp : wait;
    }

    void showButton() {
        static const std::map<Act, const char*> names = {{wait, "ActGMMainCellLogic8"},
                                                         {take, "ActGMMainCellLogic8"},
                                                         {buy, "ActGMMainCellLogic11"},
                                                         {topUp, "DinnerscenceLogic5"},
                                                         {go, "ActGMMainCellLogic9"}};
        const auto name = names.find(act());
        view->Image_yilingqu->setVisible(name == names.end());
        view->Button_get->setVisible(name != names.end() && (act() != go || way().isThere()));
        if (name == names.end()) return;
        const bool isGift = act() == buy && price().empty();
        redress(*view->Button_get, act() == take || isGift ? "small_golden" : "small");
        view->Button_get->setString(l_lang->getText(isGift ? names.at(take) : name->second));
        const bool needsConditions = act() == buy || (act() == take && !is(kActType::SINGLE_CHARGE_WEAL));
        view->Button_get->setEnabled(act() != wait && (!needsConditions || mayTakePart()));
    }

    void onButton_getClick() override {
        switch (act()) {
            case take: return takeBonus();
            case buy: return buyGoods();
            case topUp: return open("VipMainView");
            case go: return goThere();
            default: return;
        }
    }

    void takeBonus() {
        const int choice = findChoice(target().targetBonusList);
        claimBonus(arg.data.actId, id(), choice);
        if (choice) return;
        if (is(kActType::SINGLE_CHARGE_WEAL)) l_profile->activity->curGainBonusTargetId = id();
        rest(view->Button_get, GC_UPDATE_ACTIVITY);
    }

    // The cell may be gone when the player has answered.
    void buyGoods() {
        const int actId = arg.data.actId, targetId = id();
        if (const int choice = findChoice(target().targetBonusList))
            return pay(price(), [actId, targetId, choice] { claimBonus(actId, targetId, choice); });
        const auto buyNow = [actId, targetId](const std::string& param) {
            send(CG_GAIN_ACTIVITY_BONUS{actId, targetId, param});
            l_profile->activity->curGainBonusTargetId = targetId;
        };
        if (price().empty()) {
            buyNow("");
            return rest(view->Button_get, GC_UPDATE_ACTIVITY);
        }
        if (canPay(price()))
            askHowMany([buyNow, price = price()](int count) {
                Items all = price;
                for (Item& cost : all) cost.count *= count;
                pay(all, [buyNow, count] { buyNow("{2:" + std::to_string(count) + "}"); });  // so the server wants it
            });
    }
    void askHowMany(std::function<void(int)> callback) {
        const ActAim limit = findLastAim(target());
        open(ShopBuyActiveView{.cur = target().getCondVal(limit.key),
                               .max = static_cast<int>(limit.value),
                               .isPerson = limit.key == ActCondition::BUYS_OF_PLAYER,
                               .price = price(),
                               .goods = target().targetBonusList,
                               .callback = std::move(callback)});
    }

    // Where a condition is fulfilled

    Jump way() const { return Jump(activity_ActivityCondShowTemplateVO.getJumpPanelId(findLastAim(target()).key)); }

    void goThere() {
        const int condition = findLastAim(target()).key;
        const int function = activity_ActivityCondShowTemplateVO.getFuncId(condition);
        const bool isGuild = way().module == "AllianceMainView";
        const bool mayGo = way().isThere() && (!isGuild || Profile_Alliance::isPalyerJoinAlliance());
        if (!mayGo) return way().go();  // it tells why not
        if (function && !requireGameFunc(function)) return;
        const Jump there = way();
        close("ActMain");
        using Game = kFuGuoQiangBingType;
        static const std::map<int, int> boardGames = {
            {51, Game::DICE_BOARD}, {52, Game::MARKET_PATROL}, {53, Game::MAIN_WHEEL}, {54, Game::LUCKY_BAGS}, {55, Game::CARD_FLIP}};
        const auto game = boardGames.find(condition);
        game == boardGames.end() ? there.go() : openBoardGame(there, game->second);
    }
    static void openBoardGame(const Jump& there, int game) {
        const int status = l_profile->fuguoqiangbing->getFGQBstatus(game);
        if (status == Profile_Fuguoqiangbing::OPEN) return there.go();
        if (status != Profile_Fuguoqiangbing::OVER) return alert("CommonUtil53");
        game == kFuGuoQiangBingType::LUCKY_BAGS ? alert("10798") : open(FG_End{game});
    }
};
LOGIC(ActGMMainCell)
