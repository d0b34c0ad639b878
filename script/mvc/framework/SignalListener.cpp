#include "mvc/framework/SignalListener.h"

#include "base/Services.h"
#include "mvc/framework/Framework.h"
#include "mvc/instance/model/MsgSendAndRevFunc.h"

void SignalListener::listen(SignalKey key, ui::Ref<Slot> slot) {
    if (l_framework->addSlot2Signal(*this, key, std::move(slot))) keys.push_back(key);
}

void SignalListener::stopListening() {
    for (const SignalKey& key : std::exchange(keys, {})) l_framework->removeSlotsFromSignal(*this, key);
}

bool SignalListener::emit(SignalKey key, const SignalValue& value) { return l_framework->emit(key, value); }

void SignalListener::send(const RequestRecord& request) { l_msgSender->sendMessage(request); }
