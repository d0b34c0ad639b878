/*
 * Holds the client at one place and answers the developer's commands until one of them lets it go
 * on. stop() deals with the commands that end the halt, and answer() with those that only show
 * something. Places in console code have no `calls` and can be stepped and looked into; places in
 * C++ have them and can show just those.
 */
#include "console/Debugger.h"

#include <unistd.h>

#include <algorithm>
#include <cstdlib>
#include <iterator>
#include <map>
#include <sstream>

#include "console/Interpreter.h"
#include "console/Terminal.h"
#include "engine/platform/Log.h"

static constexpr const char* help =
    "s : run step\n"
    "n : run next\n"
    "r : run until return\n"
    "l (level) : show locals at level\n"
    "p var : print var\n"
    "c : continue to next probe\n"
    "h : help message\n"
    "f : show stack frame\n"
    "q : quit interactive mode";

static const std::map<std::string, Interpreter::Step> steps = {
    {"s", Interpreter::Step::any}, {"n", Interpreter::Step::next}, {"r", Interpreter::Step::out}};

static std::vector<std::string> split(const std::string& line) {
    // Takes any run of blanks as one gap, so a line of blanks gives no words at all.
    std::istringstream in(line);
    return {std::istream_iterator<std::string>(in), {}};
}

Debugger::End Debugger::stop(const std::string& place, const std::string& calls) {
    const std::string prompt = place + ">";
    terminal.send(prompt);
    // No line means that nobody is there any more; the client must not stand still for ever then.
    while (const auto line = terminal.waitForLine()) {
        const Words words = split(*line);
        const std::string command = words.empty() ? "" : words[0];
        if (command == "q") return quit;
        if (command == "c") return toNextProbe;
        // Only notes the kind of step and returns: the code has to run on to reach its next place.
        if (const auto kind = steps.find(command); kind != steps.end() && calls.empty()) {
            interpreter.step(kind->second);
            return step;
        }
        // An empty line gives the prompt alone.
        terminal.send(words.empty() ? prompt : answer(words, calls) + "\r\n" + prompt);
    }
    return left;
}

std::string Debugger::answer(const Words& words, const std::string& calls) {
    const std::string& command = words[0];
    // "l" means level 1, "l 3" level 3, and "p x 2" asks for x at level 2. A word that is no
    // number gives 0.
    const auto level = [&](size_t place) { return words.size() > place ? std::atoi(words[place].c_str()) : 1; };
    if (command == "h" || command == "?") return help;
    if (command == "f" && !calls.empty()) return calls;
    // stop() has already taken s, n and r for console code. They come this far only in C++, where
    // the next line answers them.
    if (!std::ranges::count(std::initializer_list<std::string>{"f", "l", "p", "s", "n", "r"}, command))
        return "Invalid command, type ? for help";
    if (!calls.empty()) return formatText("This is C++: a debugger shows its variables and steps, as in gdb -p %d", {getpid()});
    // What the interpreter throws, such as for a level that doesn't exist, becomes an answer and
    // the halt goes on.
    try {
        if (command == "f") return interpreter.frames();
        if (command == "l") return interpreter.locals(level(1));
        return words.size() < 2 ? "need a var name" : interpreter.value(words[1], level(2));
    } catch (const std::exception& error) {
        return std::string("Invalid command : ") + error.what();
    }
}
