#pragma once

#include <functional>
#include <map>
#include <string>
#include <vector>

#include "engine/scene/OwnedTimer.h"

namespace CommonUtil {
std::string getServerName(int index);  // as the login screen lists them
}

// What the servers of other players are called. Those that the login screen doesn't list stand in a list on the web, which is
// fetched once, when it is first needed.
class ServerNames {
public:
    using Receiver = std::function<void(const std::string& name)>;
    void get(int serverId, const Receiver& done);  // calls back at once when the name is known, else when the list has come

private:
    void fetch(size_t host);
    void read(const std::string& xml);
    void answerAll();
    std::string find(int serverId) const;

    enum { noCache, caching, cached } state = noCache;
    std::map<int, std::string> names;
    struct Question {
        int serverId;
        Receiver done;
    };
    std::vector<Question> questions;
    ui::OwnedTimer nextHost;
};
