/*
 * Answers whether a store has rules for a kind of red dot and whether one of them holds now, and
 * signals that a kind is to be shown anew.
 */
#include "profile/Store.h"

#include <algorithm>

#include "base/Services.h"
#include "brimvale/enum/kHomeFuncWarnType.h"
#include "profile/Profile.h"
#include "profile/Profile_Role.h"

int64_t currentRole() { return l_profile->role->getRoleUUID(); }

bool BaseStore::lightsKind(kHomeFuncWarnType kind) const {
    return std::ranges::any_of(lightRules, [kind](const auto& rule) { return rule.first == kind; });
}

bool BaseStore::isLit(kHomeFuncWarnType kind) const {
    // The kind is compared first, so rules of other kinds aren't run.
    return std::ranges::any_of(lightRules, [kind](const auto& rule) { return rule.first == kind && rule.second(); });
}

void BaseStore::refreshWarn(kHomeFuncWarnType kind) { emit(g_signal_FuncWarnRefresh, kind); }
