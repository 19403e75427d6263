#include "engine/system/ScriptEngine.h"

#include "engine/system/Clock.h"
#include "engine/system/Files.h"

#include <lua.hpp>

namespace engine {

namespace {

constexpr const char *objectKind = "engine.Object", *modulesKey = "engine.modules";
constexpr int deepestTable = 32;  // ends the walk through a table that contains itself

bool isNumber(const Object* value) {
    return isExactly<IntValue>(value) || isExactly<LongValue>(value) || isExactly<FloatValue>(value) ||
           isExactly<DoubleValue>(value);
}

void push(lua_State* lua, Object* value, int depth = 0) {
    if (!value || depth > deepestTable || !lua_checkstack(lua, 4)) {
        lua_pushnil(lua);
    } else if (auto* dictionary = dynamic_cast<Dictionary*>(value)) {
        lua_createtable(lua, 0, int(dictionary->size()));
        for (auto& [key, member] : *dictionary) {
            lua_pushlstring(lua, key.data(), key.size());
            push(lua, member, depth + 1);
            lua_rawset(lua, -3);
        }
    } else if (auto* array = dynamic_cast<Array*>(value)) {
        lua_createtable(lua, int(array->size()), 0);
        for (size_t i = 0; i < array->size(); ++i) {
            push(lua, array->object(i), depth + 1);
            lua_rawseti(lua, -2, int(i + 1));
        }
    } else if (auto* flag = dynamic_cast<BoolValue*>(value)) {
        lua_pushboolean(lua, flag->value());
    } else if (isNumber(value)) {
        lua_pushnumber(lua, static_cast<Value*>(value)->number());
    } else if (auto* other = dynamic_cast<Value*>(value)) {
        auto text = other->text();
        lua_pushlstring(lua, text.data(), text.size());
    } else {
        *static_cast<Object**>(lua_newuserdata(lua, sizeof(Object*))) = value;
        value->retain();
        luaL_getmetatable(lua, objectKind);
        lua_setmetatable(lua, -2);
    }
}

/// The object that a script holds, or null for anything that isn't one.
Object* heldObject(lua_State* lua, int index) {
    if (lua_type(lua, index) != LUA_TUSERDATA || !lua_getmetatable(lua, index)) return nullptr;
    luaL_getmetatable(lua, objectKind);
    bool isObject = lua_rawequal(lua, -1, -2);
    lua_pop(lua, 2);
    return isObject ? *static_cast<Object**>(lua_touserdata(lua, index)) : nullptr;
}

Object* read(lua_State* lua, int index, int depth = 0);

/// A table whose keys are 1, 2, 3 … is an array, any other a dictionary.
Object* readTable(lua_State* lua, int index, int depth) {
    if (depth > deepestTable || !lua_checkstack(lua, 4)) return nullptr;
    auto length = lua_objlen(lua, index);
    size_t count = 0;
    auto* dictionary = Dictionary::create();
    for (lua_pushnil(lua); lua_next(lua, index); lua_pop(lua, 1), ++count) {
        lua_pushvalue(lua, -2);  // a copy, since reading a number as text would change the key under the walk
        size_t size = 0;
        auto* key = lua_tolstring(lua, -1, &size);
        if (key) dictionary->set(std::string_view(key, size), read(lua, lua_gettop(lua) - 1, depth + 1));
        lua_pop(lua, 1);
    }
    if (length == 0 || length != count) return dictionary;
    auto* array = Array::create();
    for (size_t i = 1; i <= length; ++i) array->add(dictionary->object(i));
    return array;
}

Object* read(lua_State* lua, int index, int depth) {
    switch (lua_type(lua, index)) {
        case LUA_TBOOLEAN: return boxed(lua_toboolean(lua, index) != 0);
        case LUA_TNUMBER: {
            double number = lua_tonumber(lua, index);
            if (number != std::floor(number) || std::abs(number) > double(1LL << 53)) return boxed(number);
            return std::abs(number) <= INT32_MAX ? boxed(int32_t(number)) : boxed(int64_t(number));
        }
        case LUA_TSTRING: {
            size_t size = 0;
            auto* text = lua_tolstring(lua, index, &size);
            return boxed(std::string_view(text, size));
        }
        case LUA_TTABLE: return readTable(lua, index, depth);
        default: return heldObject(lua, index);
    }
}

/// All values from an index to the stack's top.
Array* readFrom(lua_State* lua, int first) {
    auto* values = Array::create();
    for (int index = first, last = lua_gettop(lua); index <= last; ++index) values->add(read(lua, index));
    return values;
}

int releaseObject(lua_State* lua) {
    auto* held = static_cast<Object**>(luaL_checkudata(lua, 1, objectKind));
    if (auto* object = std::exchange(*held, nullptr)) object->release();
    return 0;
}

int callOurFunction(lua_State* lua) {
    auto& function = *static_cast<ScriptEngine::Function*>(lua_touserdata(lua, lua_upvalueindex(1)));
    push(lua, function(*readFrom(lua, 1)));
    return 1;
}

/// Loads a text as Lua's `loadstring` does, but texts only: compiled code could reach anything.
int loadText(lua_State* lua) {
    size_t size = 0;
    auto* text = luaL_checklstring(lua, 1, &size);
    if (luaL_loadbufferx(lua, text, size, luaL_optstring(lua, 2, text), "t") == 0) return 1;
    lua_pushnil(lua);
    lua_insert(lua, -2);
    return 2;
}

/// Lua's own `xpcall` would call `onError` before the failed function has ended, when nothing can interrupt it.
constexpr auto interruptibleXpcall = R"(
    local function answer(onError, isDone, ...)
        if isDone then return true, ... end
        return false, select(2, pcall(onError, ...))
    end
    function xpcall(body, onError, ...) return answer(onError, pcall(body, ...)) end)";

int addTrace(lua_State* lua) {
    luaL_traceback(lua, lua, lua_tostring(lua, 1), 1);
    return 1;
}

}  // namespace

/// What a script may take, with all that it calls in its turn. Lua's own allocator gives the memory.
struct ScriptEngine::Limits {
    explicit Limits(lua_State* lua) : lua(lua), give(lua_getallocf(lua, &giver)) { lua_setallocf(lua, change, this); }
    ~Limits() { lua_setallocf(lua, give, giver); }

    void set() {
        constexpr double longest = 2;
        constexpr int stepsBetweenLooks = 1000;
        end = secondsWorked() + longest;
        most = mostMemory;
        lua_sethook(lua, endIfLate, LUA_MASKCOUNT, stepsBetweenLooks);
    }

    void lift() {
        lua_sethook(lua, nullptr, 0, 0);
        most = SIZE_MAX;
        if (used() > mostMemory / 2) lua_gc(lua, LUA_GCCOLLECT, 0);
    }

private:
    static constexpr size_t mostMemory = 64 << 20;

    size_t used() const { return size_t(lua_gc(lua, LUA_GCCOUNT, 0)) << 10; }

    static void* change(void* limits, void* block, size_t oldSize, size_t newSize) {
        auto& self = *static_cast<Limits*>(limits);
        if (newSize > oldSize && self.used() + (newSize - oldSize) > self.most) return nullptr;
        return self.give(self.giver, block, oldSize, newSize);
    }

    /// Ends a script that works for too long. It may catch the error, so it meets the next one a step later.
    static void endIfLate(lua_State* lua, lua_Debug*) {
        void* limits = nullptr;
        lua_getallocf(lua, &limits);
        if (secondsWorked() < static_cast<Limits*>(limits)->end) return;
        lua_sethook(lua, endIfLate, LUA_MASKCOUNT, 1);
        luaL_error(lua, "the script takes too long");
    }

    lua_State* lua;
    void* giver = nullptr;
    lua_Alloc give;
    size_t most = SIZE_MAX;
    double end = 0;
};

ScriptEngine::ScriptEngine() : m_lua(luaL_newstate()) {
    luaJIT_setmode(m_lua, 0, LUAJIT_MODE_ENGINE | LUAJIT_MODE_OFF);  // compiled loops would never be ended
    openLibraries();
    luaL_newmetatable(m_lua, objectKind);
    lua_pushcfunction(m_lua, releaseObject);
    lua_setfield(m_lua, -2, "__gc");
    lua_pushboolean(m_lua, false);
    lua_setfield(m_lua, -2, "__metatable");  // scripts can't get at the release function
    lua_pop(m_lua, 1);
    m_limits = std::make_unique<Limits>(m_lua);
}

ScriptEngine::~ScriptEngine() {
    m_limits = nullptr;  // first, for Lua's own allocator must free what it has for itself, too
    lua_close(m_lua);
}

void ScriptEngine::openLibraries() {
    constexpr luaL_Reg libraries[] = {
        {"", luaopen_base}, {"table", luaopen_table}, {"string", luaopen_string}, {"math", luaopen_math}};
    for (auto& [name, open] : libraries) {
        lua_pushcfunction(m_lua, open);
        lua_pushstring(m_lua, name);
        lua_call(m_lua, 1, 0);
    }
    // These read files and compiled code, or make what runs while memory is tidied.
    for (auto* name : {"dofile", "loadfile", "load", "newproxy"}) {
        lua_pushnil(m_lua);
        lua_setglobal(m_lua, name);
    }
    lua_pushcfunction(m_lua, loadText);
    lua_setglobal(m_lua, "loadstring");
    luaL_dostring(m_lua, interruptibleXpcall);
    lua_newtable(m_lua);
    lua_setfield(m_lua, LUA_REGISTRYINDEX, modulesKey);
    lua_pushlightuserdata(m_lua, this);
    lua_pushcclosure(m_lua, require, 1);
    lua_setglobal(m_lua, "require");
}

void ScriptEngine::addSearchPath(std::string_view directory) {
    auto path = asDirectory(directory);
    if (std::find(m_searchPaths.begin(), m_searchPaths.end(), path) == m_searchPaths.end()) m_searchPaths.push_back(path);
}

/// Returns what a module has returned when it was asked for first, or true. An error may leave this function without running
/// destructors, so none of our objects lives in it then.
int ScriptEngine::require(lua_State* lua) {
    constexpr int modules = 2;
    auto* name = luaL_checkstring(lua, 1);
    lua_settop(lua, 1);
    lua_getfield(lua, LUA_REGISTRYINDEX, modulesKey);
    lua_getfield(lua, modules, name);
    if (!lua_isnil(lua, -1)) return 1;

    if (!static_cast<ScriptEngine*>(lua_touserdata(lua, lua_upvalueindex(1)))->loadModule(lua, name)) return lua_error(lua);
    lua_call(lua, 0, 1);
    if (lua_isnil(lua, -1)) lua_pushboolean(lua, true);
    lua_pushvalue(lua, -1);
    lua_setfield(lua, modules, name);
    return 1;
}

std::optional<ScriptEngine::Script> ScriptEngine::findScript(const std::string& name) const {
    for (auto& directory : m_searchPaths)
        if (auto text = readFile(directory + name)) return Script{directory + name, std::move(*text)};
    return {};
}

/// Puts a module on the stack, or what is wrong with it. Points in its name stand between folders, so it leads nowhere else.
bool ScriptEngine::loadModule(lua_State* lua, const char* name) const {
    std::string file = name;
    std::replace(file.begin(), file.end(), '.', '/');
    if (auto script = findScript(file + ".lua"))
        return luaL_loadbufferx(lua, script->text.data(), script->text.size(), ("@" + script->path).c_str(), "t") == 0;
    lua_pushfstring(lua, "there is no module '%s'", name);
    return false;
}

bool ScriptEngine::run(std::string_view script, const std::string& name) {
    int top = lua_gettop(m_lua);
    bool isRead = luaL_loadbufferx(m_lua, script.data(), script.size(), name.c_str(), "t") == 0;
    if (!isRead) logError("{}", lua_tostring(m_lua, -1));
    bool isDone = isRead && finishCall(0, 0);
    lua_settop(m_lua, top);
    return isDone;
}

Array* ScriptEngine::callWith(const std::string& function, const Array& arguments) {
    int top = lua_gettop(m_lua);
    lua_getglobal(m_lua, function.c_str());
    auto* results = Array::create();
    if (!lua_isfunction(m_lua, -1)) {
        logError("scripts have no function {}", function);
    } else if (expect(lua_checkstack(m_lua, int(arguments.size()) + 2), "a script call has a sane number of arguments")) {
        for (size_t i = 0; i < arguments.size(); ++i) push(m_lua, arguments.object(i));
        if (finishCall(int(arguments.size()), LUA_MULTRET)) results = readFrom(m_lua, top + 1);
    }
    lua_settop(m_lua, top);
    return results;
}

/// Calls the function below its arguments on the stack, and logs an error with the way that led to it.
bool ScriptEngine::finishCall(int argumentCount, int resultCount) {
    constexpr int deepest = 20;  // functions of ours may call scripts in their turn
    if (!expect(m_depth < deepest, "scripts don't call themselves through the game without end")) return false;
    int place = lua_gettop(m_lua) - argumentCount;
    lua_pushcfunction(m_lua, addTrace);
    lua_insert(m_lua, place);
    if (m_depth++ == 0) m_limits->set();
    bool isDone = lua_pcall(m_lua, argumentCount, resultCount, place) == 0;
    if (--m_depth == 0) m_limits->lift();
    if (!isDone) logError("{}", lua_isstring(m_lua, -1) ? lua_tostring(m_lua, -1) : "a script failed without a message");
    lua_remove(m_lua, place);
    return isDone;
}

void ScriptEngine::addFunction(const std::string& name, Function function) {
    m_functions.push_back(std::make_unique<Function>(std::move(function)));
    lua_pushlightuserdata(m_lua, m_functions.back().get());
    lua_pushcclosure(m_lua, callOurFunction, 1);
    lua_setglobal(m_lua, name.c_str());
}

// Nothing in the game calls these.

ScriptEngine& ScriptEngine::shared() {
    static ScriptEngine engine;
    return engine;
}

bool ScriptEngine::runFile(std::string_view path) {
    std::string name(path);
    if (auto script = findScript(name)) return run(script->text, "@" + name);
    if (auto text = Files::shared().read(path)) return run(*text, "@" + name);
    logError("no script {}", path);
    return false;
}

}  // namespace engine
