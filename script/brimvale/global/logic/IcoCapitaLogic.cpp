#include <cstdlib>

#include "Currency.tables.h"
#include "GlobalDetailBg.ui.h"
#include "IcoCapita.ui.h"
#include "base/TagEnum.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "engine/platform/Log.h"
#include "profile/Profile_Role.h"

class IcoCapita1Logic : public IcoCapita1Base {
    int currency = 0;  // 0: battle power
    int64_t shown = -1;

    void setView() override {
        currency = std::atoi(ownName.c_str() + std::string_view("IcoCapita").size());
        view->Img_icon->loadTexture(currency ? formatText("image/costitem/capital_%d.png", {currency}) : "image/ui/common/battle.png");
        on({g_signal_Property_change_number, g_signal_ZhanliUpdate}, [this] { updateView(); });
    }

    void updateView() override {
        const auto& role = *l_profile->role;
        const int64_t amount = currency ? role.getConsumeNumById(currency) : role.getBattlePower();
        if (std::exchange(shown, amount) == amount) return;
        const auto [value, dis, tag] = GlobalFunc::getBigBumValue(amount);
        const double most = currency_CurrencyTemplateVO.getMax(currency);
        view->Text_num->setString(formatText(most > 0 ? "%s%s/%s" : "%s%s", {value, dis, most}));
    }

    void onImg_plateClick() override {
        if (currency) open(GlobalDetailBg{create(ItemPanel{currency, TagEnum::CURRENCY})});
    }
};
LOGIC(IcoCapita1)
