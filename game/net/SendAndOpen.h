#pragma once

#include <functional>

class CommandBase;
namespace engine {
class Dictionary;
}

/// Sends a new command for a view that needs its answer to open, with a wheel over the whole screen. When the answer is so late
/// that the player has got the screen back, and opened something else, nothing opens.
void sendAndOpen(CommandBase* command, std::function<void(engine::Dictionary* answer)> open);
