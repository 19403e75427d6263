#pragma once

#include "engine/base/Values.h"

#include <string>

class PracticeServer;

// The player's soldiers, forts and wounded as the practice server has them. What he does not have is null.

engine::Dictionary* soldiersOf(PracticeServer& server, const std::string& id);
engine::Dictionary* fortsOf(PracticeServer& server, const std::string& id);
engine::Dictionary* woundedOf(PracticeServer& server, const std::string& id);

/// Adds soldiers or forts of a type at home, or takes them away, and the player's power follows.
void addUnits(PracticeServer& server, engine::Dictionary& type, int64_t count);
/// How many of a type there are, as replies and "army.info" tell it.
engine::Dictionary* countsOf(const engine::Dictionary& type);
