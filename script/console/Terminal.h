#pragma once

#include <list>
#include <memory>

#include "console/Connection.h"

// The terminal of the developer: a connection from this machine, or through a phone's cable. Any program there can reach the port. So each
// start has a key of its own, which must be the first line. Who doesn't say it at once is sent away without a word, and is in nobody's way.
class Terminal {
public:
    Terminal() = default;
    ~Terminal();
    Terminal(const Terminal&) = delete;

    bool listen(int port);  // false: somebody else has the port; 0: any that is free
    void stop();
    int getPort() const { return port; }
    const std::string& getKey() const { return key; }  // for the developer's eyes only, never for the log

    bool poll();  // lets people in; call it often. True: a developer has come, in the place of the one before.
    bool isConnected() const { return developer && developer->isOpen(); }
    bool hasLeft() const { return developer && !developer->isOpen(); }
    void hangUp() { developer.reset(); }

    std::optional<std::string> readLine() { return developer ? developer->readLine() : std::nullopt; }
    std::optional<std::string> waitForLine();  // nothing: the connection has ended
    void send(std::string text);               // steers no terminal, whatever is in it

private:
    struct Stranger {
        explicit Stranger(int handle) : connection(std::make_unique<Connection>(handle)) {}
        std::unique_ptr<Connection> connection;
        int polls = 0;
    };
    void accept();
    bool letIn(Stranger& stranger);  // true: he needs no more waiting

    int listener = -1, port = 0;
    std::string key;
    std::list<Stranger> strangers;
    std::unique_ptr<Connection> developer;
};
