#include "profile/Heartbeat.h"

#include <algorithm>
#include <utility>

#include "base/Services.h"
#include "base/util/TimeUtil.h"
#include "engine/platform/Device.h"
#include "network/MessageService.h"
#include "network/system.h"

static constexpr int interval = 20;  // seconds
static constexpr int patience = 2;   // unanswered pings

Heartbeat::Heartbeat() {
    on(g_signal_Socket_Connected, [this] { stop(); });  // what the last connection left open means nothing on this one
    on(GC_PING, [this](auto& answer) {
        unanswered = 0;
        TimeUtil::serverAhead = answer.serverTimestamp - device().time();
        if (!timer.isRunning()) start();
    });
}

void Heartbeat::start() {
    sincePing = 0;
    lastStep = device().time();
    timer.every(1, [this] { procHeartBeat(); });
}

void Heartbeat::stop() {
    timer.stop();
    unanswered = 0;
}

void Heartbeat::ping() {
    ++unanswered;
    send(CG_PING{device().time()});
}

void Heartbeat::procHeartBeat() {
    if (!l_messageService->isConnected()) return stop();
    if (unanswered > patience) {
        stop();
        return void(emit(g_signal_device_network_close));
    }
    // No frames were shown while the device slept, but the server has waited.
    const long long now = device().time();
    sincePing += std::max(1LL, now - std::exchange(lastStep, now));
    if (sincePing < interval) return;
    sincePing = 0;
    ping();
}
