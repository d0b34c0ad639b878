#pragma once

#include <chrono>
#include <functional>
#include <optional>
#include <string>

struct lua_State;
struct lua_Debug;

// Runs what a developer types: Lua, with open, close, send, emit, probe and the game's tables. It has no way to files, programs or the
// network, gives up after some seconds, and can't fill the memory. Only a search in a text, as string.find makes it, may take longer. Names
// that it assigns are its own, and stay from line to line.
class Interpreter {
public:
    Interpreter();
    ~Interpreter();
    Interpreter(const Interpreter&) = delete;

    // "=" and an expression gives its value, anything else gives nothing; both give a message when something is wrong.
    std::optional<std::string> run(const std::string& line);

    std::function<void(const std::string& text)> print;  // what the code says
    std::function<void()> probe;                         // the code calls probe()
    std::function<void()> stepped;                       // it has gone a step

    // While the code stands still, which is inside of the last two. Level 1 is the function that stands, 2 who has called it.
    std::string where() const;  // "console:3"
    std::string frames();       // these throw a std::exception when there is no such level
    std::string locals(int level);
    std::string value(const std::string& name, int level);
    enum class Step { any, next, out };  // the next line that runs: of any function, not of those called meanwhile, or of the caller
    void step(Step kind);                // once the code goes on

private:
    struct Bindings;
    struct Standing {
        lua_State* code = nullptr;
        int first = 0;  // its level 1, as Lua counts
    };
    static void* allocate(void* interpreter, void* block, size_t oldSize, size_t newSize);
    static void watch(lua_State* code, lua_Debug* place);
    std::string inspect(const char* function, int level, const std::string& name = "");
    void standStill(Standing place, const std::function<void()>& meanwhile);

    size_t memory = 0;
    lua_State* lua = nullptr;
    lua_State* inspector = nullptr;  // a thread of its own, so that it isn't on the stack of what it looks at
    Standing standing;
    Step wanted = Step::any;
    int depth = 0;  // where the step began; 0: no step is under way
    std::chrono::steady_clock::time_point end;
};
