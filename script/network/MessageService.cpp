#include "network/MessageService.h"

#include <algorithm>
#include <utility>

#include "base/HostConfig.h"
#include "base/ServerSwitches.h"
#include "engine/platform/Log.h"
#include "network/EventRecord.h"
#include "network/MessageReceiver.h"
#include "network/NMBaseMessage.h"
#include "network/login.h"
#include "network/player.h"

MessageService::MessageService(std::unique_ptr<QNSocketTCP> connection) : socket(std::move(connection)) {
    pollTimer.every(QNSocketTCP::tickTime, [this] { poll(); });
    sendTimer.every(0, [this] { messageExecute(); });
}

// Connecting

void MessageService::init(const std::string& host, int port) {
    if (!messageReceiver->mayConnect()) return;
    startConnecting();
    server = host;
    socket->connect(host, port);
}

void MessageService::reconnect() {
    messageReceiver->reconnecting();
    if (isConnected()) return;
    startConnecting();
    socket->reconnect(true);
}

void MessageService::startConnecting() {
    if (isConnected()) end();
    known = Socket::State::connecting;
    session.state = Session::connecting;
    messageReceiver->addWaiting(60);
}

void MessageService::disconnect() {
    socket->close();
    end();
}

void MessageService::dropEvents() {
    received.clear();
    session.receiving = false;
}

// What has come is still handed out: some of it is told only once. But who was on his way into the game begins anew.
void MessageService::end() {
    if (session.state == Session::offline) return;
    if (session.isServerDataSyncDone())
        received.dropRest();
    else
        dropEvents();
    session.state = Session::offline;
    messages.clear();
    messageReceiver->connectionEnded();
}

void MessageService::onStatus(Socket::State state) {
    if (std::exchange(known, state) == state) return;
    if (state == Socket::State::open) {
        dropEvents();
        session.state = Session::greeting;
        silence = 0;
        messageCount = MESSAGECRYPTO == Switch::off ? -1 : 0;
        emit(g_signal_Socket_Connected);
    } else if (state == Socket::State::closed && session.state != Session::offline) {
        const auto signal = isConnected() ? g_signal_Socket_Closed : g_signal_Socket_Failure;
        end();
        emit(signal);
    }
}

// Receiving, every 1/30 s

void MessageService::poll() {
    onStatus(socket->poll());
    if (const size_t count = socket->receive(received.getRoom())) {
        received.add(count);
        silence = 0;
    }
    if (received.hasFrame()) handOut();
    if (received.isBroken()) {  // nothing behind it could be read, and the player would wait in vain
        printInfo("the server sent something that is no message");
        socket->close();
    }
    networkStatusCheck();
}

// A flood of events is spread over several pictures. What comes behind the end of the login waits for the next one: the scene changes.
static constexpr size_t most = 8192;

void MessageService::handOut() {
    for (size_t bytes = 0; bytes < most && received.hasFrame();) bytes += handOutFrame();
    session.receiving = received.hasFrame();
    if (!session.receiving && std::exchange(isAnswered, false) && messages.empty()) removeWaiting();
}

size_t MessageService::handOutFrame() {
    const std::string_view frame = received.getFrame();
    const int type = ByteWindow(frame.substr(2)).readShort();
    const auto event = readEvent(type, ByteWindow(frame.substr(4)));
    received.dropFrame();
    if (isConnected() && !session.follow(type)) return printInfo("%s comes unasked", event->messageName), frame.size();
    if (event) {
        isAnswered = isAnswered || messageReceiver->mayAnswer(*event);
        guarded([&] { messageReceiver->receiveMessage(*event); });
    } else {
        printInfo("read function is nil: read%d", type);
    }
    return type == GC_LOGIN_NOTIC_FINISHED ? most : type == GC_PROPERTY_CHANGED_NUMBER ? 0 : frame.size();
}

void MessageService::networkStatusCheck() {
    if (!isConnected() || (silence += QNSocketTCP::tickTime) < 5) return;
    silence = 0;
    if (!hasNetwork()) emit(g_signal_device_network_close);
}

// Sending

void MessageService::sendMessage(const RequestRecord& request) {
    if (!isConnected()) {  // l_msgSender has kept what is worth it
        if (hostConfig.LOG_MESSAGES) printInfo("there is no connection for %s", request.messageName);
        return;
    }
    session.follow(request.messageType);
    if (!messages.empty() || received.hasFrame()) return messages.push_back(request);
    waiting(request);
    write(request);
}

void MessageService::waiting(const RequestRecord& request) {
    if (!request.marks.quiet) messageReceiver->addWaiting(20);
}

// Those that had to wait go one by one, each in a frame of its own.
void MessageService::messageExecute() {
    if (messages.empty()) return;
    write(messages.front());
    messages.pop_front();
    if (messages.empty()) removeWaiting();
}

int MessageService::getMessageCount(bool advance) {
    const int count = messageCount;
    if (advance && count >= 0) messageCount = (count + 1) & 0x7fffffff;
    return count;
}

// Requests are numbered as they go, so that one that can't go leaves no gap.
void MessageService::write(const RequestRecord& request) {
    NMBaseMessage message;
    message.writeStart(request.messageType, getMessageCount());
    message.bytes += request.fields;
    if (!message.writeOver()) return printError("%s is too long to be sent", request.messageName);
    getMessageCount(true);
    socket->send(message.bytes);
}

void MessageService::removeWaiting() {
    if (session.isServerDataSyncDone()) messageReceiver->removeWaiting();
}
