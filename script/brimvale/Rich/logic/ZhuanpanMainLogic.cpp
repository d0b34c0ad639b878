#include <algorithm>
#include <cmath>

#include "FairHead.ui.h"
#include "GlobalBonus.ui.h"
#include "Globalyesorno.ui.h"
#include "Item.ui.h"
#include "Price.ui.h"
#include "VipMainView.ui.h"
#include "ZP_10Bonus.ui.h"
#include "ZhuanpanMain.ui.h"
#include "base/TagEnum.h"
#include "base/effect/EffectManager.h"
#include "brimvale/Rich/model/Turn.h"
#include "brimvale/Rich/model/ZhuanpanLocalData.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "brimvale/global/model/Payment.h"
#include "mvc/instance/command/Turns.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_Fuguoqiangbing.h"

using Spins = Profile_Zhuanpan::Spins;
using Game = kFuGuoQiangBingType;

class WheelStandLogic : public WheelStandBase {
    PrizeWheelControl* spinning = nullptr;  // the wheel that was asked last
    int64_t pot = 0;                        // what was in it then
    int stops[2] = {1, 1};                  // the prizes on which the pointers stand

    const WheelGame& game() const { return WheelGame::of(moduleName); }
    bool hasTwo() const { return game().wheels.size() > 1; }
    bool hasCoin() const { return game().wheels.back().coin != 0; }

    void setView() override {
        on(GC_RICH_ROULETTE_RESULT, [this](auto& result) { pointerRotate(result); });
    }
    void requestMsg() override { send(CG_OPEN_RICH_PANEL{game().game}); }
    void destoryModule() override {
        if (game().game == Game::GOLD_WHEEL) emit(g_signal_UPDATE_FREETIME, game().wheels[0].freeSpins());
    }

    void updateView() override {
        const auto& wheels = game().wheels;
        view->Head->update({game().game});
        view->Button_buyGold->setVisible(hasCoin());
        view->Wheel_2->setVisible(hasTwo());
        view->Wheel_1->update({wheels[0], [this](Spins spins) { spin(0, spins); }});
        if (hasTwo()) view->Wheel_2->update({wheels[1], [this](Spins spins) { spin(1, spins); }});
    }

    // Spins. While one is played, no other can begin.

    PrizeWheelControl* wheel(int place) const { return place ? view->Wheel_2 : view->Wheel_1; }
    std::vector<ui::Button*> buttons() const {
        return {view->Wheel_1->xingyunButton_1, view->Wheel_1->xingyunButton_2, view->Wheel_2->xingyunButton_1,
                view->Wheel_2->xingyunButton_2};
    }
    void setEnabled(bool isEnabled) {
        for (auto* button : buttons()) button->setEnabled(isEnabled);
    }

    void spin(int place, Spins spins) {
        const Wheel& kind = game().wheels[place];
        spinning = wheel(place);
        pot = kind.pot();
        Profile_Zhuanpan::requireRoll(kind.roulette, spins);
        for (auto* button : buttons()) rest(button, GC_RICH_ROULETTE_RESULT);
    }

    void pointerRotate(const GCRichRouletteResultMessage& result) {
        if (!spinning) return;
        const int place = spinning == view->Wheel_2;
        const Wheel& kind = game().wheels[place];
        const auto prizes = kind.listPrizes(result, pot);
        if (prizes.empty()) return;
        setEnabled(false);
        if (kind.isOneSpin(result))
            return turn(place, result.moves[0], [this, prizes] {
                inTurn([prizes] { open(GlobalBonus{prizes}); });
                end(0.5f);
            });
        const bool turnsToo = kind.roulette == Profile_Zhuanpan::GOLD;
        if (turnsToo) turn(place, result.moves.back(), [this] { end(0); });
        spinning->logic->celebrate([this, prizes, turnsToo] {
            inTurn([prizes] { open(ZP_10Bonus{prizes}); });
            if (!turnsToo) end(0);
        });
    }
    void turn(int place, int prize, std::function<void()> arrive) {
        wheel(place)->logic->turnTo(std::exchange(stops[place], prize), prize, std::move(arrive));
    }
    void end(float seconds) {
        spinning = nullptr;
        after(seconds, [this] { setEnabled(true); });
    }

    void onButton_6Click() override { Profile_Fuguoqiangbing::openActionRank(game().game); }
    void onButton_buyGoldClick() override {
        const bool isDark = game().game == Game::DARK_GOLD_WHEEL;
        open(Globalyesorno{.dis = isDark ? l_lang->getText("ZhuanpanAnjinLogic5") : l_lang->getText("ZhuanpancolourLogic6"),
                           .callback = [] { open(VipMainView{}); },
                           .yesTitle = l_lang->getText("GlobalVipCountLogic2"),
                           .noTitle = l_lang->getText("ZhuanpanAnjinLogic6")});
    }
    void onButton_helpClick() override {
        switch (game().game) {
            case Game::GOLD_WHEEL:
                return help({"ZhuanpanGoldLogic0", "ZhuanpanGoldLogic1", "ZhuanpanGoldLogic2", "ZhuanpanGoldLogic3", "ZhuanpanGoldLogic4",
                             "ZhuanpanGoldLogic5"});
            case Game::DARK_GOLD_WHEEL:
                return help({"ZhuanpanAnjinLogic0", "ZhuanpanAnjinLogic1", "ZhuanpanAnjinLogic2", "ZhuanpanAnjinLogic3"});
            case Game::COLOUR_WHEEL: return help({"ZhuanpancolourLogic2", "ZhuanpancolourLogic3", "ZhuanpancolourLogic4"});
            default: return help({"ZhuanpanMainLogic6"});
        }
    }
};
LOGIC(WheelStand)

class PrizeWheelLogic : public PrizeWheelBase {
    void setView() override {
        on(GC_RICH_ROULETTE_INFO, [this] { setPool(); });
        on(g_signal_Daily_Data_Info, [this] { refreshZhuanpanCostShow(); });
    }
    void updateView() override {
        view->Img_wheel->loadTexture(formatText("image/ui/Rich/sectors%d.png", {+arg.wheel.roulette}));
        initGoldsAtZhuanPan();
        setPool();
        refreshZhuanpanCostShow();
    }

    void initGoldsAtZhuanPan() {
        constexpr float radius = 102;
        const ui::Vec2 middle = view->Img_wheel->getPosition();
        for (int sector = 0; sector < Wheel::sectors; ++sector) {
            const float angle = Turn::radians(sector);
            view->Item_[sector]->setPosition(middle.x + radius * std::sin(angle), middle.y + radius * std::cos(angle));
            showPrize(sector);
        }
    }
    void showPrize(int sector) {
        const auto [type, id, count, extraInfo] = ZhuanpanLocalData::getBonusDataById(arg.wheel.prizeIn(sector));
        const bool isPot = type == TagEnum::SPECIAL_PRIZE;
        if (isPot && arg.wheel.roulette < Profile_Zhuanpan::GOLD) {
            const int64_t half = std::max<int64_t>(arg.wheel.pot() / 2, 1);
            return view->Item_[sector]->update({.type = TagEnum::CURRENCY, .id = 1, .count = half});
        }
        Item prize{.type = type, .id = id, .count = count, .isshowcount = count > 1};
        if (isPot) prize.callback = [id] { open(ZPgolditem{id}); };
        view->Item_[sector]->update(prize);
    }
    void setPool() {
        view->Text_231->setString(GlobalFunc::getBigNumberDec(arg.wheel.pot()));
        for (int sector = 0; sector < Wheel::sectors; ++sector) showPrize(sector);
    }

    // Prices. Free spins are used up first, also by ten at once.

    Items price(Spins spins) const {
        const bool isOne = spins == Spins::ONE;
        const int free = arg.wheel.freeSpins();
        if (isOne && free > 0) return {};
        const int bought = l_profile->character->getDailyDataInfoByType(arg.wheel.paidCounter).curCount;
        const int count = isOne ? 1 : 10;
        Items costs;
        if (const int gold = Profile_Character::getBuyNextCountCost(arg.wheel.paidCounter, bought, count - std::max(free, 0)))
            costs = Items::gold(gold);
        if (arg.wheel.coin) costs.push_back({.type = TagEnum::CURRENCY, .id = arg.wheel.coin, .count = count});
        return costs;
    }
    void refreshZhuanpanCostShow() {
        const int free = arg.wheel.freeSpins();
        const bool isFree = free > 0;
        view->Text_free->setVisible(isFree);
        view->Text_free->setString(l_lang->getText("RecruitMainCell1wujiangLogic0", {free}));
        view->Price_one->setVisible(!isFree);
        view->Price_one->update({price(Spins::ONE)});
        view->Price_ten->update({price(Spins::TEN)});
    }

    void buy(Spins spins) {
        const Items costs = price(spins);
        const auto missing = std::ranges::find_if_not(costs, [](const Item& cost) { return hasAll({cost}); });
        if (missing != costs.end() && missing->id == arg.wheel.coin)
            return arg.wheel.roulette == Profile_Zhuanpan::COLOUR_TOKEN ? alert("ZhuanpancolourLogic5") : alert("ZhuanpanAnjinLogic4");
        pay(costs, GC_RICH_ROULETTE_RESULT, [held = ui::Weak<ui::Node>(view), spin = arg.spin, spins] {
            if (held) spin(spins);
        });
    }
    void onXingyunButton_1Click() override { buy(Spins::ONE); }
    void onXingyunButton_2Click() override { buy(Spins::TEN); }

    // What the player sees of a spin

    void turnTo(int from, int prize, std::function<void()> arrive) override {
        view->Img_pointer->stopAllActions();
        view->Img_pointer->run(ui::sequence(Turn::to(from, prize), ui::call(std::move(arrive))));
    }
    void celebrate(std::function<void()> end) override {
        const auto [node, sprite] = EffectManager("59").play(1, 12, true, std::move(end));
        view->Img_wheel->addChild(node.get(), 1)->setPosition(150, 150);
        node->setScale(2);
    }
};
LOGIC(PrizeWheel)
