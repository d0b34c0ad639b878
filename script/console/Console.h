#pragma once

#include <string>
#include <vector>

#include "console/Debugger.h"
#include "console/Folder.h"
#include "console/Interpreter.h"
#include "console/Terminal.h"
#include "engine/scene/OwnedTimer.h"

// Reads the developer's lines between two frames, one at a time: commands, and code for the interpreter. Each answer ends with a prompt.
class Console {
public:
    Console();
    bool listen(int port);  // false: somebody else has it
    void stop();

    // The client may stand still here. `calls` have led to a place in C++; console code has none.
    void probe(const std::string& place, const std::string& calls = "");

    Terminal terminal;

private:
    using Words = std::vector<std::string>;
    void work();
    void greet();
    void leave();
    void handle(const std::string& line);
    void reply(const std::string& text) { terminal.send(text + "\r\n" + prompt); }
    void standStill(const std::string& place, const std::string& calls = "");
    void show(const std::string& file);
    void fetch(const Words& words);

    Interpreter interpreter;
    Debugger debugger{terminal, interpreter};
    Folder folder;
    std::string prompt;
    bool stopsAtProbe = false;
    ui::OwnedTimer timer;
};
