#include "profile/Store.h"

#include "base/Services.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "profile/Profile.h"
#include "profile/Profile_Role.h"

int64_t currentRole() { return l_profile->role->getRoleUUID(); }

void BaseStore::refreshWarn(kHomeFuncWarnType kind) { emit(g_signal_FuncWarnRefresh, kind); }
