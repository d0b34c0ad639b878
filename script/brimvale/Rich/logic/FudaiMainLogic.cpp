#include <algorithm>

#include "FudaiMain.ui.h"
#include "Item.ui.h"
#include "MNLM_Shop.ui.h"
#include "Price.ui.h"
#include "Rich.tables.h"
#include "VipMainView.ui.h"
#include "base/util/TimeUtil.h"
#include "brimvale/global/model/Payment.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_Fuguoqiangbing.h"

enum { smallBag = 1, bigBag };

static int opensLeft(int bag) {
    const auto& counters = *l_profile->character;
    return bag == smallBag ? counters.getBagSmallCount() : counters.getBagBigCount();
}

class FudaiMainLogic : public FudaiMainBase {
    GCRichLuckyBagInfoMessage bags;

    void setView() override {
        on(GC_RICH_BASE_INFO, [this](auto& info) {
            if (info.funcType != kFuGuoQiangBingType::LUCKY_BAGS) return;
            view->Text_9->setString(info.currentScore);
            TimeUtil::tickView(view->Text_time, info.bonusTime);
        });
        on(GC_RICH_LUCKY_BAG_INFO, [this](auto& info) {
            bags = info;
            updateView();
        });
    }
    void requestMsg() override { send(CG_OPEN_RICH_PANEL{kFuGuoQiangBingType::LUCKY_BAGS}); }
    void updateView() override {
        view->Bag_small->update({smallBag, bags.smallBagGain, [this] { openBag(smallBag); }});
        view->Bag_big->update({bigBag, bags.bigBagGain, [this] { openBag(bigBag); }});
    }
    void openBag(int bag) {
        constexpr int look = 1;
        send(CG_LUCKY_BAG_OPER{look, bag});
        for (auto* button : {view->Bag_small->Button_open, view->Bag_big->Button_open}) rest(button, GC_RICH_LUCKY_BAG_INFO);
    }

    void onButton_6Click() override {
        constexpr int forPoints = 2;
        open(MNLM_Shop{forPoints, l_profile->fuguoqiangbing->getFuDaiShopList()});
    }
    void onButton_helpClick() override {
        help({"FudaiMainLogic2", "FudaiMainLogic3", "FudaiMainLogic4", "FudaiMainLogic5", "FudaiMainLogic6"});
    }
};
LOGIC(FudaiMain)

class LuckyBagLogic : public LuckyBagBase {
    int cost() const { return static_cast<int>(rich_RichLuckyBagCostTemplateVO.getCostScore(arg.bag)); }

    void setView() override {
        on(g_signal_Daily_Data_Info, [this] { updateView(); });
    }
    void updateView() override {
        view->Text_CiShu->setString(l_lang->getText("ActGMMainCellLogic4", {opensLeft(arg.bag)}));
        view->Text_cost->setString(l_lang->getText("MNLM_ShopItemLogic1", {cost()}));
    }
    void onImage_bagClick() override { open(FuDaiCardView{arg.bag, arg.won}); }
    void onButton_openClick() override {
        if (opensLeft(arg.bag) < 1) return alert("FudaiMainLogic1");
        if (l_profile->fuguoqiangbing->getFuDaiScore() < cost()) return open(FuDaiGoBuy{});
        const auto effect = Profile_Fuguoqiangbing::getBoxEffect();
        const ui::Size size = view->Image_bag->getContentSize();
        view->Image_bag->addChild(effect.node.get(), 1)->setPosition(size.width / 2, size.height / 2);
        if (arg.onOpen) arg.onOpen();
    }
};
LOGIC(LuckyBag)

class FuDaiCardViewLogic : public FuDaiCardViewBase {
    static constexpr int cards = 8;
    Items cost() const { return Items::gold(static_cast<int64_t>(rich_RichLuckyBagCostTemplateVO.getResetCost(arg.page))); }

    void setView() override {
        on(GC_RICH_LUCKY_BAG_INFO, [this](auto& bags) {
            arg.list = arg.page == smallBag ? bags.smallBagGain : bags.bigBagGain;
            updateView();
        });
    }
    void updateView() override {
        for (int card = 0; card < cards; ++card) {
            const int row = (arg.page - 1) * cards + card + 1;
            view->Node_Card[card]->update({row, std::ranges::count(arg.list, row) > 0});
        }
        view->Text_cost->update({cost()});
        view->Button_1->setEnabled(!arg.list.empty() && opensLeft(arg.page) > 0);
    }
    void onButton_1Click() override {
        constexpr int fill = 2;
        pay(cost(), GC_RICH_LUCKY_BAG_INFO, [bag = arg.page] { send(CG_LUCKY_BAG_OPER{fill, bag}); });
    }
};
LOGIC(FuDaiCardView)

class FuDaiCardCellLogic : public FuDaiCardCellBase {
    void updateView() override {
        const auto& prizes = rich_RichLuckyBagItemTemplateVO;
        view->Panel_Item->update({.type = static_cast<int>(prizes.getBonusType(arg.row)),
                                  .id = static_cast<int>(prizes.getBonusId(arg.row)),
                                  .count = static_cast<int64_t>(prizes.getBonusCount(arg.row)),
                                  .isshowname = true});
        view->Image_Get->setVisible(arg.isWon);
    }
};
LOGIC(FuDaiCardCell)

class FuDaiGoBuyLogic : public FuDaiGoBuyBase {
    void onBtn_confirmClick() override {
        open(VipMainView{});
        close("FudaiMain");
        close();
    }
};
LOGIC(FuDaiGoBuy)
