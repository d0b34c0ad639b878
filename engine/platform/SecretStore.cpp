/*
 * Keeps passwords through libsecret without holding up a frame: a request is started here, and its
 * answer comes later through GLib's main context. The number of open requests decides whether a
 * scheduler timer turns that context. So a request calls awaitAnswer() once before it starts, and
 * its callback calls endAnswer() once.
 */
#include "engine/platform/SecretStore.h"

#include <libsecret/secret.h>

#include <memory>
#include <utility>

#include "engine/platform/Log.h"
#include "engine/scene/Director.h"

namespace {

// Entries are found by the schema's name and this one attribute; with either changed, passwords
// stored before would not be found.
constexpr SecretSchema schema{"game.password", SECRET_SCHEMA_NONE, {{"name", SECRET_SCHEMA_ATTRIBUTE_STRING}}};

// The keyring's answers arrive in GLib's loop, which turns while there are any to come.
int awaited = 0;
ui::Scheduler::Timer loop;

void awaitAnswer() {
    // With false the call returns at once when no answer is ready.
    if (awaited++ == 0) loop = ui::director().scheduler.every(0, [] { g_main_context_iteration(nullptr, false); });
}

// Takes over the error, which may be null. However many requests fail, the log gets one line a
// run.
void endAnswer(GError* error) {
    if (--awaited == 0) ui::director().scheduler.cancel(loop);
    static bool told = false;
    if (error && !std::exchange(told, true))
        printInfo("passwords aren't kept: %s", error->domain == G_IO_ERROR ? "there is no keyring" : error->message);
    g_clear_error(&error);
}

void hasRead(GObject*, GAsyncResult* result, void* receiver) {
    // Owns the receiver that read() made with new, so it is freed on every way out.
    const std::unique_ptr<SecretStore::Receiver> done(static_cast<SecretStore::Receiver*>(receiver));
    GError* error = nullptr;
    char* secret = secret_password_lookup_finish(result, &error);
    endAnswer(error);
    // The request is already counted off, so the receiver may start another. An exception must not
    // pass through GLib's C code, and the secret still has to be freed.
    guarded([&] { (*done)(secret ? secret : ""); });
    secret_password_free(secret);
}

template <gboolean finish(GAsyncResult*, GError**)>
void hasWritten(GObject*, GAsyncResult* result, void*) {
    GError* error = nullptr;
    finish(result, &error);
    endAnswer(error);
}

class Keyring : public SecretStore {
    void read(const std::string& name, Receiver done) override {
        awaitAnswer();
        secret_password_lookup(&schema, nullptr, hasRead, new Receiver(std::move(done)), "name", name.c_str(), nullptr);
    }
    // The name serves as the entry's label and as the attribute by which it is found again.
    void write(const std::string& name, const std::string& secret) override {
        awaitAnswer();
        if (secret.empty())
            secret_password_clear(&schema, nullptr, hasWritten<secret_password_clear_finish>, nullptr, "name", name.c_str(), nullptr);
        else
            secret_password_store(&schema, nullptr, name.c_str(), secret.c_str(), nullptr, hasWritten<secret_password_store_finish>,
                                  nullptr, "name", name.c_str(), nullptr);
    }
};

}  // namespace

static SecretStore* used = nullptr;

// The store isn't owned: it has to live until another call replaces it.
void useSecretStore(SecretStore* other) { used = other; }

SecretStore& secretStore() {
    static Keyring desktop;
    return used ? *used : desktop;
}
