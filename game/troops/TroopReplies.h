#pragma once

#include "engine/base/Values.h"

// What the replies about soldiers, forts and the wounded have in common.

struct ResultParser {
    /// Takes the gold and the resources that a reply names.
    static void parseResult(const engine::Dictionary* params);
};

struct TreatResultParser {
    /// Takes "army", "hospital" and "resource". "gold" beside them tells of a healing that was done at once.
    static void parseResult(const engine::Dictionary* params);
};
