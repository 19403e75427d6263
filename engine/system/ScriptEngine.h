#pragma once

#include "engine/base/Values.h"

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>

struct lua_State;

namespace engine {

/// Runs Lua scripts. What goes wrong in a script is logged, and the program goes on.
///
/// Scripts come from outside, so they get the language with its texts, tables and sums, and what is added here: no files, no
/// commands, no compiled code. One that takes too long or too much memory ends with an error.
///
/// Values travel both ways: texts, numbers and truth values as themselves, dictionaries and arrays as tables, any other object
/// as one that scripts can hold and hand back.
class ScriptEngine {
public:
    using Function = std::function<Object*(const Array& arguments)>;

    ScriptEngine();
    ~ScriptEngine();
    ScriptEngine(const ScriptEngine&) = delete;

    /// Adds a directory where scripts find the modules that they `require`, and where `runFile` looks before the program's files.
    void addSearchPath(std::string_view directory);

    /// Runs a script, which errors call by its `name`. False when it fails.
    bool run(std::string_view script, const std::string& name);

    /// Calls a global function. Its results, or an empty array when there is no such function or it fails.
    template <class... Arguments>
    Array* call(const std::string& function, const Arguments&... arguments) {
        auto* list = Array::create();
        (list->add(arguments), ...);
        return callWith(function, *list);
    }
    Array* callWith(const std::string& function, const Array& arguments);

    /// Gives scripts a global function of ours. It may return null.
    void addFunction(const std::string& name, Function function);

    // Nothing in the game calls these.
    static ScriptEngine& shared();
    /// Runs a whole file. False when it is missing or fails.
    bool runFile(std::string_view path);

private:
    struct Limits;

    void openLibraries();
    bool finishCall(int argumentCount, int resultCount);
    static int require(lua_State* lua);
    bool loadModule(lua_State* lua, const char* name) const;
    struct Script {
        std::string path, text;
    };
    std::optional<Script> findScript(const std::string& name) const;

    lua_State* m_lua;
    std::unique_ptr<Limits> m_limits;
    int m_depth = 0;  // of calls under way
    std::vector<std::string> m_searchPaths;
    std::vector<std::unique_ptr<Function>> m_functions;  // scripts hold their addresses
};

}  // namespace engine
