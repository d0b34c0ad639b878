#pragma once

#include <string>
#include <vector>

// The practice server in a process of its own, with new accounts. It obeys commands such as "cut GC_ROLE_LIST";
// `python3 practice help` lists them.
class PracticeServer {
public:
    explicit PracticeServer(const std::vector<std::string>& commands = {}) { start(commands); }
    ~PracticeServer();
    PracticeServer(const PracticeServer&) = delete;

    const std::string host = "127.0.0.1";
    int port = 0;
    void obey(const std::string& command) const;
    void pass(float seconds) const;  // its clock goes on by these; returns when it has answered all that was asked

    void kill();                                                // at once, as when the machine fails
    void start(const std::vector<std::string>& commands = {});  // after kill(): on the same port, with the same accounts
    std::string log() const;                                    // what it says about its clients

private:
    std::string folder;
    int process = 0, commands = -1, answers = -1;
};
