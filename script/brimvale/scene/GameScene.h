#pragma once

#include "mvc/instance/view/LayeredScene.h"

// Where the player is from the end of the login until he leaves. The home screen lies beneath all others.
class GameScene : public LayeredScene {
public:
    GameScene() : LayeredScene("GameScene") {}

protected:
    void build() override;
    void onEnter() override;
};
