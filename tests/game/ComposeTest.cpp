#include "GameTest.h"
#include "GlobalCount.ui.h"
#include "GlobalHeCheng.ui.h"
#include "brimvale/homemain/model/LoadingView.h"
#include "network/hero.h"
#include "network/item.h"

// Heroes are made by the fragment's number, equipment by its place in the bag.
TEST_F(GameTest, SeveralThingsAreMadeAtOnce) {
    auto* heroes = open(GlobalHeCheng{.id = 61001, .type = 2, .max = 7.6});
    tap(heroes->Node_count->Button_add10);
    tap(heroes->Button_yes);
    EXPECT_TRUE(sent(CG_BATCH_COMPOSITION_HERO{61001, 7}));
    l_loadingView->removeLoading();  // the server has answered

    tap(open(GlobalHeCheng{.id = 40412, .type = 2, .max = 3, .indexInBag = 5})->Button_yes);
    EXPECT_TRUE(sent(CG_BATCH_EQUIP_COMPOSITION{5, 1}));
    EXPECT_FALSE(open(GlobalHeCheng{.id = 40412, .type = 2, .max = 0.5})->Button_yes->isEnabled());
}
