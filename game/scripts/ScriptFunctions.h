#pragma once

namespace engine {
class ScriptEngine;
}

/// Gives scripts the global functions by which they build screens and act in the game.
void addScriptFunctions(engine::ScriptEngine& lua);
