#pragma once

#include "game/models/lord/EquipInfo.h"

class PracticeServer;

// The player's equipment.

/// The player's piece with this uuid; null when he wears it, or has none.
engine::Dictionary* pieceInBag(PracticeServer& server, const std::string& uuid);
/// Gives the player a piece of equipment, and returns it.
engine::Dictionary& addPiece(PracticeServer& server, int itemId);
/// The row of an item's id; empty for one that is no equipment.
EquipmentInfo equipmentKind(int itemId);
