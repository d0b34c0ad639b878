#include "GlobalDetailBg.ui.h"
#include "Price.ui.h"
#include "Recruit.tables.h"
#include "RecruitMainView.ui.h"
#include "Rewards.ui.h"
#include "base/TagEnum.h"
#include "base/theme/Styles.h"
#include "brimvale/global/model/ItemInfo.h"
#include "brimvale/global/model/Payment.h"
#include "engine/platform/Log.h"
#include "mvc/instance/command/Turns.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_Recruit.h"

enum { inn = 1, royalTable, tenAtOnce };  // ways to recruit, as the server counts them

class RecruitMainViewLogic : public RecruitMainViewBase {
    void setView() override {
        on(GC_RECRUIT_RESULT, [](auto& result) { inTurn([heroes = result.heroList] { open(RecruitMainViewInner{heroes}); }); });
    }
    void requestMsg() override { send(CG_RECRUIT_INFO{}); }
    void updateView() override {
        view->Table_inn->update({inn});
        view->Table_royal->update({royalTable});
    }
    void onButton_helpClick() override { help({"RecruitMainViewLogic0", "RecruitMainViewLogic1", "RecruitMainViewLogic2"}); }
};
LOGIC(RecruitMainView)

// A letter, as long as there are enough.
static Items costOf(int way) {
    const auto& costs = recruit_RecruitCostTemplateVO;
    if (Profile_Recruit::hasLetters(way)) return {TagEnum::ITEM, costs.getCostItemId(way), costs.getCostItemCount(way)};
    return {TagEnum::CURRENCY, costs.getCurrencyTpye(way), costs.getCurrencyValue(way)};
}

static int freeRounds(int way) { return way == inn ? l_profile->character->getRecruitFreeCnt().curCount : 0; }
static bool isPaidFor(int way) { return freeRounds(way) > 0 || Profile_Recruit::hasLetters(way); }

// What the golden button offers: no silver or gold is spent as long as it can be done without. 0: the player can't pay for ten heroes.
static int nextWay() {
    for (const int way : {inn, tenAtOnce, royalTable})
        if (isPaidFor(way)) return way;
    return hasAll(costOf(tenAtOnce)) ? tenAtOnce : 0;
}

class RecruitTableLogic : public RecruitTableBase {
    void setView() override {
        on({g_signal_Daily_Data_Info, g_signal_RESET_RECRUIT_TIME, g_signal_bagChanged}, [this] { showCosts(); });
        dot(view->Button_one, [this] { return isPaidFor(arg.way); });
    }
    void updateView() override {
        Items heroes;
        for (const int64_t row : recruit_RecruitPreviewTemplateVO.keysWith("recruitType", arg.way))
            heroes.push_back({.type = TagEnum::HERO, .id = static_cast<int>(recruit_RecruitPreviewTemplateVO.getHeroId(row))});
        view->Node_heroes->update({heroes});
        if (view->Image_famous && !heroes.empty())
            view->Image_famous->loadTexture(formatText("image/hero/halfbody/%d.png", {heroes.begin()->id}));
        showCosts();
    }
    void showCosts() {
        const int round = static_cast<int>(recruit_RecruitCostTemplateVO.getCycleCount(royalTable));
        const int others = round - 1 - l_profile->recruit->getRecruitMsg(royalTable).cycleCount;
        view->Text_free->setString(arg.way == inn ? l_lang->getText("RecruitMainCell1wujiangLogic0", {freeRounds(arg.way)})
                                   : others > 0   ? l_lang->getText("RecruitTableLogic0", {others})
                                                  : l_lang->getText("RecruitTableLogic1"));
        view->Cost_one->update({costOfOne()});
        offer(*view->Button_one, nextWay() == arg.way);
        if (!view->Cost_ten) return;
        view->Cost_ten->update({costOf(tenAtOnce)});
        offer(*view->Button_ten, nextWay() == tenAtOnce);
    }

    static void offer(ui::Button& button, bool isGolden) {
        const ui::Size size = button.getContentSize();
        dress(button, isGolden ? "golden" : "plain");
        button.setContentSize(size);
    }

    Items costOfOne() const { return freeRounds(arg.way) > 0 ? Items::silver(0) : costOf(arg.way); }

    void onButton_oneClick() override {
        pay(costOfOne(), GC_RECRUIT_RESULT, [way = arg.way] { send(CG_RECRUIT_TYPE{way}); });
    }
    void onButton_tenClick() override {
        pay(costOf(tenAtOnce), GC_RECRUIT_RESULT, [] { send(CG_RECRUIT_TYPE{tenAtOnce}); });
    }
};
LOGIC(RecruitTable)

class RecruitMainViewInnerLogic : public RecruitMainViewInnerBase {
    void updateView() override {
        const int count = static_cast<int>(arg.heroes.size());
        const float size = count == 1 ? 1.7f : count < 4 ? 1.35f : count < 6 ? 1 : 0.88f;
        for (int place = 0; place < view->Hero_.size(); ++place) {
            view->Hero_[place]->setVisible(place < count);
            view->Hero_[place]->setScale(size);
            if (place < count) view->Hero_[place]->update({arg.heroes[place]});
        }
    }
    void onButton_okClick() override { close(); }
};
LOGIC(RecruitMainViewInner)

class SignedHeroLogic : public SignedHeroBase {
    void updateView() override {
        const auto hero = GlobalFunc::getItemInfo(TagEnum::HERO, arg.hero);
        view->Img_ground->loadTexture(formatText("image/ui/common/item_frame%d.png", {hero.qulity}));
        view->Img_frame->loadTexture(formatText("image/ui/common/quality%d.png", {hero.qulity}));
        view->Img_body->loadTexture(formatText("image/hero/halfbody/%d.png", {arg.hero}));
        view->Text_name->setString(hero.itemname);
    }
    void onImg_groundClick() override { open(GlobalDetailBg{create(ItemPanel{arg.hero, TagEnum::HERO})}); }
};
LOGIC(SignedHero)
