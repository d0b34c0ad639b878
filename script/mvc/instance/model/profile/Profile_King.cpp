#include "profile/Profile_King.h"

#include "base/Services.h"
#include "brimvale/enum/kGameFuncType.h"
#include "profile/Profile.h"
#include "profile/Profile_Common.h"

static bool isOpen() { return l_profile->common->isGameFuncOpen(kGameFuncType::kKing); }

void Profile_King::setRecordWarn(bool warn) {
    if (isOpen()) *recordWarn = warn;
}

bool Profile_King::getRecordWarn() const { return *recordWarn && isOpen(); }
