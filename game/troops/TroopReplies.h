#pragma once

#include "engine/base/Values.h"

#include <string>

// What the replies about soldiers, forts and the wounded have in common.

struct ResultParser {
    /// Takes the gold and the resources that a reply names.
    static void parseResult(const engine::Dictionary* params);
};

struct TreatResultParser {
    /// Takes "army", "hospital" and "resource". "gold" beside them tells of a healing that was done at once.
    static void parseResult(const engine::Dictionary* params);
};

/// Tells the statistics what the player has paid, before he is left with the "gold" of a reply.
void reportGoldSpent(const engine::Dictionary* params, const std::string& item, const std::string& kind);
