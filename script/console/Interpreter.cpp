#include "console/Interpreter.h"

// Not <lua.hpp>: it declares functions of C, and the Lua that is compiled as C++ has these on older systems only.
#include <lauxlib.h>
#include <lua.h>
#include <lualib.h>

#include <cmath>
#include <cstdlib>
#include <stdexcept>

#include "base/Services.h"
#include "console/InLua.h"
#include "console/Messages.h"
#include "engine/platform/Log.h"
#include "mvc/framework/ModuleControl.h"
#include "mvc/instance/ModuleConfig.h"
#include "mvc/instance/command/Command.h"
#include "mvc/instance/model/cfg2profile/Cfg2Profile.h"
#include "mvc/instance/model/cfg2profile/TableRow.h"

using Clock = std::chrono::steady_clock;

static constexpr auto longestRun = std::chrono::seconds(2);
static constexpr size_t mostMemory = 256 << 20;
static constexpr int watchEvery = 100000;  // instructions

static const char ownNames = 0, inspection = 0;  // their places in the registry

// Values of Lua and of the client

static void push(lua_State* lua, const Value& value) {
    luaL_checkstack(lua, 4, nullptr);
    const auto& held = value.getHeld();
    if (const bool* flag = std::get_if<bool>(&held)) return lua_pushboolean(lua, *flag);
    if (const int64_t* whole = std::get_if<int64_t>(&held)) return lua_pushinteger(lua, *whole);
    if (const double* real = std::get_if<double>(&held)) {
        lua_Integer whole = 0;  // as the tables have them
        return lua_numbertointeger(std::trunc(*real), &whole) && whole == *real ? lua_pushinteger(lua, whole) : lua_pushnumber(lua, *real);
    }
    if (const std::string* text = std::get_if<std::string>(&held)) return void(lua_pushlstring(lua, text->data(), text->size()));
    if (value.isNull()) return lua_pushnil(lua);
    lua_newtable(lua);
    for (const auto& [key, entry] : value.pairs()) {
        push(lua, key);
        push(lua, entry);
        lua_rawset(lua, -3);
    }
}

static Value pull(lua_State* lua, int place, int depth = 0) {
    constexpr int deepest = 20;
    if (depth > deepest) throw std::invalid_argument("a table lies too deep in others");
    luaL_checkstack(lua, 4, nullptr);
    size_t length = 0;
    switch (lua_type(lua, place)) {
        case LUA_TNONE:
        case LUA_TNIL: return {};
        case LUA_TBOOLEAN: return lua_toboolean(lua, place) != 0;
        case LUA_TNUMBER: return lua_isinteger(lua, place) ? Value(int64_t{lua_tointeger(lua, place)}) : Value(lua_tonumber(lua, place));
        case LUA_TSTRING: {
            const char* text = lua_tolstring(lua, place, &length);
            return std::string(text, length);
        }
        case LUA_TTABLE: break;
        default: throw std::invalid_argument(std::string("messages have no ") + luaL_typename(lua, place));
    }
    Value table = Value::Map{};
    const int at = lua_absindex(lua, place);
    for (lua_pushnil(lua); lua_next(lua, at); lua_pop(lua, 1)) table.set(pull(lua, -2, depth + 1), pull(lua, -1, depth + 1));
    return table;
}

static std::string textAt(lua_State* lua, int place) {
    size_t length = 0;
    const char* text = luaL_checklstring(lua, place, &length);
    return {text, length};
}

// What code can call. Errors of C++ become errors of Lua.
struct Interpreter::Bindings {
    using Function = int (*)(lua_State*);

    template <Function function>
    static int guarded(lua_State* lua) {
        std::string reason;
        try {
            return function(lua);
        } catch (const std::exception& error) {
            reason = error.what();
        }
        return luaL_error(lua, "%s", reason.c_str());
    }

    static Interpreter& self(lua_State* lua) { return **static_cast<Interpreter**>(lua_getextraspace(lua)); }

    static int open(lua_State* lua) {
        const auto module = textAt(lua, 1);
        if (!findModule(module)) throw std::invalid_argument("there is no module " + module);
        l_command->createModule(module, ModuleControl::sampleOf(module));
        return 0;
    }
    static int close(lua_State* lua) { return l_command->destoryModule(textAt(lua, 1)), 0; }
    static int send(lua_State* lua) { return sendByName(textAt(lua, 1), pull(lua, 2)), 0; }
    static int emit(lua_State* lua) { return emitByName(textAt(lua, 1), pull(lua, 2)), 0; }
    static int probe(lua_State* lua) {
        self(lua).standStill({lua, 1}, self(lua).probe);
        return 0;
    }
    static int print(lua_State* lua) {
        lua_rawgetp(lua, LUA_REGISTRYINDEX, &inspection);
        for (int place = 1, last = lua_gettop(lua) - 1; place <= last; ++place) {
            lua_getfield(lua, -1, "tree");
            lua_pushvalue(lua, place);
            lua_call(lua, 1, 1);
            self(lua).print(textAt(lua, -1));
            lua_pop(lua, 1);
        }
        return 0;
    }

    static const GameTable& table(lua_State* lua) {
        const auto* found = l_cfg2profile->find(textAt(lua, 1));
        return found ? *found : throw std::invalid_argument("there is no such table");
    }
    static int hasTable(lua_State* lua) { return lua_pushboolean(lua, l_cfg2profile->find(textAt(lua, 1)) != nullptr), 1; }
    static int keys(lua_State* lua) {
        const auto& list = table(lua).getKeyList();
        return push(lua, Value::List(list.begin(), list.end())), 1;
    }
    static int row(lua_State* lua) {
        const auto& found = table(lua).getRowData(luaL_checkinteger(lua, 2));
        if (found.isEmpty()) return 0;
        Value cells = Value::Map{};
        for (const auto& column : table(lua).columns) cells.set(column.name, found[column.name]);
        return push(lua, cells), 1;
    }
    static int cell(lua_State* lua) {
        const auto getter = textAt(lua, 2);
        if (!table(lua).has(getter)) throw std::invalid_argument("the table has no " + getter);
        return push(lua, table(lua).get(getter, luaL_checkinteger(lua, 3))), 1;
    }

    static constexpr luaL_Reg forCode[] = {{"open", guarded<open>}, {"close", guarded<close>}, {"send", guarded<send>},
                                           {"emit", guarded<emit>}, {"probe", guarded<probe>}, {}};
    static constexpr luaL_Reg forTables[] = {
        {"has", guarded<hasTable>}, {"keys", guarded<keys>}, {"row", guarded<row>}, {"cell", guarded<cell>}, {}};
};

// Setting up

static void loadLibraries(lua_State* lua) {
    static constexpr luaL_Reg libraries[] = {{LUA_GNAME, luaopen_base},       {LUA_STRLIBNAME, luaopen_string},
                                             {LUA_TABLIBNAME, luaopen_table}, {LUA_MATHLIBNAME, luaopen_math},
                                             {LUA_UTF8LIBNAME, luaopen_utf8}, {LUA_COLIBNAME, luaopen_coroutine},
                                             {LUA_DBLIBNAME, luaopen_debug}};
    for (const auto& library : libraries) {
        luaL_requiref(lua, library.name, library.func, 1);
        lua_pop(lua, 1);
    }
}

static void forget(lua_State* lua, std::initializer_list<const char*> names) {  // of the table on top
    for (const char* name : names) {
        lua_pushnil(lua);
        lua_setfield(lua, -2, name);
    }
}

static void load(lua_State* lua, const std::string& code, const char* name) {
    if (luaL_loadbufferx(lua, code.data(), code.size(), name, "t") != LUA_OK) lua_error(lua);
}

// Runs it where errors of Lua may happen, and gives their message.
static std::string protect(lua_State* lua, const std::function<void()>& action) {
    const int top = lua_gettop(lua);
    lua_pushcfunction(lua, [](lua_State* state) {
        (*static_cast<const std::function<void()>*>(lua_touserdata(state, 1)))();
        return 0;
    });
    lua_pushlightuserdata(lua, const_cast<std::function<void()>*>(&action));
    const bool isDone = lua_pcall(lua, 1, 0, 0) == LUA_OK;
    const std::string problem = isDone ? "" : lua_type(lua, -1) == LUA_TSTRING ? lua_tostring(lua, -1) : "an error without a message";
    lua_settop(lua, top);
    return problem;
}

Interpreter::Interpreter() : lua(lua_newstate(allocate, this)) {
    if (!lua) throw std::bad_alloc();
    *static_cast<Interpreter**>(lua_getextraspace(lua)) = this;  // threads inherit it, and the hook
    end = Clock::now() + longestRun;
    lua_sethook(lua, watch, LUA_MASKCOUNT, watchEvery);
    const std::string problem = protect(lua, [this] {
        loadLibraries(lua);
        load(lua, partInLua, "=inspection");
        luaL_newlib(lua, Bindings::forTables);
        lua_pushglobaltable(lua);
        lua_call(lua, 2, 1);
        lua_rawsetp(lua, LUA_REGISTRYINDEX, &inspection);

        lua_pushglobaltable(lua);
        luaL_setfuncs(lua, Bindings::forCode, 0);
        forget(lua, {LUA_DBLIBNAME, "load", "loadfile", "dofile", "collectgarbage", "xpcall"});
        lua_getfield(lua, -1, LUA_STRLIBNAME);
        forget(lua, {"dump"});

        lua_newtable(lua);  // the code's own names, and behind them those of all
        lua_pushcfunction(lua, Bindings::guarded<Bindings::print>);
        lua_setfield(lua, -2, "print");
        lua_newtable(lua);
        lua_pushglobaltable(lua);
        lua_setfield(lua, -2, "__index");
        lua_setmetatable(lua, -2);
        lua_rawsetp(lua, LUA_REGISTRYINDEX, &ownNames);

        inspector = lua_newthread(lua);
        lua_rawsetp(lua, LUA_REGISTRYINDEX, inspector);
    });
    if (!problem.empty()) throw std::runtime_error(problem);
}

Interpreter::~Interpreter() { lua_close(lua); }

void* Interpreter::allocate(void* interpreter, void* block, size_t oldSize, size_t newSize) {
    size_t& memory = static_cast<Interpreter*>(interpreter)->memory;
    if (!block) oldSize = 0;  // then it tells the kind of the object
    if (newSize > oldSize && memory + newSize - oldSize > mostMemory) return nullptr;
    void* moved = newSize ? std::realloc(block, newSize) : nullptr;
    if (!newSize) std::free(block);
    if (moved || !newSize) memory += newSize - oldSize;
    return moved;
}

std::optional<std::string> Interpreter::run(const std::string& line) {
    const bool isExpression = line.starts_with('=');
    std::string result;
    end = Clock::now() + longestRun;
    if (!standing.code) lua_sethook(lua, watch, LUA_MASKCOUNT, watchEvery);
    const std::string problem = protect(lua, [&] {
        lua_rawgetp(lua, LUA_REGISTRYINDEX, &inspection);
        lua_getfield(lua, -1, "tree");
        load(lua, isExpression ? "return " + line.substr(1) : line, "=console");
        lua_rawgetp(lua, LUA_REGISTRYINDEX, &ownNames);
        lua_setupvalue(lua, -2, 1);
        lua_call(lua, 0, 1);
        if (!isExpression) return;
        lua_call(lua, 1, 1);
        result = textAt(lua, -1);
    });
    if (!standing.code) depth = 0;  // a step ends with the line at last
    if (!problem.empty()) return problem;
    return isExpression ? std::optional(result) : std::nullopt;
}

// Code that stands still

static int depthOf(lua_State* code) {
    lua_Debug place;
    int least = 0, beyond = 1;
    while (lua_getstack(code, beyond, &place)) least = beyond, beyond *= 2;
    while (beyond - least > 1) {
        const int middle = (least + beyond) / 2;
        (lua_getstack(code, middle, &place) ? least : beyond) = middle;
    }
    return beyond;
}

void Interpreter::standStill(Standing place, const std::function<void()>& meanwhile) {
    const Standing before = std::exchange(standing, place);
    depth = 0;
    lua_sethook(place.code, watch, LUA_MASKCOUNT, watchEvery);
    if (meanwhile) meanwhile();
    standing = before;
    end = Clock::now() + longestRun;  // the developer may think as long as he likes
}

void Interpreter::step(Step kind) {
    wanted = kind;
    depth = depthOf(standing.code) - standing.first;
    lua_sethook(standing.code, watch, LUA_MASKCOUNT | LUA_MASKLINE, watchEvery);
}

void Interpreter::watch(lua_State* code, lua_Debug* place) {
    Interpreter& self = Bindings::self(code);
    if (place->event == LUA_HOOKCOUNT) {
        if (Clock::now() <= self.end) return;
        for (lua_State* thread : {code, self.lua}) lua_sethook(thread, watch, LUA_MASKCOUNT, 1);  // or who catches the error goes on
        luaL_error(code, "this takes too long");
    }
    const int now = depthOf(code);
    const bool isThere = self.wanted == Step::any || now < self.depth || (self.wanted == Step::next && now == self.depth);
    if (self.depth != 0 && isThere) self.standStill({code, 0}, self.stepped);
}

std::string Interpreter::inspect(const char* function, int level, const std::string& name) {
    std::string result;
    end = Clock::now() + longestRun;
    const std::string problem = protect(inspector, [&] {
        lua_rawgetp(inspector, LUA_REGISTRYINDEX, &inspection);
        lua_getfield(inspector, -1, function);
        lua_pushthread(standing.code);
        lua_xmove(standing.code, inspector, 1);
        lua_pushinteger(inspector, standing.first + level - 1);
        lua_pushlstring(inspector, name.data(), name.size());
        lua_rawgetp(inspector, LUA_REGISTRYINDEX, &ownNames);
        lua_call(inspector, 4, 1);
        result = textAt(inspector, -1);
    });
    if (!problem.empty()) throw std::runtime_error(problem);
    return result;
}

std::string Interpreter::where() const {
    lua_Debug place;
    if (!lua_getstack(standing.code, standing.first, &place) || !lua_getinfo(standing.code, "Sl", &place)) return "";
    return formatText("%s:%d", {place.short_src, place.currentline});
}

std::string Interpreter::frames() { return inspect("frames", 1); }
std::string Interpreter::locals(int level) { return inspect("locals", level); }
std::string Interpreter::value(const std::string& name, int level) { return inspect("value", level, name); }
