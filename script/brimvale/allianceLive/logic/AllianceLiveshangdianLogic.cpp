#include "AllianceLiveMainView.ui.h"
#include "CShopMainView.ui.h"
#include "brimvale/enum/kShopType.h"
#include "mvc/instance/command/ListLoader.h"
#include "profile/Profile_CommonShop.h"
#include "profile/Profile_Role.h"

// The same goods as in the shop of that number, with what the player can pay with.
class AllianceLiveshangdianLogic : public AllianceLiveshangdianBase {
    static constexpr int shop = kShopType::kGuildActShop;

    void setView() override {
        on({g_signal_REFLASH_CSHOP_WARN, g_signal_Property_change_number}, [this] { refreshView(); });
    }
    void requestMsg() override { l_profile->commonshop->getShopDataByType(shop); }
    void updateView() override { refreshView(); }

    void refreshView() {
        view->xunzhangnum->setString(l_profile->role->getAllianceMedal());
        view->gongxiannum->setString(l_profile->role->getGongHui());
        asynLoadListView(view->dailyquestlist, l_profile->commonshop->getGoods(shop, 1),
                         [](int goodsId) { return create(CShopCell{shop, goodsId}); }, {.columns = 5});
    }
};
LOGIC(AllianceLiveshangdian)
