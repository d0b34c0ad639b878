#pragma once

class TrialTab {
public:
    virtual ~TrialTab() = default;
    virtual int getNumber() = 0;
};
