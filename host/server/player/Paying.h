#pragma once

#include <cstdint>

class PracticeServer;

/// Takes all of a price or nothing. `currency` is a `Resource` up to gold, or crystals, or the id of an item. Returns the refusal
/// for a player who has too little, and null when he has paid.
const char* pay(PracticeServer& server, int currency, int64_t amount);

int64_t crystalsOf(PracticeServer& server);
