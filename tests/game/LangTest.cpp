#include <gtest/gtest.h>
#include <unistd.h>

#include <filesystem>

#include "brimvale/language/Lang.h"
#include "engine/platform/Files.h"

TEST(Lang, WhatATranslationLacksIsInEnglish) {
    const std::string folder = testing::TempDir() + "/lang" + std::to_string(getpid());
    Files::write(folder + "/texts/en", "Globalyesorno_Button_yes\tJa\nLoaf of bread\tBrotlaib");
    files().searchPaths.insert(files().searchPaths.begin(), folder);
    const Lang lang;
    files().searchPaths.erase(files().searchPaths.begin());
    std::filesystem::remove_all(folder);
    EXPECT_EQ(lang.getText("Globalyesorno_Button_yes"), "Ja");
    EXPECT_EQ(lang.getText("Globalyesorno_Button_no"), "No");
    EXPECT_EQ(lang.getText("Loaf of bread"), "Brotlaib");
}
