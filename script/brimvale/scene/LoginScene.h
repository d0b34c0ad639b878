#pragma once

#include "mvc/instance/view/LayeredScene.h"

// Where the client starts, and where it returns to at logout.
class LoginScene : public LayeredScene {
public:
    LoginScene() : LayeredScene("LoginScene") {}
};
