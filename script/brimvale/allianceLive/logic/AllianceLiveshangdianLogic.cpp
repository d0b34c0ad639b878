#include "AllianceLiveMainView.ui.h"
#include "CShopMainView.ui.h"
#include "brimvale/allianceLive/model/AllianceLiveModel.h"
#include "brimvale/enum/kShopType.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_CommonShop.h"
#include "profile/Profile_Role.h"

// The same goods as in the shop of that number, with what the player can pay with.
class AllianceLiveshangdianLogic : public AllianceLiveshangdianBase {
    static constexpr int shop = kShopType::kGuildActShop;

    void setView() override {
        on({GC_BATTLE_SHOP_INFO, GC_BATTLE_SHOP_UPDATE, g_signal_Property_change_number}, [this] { refreshView(); });
    }
    void requestMsg() override { Profile_CommonShop::requestShopData(shop); }
    void updateView() override { refreshView(); }

    void refreshView() {
        view->xunzhangnum->setString(l_profile->role->getAllianceMedal());
        view->gongxiannum->setString(l_profile->role->getGongHui());
        const auto* goods = l_profile->commonshop->getShopDataByShopType(shop, AllianceLiveModel::goodsSortFun);
        if (!goods) return;
        asynLoadListView(view->dailyquestlist, goods->buyInfoList,
                         [](auto& entry) {
                             return create(CShopCell{shop, entry.goodsId});
                         },
                         {.columns = 5});
    }
};
LOGIC(AllianceLiveshangdian)
