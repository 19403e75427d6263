#pragma once

#include "engine/base/Values.h"

struct MarchInfo;
struct WorldCityInfo;

/// Why a march of the player is worth a banner.
enum class MarchHint { Arrived, ScoutsArrived, HelpArrived, CaravanArrived, InVain };

void showMarchHint(MarchHint hint);

/// Sends a march home on the way that a push describes.
void sendHome(MarchInfo& march, const engine::Dictionary* params);

/// Delays a march until the map has shown its fight.
void waitForFight(MarchInfo& march);
/// Notes how much health a monster has left. `tile` is null while it is not known.
void woundMonster(WorldCityInfo* tile, const engine::Dictionary* params);

/// Gives the player what his soldiers have won, and takes what they have spent, whether the march has succeeded or not.
void settleAccounts(const MarchInfo& march, const engine::Dictionary* params);
/// Settles the accounts when the news come late, and their march has long been counted as home.
void settleLateAccounts(const engine::Dictionary* params);
