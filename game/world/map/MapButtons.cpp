/*
 * Turns touches on the HUD's nodes into actions of the map. `listen` gives the home arrow a tap
 * handler of its own and registers one swallowing listener for the other buttons. That listener
 * asks `buttonAt` which member function belongs to the place touched, and runs it when the finger
 * lifts. It holds a bare `this`, so `stopListening` has to be called before this part goes.
 */
#include "game/world/map/MapButtons.h"

#include "engine/input/EventDispatcher.h"
#include "game/events/ActivityController.h"
#include "game/events/area/AllianceAreaActivity.h"
#include "game/hud/UIComponent.h"
#include "game/items/use/UseCKFSkillView.h"
#include "game/models/State.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/ui/controls/Taps.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/world/map/TilePanels.h"
#include "game/world/navigation/FavoriteList.h"
#include "game/world/navigation/MinimapView.h"
#include "game/world/navigation/MoveToView.h"
#include "game/world/navigation/SearchInfoView.h"
#include "game/world/tiles/OnlyAtHome.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"
#include "game/world/WorldTravel.h"

using namespace engine;

namespace {

constexpr int afterScene = 4;  // a listener's number: the nodes of the scene are asked first

bool isFightOnIn(int kingdom) { return state().isCrossFight && isFightKingdom(kingdom); }
bool isOn(const Node* node, const Touch* touch) { return isTouchInside(node, touch) && isNodeVisible(node); }

}  // namespace

void MapButtons::listen() {
    onTap(this, m_view.getHomePointer(), &MapButtons::onArrowClick);

    m_buttonListener = TouchListener::createSwallowing();
    m_buttonListener->onBegan = [this](Touch* touch) {
        // Runs for each touch that reaches this listener, whether or not it hits a button.
        hud().hideFlyArrow();
        // False lets the touch go on to the listeners behind this one, such as those that move the
        // map.
        return buttonAt(touch) != nullptr;
    };
    m_buttonListener->onEnded = [this](Touch* touch) {
        // The button is looked up anew: a finger that lands on one button and lifts on another
        // runs the second, and one that lifts beside them runs nothing.
        if (auto action = buttonAt(touch)) (this->*action)();
    };
    EventDispatcher::shared().addListener(m_buttonListener.get(), afterScene);
}

void MapButtons::stopListening() { EventDispatcher::shared().removeListener(m_buttonListener); }

// The first match wins, so the order of the tests decides where nodes overlap. In the minimap mode
// no button answers.
MapButtons::Action MapButtons::buttonAt(const Touch* touch) const {
    if (m_view.isMiniMapModel()) return nullptr;
    if (isOn(hud().sosuo_dikuang, touch)) return &MapButtons::onSearchClick;
    if (isOn(hud().wanfa_btn, touch)) return &MapButtons::onAllianceEventClick;
    if (isOn(hud().m_coordBG, touch)) return &MapButtons::onGotoClick;
    // In the player's own kingdom this button does not count, and a touch on it may still match
    // the minimap below.
    if (isOn(hud().m_goHomeBtn, touch) && !player().isInSelfServer()) return &MapButtons::onHomeClick;
    if (isOn(hud().m_miniBG, touch)) return &MapButtons::onMinimapClick;
    return nullptr;
}

void MapButtons::openBookmarks() {
    if (isFightOnIn(player().currentServerId) && events().checkShengDianOpen()) openPopup(UseCKFSkillView::create());
    else openFullView(FavoriteList::create());
}

void MapButtons::onArrowClick() {
    playSoundEffect("currency");
    hud().hideFlyArrow();
    m_view.goHome();
    tellGuide("UI_world_arrow");
}

void MapButtons::onSearchClick() {
    playSoundEffect("currency");
    if (!tellIfAbroad()) openPopup(SearchInfoView::create());
}

void MapButtons::onAllianceEventClick() { openFullView(AllianceAreaActivity::create()); }

void MapButtons::onGotoClick() {
    playSoundEffect("currency");
    openPopup(MoveToView::create());
}

void MapButtons::onHomeClick() {
    m_view.goHome();
    m_view.removeCover();
}

void MapButtons::onMinimapClick() {
    playSoundEffect("currency");
    // In a fight the same button switches maps, and neither the minimap nor the closing of the
    // menu below is reached.
    if (isFightOnIn(player().currentServerId)) return switchMaps();
    openFullView(MinimapView::create(player().currentServerId));
    m_view.panels().closeMenu();
}

/// Switches between the map of the fight and that of the kingdom which the player has come from.
void MapButtons::switchMaps() {
    // `isReady` is also down while the tutorial glides over the map, and a switch would break into
    // that glide.
    if (player().uid.empty() || !GuideController::share()->isReady) return;
    if (world().isNormalMap()) return openWorld(-1, MapType::KingdomFight);
    hud().setServerText(player().currentServerId);
    openWorldIn(nativeKingdom(), -1);
}
