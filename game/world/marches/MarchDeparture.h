#pragma once

#include "game/world/model/MarchInfo.h"

#include <optional>

/// What the player has chosen on the march screen.
struct MarchChoice {
    int targetIndex = 0;
    int haveOwner = 0;                // 1 when somebody holds the target
    std::optional<int> exploreLevel;  // of ruins
    engine::Dictionary* soldiers = nullptr;
    engine::Array* generals = nullptr;
    std::optional<MarchMethodType> kind;  // else it follows from the target
    std::optional<int> waitIndex;         // of a rally that he starts
    std::string team;                     // of one that he joins
    WorldCityType targetType = WorldCityType::Ground;
};

/// Sending marches from the world map.
namespace MarchDeparture {

/// Takes the stamina that a hunt costs and sends the march. False, and the player is told, when he has too little.
bool afterMarchDeploy(const MarchChoice& choice);
/// A callback for marches that are sent without the march screen: a refusal fetches the land around their target anew.
void onMarchCallback(engine::Object* result);

}  // namespace MarchDeparture
