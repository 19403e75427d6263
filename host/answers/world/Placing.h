#pragma once

#include "engine/base/Values.h"

class PracticeServer;
enum class WorldCityType : int;

/// The monster that an alliance of such a level is a match for.
int bossOf(const engine::Dictionary& alliance);
/// How many buildings of a kind an alliance may have.
int mostAllowed(PracticeServer& server, const engine::Dictionary& alliance, WorldCityType kind);
/// The banners and bosses that an alliance has placed and may still place, as the overview of its territory tells it.
engine::Dictionary* describeLimits(PracticeServer& server, engine::Dictionary& alliance);
