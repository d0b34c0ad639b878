#pragma once

#include <memory>
#include <span>
#include <string>
#include <string_view>

struct addrinfo;

// A TCP connection that never waits: not for its host's address, not for the other side, not for room to write.
class Socket {
public:
    Socket() = default;
    Socket(const Socket&) = delete;
    virtual ~Socket() { Socket::close(); }

    // Ends the connection before. Then it tries the addresses that the host has, again and again, until one answers or
    // somebody closes it. An address that was silent till then comes last the next time.
    virtual void connect(const std::string& host, int port);
    bool isLookingUp() const;  // the name server hasn't said yet where the host is

    enum class State { closed, connecting, open };
    virtual State poll();  // goes on with what is under way; call it often

    virtual size_t receive(std::span<char> room);  // the number of bytes that came; an end of the connection shows in poll()
    virtual void send(std::string_view bytes);     // what the system doesn't take now goes first the next time
    virtual void close();

    virtual bool hasRoute() const;  // false: this machine has no network that leads to the host it was last connected to

private:
    struct Lookup;
    const addrinfo* firstAddress() const;
    void tryNextAddress();
    void finishConnecting();
    void flush();
    void closeHandle();

    State state = State::closed;
    int handle = -1;
    std::shared_ptr<Lookup> lookup;
    const addrinfo* address = nullptr;  // the one tried last
    std::string silent;                 // one that didn't answer, as bytes
    std::string unsent;
};
