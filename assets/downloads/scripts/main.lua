-- The game runs this file before each call. The modules define the global functions that it calls;
-- what they may call in turn stands in game/scripts/ScriptFunctions.cpp.
require("notices")
require("offers")
require("activities")
require("translation")
