#pragma once

#include "host/answers/marches/March.h"

/// A march's lord and soldiers, as lists of reinforcements, of rallies and of those who approach show them.
engine::Dictionary* describeTroops(const March& march);
/// Adds what scouts and watchtowers make out of a made-up lord's research and skills, which follow from his levels.
void addLearning(const Lord& lord, engine::Dictionary& seen);
/// Has the watchtower announce a made-up lord's march that is bound for the player.
void announce(const March& march);
/// Has the watchtower drop a march that it has announced, unless that has arrived.
void withdrawSighting(const March& march);
