#include "engine/platform/Socket.h"
#include "tests/LocalServer.h"

namespace {

using State = Socket::State;

struct SocketTest : testing::Test {
    Socket socket;
    LocalServer server{[this] { socket.poll(); }};

    void connect() {
        server.listen();
        socket.connect(server.host, server.port);
        server.accept();
        ASSERT_EQ(socket.poll(), State::open);
    }
    std::string receive(size_t count) {
        std::string bytes;
        char room[1000];
        server.waitUntil([&] { return bytes.append(room, socket.receive(room)).size() >= count; });
        return bytes;
    }
    void waitUntilClosed() {
        char room[10];
        EXPECT_TRUE(server.waitUntil([&] {
            EXPECT_EQ(socket.receive(room), 0u);
            return socket.poll() == State::closed;
        }));
    }
};

TEST_F(SocketTest, KeepsTryingUntilTheServerAnswers) {
    socket.connect("localhost", server.port);  // which may have an address of version 6 as well
    for (int tries = 0; tries < 20; ++tries, usleep(1000)) EXPECT_EQ(socket.poll(), State::connecting);
    server.listen();
    server.accept();
    EXPECT_EQ(socket.poll(), State::open);
    EXPECT_TRUE(socket.hasRoute());
    socket.close();
    EXPECT_EQ(socket.poll(), State::closed);
}

TEST_F(SocketTest, ReachesAServerOfVersion6) {
    LocalServer six([this] { socket.poll(); }, "::1");
    if (!six.port) GTEST_SKIP() << "this machine has no addresses of version 6";
    six.listen();
    socket.connect("::1", six.port);
    six.accept();
    EXPECT_EQ(socket.poll(), State::open);
}

TEST_F(SocketTest, WaitsForAServerThatIsSlowToRead) {
    connect();
    std::string all;
    for (int i = 0; i < 200; ++i) {
        const std::string part(50000 + i, static_cast<char>(i));
        socket.send(part);
        all += part;
    }
    EXPECT_TRUE(server.read(all.size()) == all);
}

TEST_F(SocketTest, GivesWhatWasSaidBeforeTheServerHungUp) {
    connect();
    char room[1];
    EXPECT_EQ(socket.receive(room), 0u);
    server.write("farewell");
    server.hangUp();
    EXPECT_EQ(receive(8), "farewell");
    waitUntilClosed();
    socket.send("too late");
    connect();  // the same socket serves again
    server.write("back");
    EXPECT_EQ(receive(4), "back");
}

}  // namespace
