#pragma once

#include "game/models/lord/EquipInfo.h"

class PracticeServer;

// The player's equipment.

/// Null for a piece that is worn, or not his.
engine::Dictionary* pieceInBag(PracticeServer& server, const std::string& uuid);
/// Returns the new piece.
engine::Dictionary& addPiece(PracticeServer& server, int itemId);
/// Empty for an id that is no equipment.
EquipmentInfo equipmentKind(int itemId);
