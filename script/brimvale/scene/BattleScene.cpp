#include "brimvale/scene/BattleScene.h"

#include "BattleView.ui.h"
#include "base/Services.h"
#include "mvc/instance/command/Command.h"

void BattleScene::build() { l_command->createModule(BattleView::module, BattleView{start}); }
