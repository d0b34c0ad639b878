#include "mvc/framework/SignalListener.h"

#include "AlertTxt.ui.h"
#include "base/Services.h"
#include "brimvale/language/Lang.h"
#include "mvc/framework/Framework.h"
#include "mvc/instance/command/Command.h"
#include "mvc/instance/model/MsgSendAndRevFunc.h"

void SignalListener::listen(SignalKey key, ui::Ref<Slot> slot) {
    if (l_framework->addSlot2Signal(*this, key, std::move(slot))) keys.push_back(key);
}

void SignalListener::stopListening() {
    for (const SignalKey& key : std::exchange(keys, {})) l_framework->removeSlotsFromSignal(*this, key);
}

void SignalListener::send(const RequestRecord& request) { l_msgSender->sendMessage(request); }

void SignalListener::open(const std::string& module, const Argument& argument) { l_command->createModule(module, argument); }

void SignalListener::close(const std::string& module) { l_command->destoryModule(module); }

void SignalListener::alert(std::string_view text) { open(AlertTxt{l_lang->getText(text)}); }
