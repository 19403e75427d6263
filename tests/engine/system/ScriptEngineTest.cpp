/*
 * Runs short Lua sources in a ScriptEngine and checks what passes between them and C++: values,
 * references to objects, errors, and limits on what scripts may reach or use up. Most tests define
 * global functions with run and then call them by name. The results come back as an Array, which
 * is empty when the function fails, so an engine can be used again after an error.
 */
#include "engine/system/Files.h"
#include "engine/system/Json.h"
#include "engine/system/ScriptEngine.h"

#include <filesystem>
#include <gtest/gtest.h>

namespace engine {

TEST(ScriptEngine, ValuesTravelBothWays) {
    ScriptEngine scripts;
    ASSERT_TRUE(scripts.run("function back(...) return ... end", "test"));
    // Holds what is easily lost on the way: a number beyond 32 bits, a list within a list, and an
    // empty dictionary, which as a Lua table looks just like an empty list.
    auto* list = parseJson(R"({"text":"ü","whole":7,"long":5000000000,"half":0.5,"yes":true,"row":[1,[2,"3"]],"none":{}})");
    auto* node = make<Object>();
    auto* results = scripts.call("back", "a", 2, false, list, node);
    ASSERT_EQ(results->size(), 5u);
    EXPECT_EQ(results->text(0), "a");
    EXPECT_TRUE(isExactly<IntValue>(results->object(1)));
    EXPECT_TRUE(isExactly<BoolValue>(results->object(2)));
    // Compared key by key, since a Lua table keeps no order of its keys.
    for (auto& [key, value] : *static_cast<Dictionary*>(list))
        EXPECT_EQ(writeJson(results->dictionary(3)->object(key)), writeJson(value)) << key;
    // An object comes back as the same pointer, not as a copy.
    EXPECT_EQ(results->object(4), node);
}

TEST(ScriptEngine, ScriptsKeepTheObjectsTheyHold) {
    auto* node = make<Object>();
    {
        ScriptEngine scripts;
        // Setting the variable to nil is not enough: a script's hold on an object ends when its
        // garbage is collected, so drop collects at once.
        scripts.run("function keep(node) kept = node end function drop() kept = nil collectgarbage() end", "test");
        scripts.call("keep", node);
        EXPECT_EQ(node->referenceCount(), 2u + 1u);  // the frame's, the script's, and the arguments' until the frame ends
        scripts.call("drop");
        EXPECT_EQ(node->referenceCount(), 2u);
        // The script holds the object again while its engine is destroyed, which must give that
        // reference back before the frame releases its own.
        scripts.call("keep", node);
    }
    releaseFrameObjects();
}

TEST(ScriptEngine, ErrorsAreLoggedAndLeaveNoTrace) {
    // Static, so the listener can use it without capturing anything.
    static std::string logged;
    setLogListener([](LogLevel, std::string_view message) { logged += message; });
    ScriptEngine scripts;
    scripts.addFunction("ours", [](const Array& arguments) { return boxed(arguments.integer(0) + 1); });
    // The table in deep contains itself, which turning results into C++ values has to survive.
    scripts.run(R"(
        function bad() local x = nil; return x.y end
        function deep() local t = {}; t.t = t; return t end
        function good() return ours(41) end)",
                "test");
    struct Case {
        const char *function, *message;
    };
    for (auto& [function, message] : {Case{"bad", "attempt to index"}, Case{"missing", "missing"}}) {
        logged.clear();
        EXPECT_TRUE(scripts.call(function)->empty());
        EXPECT_NE(logged.find(message), std::string::npos) << logged;
    }
    EXPECT_FALSE(scripts.run("this is no script", "test"));
    // The escape character begins compiled Lua code, which is refused; scripts are run from
    // source.
    EXPECT_FALSE(scripts.run("\x1bLJ", "compiled"));
    EXPECT_FALSE(scripts.runFile("missing.lua"));
    EXPECT_EQ(scripts.call("deep")->size(), 1u);
    // Still works after all the failures before it: 41 goes to the C++ function and comes back as
    // 42.
    EXPECT_EQ(scripts.call("good")->integer(0), 42);
    setLogListener(nullptr);
}

TEST(ScriptEngine, ReachesNothingOutsideTheGame) {
    ScriptEngine scripts;
    // The script is its own judge, as any error or failed assert makes run return false. Source
    // may still be loaded from a string, but not what string.dump has compiled. The last line
    // checks that xpcall passes further arguments on: math.max gets 1 and 3, so the second result
    // is 3.
    EXPECT_TRUE(scripts.run(R"(
        for _, name in ipairs({"os", "io", "ffi", "debug", "package", "jit", "load", "loadfile", "dofile", "newproxy",
                               "module"}) do
            if _G[name] then error(name .. " is open") end
            if pcall(require, name) then error(name .. " can be required") end
        end
        assert(loadstring("return 7")() == 7 and not loadstring(string.dump(function() return 7 end)))
        local known = string.format("%d", math.max(1, #table.concat({"a"})))
        assert(known == "1")
        local isDone, message = xpcall(function(text) error(text, 0) end, string.upper, "no")
        assert(not isDone and message == "NO" and select(2, xpcall(math.max, error, 1, 3)) == 3))",
                            "test"));
}

TEST(ScriptEngine, EndsWhatRunsOrGrowsBeyondAllSense) {
    ScriptEngine scripts;
    // Lets a script enter the engine again in the middle of a call, so the limits have to hold
    // across nested calls too.
    scripts.addFunction("callBack", [&](const Array& arguments) { return scripts.call(arguments.text(0)); });
    // Each function runs away in its own manner: copy makes garbage forever, stubborn catches its
    // own end and starts again, mirror calls itself through C++, hoard keeps all it makes, and
    // swell doubles a single string.
    ASSERT_TRUE(scripts.run(R"(
        function copy() while true do local text = ("x"):rep(1000000) end end
        function stubborn() while true do xpcall(callBack, stubborn, "copy") end end
        function mirror() callBack("mirror") error("at last") end
        function hoard() local all = {} while true do all[#all + 1] = ("x"):rep(1000000) .. #all end end
        function swell() local text = "x" while true do text = text .. text end end
        function good() collectgarbage() return 42 end)",
                            "test"));
    for (auto* function : {"good", "stubborn", "mirror", "hoard", "swell"}) {
        // Just good may give a result. Calling it after each of the others shows that the engine
        // has recovered its time, memory and depth.
        EXPECT_EQ(scripts.call(function)->empty(), function != std::string_view("good")) << function;
        EXPECT_EQ(scripts.call("good")->integer(0), 42) << "after " << function;
    }
}

TEST(ScriptEngine, FindsFilesAndModulesOnItsPath) {
    auto directory = testing::TempDir() + "scripts";
    writeFile(directory + "/main.lua",
              "local part = require('part') runs = (runs or 0) + 1 function total() return runs + part.ten end");
    writeFile(directory + "/part.lua", "return {ten = 10}");
    ScriptEngine scripts;
    scripts.addSearchPath(directory);
    EXPECT_TRUE(scripts.runFile("main.lua"));
    // Found by its full path this time, and run again rather than remembered: runs is then 2, and
    // with the module's ten the total is 12.
    EXPECT_TRUE(scripts.runFile(directory + "/main.lua"));
    EXPECT_EQ(scripts.call("total")->integer(0), 12);

    writeFile(directory + "/compiled.lua", "\x1bLJ");
    writeFile(directory + "/broken.lua", "error('on purpose')");
    // Lies right beside the folder under the folder's name, so requiring it through ".." would
    // find a real file if a module's name could lead out of the search path.
    writeFile(directory + ".lua", "return 1");
    // These fail for different reasons: compiled code, an error while loading, no such file, and
    // two names that lead outside.
    for (auto* module : {"compiled", "broken", "missing", "../x", "/etc/passwd"})
        EXPECT_FALSE(scripts.run(fmt::format("require('{}')", module), "test")) << module;
    EXPECT_FALSE(scripts.run(fmt::format("require('../{}')", std::filesystem::path(directory).filename().string()), "test"));
    std::filesystem::remove(directory + ".lua");
    std::filesystem::remove_all(directory);
}

}  // namespace engine
