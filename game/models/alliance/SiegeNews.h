#pragma once

#include "engine/base/Values.h"

class AllianceActivityInfo;

/// Reads when the monsters besiege the alliance. The news don't tell of the siege's rounds: those of an earlier one are
/// forgotten.
void takeSiegeTimes(AllianceActivityInfo& siege, const engine::Dictionary* news);
