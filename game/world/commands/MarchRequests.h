#pragma once

#include <string>

/// What the player does to a march with an item, in whichever scene. The item is taken at once, and comes back when the server
/// refuses. Nothing is sent for an item that he does not have.
namespace MarchRequests {

/// Speeds up a march. A member of a rally on its way speeds up the whole rally.
void afterMarchSpeedUp(const std::string& marchId, int itemId);
/// Turns a march back.
void afterMarchCancel(const std::string& marchId, int itemId);
/// Whether a march is on its way out, where only an item turns it back.
bool needsRecall(const std::string& marchId);

}  // namespace MarchRequests
