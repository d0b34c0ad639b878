#pragma once

// A page of the fund. It shows what the store knows when the player comes to it, and again when he has taken a reward.
class ActFundPage {
public:
    virtual ~ActFundPage() = default;
    virtual void showContent() = 0;
};
