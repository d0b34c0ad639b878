#include "console/Terminal.h"

#include <fcntl.h>
#include <netinet/in.h>
#include <nettle/memops.h>
#include <sys/random.h>
#include <sys/socket.h>
#include <unistd.h>

#include <stdexcept>

#include "engine/platform/Log.h"

static std::string makeKey() {
    unsigned char bytes[16];
    if (getentropy(bytes, sizeof bytes) != 0) throw std::runtime_error("the system has no random numbers");
    std::string digits;
    for (const int byte : bytes) digits += formatText("%02x", {byte});
    return digits;
}

Terminal::~Terminal() { stop(); }

void Terminal::stop() {
    if (listener >= 0) close(listener);
    listener = -1;
    strangers.clear();
    developer.reset();
}

bool Terminal::listen(int wanted) {
    stop();
    key = makeKey();
    listener = socket(AF_INET, SOCK_STREAM, 0);
    fcntl(listener, F_SETFL, O_NONBLOCK);
    fcntl(listener, F_SETFD, FD_CLOEXEC);
    const int on = 1;
    setsockopt(listener, SOL_SOCKET, SO_REUSEADDR, &on, sizeof on);  // at once after the last start
    sockaddr_in name{.sin_family = AF_INET, .sin_port = htons(static_cast<uint16_t>(wanted)), .sin_addr = {htonl(INADDR_LOOPBACK)}};
    socklen_t size = sizeof name;
    auto* address = reinterpret_cast<sockaddr*>(&name);
    if (bind(listener, address, size) != 0 || ::listen(listener, 64) != 0 || getsockname(listener, address, &size) != 0) {
        stop();
        return false;
    }
    port = ntohs(name.sin_port);
    return true;
}

void Terminal::accept() {
    constexpr size_t most = 128, longestKey = 256;
    for (int handle; listener >= 0 && (handle = ::accept(listener, nullptr, nullptr)) >= 0;) {
        strangers.emplace_back(handle).connection->longestLine = longestKey;
        if (strangers.size() > most) strangers.pop_front();
    }
}

bool Terminal::poll() {
    accept();
    const Connection* before = developer.get();
    std::erase_if(strangers, [this](Stranger& stranger) { return letIn(stranger); });
    return developer.get() != before;
}

bool Terminal::letIn(Stranger& stranger) {
    constexpr int patience = 50;  // polls
    constexpr size_t longestLine = 64 << 10;
    const auto said = stranger.connection->readLine();
    if (!said) return !stranger.connection->isOpen() || ++stranger.polls > patience;
    if (said->size() == key.size() && memeql_sec(said->data(), key.data(), key.size())) {  // takes the same time for any
        developer = std::move(stranger.connection);
        developer->longestLine = longestLine;
    }
    return true;
}

std::optional<std::string> Terminal::waitForLine() {
    while (developer) {
        if (auto line = developer->readLine()) return line;
        if (!developer->isOpen()) break;
        developer->wait();
    }
    return std::nullopt;
}

void Terminal::send(std::string text) {
    for (char& c : text)
        if ((c >= 0 && c < ' ' && c != '\n' && c != '\r' && c != '\t') || c == 127) c = '?';
    if (developer) developer->send(text);
}
