#pragma once

#include <functional>
#include <string>

// The player's passwords, in the system's own safe and nowhere else. Where there is none, they aren't kept. This one is a
// desktop's; a phone's host and tests bring their own.
class SecretStore {
public:
    virtual ~SecretStore() = default;
    // The secret comes to `done` between two frames, empty if there is none. Perhaps the player has to open the safe first.
    using Receiver = std::function<void(const std::string& secret)>;
    virtual void read(const std::string& name, Receiver done) = 0;
    virtual void write(const std::string& name, const std::string& secret) = 0;  // an empty one is forgotten
};

SecretStore& secretStore();
void useSecretStore(SecretStore* other);  // null: the desktop's again
