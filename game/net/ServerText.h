#pragma once

#include "engine/base/Values.h"

/// The value for a text from the server. A number at or beyond the limits of 64 bits keeps its text, for it may be a name or a
/// message, but it counts as 0: whoever reads it as a number can't overflow with it. It belongs to the caller, who may be on a
/// thread without frames.
engine::Value* serverText(std::string_view text);
