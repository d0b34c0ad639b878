/*
 * Runs web requests through one curl multi handle without blocking: while at least one is open, a
 * scheduler timer calls work(), which moves them on and passes each ended one to finish. A Request
 * holds its curl handle, the callbacks and the answer so far. start gives its ownership to curl as
 * a raw pointer; finish takes it back, calls `done` and lets it be destroyed. httpPost puts its
 * form on the handle before it goes the same way as httpGet.
 */
#include "engine/platform/Http.h"

#include <curl/curl.h>

#include <memory>
#include <utility>

#include "engine/platform/Log.h"
#include "engine/scene/Director.h"

namespace {

struct Request {
    CURL* const curl = curl_easy_init();
    HttpReceiver done;
    HttpWishes wishes;
    HttpAnswer answer;
    int64_t told = 0;

    // The handle must have left the multi handle by now; finish removes it before its unique_ptr
    // lets go.
    ~Request() { curl_easy_cleanup(curl); }
};

size_t keep(const char* bytes, size_t, size_t count, void* answer) {
    constexpr size_t most = 8 << 20;  // lists and pages are far smaller
    std::string& body = static_cast<HttpAnswer*>(answer)->body;
    // Taking fewer bytes than were offered makes curl fail the transfer, so finish clears the body
    // and `done` gets status 0.
    if (body.size() + count > most) return 0;  // ends the request
    body.append(bytes, count);
    return count;
}

int tell(void* data, curl_off_t total, curl_off_t now, curl_off_t, curl_off_t) {
    auto& request = *static_cast<Request*>(data);
    // curl calls this even when nothing has moved. The exchange keeps the new count and gives back
    // the old one, so counts of 0, 500, 500, 900 are told only as 500 and 900.
    if (std::exchange(request.told, now) != now) guarded([&] { request.wishes.progress(total, now); });
    return 0;
}

class Client {
public:
    Client() { curl_multi_setopt(multi, CURLMOPT_MAX_TOTAL_CONNECTIONS, 8L); }  // more have to wait: a list may name any number of pages
    void start(std::unique_ptr<Request> request, const std::string& address);

private:
    void work();
    void finish(CURL* curl, bool completed);

    CURLM* const multi = curl_multi_init();
    int running = 0;
    ui::Scheduler::Timer timer = 0;
};

void Client::start(std::unique_ptr<Request> request, const std::string& address) {
    CURL* curl = request->curl;
    curl_easy_setopt(curl, CURLOPT_URL, address.c_str());
    curl_easy_setopt(curl, CURLOPT_PROTOCOLS_STR, "http,https");
    curl_easy_setopt(curl, CURLOPT_FOLLOWLOCATION, 1L);
    curl_easy_setopt(curl, CURLOPT_NOSIGNAL, 1L);
    curl_easy_setopt(curl, CURLOPT_TIMEOUT, static_cast<long>(request->wishes.timeout));
    curl_easy_setopt(curl, CURLOPT_WRITEFUNCTION, keep);
    // curl keeps these addresses until the end; they hold because the Request stays at its place
    // on the heap.
    curl_easy_setopt(curl, CURLOPT_WRITEDATA, &request->answer);
    if (request->wishes.progress) {
        curl_easy_setopt(curl, CURLOPT_NOPROGRESS, 0L);
        curl_easy_setopt(curl, CURLOPT_XFERINFOFUNCTION, tell);
        curl_easy_setopt(curl, CURLOPT_XFERINFODATA, request.get());
    }
    // From here on `request` is null, so everything that reads it has to come before.
    curl_easy_setopt(curl, CURLOPT_PRIVATE, request.release());
    curl_multi_add_handle(multi, curl);
    if (running++ == 0) timer = ui::director().scheduler.every(0, [this] { work(); });
}

void Client::work() {
    int active = 0, left = 0;
    // Does what can be done at once and does not wait for the network.
    curl_multi_perform(multi, &active);
    while (const CURLMsg* message = curl_multi_info_read(multi, &left)) finish(message->easy_handle, message->data.result == CURLE_OK);
    if (running == 0) ui::director().scheduler.cancel(timer);
}

// Gets plain values because curl's message does not outlive curl_multi_remove_handle.
void Client::finish(CURL* curl, bool completed) {
    char* data = nullptr;
    curl_easy_getinfo(curl, CURLINFO_PRIVATE, &data);
    const std::unique_ptr<Request> request(reinterpret_cast<Request*>(data));
    long status = 0;
    if (completed)
        curl_easy_getinfo(curl, CURLINFO_RESPONSE_CODE, &status);
    else
        request->answer.body.clear();
    request->answer.status = static_cast<int>(status);
    curl_multi_remove_handle(multi, curl);
    guarded([&] { request->done(request->answer); });
    // Counted down only after `done`. If `done` starts another request, start finds the count
    // above 0 and leaves the timer alone; at 0 it would make a second timer and lose the number of
    // the first.
    --running;
}

Client& client() {
    static auto* instance = new Client;
    return *instance;
}

// Makes "a b&c" into "a%20b%26c", so that a value's own & or = cannot be taken for the form's.
std::string encode(CURL* curl, const std::string& text) {
    char* encoded = curl_easy_escape(curl, text.data(), static_cast<int>(text.size()));
    std::string copy = encoded ? encoded : "";
    curl_free(encoded);
    return copy;
}

}  // namespace

void httpGet(const std::string& address, HttpReceiver done, HttpWishes wishes) {
    std::unique_ptr<Request> request(new Request{.done = std::move(done), .wishes = std::move(wishes)});
    client().start(std::move(request), address);
}

void httpPost(const std::string& address, const std::vector<std::pair<std::string, std::string>>& form, HttpReceiver done) {
    std::unique_ptr<Request> request(new Request{.done = std::move(done)});
    std::string fields;
    for (const auto& [name, value] : form) {
        if (!fields.empty()) fields += '&';
        fields.append(encode(request->curl, name)).append("=").append(encode(request->curl, value));
    }
    // curl makes its own copy, as `fields` ends with this function while the request goes on. This
    // also turns the request into a POST.
    curl_easy_setopt(request->curl, CURLOPT_COPYPOSTFIELDS, fields.c_str());
    client().start(std::move(request), address);
}
