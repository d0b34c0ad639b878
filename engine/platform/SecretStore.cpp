#include "engine/platform/SecretStore.h"

static SecretStore* used = nullptr;

void useSecretStore(SecretStore* other) { used = other; }

SecretStore& secretStore() {
    static SecretStore desktop;
    return used ? *used : desktop;
}
