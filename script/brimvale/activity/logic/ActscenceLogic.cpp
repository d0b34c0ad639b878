/*
 * Shows a bowl that fills with the player's prayers, and the dialog that hands out its heap. The
 * server's news replaces the bowl as a whole, then the page is redrawn from it and from the daily
 * count and cooldown in the profile. One button serves both stages: it prays while the bowl is
 * filling and opens Actreward once it is full. The dialog works on the entry and count it was
 * given when opened.
 */
#include <algorithm>

#include "Actscence.ui.h"
#include "Rewards.ui.h"
#include "base/effect/EffectManager.h"
#include "base/util/TimeUtil.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "profile/Profile_Activity.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_Role.h"

static constexpr int NeedRequestNum = 6;  // prayers that fill the bowl

class ActscenceLogic : public ActscenceBase {
    GCMammonInfoMessage bowl;
    // -1 stands for no prayer waiting, as 0 is a real count: that of an empty bowl.
    int countBefore = -1;  // when the player has prayed and the bowl hasn't grown yet

    void setView() override {
        on(g_signal_UpdateMammonInfo, [this](auto& update) {
            // Stored first, because both calls below read the bowl and not the message.
            bowl = update.mammonInfo;
            updateUI();
            celebrate();
        });
        on({g_signal_Daily_Data_Info, GC_CD_INFO_LIST}, [this] { updateUI(); });  // the count and the rest may come after the bowl
    }
    void requestMsg() override { Profile_Activity::requestMammonInfo(); }
    void updateView() override { updateUI(); }

    bool isFull() const { return bowl.curCount >= NeedRequestNum; }
    static const DailyDataEntry& prayers() { return l_profile->character->getDailyDataInfoByType(DailyCounter::MAMMON_COUNT); }

    void updateUI() {
        // The clamp keeps the picture number between 1 and 7 and the remainder from going
        // negative: a count of 8 becomes 6, which loads jbp-p7-X.png and leaves 0 to go.
        const int count = std::clamp(bowl.curCount, 0, NeedRequestNum);
        const int64_t heap = bowl.bonusHeap.empty() ? 0 : bowl.bonusHeap.front().bonusCount;
        view->Image_4->loadTexture(formatText("image/ui/activity/jbp-p%d-X.png", {count + 1}));
        view->Row_heap->setVisible(heap > 0);
        view->Text_1_Copy_Copy->setString(GlobalFunc::getBigNumberDec(heap));
        view->Text_1_Copy_2_Copy->setString(NeedRequestNum - count);
        view->Text_1_Copy_4_Copy_Copy->setString(prayers().curCount);
        view->Text_1_Copy_4_Copy_0_Copy->setString(prayers().maxCount);
        updateButton();
    }

    void updateButton() {
        // No cooldown entry reads as 0, a time long past, so the button isn't held back.
        const int64_t next = l_profile->role->getCdInfoByType(Profile_Role::MAMMON).value_or(0);
        const bool isOver = prayers().curCount >= prayers().maxCount, isCooling = next > TimeUtil::getNowTimeStamp();
        view->Button_5->setString(l_lang->getText(isFull() ? "ActGMMainCellLogic8" : "Actscence_Button_5"));
        // A full bowl overrides the daily limit and the cooldown, since the tap then opens the
        // reward and uses no prayer.
        view->Button_5->setEnabled(isFull() || (!isOver && !isCooling));
        view->Row_cooldown->setVisible(!isFull() && !isOver && isCooling);
        TimeUtil::countdown(view->Text_1_Copy_4_Copy, next, [this] { updateButton(); });
    }

    void onButton_5Click() override {
        if (isFull()) return onImage_4Click();
        // Taken before the request goes out, so that the answer is compared with the bowl as it
        // was.
        countBefore = bowl.curCount;
        Profile_Activity::cgGainMammon(Profile_Activity::PRAY);
        rest(view->Button_5, GC_MAMMON_INFO);
    }
    void onImage_4Click() override { open(Actreward{bowl.bonusHeap.empty() ? BonusEntry() : bowl.bonusHeap.front(), bowl.curCount}); }

    // A refused prayer has no effect, though other news of the bowl may follow it.
    void celebrate() {
        // A prayer at 3 sets countBefore to 3. News that still says 3 leaves it waiting; news of 4
        // plays the effect once and sets it back to -1, so later growth without a prayer stays
        // quiet.
        if (countBefore < 0 || bowl.curCount <= countBefore) return;
        countBefore = -1;
        view->Image_4->addChild(EffectManager("15").play(1, 8, true).node.get(), 100)->setPosition(100, 160);
    }
};
LOGIC(Actscence)

class ActrewardLogic : public ActrewardBase {
    void updateView() override {
        constexpr int currency = 1, silver = 3;
        const BonusEntry& heap = arg.bonusInfo;
        const bool isFull = arg.nCurCount >= NeedRequestNum;
        // A type or id of 0 falls back to silver, so a heap without them still has something to
        // show.
        view->Panel_2->update({{heap.bonusType ? heap.bonusType : currency, heap.bonusId ? heap.bonusId : silver, heap.bonusCount}});
        view->Button_1->setEnabled(isFull);
        view->Text_2->setVisible(!isFull);
    }
    void onButton_1Click() override {
        Profile_Activity::cgGainMammon(Profile_Activity::TAKE_HEAP);
        close();
    }
};
LOGIC(Actreward)
