#include <gtest/gtest.h>

#include "base/widget/ScreenLog.h"
#include "engine/scene/Director.h"
#include "engine/text/Text.h"

TEST(ScreenLog, ShowsTheLastThirtyLinesForTenSeconds) {
    ui::director().replaceScene(new ui::Scene);
    ui::director().frame(0);
    screenLog("");
    for (int line = 1; line <= 31; ++line) screenLog(std::to_string(line));
    const auto& shown = ui::director().runningScene()->getChildren();
    ASSERT_EQ(shown.size(), 1);
    EXPECT_TRUE(static_cast<ui::Text&>(*shown[0]).getString().starts_with("\n2\n3\n"));
    ui::director().frame(9);
    EXPECT_EQ(screenLogLines().size(), 30);
    ui::director().frame(2.1f);
    EXPECT_TRUE(screenLogLines().empty());
    ui::director().end();
    screenLog("nobody sees it");
}
