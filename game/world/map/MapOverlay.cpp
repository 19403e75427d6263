/*
 * Places the arrow and the distance label that lead back to the player's city, and turns the
 * loading wheel. These nodes hang in `m_guiNode`, fixed on the screen, so places on the map are
 * converted before they are compared with the window. `updateDirection` does the work and uses two
 * pieces of state: the free rectangle, which follows the HUD, and the corner of the list of
 * marches. The functions here that change either one call it again, and it must also run when the
 * map has moved.
 */
#include "game/world/map/MapOverlay.h"

#include "engine/scene/Actions.h"
#include "game/base/CCMathUtils.h"
#include "game/base/LocalController.h"
#include "game/base/WindowSize.h"
#include "game/hud/UIComponent.h"
#include "game/models/State.h"
#include "game/texts/world/WorldMap.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/world/DynamicTiledMap.h"
#include "game/world/map/MapLayers.h"
#include "game/world/map/TilePanels.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"

using namespace engine;

namespace {

/// Between the HUD's bars and the entries that float beside them.
Rect freeAreaOf(bool hasHud) {
    float side = hasHud ? 100 : 0, bottom = hasHud ? 245 : 0, top = hasHud ? 90 + 130 : 60;  // clear of the marches
    auto [width, height] = windowSize();
    // With the HUD, a window of 640 by 960 leaves a rectangle from (100, 245), 440 wide and 495
    // high.
    return {side, bottom, width - 2 * side, height - top - bottom};
}

/// Whether the player sees a city that stands at a place of the screen.
bool isOnScreen(Vec2 city) {
    constexpr float upperBar = 90, lowerBar = 90;
    auto [width, height] = windowSize();
    return Rect{0, lowerBar, width, height - upperBar - lowerBar}.contains(city);
}

}  // namespace

MapOverlay::MapOverlay(WorldMapView& view)
    : MapPart(view),
      m_directionArrow(CCLoadSprite::createSprite("milePointer.png")),
      m_loadingSprite(CCLoadSprite::createSprite("loading_1.png")),
      m_distanceLabel(Label::create("", "Arial", 20)),
      m_freeViewRect(freeAreaOf(true)),
      m_marchesCorner(0, windowSize().height) {
    for (Node* node : std::initializer_list<Node*>{m_directionArrow, m_distanceLabel, m_loadingSprite}) {
        node->setVisible(false);
        m_layers.m_guiNode->addChild(node);
    }
    m_distanceLabel->setDimensions({88, 26});
    m_distanceLabel->setAlignment(HorizontalAlignment::Center, VerticalAlignment::Center);
    m_distanceLabel->setShrinks(true);

    m_loadingSprite->setPosition(160, 194);  // beside the search
}

void MapOverlay::showLoading(bool isLoading) {
    // A repeated call would otherwise stop the wheel and start its turn afresh.
    if (isLoading == this->isLoading()) return;
    m_loadingSprite->setVisible(isLoading);
    m_loadingSprite->stopAllActions();  // a map at rest is not drawn again
    if (isLoading) m_loadingSprite->runAction(actions::repeatForever(actions::rotateBy(0.5f, 720)));
}

void MapOverlay::hideGUI() { m_layers.m_guiNode->setVisible(false); }

void MapOverlay::showGUI() {
    // Stays hidden while a popup is open or a full view is still there to go back to.
    if (!popups().getCurrentPopupView() && popups().getGoBackViewCount() == 0) m_layers.m_guiNode->setVisible(true);
}

void MapOverlay::updateGUI(bool visible) {
    hud().setVisible(visible);
    m_freeViewRect = freeAreaOf(visible);
    updateDirection();
}

void MapOverlay::updateDirection() {
    // Abroad, or on a map that does not contain the city's point, there is no way home to show.
    bool isAtHome = player().isInSelfServer() && world().isInMap(world().ownCityPoint);
    // The zero vector is a mere filler: `isShown` is false in that case and the function returns
    // before using it.
    Vec2 city = isAtHome ? world().getViewPoint(world().ownCityPoint) : Vec2{};
    bool isMenuOpen = m_view.panels().getMenuTop() > 0;  // the arrow would lie on it, and take its taps
    bool isShown = isAtHome && !isMenuOpen && !isOnScreen(m_view.getMap()->toWorld(city));
    m_directionArrow->setVisible(isShown);
    m_distanceLabel->setVisible(isShown);
    if (!isShown) return;

    // Points from the city to the middle of the window, in the map's own coordinates, so the city
    // lies in the opposite direction.
    Vec2 fromCity = m_view.getMap()->toNode(windowMiddle()) - city;
    float angle = 90 - CCMathUtils::getAngle({}, fromCity);
    m_directionArrow->setRotation(angle);
    m_directionArrow->setPosition(placeOfArrow(fromCity));
    // Turns the text by half a circle where it would stand on its head. An arrow at 120 degrees
    // gives a label at 30; one at 200 would give 110, so it gets 290 instead.
    m_distanceLabel->setRotation(std::abs(angle - 90) > 90 ? angle + 90 : angle - 90);
    m_distanceLabel->setPosition(m_directionArrow->getPosition());
    // A kilometre is 100 units of the map, and fractions are cut off: 1250 units show as 12.
    m_distanceLabel->setString(std::to_string(int(fromCity.length() / 100)) + textFor(Text::kilometres));
}

void MapOverlay::keepClearOfMarches(Vec2 corner) {
    m_marchesCorner = corner;
    updateDirection();
}

/// Where the line from the window's middle to the city leaves the free area.
Vec2 MapOverlay::placeOfArrow(Vec2 fromCity) const {
    constexpr float margin = 60;
    // Picks the corner on the city's side. A positive `fromCity.x` means that the city lies to the
    // left, hence the left edge.
    Vec2 corner{fromCity.x >= 0 ? m_freeViewRect.minX() + margin : m_freeViewRect.maxX() - margin,
                fromCity.y >= 0 ? m_freeViewRect.minY() + margin : m_freeViewRect.maxY() - margin};
    Vec2 reach = windowMiddle() - corner;
    // Compares the slopes by cross products, to avoid a division by zero. With the middle at (320,
    // 480), the corner at (160, 305) and `fromCity` (1000, 200), 175000 beats 32000, so the line
    // leaves at the side. The factor is 160 / 1000 = 0.16 and the place (160, 448). Both parts
    // cannot be zero here, as a city in the middle is on the screen and has no arrow.
    bool leavesAtSide = std::abs(fromCity.x * reach.y) >= std::abs(reach.x * fromCity.y) && fromCity.x != 0;
    Vec2 place = windowMiddle() - fromCity * (leavesAtSide ? reach.x / fromCity.x : reach.y / fromCity.y);
    // If the arrow would reach into the columns of the list of marches, it is lowered to `margin`
    // below the list's end.
    if (place.x - margin < m_marchesCorner.x) place.y = std::min(place.y, m_marchesCorner.y - margin);
    return place;
}

void MapOverlay::onShowAndHideCloud() {
    constexpr int cloudGroupTag = 50;
    auto* group = m_layers.m_cloudNode->getChildByTag(cloudGroupTag);
    if (!group) return;
    for (auto& cloud : group->getChildren()) {
        // A cloud's position is relative to its group, so the group's own is added to get a point
        // of the map.
        int kingdom = m_view.getMap()->getServerIdByViewPoint(cloud->getPosition() + group->getPosition());
        cloud->setVisible(!WorldGeometry::isInSelfServer(kingdom));
    }
}
