#pragma once

#include "engine/base/Values.h"

class AllianceActivityInfo;

/// Reads when the monsters besiege the alliance. The news don't tell how that goes, and what is known of an earlier siege does
/// not hold then.
void takeSiegeTimes(AllianceActivityInfo& siege, const engine::Dictionary* news);
