#pragma once

#include <optional>
#include <source_location>
#include <string>

// The developer's console: a terminal within the running client. It is off until somebody starts it, as ./play --console does, and says
// "help" to who has come in.
namespace ldebug {

struct Options {
    std::string ip;  // none but this machine's own
    int port = 6789;
};
bool start(const Options& options = {});  // tells the developer the key, and no other; false: why not stands in the log

// Where code is under investigation. After "stop" in the console, the client stands still here, and the developer can look around.
void probe(std::source_location place = std::source_location::current());

std::optional<std::string> readline();  // what the developer has typed, if it is a whole line
void report();                          // sends what names this device and the player to BEFORECHARGE, if there is such an address
void chooselogin();                     // the player will be asked for an old account, where the server has switched that on

inline std::string BEFORECHARGE;  // set by the program around the client

}  // namespace ldebug
