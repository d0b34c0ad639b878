#include "GameClient.h"

#include "base/widget/TextRules.h"
#include "mvc/framework/init.h"

void GameClient::start() {
    useTextRules();
    startServices();
}
