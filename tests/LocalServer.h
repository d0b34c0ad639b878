#pragma once

#include <gtest/gtest.h>
#include <netinet/in.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <chrono>
#include <functional>
#include <string>

// A real server on this machine, with one client at a time, that does nothing by itself: the test says when it accepts, reads
// and writes. What the client does meanwhile is in `meanwhile`; a call that waits in vain for the client gives up after a while.
class LocalServer {
public:
    const std::string host;
    int port = 0;
    std::function<void()> meanwhile;

    LocalServer(std::function<void()> client, std::string address = "127.0.0.1") : host(address), meanwhile(std::move(client)) {
        const bool six = address.find(':') != std::string::npos;
        listener = socket(six ? AF_INET6 : AF_INET, SOCK_STREAM, 0);
        sockaddr_in6 name{};
        socklen_t size = six ? sizeof(sockaddr_in6) : sizeof(sockaddr_in);
        name.sin6_family = six ? AF_INET6 : AF_INET;
        if (six)
            name.sin6_addr = in6addr_loopback;
        else
            reinterpret_cast<sockaddr_in&>(name).sin_addr.s_addr = htonl(INADDR_LOOPBACK);
        if (bind(listener, reinterpret_cast<sockaddr*>(&name), size) != 0) return;
        getsockname(listener, reinterpret_cast<sockaddr*>(&name), &size);
        port = ntohs(name.sin6_port);  // at the same place in both kinds of name
    }
    ~LocalServer() {
        hangUp();
        ::close(listener);
        if (waiting >= 0) ::close(waiting);
    }

    // Only a fault lets it wait in vain: a busy machine may take long.
    bool waitUntil(const std::function<bool()>& happened) const {
        const auto end = std::chrono::steady_clock::now() + std::chrono::minutes(1);
        while (!happened()) {
            if (std::chrono::steady_clock::now() > end) return false;
            meanwhile();
            usleep(200);
        }
        return true;
    }

    void listen(int most = 8) { ASSERT_EQ(::listen(listener, most), 0); }  // until then clients are refused
    void ignore() {                                                        // clients are neither accepted nor refused
        listen(0);
        const sockaddr_in name{AF_INET, htons(static_cast<uint16_t>(port)), {htonl(INADDR_LOOPBACK)}, {}};
        waiting = socket(AF_INET, SOCK_STREAM, 0);
        ASSERT_EQ(connect(waiting, reinterpret_cast<const sockaddr*>(&name), sizeof name), 0);
    }
    void accept() {
        if (wait(listener)) client = ::accept(listener, nullptr, nullptr);
        ASSERT_GE(client, 0) << "nobody connects";
    }
    std::string read(size_t count) {
        std::string bytes;
        char part[65536];
        while (bytes.size() < count && wait(client)) {
            const ssize_t got = recv(client, part, std::min(sizeof part, count - bytes.size()), 0);
            if (got <= 0) break;
            bytes.append(part, got);
        }
        return bytes;
    }
    void write(std::string_view bytes) { ASSERT_EQ(::send(client, bytes.data(), bytes.size(), MSG_NOSIGNAL), ssize_t(bytes.size())); }
    // Writes what there is room for, if anybody still reads. Returns the number of bytes.
    size_t tryWrite(std::string_view bytes) {
        const ssize_t count = ::send(client, bytes.data(), bytes.size(), MSG_NOSIGNAL | MSG_DONTWAIT);
        return count > 0 ? count : 0;
    }
    void hangUp() {
        if (client >= 0) ::close(client);
        client = -1;
    }

private:
    bool wait(int handle) const {
        return waitUntil([handle] {
            pollfd waiting{handle, POLLIN, 0};
            return ::poll(&waiting, 1, 0) > 0;
        });
    }
    int listener, client = -1;
    int waiting = -1;  // somebody who fills the queue
};
