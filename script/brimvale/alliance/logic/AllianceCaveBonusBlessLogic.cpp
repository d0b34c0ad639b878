#include "AllianceCave.tables.h"
#include "AllianceCaveBonus.ui.h"
#include "GL_StarBox.ui.h"
#include "Price.ui.h"
#include "Rewards.ui.h"
#include "brimvale/global/model/Payment.h"
#include "profile/EndOfLogin.h"
#include "profile/Profile_AllianceCave.h"
#include "profile/Profile_Common.h"
#include "profile/Profile_Gong.h"

class AllianceCaveBonusBlessLogic : public AllianceCaveBonusBlessBase {
    static constexpr const auto& boxes = allianceCave_GuildCavePrayProcessTemplateVO;
    Profile_AllianceCave& cave = *l_profile->allianceCave;

    void setView() override {
        on({GC_GUILD_CAVE_VIEW_PRAY, GC_GUILD_CAVE_SELF_INFO, GC_GUILD_CAVE_STATUS}, [this] { initUi(); });
    }

    int prayTimes() const { return cave.getPrayers(arg.day) ? cave.getPrayers(arg.day)->prayTimes : 0; }
    int leftTime() const { return std::max(0, l_profile->common->getMaxPrayTimes() - prayTimes()); }
    Items cost() const { return prayTimes() ? Items::gold(Profile_Gong::getLmdxQiFuCountByNum(prayTimes())) : Items(); }

    void updateView() override {
        view->Title->setString(l_lang->getText("AllianceCaveBonusBlessLogic0", {arg.day}));
        cave.openPrayers(arg.day);
        initUi();
    }
    void initUi() {
        view->Node_pray->setVisible(cave.getPrayers(arg.day));
        view->Button_Buy->setEnabled(cave.getStatus().status != 0);
        view->Text_cishu->setVisible(prayTimes() == 0);
        view->Node_price->setVisible(prayTimes() > 0);
        view->Node_price->update({cost()});
        view->Text_Num->setString(leftTime());
        view->Text_Num_Copy->setString(cave.getPrayProcess(arg.day));
        showBoxes();
    }

    void showBoxes() {
        RewardBar bar{.have = cave.getPrayProcess(arg.day)};
        for (int box = 1; box <= 3; ++box) {
            const int row = arg.day * 100 + box;
            bar.boxes.push_back({static_cast<int64_t>(boxes.getProcess(row)), cave.isPrayerBoxTaken(arg.day, box),
                                 [this, box, row](BoxState state) { look(box, row, state); }});
        }
        view->Bar_boxes->update(bar);
    }
    void look(int box, int row, BoxState state) {
        open(GL_StarBox{boxes.getBonuse(row), state, [day = arg.day, box] { send(CG_GUILD_CAVE_PRAY_BONUS{day, box - 1}); }});
    }

    void onButton_BuyClick() override {
        if (leftTime() == 0) return alert("AllianceCaveBonusBlessLogic2");
        pay(cost(), {GC_GUILD_CAVE_VIEW_PRAY, view->Button_Buy}, [day = arg.day] { send(CG_GUILD_CAVE_PRAY{day, 1}); });
    }
    void onButton_helpClick() override { open(AllianceCaveBlessGetBonus{arg.day}); }
};
LOGIC(AllianceCaveBonusBless)

class AllianceCaveBlessGetBonusLogic : public AllianceCaveBlessGetBonusBase {
    void updateView() override {
        Items things;
        for (const int64_t row : allianceCave_GuildCavePrayTemplateVO.keysWith("day", arg.day))
            for (const Item& thing : Items(allianceCave_GuildCavePrayTemplateVO.getBonuse(row))) things.push_back(thing);
        view->ListView_3->update({things});
    }
    void onBtn_closeClick() override { close(); }
};
LOGIC(AllianceCaveBlessGetBonus)
