#include "GameClient.h"

#include "mvc/framework/init.h"

void GameClient::start() { startServices(); }
