#pragma once

#include <atomic>

/// Whether the player has been at the gate since he began a lord: from then on he chooses himself who goes in. The web server
/// notes it on threads of its own.
struct GateVisits {
    std::atomic<bool> isSinceNewLord = false;
};
