#pragma once

#include "engine/base/Values.h"

class PracticeServer;
class Reply;
enum class GoldMode : int;

namespace Refusal {
inline constexpr auto NoPlace = "building_no_place";
}

// How work on a building begins and ends.

/// A building as it is or will be at a level.
engine::Dictionary* atLevel(const engine::Dictionary& building, int level);
engine::Dictionary* buildingAt(int type, int pos, int level);

/// Begins a new building, as a request wants it.
void putUp(PracticeServer& server, const engine::Dictionary& request, Reply& reply);
/// Begins work on a building, which knows what its next level costs. False when the answer is a refusal.
bool beginRaising(PracticeServer& server, const engine::Dictionary& building, GoldMode mode, Reply& reply);
void beginDemolition(PracticeServer& server, engine::Dictionary& building, Reply& reply);
/// Gives a building the level that work on it brings.
void growTo(PracticeServer& server, const engine::Dictionary& work);
