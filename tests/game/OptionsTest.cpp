#include <gtest/gtest.h>

#include "Options.h"

TEST(Options, AreReadIntoOneStruct) {
    Options o;
    EXPECT_EQ(
        readOptions({"--open", "AnnounceMain,Login", "--size", "1136x640", "--server", "[::1]:8080", "--account", "Ann", "--agree"}, o),
        "");
    EXPECT_EQ(o.open, (std::vector<std::string>{"AnnounceMain", "Login"}));
    EXPECT_EQ(o.width, 1136);
    EXPECT_EQ(o.height, 640);
    EXPECT_EQ(o.host, "::1");
    EXPECT_EQ(o.port, 8080);
    EXPECT_EQ(o.account, "Ann");
    EXPECT_TRUE(o.agree);
    EXPECT_FALSE(o.help);
    EXPECT_EQ(o.console, 0);
    EXPECT_EQ(readOptions({"--console", "--agree"}, o), "");
    EXPECT_EQ(o.console, 6789);
    EXPECT_EQ(readOptions({"--console", "7000"}, o), "");
    EXPECT_EQ(o.console, 7000);
}

TEST(Options, AWrongModuleListsWhatMayBeMeant) {
    for (const char* name : {"Login,arenamain", "ArenaMian", "enaMain"}) {
        Options options;
        EXPECT_NE(readOptions({"--open", name}, options).find("\n  ArenaMain"), std::string::npos) << name;
    }
}

TEST(Options, NonsenseNamesItself) {
    const struct {
        std::vector<std::string> arguments;
        std::string named;
    } cases[] = {
        {{"--fast"}, "--fast"},
        {{"game"}, "game"},
        {{"--open"}, "--open"},
        {{"--open", "--agree"}, "--open"},
        {{"--open", "Login,NoSuchModule"}, "NoSuchModule"},
        {{"--open", ","}, ","},
        {{"--shot", "picture"}, "picture"},
        {{"--size", "0x640"}, "0x640"},
        {{"--size", "960"}, "960"},
        {{"--size", "960x640x2"}, "960x640x2"},
        {{"--size", "-960x640"}, "-960x640"},
        {{"--size", "99999999999x640"}, "99999999999x640"},
        {{"--server", "localhost"}, "localhost"},
        {{"--server", ":8080"}, ":8080"},
        {{"--server", "[]:8080"}, "[]:8080"},
        {{"--server", "localhost:65536"}, "localhost:65536"},
        {{"--agree", "--account"}, "--account"},
        {{"--console", "http"}, "http"},
        {{"--switch", "GOLD=1"}, "GOLD=1"},
    };
    for (const auto& [arguments, named] : cases) {
        Options options;
        EXPECT_NE(readOptions(arguments, options).find(named), std::string::npos) << arguments.back();
    }
}
