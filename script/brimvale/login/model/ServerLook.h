#pragma once

#include <string>

#include "engine/scene/Geometry.h"

// How the login screens show a server's kServerStatus.
struct ServerLook {
    ui::Color color;
    std::string name;
};
ServerLook serverLook(int status);
