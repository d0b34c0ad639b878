#include "brimvale/scene/GameScene.h"

#include "base/Services.h"
#include "mvc/instance/command/Command.h"

void GameScene::build() { l_command->createModule("HomeMainView"); }
