#include <arpa/inet.h>
#include <sys/socket.h>
#include <unistd.h>
#include <zlib.h>

#include <filesystem>
#include <fstream>

#include "GameTest.h"
#include "Player.h"
#include "TrialTab.h"
#include "base/HostConfig.h"
#include "base/ServerSwitches.h"
#include "base/Services.h"
#include "console/ldebug.h"
#include "engine/platform/LogCopy.h"
#include "engine/platform/Settings.h"
#include "network/player.h"
#include "network/shop.h"
#include "sdk/SdkManager.h"
#include "tests/LocalServer.h"

namespace fs = std::filesystem;

// Somebody who connects to the console.
class Visitor {
public:
    explicit Visitor(int port) : handle(socket(AF_INET, SOCK_STREAM, 0)) {
        const sockaddr_in name{AF_INET, htons(static_cast<uint16_t>(port)), {htonl(INADDR_LOOPBACK)}, {}};
        EXPECT_EQ(connect(handle, reinterpret_cast<const sockaddr*>(&name), sizeof name), 0);
    }
    ~Visitor() { close(handle); }
    Visitor(const Visitor&) = delete;

    void say(const std::string& text) { ::send(handle, text.data(), text.size(), MSG_NOSIGNAL); }
    void sayNoMore() { shutdown(handle, SHUT_WR); }
    std::string hear() {  // what has come since the last time
        std::string text(1 << 20, 0);
        const ssize_t count = recv(handle, text.data(), text.size(), MSG_DONTWAIT);
        isGone = count == 0 || (count < 0 && errno != EAGAIN);
        text.resize(std::max<ssize_t>(count, 0));
        return text;
    }
    bool isGone = false;  // sent away, as hear() has found

private:
    const int handle;
};

// On a phone, whose alert tells the key
struct ConsoleTest : GameTest, SdkManager {
    SdkManager* const usual = std::exchange(l_sdk, this);
    const std::string usualFolder = hostConfig.DOWNLOAD_PATH;
    const fs::path folder = fs::temp_directory_path() / ("console" + std::to_string(getpid()));
    std::string told, key;
    int port = 0;

    ConsoleTest() {
        hostConfig.DOWNLOAD_PATH = (folder / "download").string() + "/";
        fs::create_directories(folder / "download");
        std::ofstream(folder / "secret") << "a secret";
        start();
    }
    ~ConsoleTest() override {
        ldebug::start({.port = 0});  // whoever is still there is sent away
        fs::remove_all(folder);
        hostConfig.DOWNLOAD_PATH = usualFolder;
        l_sdk = usual;
    }
    Platform platform() const override { return Platform::Android; }
    void showAlert(const std::string&, const std::string& text, const std::string&) override { told = text; }

    void start() {
        ASSERT_TRUE(ldebug::start({.port = 0}));
        key = told.substr(told.rfind(' ') + 1);
        port = std::atoi(told.c_str() + told.find("port ") + 5);
    }

    // What it answers to the line, without the prompt.
    std::string ask(Visitor& visitor, const std::string& line) {
        visitor.hear();
        visitor.say(line + "\n");
        advance(0.3f);
        std::string answer = visitor.hear();
        if (const size_t prompt = answer.rfind("debug>"); prompt != answer.npos) answer.resize(prompt);
        while (answer.ends_with('\n') || answer.ends_with('\r')) answer.pop_back();
        return answer;
    }
};

TEST_F(ConsoleTest, OnlyTheKeyOpensIt) {
    const std::string others[] = {"",
                                  "=1+1",
                                  "GET / HTTP/1.1",
                                  key.substr(1),
                                  key + "0",
                                  " " + key,
                                  std::string(32, '0'),
                                  std::string(5000, 'x'),
                                  std::string(key.size(), '\0')};
    for (const auto& first : others) {
        Visitor stranger(port);
        stranger.say(first + "\nleft = true\n");
        advance(0.3f);
        EXPECT_EQ(stranger.hear(), "") << first;
        EXPECT_TRUE(stranger.isGone) << first;
    }
    Visitor developer(port);
    developer.say(key + "\r\n");
    advance(0.3f);
    const std::string greeting = developer.hear();
    EXPECT_NE(greeting.find("startlog  : show all log"), std::string::npos);
    EXPECT_TRUE(greeting.ends_with("\r\ndebug>")) << greeting;
    EXPECT_EQ(ask(developer, "=left"), "nil");
}

TEST_F(ConsoleTest, StrangersAreInNobodysWay) {
    std::vector<std::unique_ptr<Visitor>> strangers;
    for (int i = 0; i < 40; ++i) strangers.push_back(std::make_unique<Visitor>(port));
    Visitor developer(port);
    EXPECT_NE(ask(developer, key), "");
    strangers.push_back(std::make_unique<Visitor>(port));
    strangers.back()->say("0\n");
    EXPECT_EQ(ask(developer, "=1+1"), "2");
    advance(6);
    strangers[0]->hear();
    EXPECT_TRUE(strangers[0]->isGone) << "he has had his time";
    EXPECT_EQ(ask(developer, "=2+2"), "4");
}

TEST_F(ConsoleTest, TheKeyIsNewEachTimeAndNeverInTheLog) {
    const std::string before = key;
    copyLog(true);
    start();
    const std::string log = takeLogCopy();
    copyLog(false);
    EXPECT_NE(key, before);
    EXPECT_EQ(key.size(), 32u);
    EXPECT_NE(log.find("Server Start 127.0.0.1:"), std::string::npos);
    EXPECT_EQ(log.find(key), std::string::npos);

    EXPECT_FALSE(ldebug::start({.ip = "0.0.0.0", .port = 0}));
    LocalServer other([] {});
    other.listen();
    EXPECT_FALSE(ldebug::start({.port = other.port}));
    EXPECT_NE(takeErrors().find("can't have port"), std::string::npos);
}

TEST_F(ConsoleTest, RunsCodeThatHasNoWayOut) {
    Visitor developer(port);
    ask(developer, key);
    const std::pair<std::string, std::string> lines[] = {
        {"=1+1", "2"},
        {"x = 'kept'", ""},
        {"=x .. _VERSION:sub(1, 3)", "keptLua"},
        {"open = nil; emit = 5", ""},
        {"=type(_G.open) .. _G.type(_G.emit)", "functionfunction"},
        {"emit = nil", ""},
        {"=print({5, a = {}}, 'b')", "+1 [5]\r\n+a\r\nb\r\nnil"},
        {"=tostring(io) .. tostring(os) .. tostring(require) .. tostring(debug) .. tostring(package)", "nilnilnilnilnil"},
        {"=tostring(load) .. tostring(xpcall) .. tostring(dofile) .. tostring(string.dump)", "nilnilnilnil"},
    };
    for (const auto& [line, answer] : lines) EXPECT_EQ(ask(developer, line), answer) << line;
    const std::pair<std::string, std::string> mistakes[] = {
        {"=1+", "console:1:"},
        {"error('no')", "console:1: no"},
        {"error({})", "an error without a message"},
        {"=('x'):rep(1e9)", "not enough memory"},
        {"function deep() return ('x'):gsub('x', deep) end deep()", "stack overflow"},
        {"while true do end", "takes too long"},
        {"while true do pcall(function() while true do end end) end", "takes too long"},
        {"coroutine.wrap(function() while true do pcall(function() while true do end end) end end)()", "takes too long"},
        {"local x <close> = setmetatable({}, {__close = function() while true do end end}) while true do end", "takes too long"},
        {"setmetatable({}, {__gc = function() while true do end end})", "no __gc"},
    };
    for (const auto& [line, message] : mistakes) EXPECT_NE(ask(developer, line).find(message), std::string::npos) << line;
    EXPECT_EQ(ask(developer, "=1+1"), "2");
}

TEST_F(ConsoleTest, CodeReachesScreensServerAndTables) {
    Visitor developer(port);
    ask(developer, key);
    EXPECT_EQ(ask(developer, "send('CG_REFRESH_SHOP', {shopType = 3})"), "");
    EXPECT_TRUE(sent(CG_REFRESH_SHOP{3}));
    EXPECT_NE(ask(developer, "send('CG_REFRESH_SHOP', {kind = 3})").find("no field kind"), std::string::npos);
    EXPECT_NE(ask(developer, "send('CG_NONSENSE')").find("no request"), std::string::npos);
    EXPECT_NE(ask(developer, "open('Nonsense')").find("no module"), std::string::npos);
    EXPECT_EQ(ask(developer, "open('ArenaMain')"), "");
    EXPECT_TRUE(isOpen("ArenaMain"));
    ask(developer, "emit('GC_PROPERTY_CHANGED_NUMBER', {roleType = 1, properties = {{key = 438, value = 7}}})");
    EXPECT_EQ(l_profile->role->getGongXunRank(), 7);
    EXPECT_NE(ask(developer, "emit('nobody hears this')").find("nobody listens"), std::string::npos);
    EXPECT_EQ(ask(developer, "=arena_ArenaRankBonusTemplateVO.getUpperRank(1)"), "1");
    EXPECT_EQ(ask(developer, "=arena_ArenaRankBonusTemplateVO[1].upperRank"), "1");
}

TEST_F(ConsoleTest, ShowsNoFilesButTheClientsOwn) {
    const fs::path download = folder / "download";
    std::ofstream(download / "notes") << "a note";
    fs::create_directory(download / "sub");
    fs::create_symlink(folder / "secret", download / "link");
    fs::create_directory_symlink(folder, download / "up");
    Visitor developer(port);
    ask(developer, key);
    EXPECT_NE(ask(developer, "cat notes").find("a note"), std::string::npos);
    const std::string secret = (folder / "secret").string();
    for (const std::string& name : {std::string("../secret"), std::string("link"), std::string("up/secret"), secret,
                                    std::string("/etc/passwd"), std::string("sub/../../secret")})
        EXPECT_EQ(ask(developer, "cat " + name).find("secret"), std::string::npos) << name;
    EXPECT_EQ(ask(developer, "cat /etc/passwd").find("root"), std::string::npos);

    const std::string home = fs::canonical(download).string();
    for (const std::string name : {"..", "/", "up", "/etc", "nowhere", "notes"})
        EXPECT_NE(ask(developer, "cd " + name).find(home + "$"), std::string::npos) << name;
    EXPECT_NE(ask(developer, "ls").find("link\r\nnotes\r\nsub\r\nup\r\n"), std::string::npos);
    EXPECT_NE(ask(developer, "cd image").find("/image$"), std::string::npos);
    EXPECT_NE(ask(developer, "cd ~").find(home + "$"), std::string::npos);
}

TEST_F(ConsoleTest, DownloadsLieInTheirFolder) {
    fs::create_directory_symlink(folder, folder / "download/up");
    Visitor developer(port);
    ask(developer, key);
    EXPECT_NE(ask(developer, "wget http://127.0.0.1:1/a").find("wget url savePath"), std::string::npos);
    for (const std::string name : {"../a", "/tmp/a", "up/a", "sub/../../a", "code.lua", "code.LUA", ".", "sub/"})
        EXPECT_NE(ask(developer, "wget http://127.0.0.1:1/a " + name).find("wget " + name + " fail"), std::string::npos) << name;

    LocalServer web([] { advance(1 / 60.f); });
    web.listen();
    const auto fetch = [&](const std::string& name, const std::string& body) {
        uLongf size = compressBound(body.size());
        std::string packed(size, 0);
        compress(reinterpret_cast<Bytef*>(packed.data()), &size, reinterpret_cast<const Bytef*>(body.data()), body.size());
        packed.resize(size);
        developer.say("wget http://127.0.0.1:" + std::to_string(web.port) + "/a " + name + "\n");
        web.accept();
        web.read(10);
        web.write("HTTP/1.1 200 OK\r\nContent-Length: " + std::to_string(size) + "\r\n\r\n" + packed);
        std::string answer;
        for (int tries = 0; tries < 500 && answer.find("wget " + name) == answer.npos; ++tries) {
            usleep(1000);
            advance(1 / 60.f);
            answer += developer.hear();
        }
        web.hangUp();
        return answer;
    };
    EXPECT_NE(fetch("sub/list.txt", "names").find("wget sub/list.txt ok"), std::string::npos);
    EXPECT_NE(ask(developer, "cat sub/list.txt").find("names"), std::string::npos);
    EXPECT_NE(fetch("bomb.txt", std::string(33 << 20, 'x')).find("wget bomb.txt fail"), std::string::npos);
    EXPECT_FALSE(fs::exists(folder / "download/bomb.txt"));
}

TEST_F(ConsoleTest, TheLogGoesToWhoHasAskedForIt) {
    hostConfig.LOG_MESSAGES = true;
    Visitor developer(port);
    ask(developer, key);
    ask(developer, "startlog");
    developer.say("send('CG_QUICKER_BIND', {deviceType = 1, password = 'open sesame'}) send('CG_REFRESH_SHOP', {shopType = 3})\n");
    advance(0.3f);
    printInfo("a server says \x1b[2J");
    advance(0.3f);
    const std::string log = developer.hear();
    EXPECT_NE(log.find("\"shopType\":3"), std::string::npos) << log;
    EXPECT_NE(log.find("a server says ?[2J"), std::string::npos) << log;
    EXPECT_EQ(log.find("sesame"), std::string::npos) << log;
    ask(developer, "exit");
    EXPECT_EQ(takeLogCopy(), "");
    printInfo("nobody reads this");
    EXPECT_EQ(takeLogCopy(), "");
    hostConfig.LOG_MESSAGES = false;
}

// All lines come at once, since the client stands still while it reads them.
TEST_F(ConsoleTest, CodeStandsStillAtAProbe) {
    Visitor developer(port);
    ask(developer, key);
    ask(developer, "function add(a, ...) local b = a + 1; probe(); b = b * 2; return b end");
    const std::string talk = ask(developer, "stop\nsum = add(20, 'more')\nf\nl\np a\np ...\np b\np\nx\nl 9\nq");
    for (const char* part :
         {"console:1>", "[1] console:1\r\n[2] console:1\r\n", "P a : 20\r\nP [1] : 'more'\r\nL b : 21", "console:1>20\r\n", "[1] : more",
          "need a var name", "Invalid command, type ? for help", "Invalid command : there is no such level"})
        EXPECT_NE(talk.find(part), std::string::npos) << part << " isn't in\n" << talk;
    EXPECT_EQ(ask(developer, "=sum"), "42");
    EXPECT_EQ(ask(developer, "=add(1)"), "4") << "it doesn't stop any more";
}

TEST_F(ConsoleTest, StepsGoAsFarAsTheySay) {
    Visitor developer(port);
    ask(developer, key);
    ask(developer, "function inner(deep) return deep end");
    ask(developer, "function outer(top) probe() for i = 1, 3 do inner(i) end end");
    const auto after = [&](const std::string& steps) {
        const std::string talk = ask(developer, "stop\nouter(5)\n" + steps + "\nl\nq");
        return talk.find("P deep : ") != talk.npos ? "inner" : talk.find("P top : 5") != talk.npos ? "outer" : "nowhere: " + talk;
    };
    EXPECT_EQ(after("s"), "inner");
    EXPECT_EQ(after("n"), "outer");
    EXPECT_EQ(after("s\nr"), "outer");
}

TEST_F(ConsoleTest, TheClientGoesOnWhenNobodyIsThere) {
    {
        Visitor developer(port);
        ask(developer, key);
        developer.say("stop\nwent = 0 probe() went = 1\nf\n");
        developer.sayNoMore();
        advance(1);
    }
    Visitor next(port);
    ask(next, key);
    EXPECT_EQ(ask(next, "=went"), "1");

    ask(next, "stop");
    next.say("f\nl\nq\n");
    advance(0.01f);
    ldebug::probe();
    const std::string talk = next.hear();
    EXPECT_NE(talk.find("ConsoleTest.cpp:"), std::string::npos) << talk;
    EXPECT_NE(talk.find("gdb -p"), std::string::npos) << talk;
}

TEST_F(ConsoleTest, ThePlayerChoosesAnOldAccountWhereThatIsOn) {
    told.clear();
    ldebug::chooselogin();
    EXPECT_EQ(told, "");
    CHOOSEOLDUSERSWITCH = Switch::on;
    ldebug::chooselogin();
    CHOOSEOLDUSERSWITCH = Switch::unset;
    EXPECT_NE(told, "");
    EXPECT_TRUE(settings().boolean("fluser"));
    settings().setBoolean("fluser", false);
}
