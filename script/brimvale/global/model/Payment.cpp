#include "brimvale/global/model/Payment.h"

#include <algorithm>

#include "AlertTxt.ui.h"
#include "Globalbuyanduse.ui.h"
#include "Globalbuycishu.ui.h"
#include "Globalsuoyin.ui.h"
#include "brimvale/global/model/GoldConfirm.h"
#include "mvc/instance/command/Command.h"
#include "mvc/instance/model/MsgSendAndRevFunc.h"
#include "profile/ItemCount.h"
#include "profile/Profile_Role.h"
#include "profile/ScreenHelpers.h"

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

static std::vector<int64_t> countAll(const Items& things) {
    std::vector<int64_t> counts;
    for (const Item& thing : things) counts.push_back(ShopFunc::getItemCount(thing.id, thing.type));
    return counts;
}

void sendPurchase(const Items& costs, const std::function<void()>& buy) {
    if (std::ranges::all_of(costs, [](const Item& cost) { return cost.count <= 0; })) return buy();
    l_msgSender->sendPurchase(buy, [costs, before = countAll(costs)] { return countAll(costs) != before; });
}

void pay(const Items& costs, std::function<void()> buy) {
    if (!canPay(costs)) return;
    int64_t gold = 0;
    for (const Item& cost : costs) gold += isGold(cost) ? cost.count : 0;
    const auto send = [costs, buy = std::move(buy)] { sendPurchase(costs, buy); };
    gold > 0 ? showConstMoneyConfirmDialog(static_cast<int>(gold), send) : send();
}

void buyAttempts(int left, std::function<int(int count)> price, std::function<void(int count)> buy,
                 std::function<void(int wanted)> exceeded, const char* dialog) {
    if (left <= 0) return l_command->createModule(AlertTxt::module, AlertTxt{l_lang->getText("GlobalbuycishuLogic0")});
    const auto payAndBuy = [price, buy = std::move(buy)](int count) {
        const Items costs = Items::gold(price(count));
        if (canPay(costs)) sendPurchase(costs, [&] { buy(count); });
    };
    l_command->createModule(dialog, Globalbuycishu{left, payAndBuy, price, std::move(exceeded)});
}
