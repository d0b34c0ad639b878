#include <gtest/gtest.h>
#include <signal.h>
#include <sys/wait.h>
#include <unistd.h>

#include <climits>
#include <filesystem>
#include <fstream>

#include "engine/platform/Files.h"
#include "engine/platform/Settings.h"
#include "tests/ErrorLog.h"

namespace fs = std::filesystem;

struct FilesTest : testing::Test, ErrorLog {
    const fs::path folder = fs::path(testing::TempDir()) / ("files" + std::to_string(getpid()));
    const std::string path = folder / "some/settings";

    ~FilesTest() override { fs::remove_all(folder); }
};

TEST_F(FilesTest, TheFirstSearchPathWins) {
    const std::string bytes("a\0b", 3);
    ASSERT_TRUE(Files::write(folder / "own/image/a", bytes));
    ASSERT_TRUE(Files::write(folder / "made/image/a", "other"));
    ASSERT_TRUE(Files::write(folder / "made/image/b", ""));
    const Files files({folder / "own", folder / "made"});
    EXPECT_EQ(files.read("image/a"), bytes);
    EXPECT_EQ(files.read("image/b"), "");
    EXPECT_EQ(files.find(path), "");
    EXPECT_FALSE(files.exists("image")) << "a folder is no file";
    EXPECT_FALSE(files.read("image/c"));
    EXPECT_EQ(errors, "") << "a missing file is for the caller to judge";
}

TEST_F(FilesTest, AFailedWriteIsReportedAndLeavesNothing) {
    ASSERT_TRUE(Files::write(folder / "a", "old"));
    EXPECT_FALSE(Files::write(folder / "a/b", "new"));
    fs::create_directories(folder / "full");
    EXPECT_FALSE(Files::write(folder / "full", "new"));
    EXPECT_NE(errors.find("cannot write " + (folder / "full").string()), std::string::npos);
    EXPECT_EQ(std::distance(fs::directory_iterator(folder), {}), 2);
}

TEST_F(FilesTest, OthersCannotTurnAWriteAside) {
    const std::string secret = folder / "secret", open = folder / "open/settings";
    ASSERT_TRUE(Files::write(secret, "mine"));
    ASSERT_TRUE(Files::write(open, "old"));
    fs::create_symlink(secret, open + "." + std::to_string(getpid()));  // where the new bytes go first
    EXPECT_TRUE(Files::write(open, "new"));
    EXPECT_EQ(Files().read(secret), "mine");
    EXPECT_EQ(Files().read(open), "new");

    const char* home = getenv("HOME");
    const std::string kept = home ? home : "", data = getenv("XDG_DATA_HOME") ? getenv("XDG_DATA_HOME") : "";
    unsetenv("HOME");
    unsetenv("XDG_DATA_HOME");
    EXPECT_FALSE(Files::userFolder("game").starts_with(fs::temp_directory_path().string())) << "everybody can write there";
    if (home) setenv("HOME", kept.c_str(), 1);
    if (!data.empty()) setenv("XDG_DATA_HOME", data.c_str(), 1);
}

TEST_F(FilesTest, SettingsOutliveTheRun) {
    const std::string odd = "a \"quoted\" \\ name\n=1";
    {
        Settings first;
        first.open(path);
        EXPECT_EQ(first.integer("level", 7), 7);
        EXPECT_TRUE(first.boolean("music", true));
        first.setInteger("level", -1234567890123);
        first.setBoolean("music", false);
        first.setText(odd, odd);
        first.setText("empty", "");
        first.flush();
        first.setInteger("level", 2);  // never flushed
    }
    Settings second;
    second.open(path);
    EXPECT_EQ(second.integer("level", 7), -1234567890123);
    EXPECT_FALSE(second.boolean("music", true));
    EXPECT_EQ(second.text(odd), odd);
    EXPECT_EQ(second.text("empty", "standard"), "");
    EXPECT_EQ(second.integer(odd, 5), 5) << "a text is no number";
    EXPECT_EQ(errors, "");
}

TEST_F(FilesTest, DamagedSettingsAreNamedAndTheClientRunsOn) {
    for (const std::string text : {"\"level\" \"3", "\x01\x02\xff", "\"level\"", "level 3"}) {
        ASSERT_TRUE(Files::write(path, text));
        errors.clear();
        Settings settings;
        settings.open(path);
        EXPECT_NE(errors.find(path), std::string::npos) << text;
        EXPECT_EQ(settings.integer("level", 7), 7) << text;
        settings.setInteger("level", LLONG_MAX);
        settings.add("level", 1);
        settings.add("level", 3);
        settings.flush();
        settings.open(path);
        EXPECT_EQ(settings.integer("level"), 4) << text;
    }
}

TEST_F(FilesTest, DamagedSettingsLoseOnlyWhatIsDamagedAndAreKept) {
    const std::string damaged = "\x01 noise\n\"receipts7\" \"paid\"\n\"level\" \"3\n\"receipts8\" \"paid, too\"\n";
    ASSERT_TRUE(Files::write(path, damaged));
    Settings settings;
    settings.open(path);
    settings.setBoolean("music", false);
    settings.flush();
    settings.setBoolean("music", true);
    settings.flush();
    settings.open(path);
    EXPECT_EQ(settings.text("receipts7") + ", " + settings.text("receipts8"), "paid, paid, too");
    EXPECT_EQ(Files().read(path + ".damaged"), damaged);
    EXPECT_EQ(std::distance(fs::directory_iterator(fs::path(path).parent_path()), {}), 2);
}

// As when the game was once played as root.
TEST_F(FilesTest, SettingsThatCannotBeReadMakeRoomAndAreKept) {
    ASSERT_TRUE(Files::write(path, "\"receipts7\" \"paid\"\n"));
    fs::permissions(path, fs::perms::none);
    constexpr uid_t nobody = 65534;
    const bool isRoot = geteuid() == 0;
    if (isRoot) {
        ASSERT_EQ(chown(fs::path(path).parent_path().c_str(), nobody, nobody) + seteuid(nobody), 0);
    }
    Settings settings;
    settings.open(path);
    settings.setBoolean("music", false);
    settings.flush();
    settings.open(path);
    if (isRoot) {
        ASSERT_EQ(seteuid(0), 0);
    }
    EXPECT_FALSE(settings.boolean("music", true));
    EXPECT_TRUE(fs::exists(path + ".damaged"));
}

TEST_F(FilesTest, TwoWindowsKeepEachOthersSettings) {
    Settings first, second;
    ASSERT_TRUE(Files::write(path, "\"receipts7\" \"old\"\n"));
    for (Settings* window : {&first, &second}) window->open(path);
    first.setText("receipts7", "paid");
    first.flush();
    second.setBoolean("music", false);
    second.flush();
    first.open(path);
    EXPECT_EQ(first.text("receipts7"), "paid");
    EXPECT_FALSE(first.boolean("music", true));
}

TEST_F(FilesTest, SettingsAreWholeWheneverTheClientIsKilled) {
    const auto write = [&] {
        Settings settings;
        settings.open(path);
        for (long long round = settings.integer("0");; settings.flush(), ++round)
            for (int key = 0; key < 500; ++key) settings.setInteger(std::to_string(key), round);
    };
    long long last = 0;
    for (int kill = 0; kill < 20 || (last == 0 && kill < 200); ++kill) {  // a busy machine takes longer to write anything
        const pid_t child = fork();
        if (child == 0) write();
        usleep(5000 + 1777 * kill);
        ::kill(child, SIGKILL);
        waitpid(child, nullptr, 0);
        Settings settings;
        settings.open(path);
        const long long round = settings.integer("0");
        for (int key = 0; key < 500; ++key) ASSERT_EQ(settings.integer(std::to_string(key)), round);
        ASSERT_GE(round, last);
        last = round;
    }
    EXPECT_GT(last, 0) << "nothing was ever written";
    const auto others = fs::perms::group_all | fs::perms::others_all;
    EXPECT_EQ(fs::status(path).permissions() & others, fs::perms::none);
    EXPECT_EQ(fs::status(fs::path(path).parent_path()).permissions() & others, fs::perms::none);
    EXPECT_EQ(std::distance(fs::directory_iterator(fs::path(path).parent_path()), {}), 1) << "drafts are left";
    EXPECT_EQ(errors, "");
}
