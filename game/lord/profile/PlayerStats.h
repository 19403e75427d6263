#pragma once

#include "game/ui/lists/ListRows.h"

class PlayerInfo;

/// Shows what a figure means while a finger rests on its row.
class RoleCellDelegate {
public:
    virtual ~RoleCellDelegate() = default;
    virtual void showTipNode(const std::string& title, const std::string& body, engine::Touch* touch) = 0;
    virtual void hideTipNode() = 0;
};

/// The figures of a player's card, area by area, for a list that is at least 600 wide and lives no longer than the delegate.
/// A `MedalBadge` that is given comes first. Bonuses are known, and listed, only for the player himself.
ListRows playerStatRows(const PlayerInfo& lord, RoleCellDelegate* delegate, engine::Node* medal = nullptr);
