#pragma once

#include "mvc/framework/Argument.h"
#include "mvc/instance/view/LayeredScene.h"

// Where a fight is shown. It lies over the scene in which the fight began, and goes when that scene is back.
class BattleScene : public LayeredScene {
public:
    explicit BattleScene(const Argument& battleStart) : LayeredScene("BattleScene"), start(battleStart) {}
    const Argument start;  // what "BattleView" is opened with

protected:
    void build() override;
};
