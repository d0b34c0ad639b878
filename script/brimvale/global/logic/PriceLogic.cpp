#include "Price.ui.h"
#include "base/theme/Palette.h"
#include "brimvale/global/model/GlobalFunc.h"
#include "brimvale/global/model/ItemInfo.h"
#include "profile/ItemCount.h"
#include "profile/Profile_AllianceCityExt.h"
#include "profile/Profile_Bag.h"
#include "profile/Profile_Role.h"

class PriceLogic : public PriceBase {
    void setView() override {
        for (auto* row : view->Row_cost) row->setVisible(false);  // a dialog can be tapped before it is filled
        on({g_signal_bagChanged, g_signal_Property_change_number, g_signal_Update_Building_Value}, [this] { updateView(); });
    }

    void updateView() override {
        for (int place = 0; place < view->Row_cost.size(); ++place) {
            view->Row_cost[place]->setVisible(place < std::ssize(arg.costs));
            if (place < std::ssize(arg.costs)) show(arg.costs[place], view->Img_cost[place], view->Text_cost[place]);
        }
        view->setContentSize(view->Row_costs->getContentSize());
        if (arg.onChange) arg.onChange(hasAll(arg.costs));
    }
    static void show(const Item& cost, ui::ImageView* icon, ui::Text* text) {
        const int64_t own = ShopFunc::getItemCount(cost.id, cost.type);
        const std::string need = GlobalFunc::getBigNumberDec(cost.count);
        icon->loadTexture(GlobalFunc::getItemInfo(cost.type, cost.id).icon);
        text->setString(cost.type == TagEnum::CURRENCY ? need : l_lang->getText("PriceLogic0", {GlobalFunc::getBigNumberDec(own), need}));
        text->setTextColor(own < cost.count ? palette::red : palette::white);
    }

    void onRow_cost1Click() override { tellWhereToGet(arg.costs[0]); }
    void onRow_cost2Click() override { tellWhereToGet(arg.costs[1]); }
    void onRow_cost3Click() override { tellWhereToGet(arg.costs[2]); }
    void onRow_cost4Click() override { tellWhereToGet(arg.costs[3]); }
};
LOGIC(Price)
