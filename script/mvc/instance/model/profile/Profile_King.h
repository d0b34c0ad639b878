#pragma once

#include "profile/Store.h"

class Profile_King : public BaseStore {
public:
    // There are new records of battles. Nobody is told while the crafts of kings are closed.
    void setRecordWarn(bool warn);
    bool getRecordWarn() const;

private:
    OfRole<bool> recordWarn;
};
