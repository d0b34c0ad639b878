#include "GBhunbag.ui.h"
#include "Globalyesorno.ui.h"
#include "Item.tables.h"
#include "Item.ui.h"
#include "Price.ui.h"
#include "base/TagEnum.h"
#include "brimvale/common/model/Country.h"
#include "brimvale/global/model/ItemInfo.h"
#include "brimvale/global/model/Payment.h"
#include "profile/Profile_GbBook.h"

class GBSoulLogic : public GBSoulBase {
    void updateView() override {
        const int level = Profile_GbBook::getSoulLevel(arg.soul);
        const bool isForHole = arg.hole >= 0;
        view->Item_soul->update({.type = TagEnum::ITEM, .id = arg.soul, .count = arg.count});
        GlobalFunc::showName(view->Text_name, TagEnum::ITEM, arg.soul);
        view->Text_level->setString(l_lang->getText("GBSoulLogic0", {countryName(Profile_GbBook::getCountryId(arg.soul)), level}));
        view->Button_set->setVisible(isForHole);
        view->Button_sell->setVisible(!isForHole);
        const bool canMerge = !isForHole && arg.count > 1 && level < Profile_GbBook::getQualityLevel(arg.soul);
        view->Button_merge->setVisible(canMerge);
        view->Node_price->setVisible(canMerge);
        view->Node_price->update(
            {Items::silver(Profile_GbBook::getMergeCost(arg.soul)), [this](bool isEnough) { view->Button_merge->setEnabled(isEnough); }});
    }
    void onButton_setClick() override {
        l_profile->gbBook->setSoul(arg.soul);
        close(GBhunbag::module);
    }
    void onButton_mergeClick() override {
        Items costs = Items::silver(Profile_GbBook::getMergeCost(arg.soul));
        costs.push_back({.type = TagEnum::ITEM, .id = arg.soul, .count = 2});
        payNow(costs, [this] { l_profile->gbBook->mergeSoulFree(arg.soul, 1); });
    }
    void onButton_sellClick() override {
        const auto text = l_lang->getText("GBSoulLogic1", {arg.count, item_ItemTemplateVO.getName(arg.soul)});
        open(Globalyesorno{.dis = text, .callback = [soul = arg.soul, count = static_cast<int>(arg.count)] {
                               l_profile->gbBook->destoryWarSoul(soul, count);
                           }});
    }
};
LOGIC(GBSoul)
