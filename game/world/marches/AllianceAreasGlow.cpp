// Nothing in the game calls these: they would let an alliance's land stand out.

#include "game/world/drawing/MapPieces.h"
#include "game/world/map/MapLayers.h"
#include "game/world/marches/AllianceAreas.h"
#include "game/world/marches/MarchAnimations.h"
#include "game/world/WorldController.h"

using namespace engine;

// Sets 44 glows around the 11 by 11 tiles whose middle is the fortress: 11 steps from -5 to 5, two
// opposite edges at -5.5 and 5.5, and two directions, which are skewed opposite ways to follow the
// map's slanted axes.
void AllianceAreas::addAllianceArea(int index, bool isOwn) {
    constexpr float reach = 5, skew = 26.5f;
    auto* fortress = world().findTile(index);
    if (!fortress) return;
    auto* outline = Node::create();
    for (float along = -reach; along <= reach; ++along) {
        for (float edge : {-reach - 0.5f, reach + 0.5f}) {
            for (auto [step, slope] : {std::pair{Vec2{along, edge}, -skew}, {Vec2{edge, along}, skew}}) {
                Vec2 place = world().getViewPoint(fortress->cityPos + step, fortress->serverId);
                auto* glow = MapPieces::picture("AllianceTerritory_1.png", place, 1, {0.5f, 0});
                glow->setSkew(0, slope);
                if (auto* flicker = createMarchAni(MarchAniType::AllianceTerritory)) glow->runAction(flicker);
                outline->addChild(glow);
            }
        }
    }
    outline->addChild(MapPieces::territoryName(*fortress, fortress->territoryName, isOwn));
    // The outline from before goes first, so calling again for a fortress doesn't stack glows.
    // `resetAAreaInfo` finds it by the same tag.
    m_layers.m_allianceAreaNode->removeChildByTag(index);
    m_layers.m_allianceAreaNode->addChild(outline, 0, index);
}
