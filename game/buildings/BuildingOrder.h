#pragma once

#include "game/buildings/BuildingStep.h"
#include "game/models/city/BuildingInfo.h"
#include "game/models/city/DragonBuildingTypes.h"

namespace engine {
class Callback;
}

/// The player's order to construct or upgrade a building. It asks him all that only he can answer, and then runs `send`, a call
/// of the view that takes the order: what follows is up to that. What it takes is worked out anew for each question and answer:
/// the player's resources change while he thinks.
struct BuildingOrder {
    FunBuildInfo building;
    bool isInOldCity = false;  // or in its dragon village

    /// Pays with resources, and with gold for what is missing. False when the player has been told to wait for a queue.
    bool place(engine::Callback* send) const;
    /// Pays with gold alone, and the work is done at once.
    void placeAtOnce(engine::Callback* send) const;

private:
    using Question = void (BuildingOrder::*)(engine::Callback* send) const;

    const FunBuildInfo& present() const;
    BuildingStep step() const;
    bool isNew() const { return building.level == 0; }
    bool isDragons() const { return DragonBuilding::isOne(building.type); }
    bool canHireBuilders() const;
    bool endsNewcomersShield() const;
    void afterShieldWarning(Question next, engine::Callback* send) const;
    void onOkUp(engine::Callback* send) const;
    void showWarningInstantUp(engine::Callback* send) const;
    void playSound() const;
};
