#pragma once

#include <cstdint>
#include <functional>
#include <string>
#include <utility>
#include <vector>

// Asks web servers. Nobody waits: the answer comes to `done` between two frames.
struct HttpAnswer {
    int status = 0;  // 0: there was no answer
    std::string body;
};
using HttpReceiver = std::function<void(const HttpAnswer& answer)>;

struct HttpWishes {
    int timeout = 30;                                          // in seconds
    std::function<void(int64_t total, int64_t now)> progress;  // in bytes; the total is 0 while nobody knows it
};

void httpGet(const std::string& address, HttpReceiver done, HttpWishes wishes = {});
void httpPost(const std::string& address, const std::vector<std::pair<std::string, std::string>>& form, HttpReceiver done);
