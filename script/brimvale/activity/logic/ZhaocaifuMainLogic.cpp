/*
 * Lets the player draw silver for gold a limited number of times, with reward boxes along a bar
 * that counts the draws made. Counts, total and boxes all live in the profile, so server news
 * simply leads to a full redraw. The log is fetched on request: its answer opens ZhaocaifuLook,
 * which makes one cell for each line.
 */
#include "Activity.tables.h"
#include "CounsellorListNone.ui.h"
#include "GL_StarBox.ui.h"
#include "Price.ui.h"
#include "Rewards.ui.h"
#include "ZhaocaifuMain.ui.h"
#include "base/TagEnum.h"
#include "brimvale/common/model/LangUtil.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "brimvale/global/model/Payment.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_Activity.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_Role.h"

class ZhaocaifuMainLogic : public ZhaocaifuMainBase {
    static const DailyDataEntry& draws() { return l_profile->character->getDailyDataInfoByType(DailyCounter::LUCKY_CHARM_COUNT); }
    // For draws, curCount is what is left: 7 of 10 means 3 made, so price() looks up the fourth.
    static int drawsMade() { return draws().maxCount - draws().curCount; }
    static int price() { return activity_LuckyCharmActivityCostTemplateVO.getGold(drawsMade() + 1); }  // of the next one

    void setView() override {
        on({GC_LUCKY_CHARM_INFO, g_signal_Daily_Data_Info}, [this] { updateView(); });
        on(GC_LUCKY_CHARM_DETAIL, [](auto& log) { open(ZhaocaifuLook{log}); });
    }

    void updateView() override {
        const Profile_Activity& activities = *l_profile->activity;
        view->Text_LeiJi->setString(GlobalFunc::getBigNumberDec(activities.getLuckyCharmInfo().totalSilver));
        view->Text_CiShu->setString(draws().curCount);
        view->Text_GetNum->setString(GlobalFunc::getBigNumberDec(silverOfADraw()));
        view->Row_price->setVisible(price() > 0);
        view->Node_price->update({Items::gold(price())});
        // A price of 0 is called free just while a draw is left; after the last one, neither the
        // price nor this text shows.
        view->Text_Free->setVisible(price() == 0 && draws().curCount != 0);

        RewardBar bar{.have = drawsMade()};
        // The box id is at once the number of draws it needs, the id claimed from the server and
        // the key of its bonus in the cost table.
        for (const auto& box : activities.getLuckyCharmBoxes())
            bar.boxes.push_back({.need = box.id, .isTaken = box.gainState == LuckyCharm::Box::TAKEN, .tap = [id = box.id](BoxState state) {
                                     giftBoxClick(id, state);
                                 }});
        view->Node_bar->setVisible(!bar.boxes.empty());
        view->Node_bar->update(bar);
    }

    static int64_t silverOfADraw() {
        // Both ends of a bracket belong to it, and the first that fits wins. A level outside all
        // of them gives 0.
        const auto& brackets = activity_LuckyCharmActivityTemplateVO;
        const int level = l_profile->role->getLevel();
        for (const int64_t row : brackets.getKeyList())
            if (brackets.getMinLevel(row) <= level && level <= brackets.getMaxLevel(row)) return brackets.getBonusBonusCount0(row);
        return 0;
    }

    static void giftBoxClick(int id, BoxState state) {
        // A ready box is claimed at once; in any other state the tap just shows what is inside,
        // along with that state.
        if (state == BoxState::ready) return send(CG_RECEIVE_LUCKY_CHARM_BOX{id});
        open(QuestBonus{activity_LuckyCharmActivityCostTemplateVO.getBonus(id), state});
    }

    void onButton_ZCClick() override {
        // The price is read at the tap, so it is that of the draw about to be made. The request is
        // handed to pay() instead of being sent beside it.
        pay(Items::gold(price()), GC_LUCKY_CHARM_INFO, [] { send(CG_LUCKY_CHARM{}); });
    }
    void onButton_lookClick() override { send(CG_LUCKY_CHARM_DETAIL{}); }
    void onButton_helpClick() override {
        help({"ZhaocaifuMainLogic0", "ZhaocaifuMainLogic1", "ZhaocaifuMainLogic2", "ZhaocaifuMainLogic3", "ZhaocaifuMainLogic4"});
    }
};
LOGIC(ZhaocaifuMain)

class ZhaocaifuLookLogic : public ZhaocaifuLookBase {
    void updateView() override {
        view->Node_none->setVisible(arg.log.content.empty());
        // extraInfo is captured by value, as cells may still be made after updateView has
        // returned.
        asynLoadListView(view->ListView_1, arg.log.content, [extraInfo = arg.log.extraInfo](const LangBuilder& line) {
            return create(ZhaocaifuLookCell{LangUtil::resolveSingleLangBuilder(line, extraInfo)});
        });
    }
};
LOGIC(ZhaocaifuLook)

class ZhaocaifuLookCellLogic : public ZhaocaifuLookCellBase {
    void updateView() override {
        constexpr float gap = 10;
        view->Text_1->setString(arg.text);
        // Measured after the text is set, because the height depends on it. A text 40 high makes
        // the cell 50 high and sits at 25; the width stays as designed.
        const ui::Size size = view->Text_1->getContentSize();
        view->setContentSize({view->getContentSize().width, size.height + gap});
        view->Text_1->setPositionY(view->getContentSize().height / 2);
    }
};
LOGIC(ZhaocaifuLookCell)
