#include "network/MessageService.h"

#include <algorithm>

#include "AlertTxt.ui.h"
#include "base/ServerSwitches.h"
#include "base/Services.h"
#include "brimvale/homemain/model/LoadingView.h"
#include "brimvale/language/Lang.h"
#include "engine/platform/Log.h"
#include "engine/platform/Settings.h"
#include "engine/scene/Director.h"
#include "mvc/framework/Emit.h"
#include "mvc/framework/Framework.h"
#include "mvc/framework/Session.h"
#include "mvc/instance/command/Command.h"
#include "mvc/instance/model/MsgSendAndRevFunc.h"
#include "network/EventRecord.h"
#include "network/NMBaseMessage.h"
#include "network/player.h"
#include "profile/Profile.h"
#include "profile/Profile_Battle.h"

using ui::director;

MessageService::MessageService(std::unique_ptr<QNSocketTCP> connection) : socket(std::move(connection)) {
    pollTimer.every(QNSocketTCP::tickTime, [this] { poll(); });
    sendTimer.every(0, [this] { messageExecute(); });
}

// Connecting

static void askToReadTerms() {
    l_command->createModule(AlertTxt::module, AlertTxt{l_lang->getText("请阅读并同意用户协议和隐私政策")});
    if (ui::Scene* scene = director().runningScene()) scene->after(1 / 30.f, [] { l_loadingView->removeLoading(); });
}

void MessageService::init(const std::string& host, int port) {
    if (settings().text("isreadprivacy") != "true") return askToReadTerms();
    startConnecting();
    socket->connect(host, port);
}

static void leaveBattle() {
    if (!l_command->getModuleByName("BattleView")) return;
    l_profile->battle->destoryModule();
    l_command->showGameMain();
}

void MessageService::reconnect() {
    l_profile->battle->clearlasttime();
    if (connected) return;
    leaveBattle();
    session.isServerDataSyncDone = false;
    startConnecting();
    socket->reconnect(true);
}

void MessageService::startConnecting() {
    if (connected) end();
    isconnecting = true;
    dropEvents();
    l_loadingView->addLoading(60);
}

void MessageService::disconnect() {
    socket->close();
    end();
    dropEvents();
}

// Who has left the game must not be brought back by what was said before.
void MessageService::dropEvents() {
    received.clear();
    session.receiving = false;
}

void MessageService::end() {
    connected = isconnecting = false;
    received.dropRest();
    messages.clear();
    l_msgSender->connectionEnded();
}

void MessageService::follow(Socket::State state) {
    if (state == Socket::State::open && !connected) {
        connected = true;
        isconnecting = false;
        silence = 0;
        messageCount = MESSAGECRYPTO == Switch::off ? -1 : 0;
        emit(g_signal_Socket_Connected);
    } else if (state == Socket::State::closed && (connected || isconnecting)) {
        const auto signal = connected ? g_signal_Socket_Closed : g_signal_Socket_Failure;
        end();
        emit(signal);
    }
}

// Receiving, every 1/30 s

void MessageService::poll() {
    follow(socket->poll());
    if (const size_t count = socket->receive(received.getRoom())) {
        received.add(count);
        silence = 0;
    }
    if (received.hasFrame()) handOut();
    if (received.isBroken()) {
        printInfo("the server sent something that is no message");
        socket->close();
    }
    checkNetwork();
}

// A flood of events is spread over several pictures.
void MessageService::handOut() {
    constexpr size_t most = 8192;
    for (size_t bytes = 0; bytes < most && received.hasFrame();) bytes += handOutFrame();
    session.receiving = received.hasFrame();
    if (!session.receiving && messages.empty()) removeWaiting();
}

size_t MessageService::handOutFrame() {
    const std::string_view frame = received.getFrame();
    const int type = ByteWindow(frame.substr(2)).readShort();
    const auto event = readEvent(type, ByteWindow(frame.substr(4)));
    received.dropFrame();
    if (event)
        guarded([&] { l_msgSender->receiveMessage(*event); });
    else
        printInfo("read function is nil: read%d", type);
    return type == GC_PROPERTY_CHANGED_NUMBER ? 0 : frame.size();
}

void MessageService::checkNetwork() {
    if (!connected || (silence += QNSocketTCP::tickTime) < 5) return;
    silence = 0;
    if (!hasNetwork()) emit(g_signal_device_network_close);
}

// Sending

void MessageService::sendMessage(const RequestRecord& request) {
    if (!connected) return;  // l_msgSender has kept what is worth it
    if (!messages.empty() || received.hasFrame()) return messages.push_back(request);
    if (!request.marks.quiet) l_loadingView->addLoading();
    write(request);
}

// Those that had to wait go one by one, each in a frame of its own.
void MessageService::messageExecute() {
    if (messages.empty()) return;
    write(messages.front());
    messages.pop_front();
    if (messages.empty()) removeWaiting();
}

void MessageService::write(const RequestRecord& request) {
    NMBaseMessage message;
    message.writeStart(request.messageType, messageCount);
    message.bytes += request.fields;
    if (!message.writeOver()) return printError("%s is too long to be sent", request.messageName);
    if (messageCount >= 0) messageCount = (messageCount + 1) & 0x7fffffff;
    socket->send(message.bytes);
}

void MessageService::removeWaiting() {
    if (session.isServerDataSyncDone) l_loadingView->removeLoading();
}
