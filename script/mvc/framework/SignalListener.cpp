/*
 * Ties a listener's lambdas to the bus and notes their keys, so that stopListening, which the
 * destructor calls too, can take its slots away again. Sending requests and opening or closing
 * modules is passed on to the services.
 */
#include "mvc/framework/SignalListener.h"

#include "AlertTxt.ui.h"
#include "base/Services.h"
#include "brimvale/language/Lang.h"
#include "engine/platform/Log.h"
#include "mvc/framework/Framework.h"
#include "mvc/instance/command/Command.h"
#include "mvc/instance/model/MsgSendAndRevFunc.h"

void SignalListener::listen(SignalKey key, ui::Ref<Slot> slot) {
    if (!replaceOrAdd(key, std::move(slot))) reportTwins(key);
}

bool SignalListener::replaceOrAdd(SignalKey key, ui::Ref<Slot> slot) {
    const bool isNew = l_framework->addSlot2Signal(*this, key, std::move(slot));
    if (isNew) keys.push_back(key);
    return isNew;
}

void SignalListener::reportTwins(SignalKey key) const {
    printError("%s listens twice for %s in one line of code: only the last time counts", getListenerName(), key.toText());
}

void SignalListener::stopListening() {
    // Two lambdas for one key have noted it twice: the first removal takes both slots, and the
    // second finds none.
    for (const SignalKey& key : std::exchange(keys, {})) l_framework->removeSlotsFromSignal(*this, key);
}

void SignalListener::send(const RequestRecord& request) { l_msgSender->sendMessage(request); }

void SignalListener::openModule(const std::string& module, const Argument& argument) { l_command->createModule(module, argument); }

void SignalListener::close(const std::string& module) { l_command->destoryModule(module); }

void SignalListener::alert(std::string_view text) { open(AlertTxt{l_lang->getText(text)}); }
