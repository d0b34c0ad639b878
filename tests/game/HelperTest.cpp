#include "GameTest.h"
#include "base/Services.h"
#include "profile/Profile.h"
#include "profile/Profile_Helper.h"

struct HelperTest : GameTest {
    Profile_Helper& helper = *l_profile->helper;
};

TEST_F(HelperTest, SettingsAreChangedOneByOne) {
    helper.resetCache({{.templateId = 1, .params = "5,10,15"}, {.templateId = 2, .params = ",,7,"}});
    EXPECT_EQ(helper.getParamByTidAndParamIndex(1, 2), "10");
    for (const size_t none : {0, 4}) EXPECT_EQ(helper.getParamByTidAndParamIndex(1, none), "");
    helper.setParamByTidAndParamIndex(1, 2, "20");
    helper.setParamByTidAndParamIndex(1, 4, "1");
    EXPECT_EQ(helper.getStrAllParamByTid(1), "5,20,15,1");
    EXPECT_EQ(helper.getStrAllParamByTid(2), ",,7,");
    EXPECT_EQ(helper.getStrAllParamByTid(3), "");
}
