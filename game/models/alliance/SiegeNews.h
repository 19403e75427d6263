#pragma once

#include "engine/base/Values.h"

class AllianceActivityInfo;

/// News tell when the monsters besiege the alliance, but not how that goes. What is known of an earlier siege does not hold then.
void takeSiegeTimes(AllianceActivityInfo& siege, const engine::Dictionary* news);
