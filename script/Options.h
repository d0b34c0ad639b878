#pragma once

#include <string>
#include <vector>

// What the player asked for on the command line.
struct Options {
    std::vector<std::string> open;  // modules to open first
    std::string shot;               // save a picture here and end
    int width = 960, height = 540;  // of the window, in pixels
    std::string host;               // the game server
    int port = 0;
    bool practice = false;  // it is the practice server
    std::string account;
    bool agree = false;     // the player has read the terms
    bool unseen = false;    // go on although nobody can see it
    bool messages = false;  // write what goes to the server and comes from it to the log
    int console = 0;        // the port of the developer's console; 0: there is none
    bool help = false;
};

// Returns what is wrong with the arguments; empty when all is well.
std::string readOptions(const std::vector<std::string>& arguments, Options& options);
std::string helpText();
