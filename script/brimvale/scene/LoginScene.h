#pragma once

#include "mvc/framework/SignalListener.h"
#include "mvc/instance/view/LayeredScene.h"

// Where the client starts, and where it returns to at logout.
class LoginScene : public LayeredScene {
public:
    LoginScene() : LayeredScene("LoginScene") {}

protected:
    void build() override;

private:
    SignalListener login;  // hears how it goes on
};
