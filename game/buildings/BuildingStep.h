#pragma once

#include "game/buildings/upgrade/Requirement.h"
#include "game/common/prices/Needs.h"

#include <optional>
#include <vector>

class FunBuildInfo;

/// A building's construction or its next level, as the player is offered it: what it takes, how long it lasts, and what gold can
/// make up for.
class BuildingStep {
public:
    BuildingStep() = default;
    explicit BuildingStep(const FunBuildInfo& building);

    /// Whether the player has all that it takes of a kind.
    bool has(Requirement::Kind kind) const;

    std::vector<Requirement> requirements;
    int seconds = 0;
    MissingGoods missing;
    int missingGold = 0;  // the price of all that is missing
    int instantGold = 0;  // the price of having it at once
    bool canStart = true, canFinishAtOnce = true;
    std::optional<int> queueId;  // the queue for the work, or the one that is free next

private:
    void addResource(int resource, int64_t needed, int& shortage);
    void addItems(const FunBuildInfo& building);
    void findQueue(const FunBuildInfo& building);
    void addBuildings(const FunBuildInfo& building);
};
