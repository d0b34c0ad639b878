#include "A_buildRewardSet.ui.h"
#include "AllianceCity.tables.h"
#include "Rewards.ui.h"
#include "brimvale/alliancecity/model/BuildingCityExtFunc.h"
#include "profile/Profile_AllianceCityExt.h"

class A_buildRewardSetLogic : public A_buildRewardSetBase {
    void updateView() override {
        const bool isGuest = ownName == "A_buildRewardjoin";
        const int first = isGuest ? 3 : 1;
        l_lang->setString(view->Title, isGuest ? "A_buildRewardSetLogic1" : "A_buildRewardSetLogic0");
        view->Text_simple->setString(Banquets::nameOf(1));
        view->Text_feast->setString(Banquets::nameOf(2));
        view->Row_simple->update({rewards(first)});
        view->Row_feast->update({rewards(first + 1)});
    }
    static Items rewards(int set) {
        Items all;
        for (const int64_t row : BuildingCityExtFunc::getBonusListByDinnerType(set))
            for (const Item& reward : Items(allianceCity_GuildCityCampDinnerTemplateVO.getDinnerBonus(row))) all.push_back(reward);
        return all;
    }
};
LOGIC(A_buildRewardSet)
