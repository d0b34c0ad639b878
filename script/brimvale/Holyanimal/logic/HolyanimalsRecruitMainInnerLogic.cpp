#include "HolyanimalsRecruitMainInner.ui.h"
#include "Price.ui.h"
#include "brimvale/global/model/Payment.h"
#include "profile/Profile_Character.h"
#include "profile/Profile_Common.h"
#include "profile/Profile_Holyanimal.h"

enum { junior = 1, senior };  // calls, as the server counts them

class HolyanimalsRecruitMainInnerLogic : public HolyanimalsRecruitMainInnerBase {
    void updateView() override {
        view->Call_plain->update({junior});
        view->Call_good->update({senior});
    }
    void onButton_shopClick() override { Profile_Holyanimal::startAnimlaShop(); }
};
LOGIC(HolyanimalsRecruitMainInner)

class BeastCallLogic : public BeastCallBase {
    enum { once, fiveTimes };

    int freeCalls() const {
        const int counter = arg.recruitType == junior ? Profile_Holyanimal::juniorRecruits : Profile_Holyanimal::seniorRecruits;
        return l_profile->character->getDailyDataInfoByType(counter).curCount;
    }
    Items costOf(int count) const {
        const Profile_Common& prices = *l_profile->common;
        if (count == once && freeCalls() > 0) return Items::gold(0);
        if (count == once)
            return Items::gold(arg.recruitType == junior ? prices.getAnimalRecruitNormal1() : prices.getAnimalRecruitHeight1());
        return Items::gold(arg.recruitType == junior ? prices.getAnimalRecruitNormal5() : prices.getAnimalRecruitHeight5());
    }

    void setView() override {
        on(g_signal_Daily_Data_Info, [this] { updateView(); });
        dot(view->Button_1, [this] { return freeCalls() > 0; });
    }
    void updateView() override {
        view->Text_free->setString(l_lang->getText("RecruitMainCell1wujiangLogic0", {freeCalls()}));
        view->Cost_one->update({costOf(once)});
        view->Cost_five->update({costOf(fiveTimes)});
    }

    void call(int count) const {
        pay(costOf(count), GC_BEAST_RECRUIT_RESULT,
            [type = arg.recruitType, count] { l_profile->holyanimal->askAnimalRecruitResult(type, count); });
    }
    void onButton_1Click() override { call(once); }
    void onButton_1_CopyClick() override { call(fiveTimes); }
};
LOGIC(BeastCall)
