/*
 * A connection that moves on whenever poll() is called. connect() hands the name lookup to a
 * background thread; when that is done, poll() tries the addresses one by one on sockets that
 * don't block, and once one is open it pushes out what send() had to leave. While connecting, a
 * handle below 0 means that the next address is due. The end of an open connection is noticed in
 * receive().
 */
#include "engine/platform/Socket.h"

#include <fcntl.h>
#include <netdb.h>
#include <netinet/in.h>
#include <netinet/tcp.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <atomic>
#include <cerrno>

#include "engine/platform/Log.h"
#include "engine/platform/Worker.h"

// The resolver's thread fills in found and then sets done; the socket reads found only after it
// has seen done.
struct Socket::Lookup {
    addrinfo* found = nullptr;
    std::atomic<bool> done = false;

    ~Lookup() {
        if (found) freeaddrinfo(found);
    }
    void run(const std::string& host, int port) {
        addrinfo wanted{};
        wanted.ai_socktype = SOCK_STREAM;
        const int error = getaddrinfo(host.c_str(), std::to_string(port).c_str(), &wanted, &found);
        if (error) printInfo("%s has no address: %s", host, gai_strerror(error));
        done = true;
    }
};

static Worker& resolver() {
    static auto* worker = new Worker;  // stays, so that leaving the game doesn't wait for a name server
    return *worker;
}

void Socket::connect(const std::string& host, int port) {
    // Comes first: close() may still read address, which points into the lookup replaced below.
    close();
    state = State::connecting;
    address = nullptr;
    lookup = std::make_shared<Lookup>();
    // A weak pointer, so that a lookup given up before its turn asks no name server. One that is
    // running is held by wanted until it ends.
    resolver().post([=, job = std::weak_ptr(lookup)] {
        if (const auto wanted = job.lock()) wanted->run(host, port);
    });
}

Socket::State Socket::poll() {
    if (state == State::open)
        flush();
    else if (state == State::connecting && handle >= 0)
        finishConnecting();
    else if (state == State::connecting && lookup->done)
        tryNextAddress();
    return state;
}

bool Socket::isLookingUp() const { return state == State::connecting && !lookup->done; }

static std::string bytesOf(const addrinfo& address) { return {reinterpret_cast<const char*>(address.ai_addr), address.ai_addrlen}; }

// A phone may have an address of version 6 that leads nowhere.
const addrinfo* Socket::firstAddress() const {
    // If A, B and C were found and A was silent, this gives B; then come C and, from the front
    // again, A. A silent address at the end of the list is last anyway.
    for (const addrinfo* each = lookup->found; each; each = each->ai_next)
        if (bytesOf(*each) == silent && each->ai_next) return each->ai_next;
    return lookup->found;
}

void Socket::tryNextAddress() {
    address = !address ? firstAddress() : address->ai_next ? address->ai_next : lookup->found;
    // The host has no address: the state stays connecting until somebody closes it.
    if (!address) return;
    handle = socket(address->ai_family, address->ai_socktype, address->ai_protocol);
    if (handle < 0) return;
    const int on = 1;
    fcntl(handle, F_SETFL, O_NONBLOCK);
    fcntl(handle, F_SETFD, FD_CLOEXEC);
    setsockopt(handle, IPPROTO_TCP, TCP_NODELAY, &on, sizeof on);
    // Any other error frees the handle, and the next poll() goes on to the following address.
    if (::connect(handle, address->ai_addr, address->ai_addrlen) == 0 || errno == EINPROGRESS)
        finishConnecting();
    else
        closeHandle();
}

void Socket::finishConnecting() {
    pollfd waiting{handle, POLLOUT, 0};
    // Not decided yet; the next poll() asks again. A failed attempt also counts as writable, so
    // SO_ERROR has to tell the two apart.
    if (::poll(&waiting, 1, 0) <= 0) return;
    int error = 0;
    socklen_t size = sizeof error;
    if (getsockopt(handle, SOL_SOCKET, SO_ERROR, &error, &size) == 0 && error == 0)
        state = State::open;
    else
        closeHandle();
}

static bool mustWait() { return errno == EAGAIN || errno == EWOULDBLOCK || errno == EINTR; }

size_t Socket::receive(std::span<char> room) {
    // An empty room is turned away because recv() would return 0 for it, which below means that
    // the other side has ended.
    if (state != State::open || room.empty()) return 0;
    const ssize_t count = recv(handle, room.data(), room.size(), 0);
    if (count > 0) return count;
    if (count == 0 || !mustWait()) close();
    return 0;
}

void Socket::send(std::string_view bytes) {
    if (state != State::open) return;
    // New bytes go behind those still waiting, which keeps their order.
    unsent += bytes;
    flush();
}

// A failure is left to receive(), which first gives what the other side has said before.
void Socket::flush() {
    if (unsent.empty()) return;
    // Without MSG_NOSIGNAL, writing to a broken connection would raise SIGPIPE, which by default
    // ends the program. Of 1000 bytes the system may take 400; the other 600 stay.
    const ssize_t count = ::send(handle, unsent.data(), unsent.size(), MSG_NOSIGNAL);
    if (count > 0) unsent.erase(0, count);
}

void Socket::close() {
    // An attempt still open at this moment got no answer. A refused one has lost its handle
    // already and isn't noted. The bytes are a copy, as the next connect() drops the list.
    if (state == State::connecting && handle >= 0) silent = bytesOf(*address);
    closeHandle();
    state = State::closed;
    unsent.clear();
}

void Socket::closeHandle() {
    if (handle >= 0) ::close(handle);
    handle = -1;
}

// Connecting without a protocol that greets the other side sends nothing: the system only looks for a way.
bool Socket::hasRoute() const {
    // After close() the address is still valid, since lookup is kept until the next connect().
    if (!address) return true;  // nobody knows
    const int probe = socket(address->ai_family, SOCK_DGRAM, 0);
    if (probe < 0) return false;
    const bool found = ::connect(probe, address->ai_addr, address->ai_addrlen) == 0;
    ::close(probe);
    return found;
}
