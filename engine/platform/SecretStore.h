#pragma once

#include <functional>
#include <string>

// The player's passwords, in the system's own safe and nowhere else. This one is for systems without a safe: it keeps nothing.
// A phone's host and tests bring their own.
class SecretStore {
public:
    virtual ~SecretStore() = default;
    // Nobody waits: the secret comes to `done` between two frames, empty when there is none.
    virtual void read(const std::string& /*name*/, std::function<void(const std::string& secret)> done) { done(""); }
    virtual void write(const std::string& /*name*/, const std::string& /*secret*/) {}  // an empty one is forgotten
};

SecretStore& secretStore();
void useSecretStore(SecretStore* other);  // null: the desktop's again
