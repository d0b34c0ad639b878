#include "profile/Store.h"

#include "brimvale/enum/kHomeFuncWarnType.h"
#include "mvc/instance/model/signal/Signal.h"

void BaseStore::refreshWarn(kHomeFuncWarnType kind) { emit(g_signal_FuncWarnRefresh, kind); }
