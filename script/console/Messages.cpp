#include "console/Messages.h"

#include <cctype>
#include <cstdlib>
#include <map>
#include <stdexcept>

#include "base/Services.h"
#include "base/util/Records.h"
#include "mvc/framework/Framework.h"
#include "mvc/instance/model/MsgSendAndRevFunc.h"
#include "network/Layout.h"
#include "network/allMessages.h"

using Send = void (*)(const Value& fields);

// CG_ARENA_INFO is a CGArenaInfoMessage.
static std::string plain(std::string_view name) {
    constexpr std::string_view ending = "Message";
    if (name.ends_with(ending)) name.remove_suffix(ending.size());
    std::string letters;
    for (const char c : name)
        if (c != '_') letters += static_cast<char>(std::tolower(static_cast<unsigned char>(c)));
    return letters;
}

template <class Message>
static void add(std::map<std::string, Send>& requests) {
    if constexpr (std::is_same_v<decltype(Message::layout), const RequestLayout>)
        requests[plain(Message::messageName)] = [](const Value& fields) {
            Message request;
            fillRecord(Message::layout, &request, fields);
            l_msgSender->sendMessage(request);
        };
}

static std::map<std::string, Send> allRequests() {
    std::map<std::string, Send> requests;
#define ADD(Message) add<Message>(requests);
    FOR_EACH_MESSAGE(ADD)
#undef ADD
    return requests;
}

void sendByName(const std::string& name, const Value& fields) {
    static const auto requests = allRequests();
    const Send* send = findIn(requests, plain(name));
    if (!send) throw std::invalid_argument("there is no request " + name);
    (*send)(fields);
}

void emitByName(const std::string& name, const Value& fields) {
    for (const EventLayout* layout : eventLayouts) {
        if (plain(layout->messageName) != plain(name)) continue;
        EventRecord event{layout->messageType, layout->messageName, layout->type, {layout->create(), layout->destroy}, layout->marks};
        fillRecord(*layout, event.record.get(), fields);
        return l_msgSender->receiveMessage(event);
    }
    const int number = std::atoi(name.c_str());
    const SignalKey key = number ? Signal<>(number) : Signal<>(name.c_str());
    if (l_framework->getSignalsByKey(key).empty()) throw std::invalid_argument("nobody listens to " + name + ", or it brings a record");
    l_framework->emit(key, nullptr, true);
}
