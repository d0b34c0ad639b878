#include <cstdlib>
#include <deque>

#include "BaguaMain.ui.h"
#include "FairHead.ui.h"
#include "GlobalBonus.ui.h"
#include "Item.ui.h"
#include "Price.ui.h"
#include "ZP_10Bonus.ui.h"
#include "base/util/TimeUtil.h"
#include "brimvale/Rich/model/CardTable.h"
#include "brimvale/enum/kConstantsNumberType.h"
#include "brimvale/global/model/Payment.h"
#include "mvc/instance/command/Turns.h"
#include "profile/Profile_Bagua.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_Common.h"
#include "profile/Profile_Fuguoqiangbing.h"

class BaguaMainLogic : public BaguaMainBase {
    static constexpr int game = kFuGuoQiangBingType::CARD_FLIP;

    CardTable table;                // what the screen shows, or is about to
    std::deque<CardTable> waiting;  // what has come meanwhile
    bool isMoving = false;
    bool isResting = false;  // a card has just been tapped
    bool wantsNew = false;   // cards, which then come open, however the server calls that
    int64_t end = 0;

    void setView() override {
        on(GC_RICH_CHOOSE_CARD_INFO, [this](auto& cards) {
            waiting.push_back({cards});
            if (cards.bonus.size() > CardTable::size) waiting.back().bonus.resize(CardTable::size);
            if (!isMoving) nextStep();
        });
        on(GC_RICH_BASE_INFO, [this](auto& info) {
            if (info.funcType == game) end = info.bonusTime;
        });
        on(g_signal_Daily_Data_Info, [this] { setCost(); });
        constexpr float buttons = 280;
        const ui::Size screen = view->getContentSize();
        view->Node_table->setPosition((buttons + screen.width) / 2, screen.height / 2);  // in the middle of what they leave free
        for (int place = 0; place < CardTable::size; ++place) {
            view->Card_[place]->setPosition(home(place));
            view->Card_[place]->update({place + 1, [this](int card) { turnCard(card); }});
        }
        view->Head->update({game});
        showTable();
    }
    void requestMsg() override { Profile_Bagua::requireOpenRichPanel(); }

    ui::Vec2 home(int place) const {
        constexpr int columns = 4;
        const ui::Vec2 middle = view->Node_table->getPosition();
        const ui::Size size = view->Node_table->getContentSize();
        const ui::Vec2 anchor = view->Node_table->getAnchorPoint();
        const float x = (place % columns + 0.5f) / columns - anchor.x, y = (place < columns ? 0.75f : 0.25f) - anchor.y;
        return {middle.x + x * size.width, middle.y + y * size.height};
    }

    // What the server tells is played one after another.

    void nextStep() {
        isMoving = true;
        const CardTable before = std::exchange(table, waiting.front());
        waiting.pop_front();
        if (std::exchange(wantsNew, false) && table.hidden() == 0) table.status = CardTable::DEALT;
        showTable();
        if (table.status == CardTable::DEALT) return deal(before);
        if (before.isThere() && before.status == CardTable::DEALT) return allTurnBack([this] { shuffle(14); });
        reveal(before);
    }
    void finish() {
        isMoving = false;
        showTable();
        if (!waiting.empty()) nextStep();
    }

    void deal(const CardTable& before) {
        constexpr float toBeSeen = 2;
        const bool isNext = before.isThere() && (before.status != CardTable::DEALT || !before.hasSameCards(table));
        const auto show = [this] { allTurnFront(false, [this] { finish(); }); };
        if (!isNext) return show();
        after(before.isOver() ? toBeSeen : 0, [this, show] { allTurnBack(show); });
    }

    void reveal(const CardTable& before) {
        std::vector<BonusEntry> won;
        for (size_t card = 0; before.isThere() && card < table.bonus.size(); ++card)
            if (table.bonus[card].bonusId && view->Card_[card]->logic->isCardBack()) won.push_back(table.bonus[card]);
        allTurnFront(before.isThere(), [this, won] {
            if (won.size() == 1) inTurn([won] { open(GlobalBonus{won}); });
            if (won.size() > 1) after(0.5f, [won] { inTurn([won] { open(ZP_10Bonus{won}); }); });
            finish();
        });
    }

    // Turns over those cards that lie otherwise, all at the same time.
    void allTurnFront(bool isWon, std::function<void()> then) {
        bool turns = false;
        for (size_t card = 0; card < table.bonus.size(); ++card) {
            auto& cell = *view->Card_[card]->logic;
            if (!table.bonus[card].bonusId || !cell.isCardBack()) continue;
            cell.revertToFront(table.bonus[card], isWon);
            turns = true;
        }
        waitFor(turns, std::move(then));
    }
    void allTurnBack(std::function<void()> then) {
        bool turns = false;
        for (auto* card : view->Card_) {
            if (card->logic->isCardBack()) continue;
            card->logic->revertToBack();
            turns = true;
        }
        waitFor(turns, std::move(then));
    }
    void waitFor(bool turns, std::function<void()> then) {
        constexpr float turn = 0.5f;
        after(turns ? turn : 0, [then = std::move(then)] { then(); });
    }

    // Two cards change places, again and again. Their backs are alike, so in the end each lies where it began.
    void shuffle(int times) {
        constexpr float seconds = 0.14f;
        if (!times) {
            for (int place = 0; place < CardTable::size; ++place) view->Card_[place]->setPosition(home(place));
            return finish();
        }
        auto* one = view->Card_[std::rand() % CardTable::size];
        auto* other = view->Card_[std::rand() % CardTable::size];
        const ui::Vec2 there = other->getPosition();
        other->run(ui::moveTo(seconds, one->getPosition()));
        one->run(ui::moveTo(seconds, there));
        after(seconds + 0.01f, [this, times] { shuffle(times - 1); });
    }

    // Prices and buttons

    static int bought() { return l_profile->character->getDailyDataInfoByType(DailyCounter::RICH_CHOOSE_CARD_GOLD_COUNT).curCount; }
    static int free() { return l_profile->character->getDailyDataInfoByType(DailyCounter::RICH_CHOOSE_CARD_FREE_COUNT).curCount; }
    static Items priceOfOne() {
        if (free() > 0) return {};
        return Items::gold(Profile_Character::getBuyNextCost(DailyCounter::RICH_CHOOSE_CARD_GOLD_COUNT, bought()));
    }
    static Items priceOfAll() {
        const int whole = Profile_Character::getBuyNextCountCost(DailyCounter::RICH_CHOOSE_CARD_GOLD_COUNT, bought(), CardTable::size);
        const int percent = l_profile->common->numberConstantValue(kConstantsNumberType::ALL_CARDS_PERCENT);
        return Items::gold((whole * percent + 99) / 100);
    }

    void showTable() {
        const bool isDealt = table.status == CardTable::DEALT;
        view->Text_about->setString(isDealt ? l_lang->getText("BaguaMainDealt") : l_lang->getText("BaguaMainShuffled"));
        view->haohuaButton_2->setString(isDealt ? l_lang->getText("BaguaMain_haohuaButton_2") : l_lang->getText("BaguaMainLogic3"));
        view->haohuaButton_2->setEnabled(!isMoving && table.isThere() && (isDealt || table.isUntouched()));
        view->xingyunButton_1->setEnabled(!isMoving && !isDealt && !table.isUntouched() && !table.isOver());
        setCost();
    }
    void setCost() {
        view->Node_one->setVisible(table.status == CardTable::SHUFFLED);
        view->Node_all->setVisible(table.isUntouched());
        view->Text_free->setVisible(free() > 0);
        view->Text_free->setString(l_lang->getText("RecruitMainCell1wujiangLogic0", {free()}));
        view->Price_one->setVisible(free() <= 0);
        view->Price_one->update({priceOfOne()});
        view->Price_all->update({priceOfAll()});
    }

    // What the player does

    bool checkEndTime() const {
        constexpr int toPlay = 7;  // seconds that the cards need
        if (!end || end - TimeUtil::getNowTimeStamp() >= toPlay) return true;
        alert("BaguaMainLogic5");
        return false;
    }
    bool canAct() const { return !isMoving && !isResting && checkEndTime(); }
    void turnCard(int card) {
        if (table.status != CardTable::SHUFFLED || !canAct()) return;
        pay(priceOfOne(), GC_RICH_CHOOSE_CARD_INFO, [this, held = ui::Weak<ui::Node>(view), card] {
            if (!held) return;
            isResting = true;
            wantsNew = false;
            after(2, [this] { isResting = false; });
            Profile_Bagua::requireRevert(card);
        });
    }
    void buyAll() {
        pay(priceOfAll(), {GC_RICH_CHOOSE_CARD_INFO, view->haohuaButton_2}, [] { Profile_Bagua::requireBuyAll(); });
    }
    void onHaohuaButton_2Click() override {
        if (!canAct()) return;
        if (table.status == CardTable::SHUFFLED) return buyAll();
        Profile_Bagua::requireShuffle();
        rest(view->haohuaButton_2, GC_RICH_CHOOSE_CARD_INFO);
    }
    void onXingyunButton_1Click() override {
        if (!canAct()) return;
        wantsNew = true;
        Profile_Bagua::requireRefresh();
        rest(view->xingyunButton_1, GC_RICH_CHOOSE_CARD_INFO);
    }
    void onButton_rankClick() override { Profile_Fuguoqiangbing::openActionRank(game); }
    void onButton_6Click() override { open(FShopMainView{}); }
    void onButton_hlepClick() override { help({"BaguaMainLogic4"}); }
};
LOGIC(BaguaMain)
