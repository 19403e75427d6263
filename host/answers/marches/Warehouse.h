#pragma once

#include "engine/base/Values.h"

class PracticeServer;

/// What the members keep in a warehouse, as its detail lists it. The player's share comes home when he leaves the alliance, and
/// waits for the next warehouse when one is removed.
engine::Array* listStores(PracticeServer& server, const engine::Dictionary& warehouse);
