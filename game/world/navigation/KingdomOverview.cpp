/*
 * Sets up a popup whose content is dragged through a viewport, and blocks the world map's own
 * scrolling and touches from onEnter to onExit. A derived view calls initOverview before
 * setSceneSize or holdStill, since both use the viewport made there. holdStill lets it play timed
 * moves undisturbed, and leaveTo gives up all popups for a place on the world map.
 */
#include "game/world/navigation/KingdomOverview.h"

#include "game/ui/pictures/Flags.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"
#include "game/world/WorldTravel.h"

using namespace engine;

namespace {

void lockWorldMap(bool isLocked) {
    auto* map = WorldMapView::instance();
    if (!map) return;
    map->getViewport()->setForceStopScroll(isLocked);
    map->getViewport()->setTouchesOff(isLocked);
}

}  // namespace

bool KingdomOverview::initOverview(std::string_view layout) {
    if (!setLayout(layout) || !m_content) return false;
    removeModelLayer();  // it would keep all fingers from the viewport
    m_viewport = VqViewport::create();
    m_viewport->setViewPortTarget(m_content);
    m_viewport->setTouchDelegate(this);
    addChild(m_viewport);
    return true;
}

void KingdomOverview::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_content));
    layout.handler("onBackClick", this, &KingdomOverview::goBack);
}

void KingdomOverview::onEnter() { lockWorldMap(true); }
void KingdomOverview::onExit() { lockWorldMap(false); }

void KingdomOverview::setSceneSize(Size size) {
    m_viewport->setSceneSize(int(size.width), int(size.height));
    m_viewport->setWorldBound({{}, size});
}

// While the flag is set, onTouchBegan claims the touch. The flag is cleared before `then` runs, so
// `then` may itself call holdStill for a further stage without having its flag wiped.
void KingdomOverview::holdStill(float seconds, std::function<void()> then) {
    m_isHoldingStill = true;
    m_viewport->unscheduleAll();
    runAction(actions::sequence({actions::delay(seconds), actions::call([this, then = std::move(then)] {
                                     m_isHoldingStill = false;
                                     if (then) then();
                                 })}));
}

// Nothing of the view is used here, so it may go with the other popups. Without a world map the
// world is opened, and the kingdom plays no part.
void KingdomOverview::leaveTo(int kingdom) {
    popups().removeAllPopupView();
    auto* map = WorldMapView::instance();
    if (!map) return openWorld();
    map->gotoTilePoint(WorldGeometry::isInSelfServer(kingdom) ? world().ownCityPoint : WorldGeometry::thronePoint, kingdom);
}

SpriteFrame* flagOfKingdom(const ServerListInfo& kingdom) { return CCLoadSprite::getSF(pictureOfFlag(kingdom.banner)); }
