#pragma once

// The start of the client: fills the services, then opens the login scene.
namespace GameClient {
void start();
}
