/*
 * Runs the debug console on a timer, ten times a second: work() lets somebody in, handles one
 * line, passes on new log text and cleans up after who has left. A line is a command of the
 * console or else code for the interpreter. Probes in running code come in from outside the timer
 * and can hand over to the debugger, which keeps the client standing until it returns. `prompt`
 * and `stopsAtProbe` carry the state between lines.
 */
#include "console/Console.h"

#include <map>
#include <utility>

#include "base/util/StringUtil.h"
#include "console/Download.h"
#include "engine/platform/Log.h"
#include "engine/platform/LogCopy.h"

static constexpr const char* firstPrompt = "debug>";
static constexpr const char* help =
    "Enter any valid Lua, such as =1+1, open('ArenaMain') or =item_ItemTemplateVO[31], or one of these commands:\n"
    "\thelp : show this help messages\n"
    "\tstartlog  : show all log\n"
    "\tstoplog : stop show log\n"
    "\tstop : stop the program at one of probe and then enter interactive mode.";

Console::Console() {
    interpreter.print = [this](const std::string& text) { terminal.send(text + "\r\n"); };
    interpreter.probe = [this] { probe(interpreter.where()); };
    interpreter.stepped = [this] { standStill(interpreter.where()); };
}

bool Console::listen(int port) {
    constexpr double interval = 0.1;
    // The timer starts only when the port could be had, so a false leaves nothing running.
    if (!terminal.listen(port)) return false;
    timer.every(interval, [this] { work(); });
    return true;
}

void Console::stop() {
    leave();
    timer.stop();
    terminal.stop();
}

void Console::work() {
    if (terminal.poll()) greet();
    // One line each time, so a long paste is worked off over several rounds and the game goes on
    // between them.
    if (const auto line = terminal.readLine()) handle(*line);
    if (const auto lines = takeLogCopy(); !lines.empty()) terminal.send(lines);
    if (!terminal.hasLeft()) return;
    leave();
    printInfo("Client  disconnect!");
}

// Nothing that the last one has begun goes on for who comes now.
void Console::greet() {
    copyLog(false);
    stopsAtProbe = false;
    prompt = firstPrompt;
    reply(help);
}

void Console::leave() {
    copyLog(false);
    terminal.hangUp();
}

void Console::handle(const std::string& line) {
    const Words words = StringUtil::split(line, ' ');
    const auto word = [&](size_t place) { return place < words.size() ? words[place] : ""; };
    const auto showFolder = [this] { prompt = folder.path() + "$"; };
    // Built anew for each line, because the actions hold references to this line's words. They are
    // called before handle returns, while those still exist.
    const std::map<std::string, std::function<void()>> commands = {
        {"help", [&] { reply(help); }},
        {"?", [&] { reply(help); }},
        {"stop", [&] { stopsAtProbe = true; }},
        {"startlog", [&] { copyLog(true); }},
        {"stoplog", [&] { copyLog(false), terminal.send(prompt); }},
        {"exit", [&] { leave(); }},
        {"pwd", [&] { showFolder(), terminal.send(folder.path() + "\n\r" + prompt); }},
        {"cd", [&] { folder.enter(word(1)), showFolder(), terminal.send(prompt); }},
        {"cat", [&] { show(word(1)); }},
        {"ls",
         [&] {
             for (const auto& name : folder.list()) terminal.send(name + "\r\n");
             terminal.send(prompt);
         }},
        {"wget", [&] { fetch(words); }},
    };
    // Commands go before Lua: a line whose first word is "stop" or "cat" never reaches the
    // interpreter. That one gets the whole line, with its spaces.
    if (const auto command = commands.find(word(0)); command != commands.end()) return command->second();
    const auto result = interpreter.run(line);
    result ? reply(*result) : terminal.send(prompt);
}

void Console::show(const std::string& file) {
    const auto text = folder.read(file);
    // A file that can't be read gives just the prompt.
    terminal.send((text ? *text + "\n\r" : "") + prompt);
}

void Console::fetch(const Words& words) {
    const auto tell = [this](const std::string& line) { terminal.send(line + "\r\n"); };
    const auto done = [this] { terminal.send(prompt + "\r\n"); };
    // Two arguments are needed, and words[0] is the command itself. The prompt comes from `done`,
    // when the download is over.
    if (words.size() > 2) return download(words[1], words[2], tell, done);
    tell("wget url savePath ");
    done();
}

void Console::probe(const std::string& place, const std::string& calls) {
    // The wish is cleared as it is read, so "stop" holds for one probe. standStill sets it again
    // after "c".
    if (std::exchange(stopsAtProbe, false)) return standStill(place, calls);
    printInfo("%s", place);
    // Lines are taken here too, while the code runs on. A "stop" that is waiting now therefore
    // counts from the next probe.
    if (const auto line = terminal.readLine()) handle(*line);
}

void Console::standStill(const std::string& place, const std::string& calls) {
    // Returns only when the client is to go on. After a step the interpreter calls `stepped`,
    // which leads back here at the new place.
    const auto end = debugger.stop(place, calls);
    prompt = firstPrompt;
    stopsAtProbe = end == Debugger::toNextProbe;
    if (end == Debugger::quit) reply("The program continue running");
}
