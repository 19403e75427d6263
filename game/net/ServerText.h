#pragma once

#include "engine/base/Values.h"

/// The value for a text from the server. Java writes a double as "70.0" or "1.7E12": that keeps its text, for it may be a name or
/// a message, and counts as its number. So does a number at or beyond the limits of 64 bits, but it counts as 0: whoever reads it
/// can't overflow with it. The value belongs to the caller, who may be on a thread without frames.
engine::Value* serverText(std::string_view text);
/// What a piece of such a text counts as.
int64_t wholeNumberIn(std::string_view text);

/// Whether a value is a text, from the server or of the game's own.
bool isText(const engine::Object* value);
