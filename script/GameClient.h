#pragma once

struct Options;

// The start of the client, once the host has set base/HostConfig.h and the screen stands.
namespace GameClient {
void start(const Options& options);  // fills the services and opens the login scene
}
