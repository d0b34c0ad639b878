#include <algorithm>

#include "Encounter.ui.h"
#include "FairHead.ui.h"
#include "JSMain.ui.h"
#include "MNLM_Round.ui.h"
#include "Price.ui.h"
#include "Rewards.ui.h"
#include "TownStreet.ui.h"
#include "base/theme/town/Landmarks.h"
#include "brimvale/Rich/model/BoardGame.h"
#include "brimvale/enum/kQualityFontColor3b.h"
#include "brimvale/global/model/Payment.h"
#include "mvc/instance/command/Turns.h"
#include "profile/Profile_Fuguoqiangbing.h"
#include "profile/Profile_Role.h"

inline constexpr Signal<> g_signal_CHECK_JS_EVENTS{"CHECK_JS_EVENTS"};  // the player has seen what the patrol has brought

class JSMainLogic : public JSMainBase {
    static constexpr int game = kFuGuoQiangBingType::MARKET_PATROL;
    enum Kind { SHOP = 1, CHARGE, HANDS, FIGHT, BOXES };
    enum Count { ONE = 1, TEN };

    int score = 0;
    std::vector<DiscoverEvent> events;    // who waits in the street
    std::vector<DiscoverEvent> arrivals;  // come into the street when the player has seen what the patrol has brought

    void setView() override {
        on(GC_RICH_BASE_INFO, [this](auto& base) {
            if (base.funcType == game) score = base.totalGainScore;
        });
        on(GC_RICH_DISCOVER_INFO, [this](auto& info) {
            events = info.events;
            showPrices();
            showStreet();
        });
        on(GC_RICH_DISCOVER_RESULT, [this](auto& result) { onResult(result); });
        on(GC_RICH_DISCOVER_EVENT_UPDATE, [this](auto& update) { follow(update.events); });
        on(g_signal_CHECK_JS_EVENTS, [this] { announce(); });
        on(g_signal_Daily_Data_Info, [this] { showPrices(); });
        view->Head->update({game});
        dot(view->Image_chengjiujiangli, [] { return l_profile->fuguoqiangbing->isJsNeedBonus(); });
    }
    void updateView() override { announce(); }
    void requestMsg() override { send(CG_OPEN_RICH_PANEL{game}); }

    // Who waits in the street

    static bool isReady(const DiscoverEvent& event) {
        return event.eventType == CHARGE && !event.eventParam.empty() && event.eventParam[0] == 1;
    }

    template <class News>
    void follow(const News& news) {
        const auto event = std::ranges::find(events, news.eventId, &DiscoverEvent::eventId);
        if (event == events.end()) return;
        event->eventStatus = news.eventStatus;
        event->eventTempId = news.eventTempId;
        event->eventParam = news.eventParam;
        showStreet();
    }

    static bool has(const std::vector<DiscoverEvent>& list, int id) { return std::ranges::count(list, id, &DiscoverEvent::eventId) > 0; }

    void showStreet() {
        static constexpr struct {
            const char *name, *sign;
        } kinds[] = {{"JSMainLogic0", "shop"},
                     {"JSMainLogic1", "gold"},
                     {"JSMainLogic2", "hand"},
                     {"JSMainLogic3", "mask"},
                     {"JSMainLogic4", "box"}};
        std::ranges::stable_partition(events, isReady);
        std::vector<StreetHouse> houses;
        for (const DiscoverEvent& event : events) {
            if (event.eventStatus != 0 || event.eventType < SHOP || event.eventType > BOXES || has(arrivals, event.eventId)) continue;
            const auto& [name, sign] = kinds[event.eventType - 1];
            houses.push_back({.id = "Event" + std::to_string(event.eventId),
                              .name = l_lang->getText(name),
                              .sign = sign,
                              .enter = [event] { enter(event); },
                              .hasNews = [ready = isReady(event)] { return ready; }});
        }
        view->Street->update({static_cast<int>(town::District::market), houses, 84});
    }

    static void enter(const DiscoverEvent& event) {
        if (event.eventType == SHOP) open(JSEventShop{event});
        if (event.eventType == CHARGE) open(JSEventMoney{event});
        if (event.eventType == HANDS) open(JSEventCaiQuan{event});
        if (event.eventType == FIGHT) open(JSEventFight{event});
        if (event.eventType == BOXES) open(JSEventBox{event});
    }

    // Patrols

    static int freeCount() { return l_profile->character->getJSFreeCount(); }
    static int valueCount() { return l_profile->character->getJSCostCount(); }
    static Items priceOf(Count count) {
        if (count == ONE && freeCount() > 0) return {};
        const int price = count == ONE ? BoardGame::priceOfNext(valueCount()) : BoardGame::priceOfTen(freeCount(), valueCount());
        return price > 0 ? Items::gold(price) : Items{};
    }
    void showPrices() {
        view->Text_FreeNum->setVisible(freeCount() > 0);
        view->Text_FreeNum->setString(l_lang->getText("MuniuliumatMainViewLogic8", {freeCount()}));
        view->Text_Gold1->setVisible(freeCount() <= 0);
        view->Text_Gold1->update({priceOf(ONE)});
        view->Text_Gold10->setVisible(true);
        view->Text_Gold10->update({priceOf(TEN)});
    }

    void start(Count count) {
        pay(priceOf(count), [this, count, held = ui::Weak<ui::Node>(view)] {
            if (!held) return;
            for (auto* button : {view->BTN_XunCha1, view->BTN_XunCha10}) rest(button, GC_RICH_DISCOVER_RESULT);
            sparkle();
            after(1, [this, count] { payNow(priceOf(count), GC_RICH_DISCOVER_RESULT, [count] { send(CG_START_RICH_DISCOVER{count}); }); });
        });
    }
    void onBTN_XunCha1Click() override { start(ONE); }
    void onBTN_XunCha10Click() override { start(TEN); }

    void sparkle() {
        const auto between = [](float from, float to) { return from + (to - from) * static_cast<float>(std::rand()) / RAND_MAX; };
        const ui::Size screen = view->getContentSize();
        for (int i = 0; i < 10; ++i)
            view->after(0.05f * static_cast<float>(i), [this, between, screen] {
                const auto effect = Profile_Fuguoqiangbing::getXunchaEffect();
                view->addChild(effect.node)
                    ->setPosition(between(20, screen.width - 20), between(screen.height / 3 + 20, screen.height - 20));
                effect.sprite->setColor(kQualityFontColor3b(std::rand() % 7));
            });
    }

    void onResult(const GCRichDiscoverResultMessage& result) {
        arrivals = result.events;
        for (const DiscoverEvent& event : arrivals)
            if (!has(events, event.eventId)) events.push_back(event);
        if (result.bonuses.empty()) return announce();
        inTurn([result] { open(JS10Bonus{result}); });
    }

    void announce() {
        if (!arrivals.empty()) showBanner();
        arrivals.clear();
        showStreet();
    }
    void showBanner() {
        constexpr int banner = 1;
        const int type = std::clamp(arrivals.front().eventType, +SHOP, +BOXES);
        view->Text_EvnetName->setString(arrivals.size() == 1
                                            ? l_lang->getText("JSMainLogic10", {l_lang->getText("JSMainLogic" + std::to_string(type - 1))})
                                            : l_lang->getText("JSMainLogic11", {arrivals.size()}));
        view->Node_event->setCascadeOpacity(true);
        view->Node_event->setOpacity(0);
        view->Node_event->setVisible(true);
        view->Node_event->run(ui::sequence(ui::fadeIn(0.5f), ui::delay(2), ui::fadeOut(0.5f), ui::hide()), banner);
    }

    void onButton_HelpClick() override { help({"JSMainLogic5", "JSMainLogic6", "JSMainLogic7", "JSMainLogic8", "JSMainLogic9"}); }
    void onBtn_paihangClick() override { Profile_Fuguoqiangbing::openActionRank(game); }
    void onImage_chengjiujiangliClick() override { open(JS_Round{score, l_profile->fuguoqiangbing->getJSScoreBonus()}); }
};
LOGIC(JSMain)

class JS10BonusLogic : public JS10BonusBase {
    void updateView() override {
        view->Panel_bonus->update({arg.result.bonuses});
        constexpr int each = 20;  // where the server doesn't tell
        const auto usual = each * static_cast<int>(arg.result.bonuses.size());
        view->Text_1_Copy->setString(arg.result.score ? arg.result.score : usual);
    }
    void onButton_onClick() override { close(); }
    void destoryModule() override { emit(g_signal_CHECK_JS_EVENTS); }
};
LOGIC(JS10Bonus)
