#pragma once

#include "mvc/framework/SignalListener.h"
#include "mvc/instance/view/LayeredScene.h"

// Where the client starts, and where it returns to at logout: lanterns rise over the hills.
class LoginScene : public LayeredScene {
public:
    LoginScene() : LayeredScene("LoginScene") {}

protected:
    void build() override;

private:
    void addLantern(int number);
    SignalListener login;  // hears how it goes on
};
