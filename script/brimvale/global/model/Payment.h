#pragma once

#include <concepts>
#include <functional>
#include <initializer_list>
#include <string>
#include <vector>

#include "brimvale/global/model/Items.h"
#include "engine/scene/Ref.h"
#include "mvc/framework/SignalKey.h"

namespace ui {
class Button;
}

// What the server says when something was bought.
struct Answer {
    struct Buttons : std::vector<ui::Weak<ui::Button>> {
        Buttons() = default;
        Buttons(ui::Button* button);
        Buttons(std::initializer_list<ui::Button*> buttons);
    };
    SignalKey event;   // a signal of the client only wakes the buttons: the price tells the rest
    Buttons buttons;   // which take no more taps until then
    std::string item;  // GC_ITEM_UPDATE tells of anything in the bags, so that needs the uuid of the thing

    Answer() = default;
    template <std::convertible_to<SignalKey> Key>
    Answer(Key event, Buttons buttons = {}, std::string item = {}) : event(event), buttons(std::move(buttons)), item(std::move(item)) {}
};

// Whatever is bought or raised goes this way, with the costs that its Price shows:
//
//     pay(costs, [id] { send(CG_UPGRADE_CITY{id}); });
//
// It tells a player who has too little what is missing, asks before gold is spent, and only then runs what follows. The screen may be
// gone by then, so that takes along what it needs instead of `this`. Goods may have changed, too: a request that only names their place
// is sent if they still stand there. What is sent first isn't sent again before the price has gone or the server has refused it.
//
// What may cost nothing, win its price back or take something else also names its answer, and the button that rests until then:
//
//     pay(costs, {GC_RECRUIT_RESULT, view->Btn_recruit}, [] { send(CG_RECRUIT_TYPE{1}); });
void pay(const Items& costs, std::function<void()> buy);
void pay(const Items& costs, const Answer& answer, std::function<void()> buy);

// The same at once, for a dialog that has asked already. False: it wasn't bought, and the player knows why.
bool payNow(const Items& costs, const std::function<void()>& buy);
bool payNow(const Items& costs, const Answer& answer, const std::function<void()>& buy);

bool canPay(const Items& costs);  // if not, the player is told what is missing and where to get it
bool hasAll(const Items& costs);  // says nothing: for red dots and buttons

// More attempts for today: the player chooses how many, up to what is left, and pays for them in gold. exceeded() hears when he wants more.
// The dialog is one of those that share a layout.
void buyAttempts(int left, std::function<int(int count)> price, std::function<void(int count)> buy,
                 std::function<void(int wanted)> exceeded = {}, const char* dialog = "Globalbuycishu");

void tellWhereToGet(const Item& thing);
