#pragma once

#include <functional>

#include "brimvale/global/model/Items.h"
#include "mvc/framework/SignalKey.h"

// Whatever is bought or raised goes this way, with the costs that its Price shows:
//
//     pay(costs, [id] { send(CG_UPGRADE_CITY{id}); });
//
// It tells a player who has too little what is missing, asks before gold is spent, and only then runs what follows. The screen may be
// gone by then, so that takes along what it needs instead of `this`. The request that is sent there first isn't sent again before the
// price has gone or the server has refused it. What may cost nothing or win its price back also names the event that answers it.
void pay(const Items& costs, std::function<void()> buy);
void pay(const Items& costs, SignalKey answer, std::function<void()> buy);

// The same at once, for a dialog that has asked already.
void payNow(const Items& costs, const std::function<void()>& buy);
void payNow(const Items& costs, SignalKey answer, const std::function<void()>& buy);

bool canPay(const Items& costs);  // if not, the player is told what is missing and where to get it
bool hasAll(const Items& costs);  // says nothing: for red dots and buttons

// More attempts for today: the player chooses how many, up to what is left, and pays for them in gold. exceeded() hears when he wants more.
// The dialog is one of those that share a layout.
void buyAttempts(int left, std::function<int(int count)> price, std::function<void(int count)> buy,
                 std::function<void(int wanted)> exceeded = {}, const char* dialog = "Globalbuycishu");

void tellWhereToGet(const Item& thing);
