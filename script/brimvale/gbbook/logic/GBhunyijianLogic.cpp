#include "GBhunyijian.ui.h"
#include "Price.ui.h"
#include "Rewards.ui.h"
#include "profile/Profile_GbBook.h"

class GBhunyijianLogic : public GBhunyijianBase {
    static Items costs() { return Items::silver(l_profile->gbBook->getPreviewCost()); }

    void updateView() override {
        view->Row_souls->update({l_profile->gbBook->getPreviewItems()});
        view->Node_price->update({costs()});
    }
    void onButton_yesClick() override {
        pay(costs(), [] { l_profile->gbBook->mergeSoulOneKey(); });
        close();
    }
};
LOGIC(GBhunyijian)
