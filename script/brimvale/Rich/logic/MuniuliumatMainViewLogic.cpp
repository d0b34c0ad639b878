#include <algorithm>
#include <deque>

#include "FairHead.ui.h"
#include "Fgjiangli.ui.h"
#include "MNLM_Block.ui.h"
#include "MNLM_Round.ui.h"
#include "MNLM_Shop.ui.h"
#include "MuniuliumatMainView.ui.h"
#include "Price.ui.h"
#include "TownStreet.ui.h"
#include "base/TagEnum.h"
#include "base/theme/town/FeatureHouse.h"
#include "brimvale/Rich/model/BoardGame.h"
#include "brimvale/Rich/model/DiceBoard.h"
#include "brimvale/global/model/Payment.h"
#include "engine/platform/Log.h"
#include "mvc/instance/command/Turns.h"
#include "profile/Profile_Fuguoqiangbing.h"
#include "profile/Profile_Role.h"

class MuniuliumatMainViewLogic : public MuniuliumatMainViewBase {
    static constexpr int game = kFuGuoQiangBingType::DICE_BOARD;
    enum Throw { ONE = 1, TEN, CHOSEN };

    DiceBoard* board = nullptr;
    TownSite::Control* shop = nullptr;
    GCRichTravelInfoMessage info;
    bool isAsked = false;                           // the next info says where the piece stands
    bool hasMoved = false;                          // an info has told a new place, to which the piece will come
    std::deque<GCRichTravelResultMessage> results;  // the first of them is being shown

    void setView() override {
        board = view->Node_1->addChild(new DiceBoard(l_profile->role->getIcon(), [](int block) { open(MNLM_Block{block}); }));
        shop = board->addChild(create(TownSite{}), DiceBoard::places / 2);
        shop->setPosition(-shop->getContentSize().width / 2, -72);
        showShop();
        view->Text_LunNum->setString(0);
        view->Head->update({game});
        on(GC_RICH_TRAVEL_INFO, [this](auto& travel) { updateOpenInfor(travel); });
        on(GC_RICH_TRAVEL_RESULT, [this](auto& result) { randomResult(result); });
        on(GC_BUY_RICH_TRAVEL_SHOP_RESULT, [this](auto& bought) {
            for (auto& goods : info.shopItems)
                if (goods.itemId == bought.itemId) goods.buyCount += bought.count;
        });
        on(g_signal_Daily_Data_Info, [this] { setShowInfor(); });
        on(g_signal_MNLM_SEND_LUCK, [](int face) { send(CG_START_RICH_TRAVEL{CHOSEN, face}); });
        dot(view->Button_reward, [] { return l_profile->fuguoqiangbing->isMNLMNeedRound(); });
    }
    void requestMsg() override {
        isAsked = true;
        send(CG_OPEN_RICH_PANEL{game});
    }

    // The board lies in the middle of what the sheet leaves free, as large as it can be.
    void updateView() override {
        constexpr float bar = 72, sheet = 290;
        const ui::Size screen = view->getContentSize();
        const ui::Size room{screen.width - sheet, screen.height - bar};
        board->setScale(std::min(room.width / DiceBoard::room.width, room.height / DiceBoard::room.height));
        board->setPosition(room.width / 2, room.height / 2 - 20);
    }

    void updateOpenInfor(const GCRichTravelInfoMessage& travel) {
        hasMoved = hasMoved || (travel.pos != info.pos && travel.pos != board->getPlace());
        info = travel;
        view->Text_LunNum->setString(info.round);
        if (std::exchange(isAsked, false) && results.empty()) stand();
        if (results.empty()) openButtom();
        setShowInfor();
    }

    // What a throw costs

    static int freeCount() { return l_profile->character->getMuniuLiumaFreeCount(); }
    static int valueCount() { return l_profile->character->getMuniuliumaValueCostCount(); }
    static Items priceOfOne() { return freeCount() > 0 ? Items{} : goldOrNothing(BoardGame::priceOfNext(valueCount())); }
    static Items priceOfTen() { return goldOrNothing(BoardGame::priceOfTen(freeCount(), valueCount())); }
    static Items goldOrNothing(int price) { return price > 0 ? Items::gold(price) : Items{}; }

    void setShowInfor() {
        if (!board->hasPiece()) return;
        view->Button_1ci->setVisible(true);
        view->Button_10ci->setVisible(true);
        view->Text_FreeNum->setVisible(freeCount() > 0);
        view->Text_FreeNum->setString(l_lang->getText("MuniuliumatMainViewLogic8", {freeCount()}));
        view->Text_NeedNum_1->setVisible(freeCount() <= 0);
        view->Text_NeedNum_1->update({priceOfOne()});
        view->Text_NeedNum->setVisible(true);
        view->Text_NeedNum->update({priceOfTen()});
    }

    // Until the server has answered, and then until all has been shown, nothing else is thrown.
    void start(Throw kind, const Items& price) {
        pay(price, {GC_RICH_TRAVEL_RESULT, {view->Button_1ci, view->Button_10ci}}, [kind] { send(CG_START_RICH_TRAVEL{kind, 1}); });
    }
    void onButton_1ciClick() override { start(ONE, priceOfOne()); }
    void onButton_10ciClick() override { start(TEN, priceOfTen()); }

    void closeButtom() {
        view->Button_1ci->setEnabled(false);
        view->Button_10ci->setEnabled(false);
        showShop();
    }
    void openButtom() {
        view->Button_1ci->setEnabled(true);
        view->Button_10ci->setEnabled(true);
        showLuck();
        showShop();
    }
    void showLuck() {
        view->Button_10->setVisible(info.diceCount > 0);
        view->Button_10->setString(l_lang->getText("MuniuliumatMainViewLogic2", {info.diceCount}));
    }
    // It is lit while it has something to sell and nobody walks.
    void showShop() {
        const town::FeatureHouse house{5, town::District::events, results.empty() && !info.shopItems.empty()};
        shop->update({.id = "Button_Shop",
                      .name = l_lang->getText("MuniuliumatMainViewLogic7"),
                      .isLit = house.isLit,
                      .picture = house.picture(),
                      .box = house.box(),
                      .scale = 0.72f,
                      .sign = "image/ui/icon/shop.png",
                      .signUp = -house.sign().y,
                      .enter = [this, isLit = house.isLit] {
                          if (isLit) open(MNLM_Shop{1, info.shopItems});
                      }});
    }

    // What the server has thrown is shown from the dice to what lies on the block. A throw that comes meanwhile waits.

    void randomResult(const GCRichTravelResultMessage& result) {
        results.push_back(result);
        if (results.size() == 1) play();
    }

    void play() {
        constexpr float rolling = 2.2f, rollingTen = 13.2f;
        closeButtom();
        const bool isTen = results.front().travelType == TEN;
        std::vector<int> faces = results.front().moves;
        if (!isTen && !faces.empty()) faces.resize(1);
        view->Node_dice->logic->roll(faces);
        if (isTen) return after(rollingTen, [this] { land(); });
        after(rolling, [this] { walk(0); });
    }

    // The second move is an extra one, forward or back.
    void walk(size_t move) {
        const auto& moves = results.front().moves;
        const int steps = move < std::min<size_t>(moves.size(), 2) ? moves[move] : 0;
        if (steps == 0) return land();
        if (move > 0) alert(l_lang->getText("MuniuliumatMainViewLogic1", {formatText("%+d", {steps})}));
        board->walk(steps, [this, move] { walk(move + 1); });
    }

    void stand() {
        hasMoved = false;
        board->stand(info.pos);
    }

    void land() {
        const auto result = results.front();
        results.pop_front();
        const bool isTen = result.travelType == TEN;
        if (hasMoved || isTen)
            stand();
        else
            board->stand(board->getPlace());
        const bool hasMet = !isTen && !result.events.empty() && !result.bonuses.empty();
        if (hasMet)
            inTurn([event = result.events[0], bonus = result.bonuses[0]] { open(MNLM_Event{event, bonus}); });
        else
            showBouns(result.bonuses);
        if (results.empty())
            openButtom();
        else
            play();
    }

    static void showBouns(const std::vector<BonusEntry>& bonuses) {
        const bool isAnyToSee =
            std::ranges::any_of(bonuses, [](const BonusEntry& bonus) { return bonus.bonusType != TagEnum::SPECIAL_PRIZE; });
        if (isAnyToSee) inTurn([bonuses] { open(Fgjiangli{bonuses}); });
    }

    void onImage_helpClick() override {
        help({"MuniuliumatMainViewLogic3", "MuniuliumatMainViewLogic4", "MuniuliumatMainViewLogic5", "MuniuliumatMainViewLogic6"});
    }
    void onButton_rankClick() override { Profile_Fuguoqiangbing::openActionRank(game); }
    void onButton_rewardClick() override { open(MNLM_Round{info.round, l_profile->fuguoqiangbing->getMNLMRoundBonus()}); }
    void onButton_10Click() override { open("MNLM_dice"); }
};
LOGIC(MuniuliumatMainView)
