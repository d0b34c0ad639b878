#pragma once

#include "mvc/instance/view/LayeredScene.h"
#include "profile/Profile_Battle.h"

// Where a fight is shown. It lies over the scene in which the fight began, and goes when that scene is back.
class BattleScene : public LayeredScene {
public:
    explicit BattleScene(BattleStart battleStart) : LayeredScene("BattleScene"), start(std::move(battleStart)) {}
    const BattleStart start;

protected:
    void build() override;
};
