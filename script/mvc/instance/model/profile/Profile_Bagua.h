#pragma once

#include "base/ReactiveTable.h"
#include "brimvale/enum/kFuGuoQiangBingType.h"
#include "network/boardEvent.h"
#include "profile/Store.h"

struct BaguaState {
    ReactiveTable reactiveTable;
    GCRichChooseCardInfoMessage cards;
    std::vector<BonusEntry> bonuses;
};

// The card flip of the board event: eight cards are shown, shuffled and turned one by one. The server deals them.
class Profile_Bagua : public Store<BaguaState> {
public:
    Profile_Bagua();

    // The server's last records, for screens to follow: `baseInfo` (GC_RICH_BASE_INFO, of any game), `cardInfo`
    // (GC_RICH_CHOOSE_CARD_INFO) and `actStatusInfo` (GC_RICH_ACT_STATUS of this one). At logout another table takes the place of this one,
    // and bindings end.
    using BaguaState::reactiveTable;
    using Callback = ReactiveTable::Callback<ValueChangeEvent>;
    [[nodiscard]] ReactiveTable::Binding bindScoreChange(Callback callback);

    // Cards, whose places count from 1
    const std::vector<BonusEntry>& getCards() const { return cards.bonus; }
    const BonusEntry& getCardBonusById(int position) const;                // an empty one when there is none
    int getServerCardStatus() const { return cards.status; }               // 1: the cards have been shuffled, and some may be turned
    int64_t getBackCardCount() const;                                      // those that lie face down
    const std::vector<BonusEntry>& getBonuses() const { return bonuses; }  // the cards that were turned last, also after the game
    int getBaGuaShopBuyItemCount(int id) const;                            // how many of these goods the player has bought

    // Each is answered with new cards.
    static void requireOpenRichPanel() { send(CG_OPEN_RICH_PANEL{kFuGuoQiangBingType::CARD_FLIP}); }
    static void requireShuffle() { send(CG_CHOOSE_CARD_OPER{1, 0}); }
    static void requireRevert(int position) { send(CG_CHOOSE_CARD_OPER{2, position - 1}); }
    static void requireBuyAll() { send(CG_CHOOSE_CARD_OPER{3, 0}); }
    static void requireRefresh() { send(CG_CHOOSE_CARD_OPER{4, 0}); }
    static void requireShopBuy(int id, int count) { send(CG_BUY_CARD_SHOP_ITEM{id, count}); }

    static bool isShowWarn();  // a card can be turned for nothing
};
