#include "brimvale/global/model/Payment.h"

#include <algorithm>

#include "AlertTxt.ui.h"
#include "Globalbuyanduse.ui.h"
#include "Globalbuycishu.ui.h"
#include "Globalsuoyin.ui.h"
#include "brimvale/global/model/GoldConfirm.h"
#include "engine/widget/Button.h"
#include "mvc/framework/BaseLogic.h"
#include "mvc/instance/command/Command.h"
#include "mvc/instance/model/MsgSendAndRevFunc.h"
#include "profile/ItemCount.h"
#include "profile/Profile_Role.h"
#include "profile/ScreenHelpers.h"

Answer::Buttons::Buttons(ui::Button* button) : vector{button} {}
Answer::Buttons::Buttons(std::initializer_list<ui::Button*> buttons) : vector(buttons.begin(), buttons.end()) {}

static bool isEnough(const Item& cost) { return ShopFunc::getItemCount(cost.id, cost.type) >= cost.count; }
static bool isCurrency(const Item& thing, std::initializer_list<int> ids) {
    return thing.type == TagEnum::CURRENCY && std::ranges::find(ids, thing.id) != ids.end();
}
static bool isGold(const Item& thing) { return isCurrency(thing, {1, 2, 41}); }

bool hasAll(const Items& costs) { return std::ranges::all_of(costs, isEnough); }

void tellWhereToGet(const Item& thing) {
    enum { food = 4, energy = 5 };
    if (isGold(thing)) return l_command->createModule("VipMainView");
    if (isCurrency(thing, {food, energy}))
        return l_command->createModule(Globalbuyanduse::module, Globalbuyanduse{thing.id == food ? 1 : 2});
    if (thing.type == TagEnum::WOOD || thing.type == TagEnum::STONE) return ScreenHelpers::showGameInfo(thing.id, thing.type);
    l_command->createModule(Globalsuoyin::module, Globalsuoyin{.templateId = thing.id, .type = thing.type});
}

bool canPay(const Items& costs) {
    const auto missing = std::ranges::find_if_not(costs, isEnough);
    if (missing == costs.end()) return true;
    if (isGold(*missing)) return l_profile->role->chkGolEnough(missing->count);
    tellWhereToGet(*missing);
    return false;
}

bool payNow(const Items& costs, const std::function<void()>& buy) { return payNow(costs, {}, buy); }
bool payNow(const Items& costs, const Answer& answer, const std::function<void()>& buy) {
    if (!canPay(costs)) return false;
    Purchase purchase{.answer = answer.event, .item = answer.item};
    for (const Item& cost : costs)
        if (cost.count > 0) purchase.costs.push_back({cost.type, isGold(cost) ? 1 : cost.id, cost.count});
    if (purchase.costs.empty() && answer.event.empty()) return buy(), true;
    if (!l_msgSender->sendPurchase(purchase, buy)) return false;
    for (const auto& button : answer.buttons)
        if (button) BaseLogic::rest(button.get(), answer.event, answer.item);
    return true;
}

void pay(const Items& costs, std::function<void()> buy) { pay(costs, {}, std::move(buy)); }
void pay(const Items& costs, const Answer& answer, std::function<void()> buy) {
    if (!canPay(costs)) return;
    int64_t gold = 0;
    for (const Item& cost : costs) gold += isGold(cost) ? cost.count : 0;
    const auto send = [costs, answer, buy = std::move(buy)] { payNow(costs, answer, buy); };
    gold > 0 ? showConstMoneyConfirmDialog(static_cast<int>(gold), send) : send();
}

void buyAttempts(int left, std::function<int(int count)> price, std::function<void(int count)> buy,
                 std::function<void(int wanted)> exceeded, const char* dialog) {
    if (left <= 0) return l_command->createModule(AlertTxt::module, AlertTxt{l_lang->getText("GlobalbuycishuLogic0")});
    const auto payAndBuy = [price, buy = std::move(buy)](int count) { payNow(Items::gold(price(count)), [&] { buy(count); }); };
    l_command->createModule(dialog, Globalbuycishu{left, payAndBuy, price, std::move(exceeded)});
}
