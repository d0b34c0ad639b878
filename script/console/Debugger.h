#pragma once

#include <string>
#include <vector>

class Interpreter;
class Terminal;

// Lets the developer look around while the client stands still.
class Debugger {
public:
    Debugger(Terminal& t, Interpreter& i) : terminal(t), interpreter(i) {}

    // Ends when the client is to go on, also because nobody is there any more. `calls` have led to a place in C++, of which more can't be
    // seen; console code has none.
    enum End { quit, toNextProbe, step, left };
    End stop(const std::string& place, const std::string& calls);

private:
    using Words = std::vector<std::string>;
    std::string answer(const Words& words, const std::string& calls);

    Terminal& terminal;
    Interpreter& interpreter;
};
