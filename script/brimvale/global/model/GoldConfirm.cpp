#include "brimvale/global/model/GoldConfirm.h"

#include "Globalyesornomark.ui.h"
#include "base/ServerSwitches.h"
#include "base/Services.h"
#include "mvc/instance/Sound/SoundManager.h"
#include "mvc/instance/command/Command.h"

void showConstMoneyConfirmDialog(int num, std::function<void()> okCallback) {
    if (l_soundMananegr->isShowConstConfirm() && GOLD_COST_CONFIRM == Switch::on)
        return l_command->createModule(Globalyesornomark::module, Globalyesornomark{num, std::move(okCallback)});
    if (okCallback) okCallback();
}
