#pragma once

#include "engine/base/Values.h"

class PracticeServer;

/// What the members keep in a warehouse, as its detail lists it. The player's share goes with him, and waits for the next
/// warehouse when one is removed.
engine::Array* listStores(PracticeServer& server, const engine::Dictionary& warehouse);
