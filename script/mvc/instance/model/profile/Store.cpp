#include "profile/Store.h"

#include "brimvale/enum/kHomeFuncWarnType.h"

void BaseStore::refreshWarn(kHomeFuncWarnType kind) { emit(g_signal_FuncWarnRefresh, kind); }
