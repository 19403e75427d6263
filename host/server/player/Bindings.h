#pragma once

#include "engine/base/Values.h"

#include <string>

class PracticeServer;

// The accounts of other networks that lead to the players. The world's "bindings" lead from "network:account" to a character's
// uid.

/// The account that "user.bind" names; empty for none.
std::string accountIn(const engine::Dictionary& request);
/// Binds an account to the one who plays: from now on it leads to him. His log-in tells him of it, and the list of servers
/// everybody.
void bindAccount(PracticeServer& server, const engine::Dictionary& request);
