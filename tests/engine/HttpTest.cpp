#include <algorithm>

#include "engine/platform/Http.h"
#include "engine/scene/Director.h"
#include "tests/LocalServer.h"

namespace {

struct HttpTest : testing::Test {
    LocalServer server{[] { ui::director().frame(1 / 60.f); }};
    const std::string address = "http://127.0.0.1:" + std::to_string(server.port) + "/list";
    std::string answers;
    HttpReceiver note = [this](const HttpAnswer& answer) { answers += std::to_string(answer.status) + " " + answer.body + ";"; };

    void waitForAnswers(size_t count) {
        server.waitUntil([&] { return std::ranges::count(answers, ';') >= ssize_t(count); });
    }
    std::string answer(const std::string& start, const std::string& reply) {
        server.accept();
        std::string request;
        while (!request.ends_with(start)) {
            const std::string byte = server.read(1);
            if (byte.empty()) break;
            request += byte;
        }
        server.write(reply);
        server.hangUp();
        return request;
    }
};

TEST_F(HttpTest, BringsAnswersAndTellsOfTheirLack) {
    httpGet(address, note);  // refused
    waitForAnswers(1);
    EXPECT_EQ(answers, "0 ;");
    server.listen();
    httpGet(address, [this](const HttpAnswer& first) {
        note(first);
        httpGet(address, note);
    });
    EXPECT_TRUE(answer("\r\n\r\n", "HTTP/1.1 200 OK\r\nContent-Length: 5\r\n\r\n<a/>\n").starts_with("GET /list "));
    answer("\r\n\r\n", "HTTP/1.1 404 Not Found\r\nContent-Length: 4\r\n\r\nnone");
    waitForAnswers(3);
    EXPECT_EQ(answers, "0 ;200 <a/>\n;404 none;");
}

TEST_F(HttpTest, GivesUpOnAnAnswerWithoutEnd) {
    server.listen();
    httpGet(address, note);
    server.accept();
    server.write("HTTP/1.1 200 OK\r\n\r\n");
    const std::string part(100'000, 'x');
    constexpr size_t most = 50'000'000;
    size_t written = 0;
    for (; answers.empty() && written < most; server.meanwhile()) written += server.tryWrite(part);
    EXPECT_LT(written, most) << "all of it is kept";
    waitForAnswers(1);
    EXPECT_EQ(answers, "0 ;");
}

TEST_F(HttpTest, SendsFormsWithAnyCharacters) {
    server.listen();
    httpPost(address, {{"name", "a&b=c \xe4\xb8\xad"}, {"id", "7"}}, note);
    const std::string request = answer("id=7", "HTTP/1.1 200 OK\r\nContent-Length: 0\r\n\r\n");
    EXPECT_TRUE(request.ends_with("\r\n\r\nname=a%26b%3Dc%20%E4%B8%AD&id=7")) << request;
    waitForAnswers(1);
    EXPECT_EQ(answers, "200 ;");
}

}  // namespace
