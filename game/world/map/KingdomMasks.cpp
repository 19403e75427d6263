/*
 * Shades the kingdoms around the one that is looked at. `build` hangs nine hidden masks in a
 * layer, each with its cell number, 0 to 8, as its tag. `show` reads that tag to work out which
 * kingdom a mask lies on, so `build` has to run first on the same layer.
 */
#include "game/world/map/KingdomMasks.h"

#include "game/models/State.h"
#include "game/world/WorldController.h"

using namespace engine;

namespace {

constexpr int cellCount = 9;

}  // namespace

void KingdomMasks::build(Node& layer) {
    for (int cell = 0; cell < cellCount; ++cell) {
        // A rectangle, leant and turned into a kingdom's diamond. It stands on the left corner.
        auto* mask = QoMapMaskLayer::create({0, 0, 0, 80}, 257809.69f, 206247.75f);
        mask->setPlacedByCorner(false);
        mask->setAnchorPoint({0, 0});
        mask->setSkew(36.8699f, 0);
        mask->setRotation(26.5651f);
        mask->setVisible(false);
        layer.addChild(mask, 0, cell);
    }
}

void KingdomMasks::show(Node& layer) {
    if (!world().isNormalMap()) return;
    constexpr Vec2 leftCorner{0, WorldGeometry::kingdomSide * WorldGeometry::tileHeight / 2};
    Vec2 centre = world().getServerPosById(player().currentServerId);
    for (auto& child : layer.getChildren()) {
        // The cast is unchecked, so the layer may hold nothing but these masks.
        auto* mask = static_cast<QoMapMaskLayer*>(child.get());
        Vec2 place = centre + world().getChangePointByTypeNum(mask->getTag());
        // Stored before the visibility is set below, which reads it back.
        mask->setserverId(world().getServerIdByServerPoint(place));
        mask->setPosition(world().getServerViewPosByPos(place) + leftCorner);
        mask->setVisible(mask->getserverId() != nativeKingdom());
    }
}
