#pragma once

#include <optional>
#include <string>
#include <string_view>

// A TCP connection that somebody has made to the client, read line by line. Only wait() waits.
class Connection {
public:
    explicit Connection(int handle);  // takes it
    ~Connection();
    Connection(const Connection&) = delete;

    std::optional<std::string> readLine();  // without its end; nothing: no whole line has come
    void send(std::string_view text);       // what the other side is too slow to read goes out with the next calls
    bool isOpen() const;                    // false: there is nothing more to read, or the other side has said or left unread too much
    void wait() const;                      // until something has come

    size_t longestLine = 0;

private:
    void receive();
    void flush();
    bool hasLine() const { return unread.find('\n') != unread.npos; }

    const int handle;
    std::string unread, unsent;
    bool isSilent = false;  // the other side says no more, but may still listen
    bool isBroken = false;
};
