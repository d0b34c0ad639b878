#pragma once

#include "engine/scene/Director.h"

// Where the client starts, and where it returns to at logout.
class LoginScene : public ui::Scene {
public:
    LoginScene() : Scene("LoginScene") {}
};
