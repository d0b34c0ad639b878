/*
 * Wraps a socket that never blocks: bytes collect in `unread` until a line is whole, and in
 * `unsent` until the other side takes them. Each readLine sends and receives first, so regular
 * calls keep both directions going.
 */
#include "console/Connection.h"

#include <fcntl.h>
#include <netinet/in.h>
#include <netinet/tcp.h>
#include <poll.h>
#include <sys/socket.h>
#include <unistd.h>

#include <cerrno>

// These errors only mean "try again later"; any other breaks the connection.
static bool mustWait() { return errno == EAGAIN || errno == EWOULDBLOCK || errno == EINTR; }

Connection::Connection(int h) : handle(h) {
    fcntl(handle, F_SETFL, O_NONBLOCK);
    fcntl(handle, F_SETFD, FD_CLOEXEC);
    const int on = 1;
    setsockopt(handle, IPPROTO_TCP, TCP_NODELAY, &on, sizeof on);  // answers come in small pieces
}

Connection::~Connection() { close(handle); }

void Connection::receive() {
    char part[4096];
    // Stops soon after longestLine, so `unread` can't grow by more than one part beyond it.
    while (!isSilent && !isBroken && unread.size() <= longestLine) {
        const ssize_t count = recv(handle, part, sizeof part, 0);
        if (count < 0 && mustWait()) return;
        if (count < 0) isBroken = true;
        if (count == 0) isSilent = true;
        if (count > 0) unread.append(part, static_cast<size_t>(count));
    }
}

std::optional<std::string> Connection::readLine() {
    flush();
    receive();
    const size_t end = unread.find('\n');
    // Without a line end, `end` is npos and the size counts instead: with a limit of 10, 11 bytes
    // without '\n' break the connection.
    if (std::min(end, unread.size()) > longestLine) isBroken = true;
    if (end == unread.npos || isBroken) return std::nullopt;
    std::string line = unread.substr(0, end);
    unread.erase(0, end + 1);
    if (line.ends_with('\r')) line.pop_back();
    return line;
}

void Connection::send(std::string_view text) {
    constexpr size_t most = 16 << 20;
    unsent += text;
    flush();
    // Checked after flush, so only what the socket didn't take counts.
    if (unsent.size() > most) isBroken = true;
}

void Connection::flush() {
    while (!unsent.empty() && !isBroken) {
        // Without MSG_NOSIGNAL, writing to a closed connection would end the process with SIGPIPE.
        const ssize_t count = ::send(handle, unsent.data(), unsent.size(), MSG_NOSIGNAL);
        if (count < 0 && mustWait()) return;
        if (count < 0) isBroken = true;
        if (count > 0) unsent.erase(0, static_cast<size_t>(count));
    }
}

bool Connection::isOpen() const { return !isBroken && (!isSilent || hasLine() || !unsent.empty()); }

void Connection::wait() const {
    constexpr int longest = 100;  // milliseconds
    // Once the other side has finished, POLLIN would report at once each time, and the wait would
    // be none.
    pollfd waiting{handle, static_cast<short>(isSilent ? POLLOUT : POLLIN), 0};
    poll(&waiting, 1, longest);
}
