#pragma once

#include "engine/base/Values.h"

struct MarchInfo;

/// Why a march of the player is worth a banner.
enum class MarchHint { Arrived, ScoutsArrived, HelpArrived, CaravanArrived };

void showMarchHint(MarchHint hint);

/// Puts a march on the way home that a push describes.
void sendHome(MarchInfo& march, const engine::Dictionary* params);
