#include "brimvale/LimitedShop/model/LTBModel.h"

#include <string>

#include "base/Services.h"
#include "mvc/framework/ModuleControl.h"
#include "mvc/instance/ModuleConfig.h"
#include "profile/Profile.h"
#include "profile/Profile_LimitedShop.h"

namespace LTBModel {

ModuleControl* addCurrencyNodeByType(int currency) {
    const std::string counter = "IcoCapita" + std::to_string(currency);
    if (!findModule(counter)) return nullptr;
    auto* control = ModuleControl::create(counter);
    control->init();
    return control;
}

bool isOnSale(const SaleGood& good) {
    const auto& items = l_profile->limitedShop->getLimitedShopInfo().items;
    return good.index < std::ssize(items) && items[good.index].itemId == good.id && !items[good.index].hasBought;
}

}  // namespace LTBModel
