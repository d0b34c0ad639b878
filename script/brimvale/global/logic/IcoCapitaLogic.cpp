#include <cstdlib>

#include "Currency.tables.h"
#include "GlobalDetailBg.ui.h"
#include "IcoCapita.ui.h"
#include "base/TagEnum.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "brimvale/global/model/ItemInfo.h"
#include "brimvale/global/model/Items.h"
#include "engine/platform/Log.h"
#include "profile/ItemCount.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_Role.h"

class IcoCapita1Logic : public IcoCapita1Base {
    Item money;  // without a number: battle power
    int64_t shown = -1;

    // The chips of the card table lie in the bag.
    static Item moneyOf(int number) {
        constexpr int firstChip = 2801, firstItem = 307;
        if (number < firstChip) return {.type = TagEnum::CURRENCY, .id = number};
        return {.type = TagEnum::ITEM, .id = number - firstChip + firstItem};
    }

    void setView() override {
        money = moneyOf(std::atoi(ownName.c_str() + std::string_view("IcoCapita").size()));
        view->Img_icon->loadTexture(money.id ? GlobalFunc::getItemInfo(money.type, money.id).icon : "image/ui/common/battle.png");
        on({g_signal_Property_change_number, g_signal_ZhanliUpdate}, [this] { updateView(); });
        if (money.type == TagEnum::ITEM) on(g_signal_bagChanged, [this] { updateView(); });
    }

    void updateView() override {
        const int64_t amount = money.id ? ShopFunc::getItemCount(money.id, money.type) : l_profile->role->getBattlePower();
        if (std::exchange(shown, amount) == amount) return;
        const auto [value, dis, tag] = GlobalFunc::getBigBumValue(amount);
        const double most = money.type == TagEnum::CURRENCY ? currency_CurrencyTemplateVO.getMax(money.id) : 0;
        view->Text_num->setString(formatText(most > 0 ? "%s%s/%s" : "%s%s", {value, dis, most}));
    }

    void onImg_plateClick() override {
        if (money.id) open(GlobalDetailBg{create(ItemPanel{money.id, money.type})});
    }
};
LOGIC(IcoCapita1)
