#pragma once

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

void httpGet(const std::string& address, HttpReceiver done);
void httpPost(const std::string& address, const std::vector<std::pair<std::string, std::string>>& form, HttpReceiver done);
