#pragma once

#include "engine/base/Values.h"

#include <string>

class PracticeServer;

// The accounts of other networks that lead to the players. The world's "bindings" lead from "network:account" to a character's
// uid.

/// The account that "user.bind" names; empty for none.
std::string accountIn(const engine::Dictionary& request);
/// Has this account lead from now on to the one who plays, as his log-in tells him and the list of servers everybody.
void bindAccount(PracticeServer& server, const engine::Dictionary& request);
