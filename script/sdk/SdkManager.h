#pragma once

#include <functional>

// The bridge to a phone's store (l_sdk). This one is a desktop's, which has no store: it is ready at once.
class SdkManager {
public:
    virtual ~SdkManager() = default;
    virtual void initSDK(std::function<void()> ready) { ready(); }  // `ready` is called once
};
