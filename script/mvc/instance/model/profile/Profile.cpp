#include "profile/Profile.h"

#include <algorithm>

#include "engine/platform/Log.h"
#include "profile/allStores.h"

// Stands here, where the build has included each store that there is. The others are only declared, and have no size.
template <class Store>
Profile::Loading::operator Store*() const {
    if constexpr (requires { sizeof(Store); }) {
        auto* store = new Store;
        stores.emplace_back(store);
        return store;
    }
    return nullptr;
}

Profile::Profile() {
    if (stores.size() != storeCount) printError("%d of %d stores have a field in Profile.h", stores.size(), storeCount);
}
Profile::~Profile() = default;

bool Profile::isLit(kHomeFuncWarnType kind) const {
    return std::ranges::any_of(stores, [kind](const auto& store) { return store->isLit(kind); });
}

bool Profile::canBeLit(kHomeFuncWarnType kind) const {
    return std::ranges::any_of(stores, [kind](const auto& store) { return store->lightsKind(kind); });
}

void Profile::clear() {
    for (const auto& store : stores) store->clear();
}

void Profile::connectionEnded() {
    for (const auto& store : stores) store->connectionEnded();
}
