/*
 * Shows how long a book still takes to level and lets the player shorten that with stones. The
 * time follows the signal for books and the stones follow the one for the bag, so each part is
 * redrawn alone. The page closes once the book is no longer levelling.
 */
#include "Item.tables.h"
#include "Item.ui.h"
#include "SpiritualUp.ui.h"
#include "base/TagEnum.h"
#include "base/util/TimeUtil.h"
#include "brimvale/global/model/Payment.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_Lingjuege.h"

class SpiritualUpLogic : public SpiritualUpBase {
    // The stones have consecutive ids: slot 0 shows item 97, slot 1 item 98.
    static constexpr int firstStone = 97;

    bool hasBeenShown = false;

    // A book the player does not have gives -1, the same as one that is not levelling.
    int64_t left() const {
        const auto* own = l_profile->lingjuege->getRareBookInfoByTemplateId(arg.book);
        return own ? own->levelUpCountDown() : -1;
    }

    void setView() override {
        on(lingjuege_refresh_listview, [this] { left() == -1 ? close() : showTime(); });
        on(g_signal_bagChanged, [this] { refreshItem(); });
    }
    void updateView() override {
        // The exchange must stand first: it notes the showing and returns the former value, so the
        // first update never closes the page.
        if (std::exchange(hasBeenShown, true) && left() == -1) return close();  // the book was read during a fight
        showTime();
        refreshItem();
    }
    void showTime() {
        // Ends the countdown of an earlier call, which would go on writing to the same text.
        view->Text_need->stopAllActions();
        // The countdown takes an end and not a duration: 60 left at time 1000 gives 1060.
        TimeUtil::countdown(view->Text_need, TimeUtil::getNowTimeStamp() + left());
    }
    void refreshItem() {
        for (int i = 0; i < std::ssize(view->Item_stone); ++i) {
            const int stone = firstStone + i;
            const int64_t count = l_profile->bag->getItemCount(stone);
            view->Item_stone[i]->update(
                {.type = TagEnum::ITEM, .id = stone, .count = count, .tag = count ? "" : "0", .callback = [this, stone] { use(stone); }});
            view->Text_stone[i]->setString(item_ItemTemplateVO.getDesc(stone));
        }
    }

    void use(int stone) {
        if (left() <= 0) return;  // the book is read, the server only has to say so
        payNow({TagEnum::ITEM, stone, 1}, [this, stone] {
            l_profile->lingjuege->useSpeed();
            send(CG_RARE_BOOK_USE_SPEED_STONE{arg.book, stone});
        });
    }
};
LOGIC(SpiritualUp)
