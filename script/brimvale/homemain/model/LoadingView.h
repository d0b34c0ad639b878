#pragma once

#include "engine/scene/Node.h"

// Shows that the client waits for the server (l_loadingView). It takes the touches at once, so that nothing is asked for
// twice, and can be seen only when the answer is slow. Calls need no pairs: one removeLoading ends any number of waits.
class LoadingView {
public:
    void addLoading(float longest = 20);  // seconds after which it goes by itself, and the player hears that nobody answers
    void removeLoading();
    bool isLoading() const { return static_cast<bool>(overlay); }

private:
    void giveUp();
    ui::Weak<ui::Node> overlay;
    double end = 0;
};
