#pragma once

#include "engine/base/Object.h"

/// Keeper of the player's alliance and of what its members do for each other.
class AllianceManager : public engine::Object {
public:
    static AllianceManager* getInstance();

    /// Now and then tells a player without an alliance to join one.
    void showRecAlliance();
};
