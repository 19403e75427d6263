#include "game/world/map/MapTouches.h"

#include "game/models/State.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/quests/tutorial/GuideView.h"
#include "game/world/DynamicTiledMap.h"
#include "game/world/map/MapLayers.h"
#include "game/world/marches/AllianceAreas.h"
#include "game/world/marches/MarchSprites.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"

using namespace engine;

namespace {

/// Whether a touch means the monster that the tutorial frames: its head and tail reach over the next tiles.
bool isOnFramedMonster(Vec2 touch) {
    auto* guideView = GuideController::share()->getGView();
    return guideView && guideView->getHole().contains(touch) && GuideStep::current().area.whole == "WL_monster";
}

}  // namespace

void MapTouches::onEndScroll(Vec2) {
    m_touchTilePoint.reset();
    m_view.allianceAreas().onShowAAreaLb(false);
}

void MapTouches::onSingleTouchBegin(Vec2 place) {
    m_touchTilePoint.reset();
    if (m_view.isMiniMapModel()) return;
    m_view.allianceAreas().onShowAAreaLb(true);
    m_touchTilePoint = m_view.getMap()->getTilePointByViewPoint(place);
}

void MapTouches::onSingleTouchEnd(Vec2 place) {
    // A map that may not be scrolled tells of no landing.
    Vec2 tile = std::exchange(m_touchTilePoint, {}).value_or(m_view.getMap()->getTilePointByViewPoint(place));
    m_view.allianceAreas().onShowAAreaLb(false);
    if (m_view.m_touchLocked || m_view.isMiniMapModel()) return;
    for (auto& range : m_layers.m_towerRangeNode->getChildren()) range->setVisible(false);
    Vec2 touch = m_view.getMap()->toWorld(place);
    if (isOnFramedMonster(touch)) return m_view.openTilePanel(state().flushPoint);
    auto march = m_view.marchSprites().marchTappedAt(touch);
    if (march.empty()) m_view.openTilePanel(world().getIndexByPoint(tile));
    else m_view.showTroopInfo(march);
}

void MapTouches::onEndZoom(float scale) {
    constexpr float smallestKept = 0.2f;  // from a smaller one the map opens in its usual size
    m_touchTilePoint.reset();
    m_view.allianceAreas().onShowAAreaLb(false);
    world().zoom = scale < smallestKept ? 1 : scale;
}
