#pragma once

#include "engine/base/Values.h"
#include "game/world/map/MapPart.h"

namespace engine {
class Node;
}

/// What the player comes to the map for: to search, to shake for monsters, to follow the tutorial.
class MapItems : public MapPart {
public:
    using MapPart::MapPart;

    /// Asks for monsters when that is due, and shows the next of those that were found.
    void onShake();
    /// Goes to what a search has found; `markSearchTarget` marks it.
    void callBackMapSearchInfo(const engine::Dictionary* params);
    /// What a step of the tutorial points at, or null. The map may glide there, and then stands still.
    engine::Node* getNodeByType(const std::string& kind);

    // Nothing in the game calls these.
    /// Whether the player may be reminded of shaking: once a day, while he has a march to spare.
    static bool canShowShakeGuide();
    static void onShowShakeGuide();

private:
    engine::Node* findGuideTarget(const std::string& kind);
    engine::Node* glideToPiece(int index, engine::Node* layer, int tag);
    engine::Node* findSpace();
    /// Brings the map to the city, whose land has to be fetched first. Always null: there is nothing to point at yet.
    engine::Node* awaitLandOfCity();
    void glideTo(int index);
};
