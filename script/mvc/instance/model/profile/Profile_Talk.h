#pragma once

#include "profile/Store.h"

class Profile_Talk : public BaseStore {
public:
    bool getEndFlag() const { return endFlag; }  // the stage just won has a story to tell at its end
    void setEndFlag(bool due) { endFlag = due; }

private:
    bool endFlag = false;
};
