/*
 * Handles the loss of the player's city: it shows the notice, asks the server for a new place and
 * takes over the answer. The button sends RebuildCommand; on success takeNewCity writes the new
 * position and defence into the shared state, the notice goes, and the map opens at the city
 * unless the player has moved on. On failure the button works again, so that he can retry.
 */
#include "game/world/popups/CityCrashView.h"

#include "game/base/LocalController.h"
#include "game/buildings/watchtower/EnemyInfoController.h"
#include "game/castle/CityCommands.h"
#include "game/models/city/GridType.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/texts/world/WorldPlaces.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/popups/Whereabouts.h"
#include "game/world/HomeWatch.h"
#include "game/world/MapUpdates.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"
#include "game/world/WorldTravel.h"

using namespace engine;

namespace {

void takeNewCity(const Dictionary* params) {
    moveOwnCity(params->integer("point"));
    state().cityDefValue = params->integer64("cityDefValue");
    state().lastCityDefTime = params->number("lastCityDefTime");
    // Stamps the defence value with the map's clock at the moment it was taken over.
    state().cityDefReadTime = mapTime();
    state().gridType = GridType::FarFromThrone;
    if (state().isCrossFight) watchtower().clearAllEnemy();
}

void showNewCity() {
    int city = world().getOwnCityIndex();
    // Set before entering, while there is no map view yet.
    if (!WorldMapView::instance()) world().freshResourceIndex = city;
    enterWorldAt(city);
}

}  // namespace

bool CityCrashView::init() {
    if (!setLayout("CityCrashView")) return false;
    setAnchorPoint({});
    m_info->setString(textFor(state().isCrossFight ? Text::kingdomWarCityFell : Text::cityWasDrivenOff));
    auto* touches = TouchListener::createSwallowing();
    touches->onBegan = [](Touch*) { return true; };
    EventDispatcher::shared().addListener(touches, this);
    return true;
}

void CityCrashView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_buttonRebuild, m_info));
    layout.handler("closeSelf", this, &CityCrashView::closeSelf);
    layout.handler("onClickButtonRebuild", this, &CityCrashView::onClickButtonRebuild);
}

void CityCrashView::onClickButtonRebuild() {
    // Prevents a second request while the first is under way; a refusal enables the button again.
    m_buttonRebuild->setEnabled(false);
    sendAndHear(new RebuildCommand, this,
                [this, place = Whereabouts()](NetResult* result) { onRebuildCallback(result, place.hasGoneOn()); });
}

void CityCrashView::onRebuildCallback(NetResult* result, bool isBusyElsewhere) {
    if (!result->isSuccess()) {
        // The notice can be closed before the answer comes. A refusal is then passed over if the
        // city is no longer lost, but still told if it is.
        if (!getParent() && !HomeWatch::isCityLost()) return;  // fresh data have told of a place meanwhile
        m_buttonRebuild->setEnabled(true);
        return CCCommonUtils::tellInDialog(textFor(Text::cityNotSettled));
    }
    // Comes first, because showNewCity reads the own city's index. It also runs when the player is
    // busy elsewhere; only the trip to the city is left out then.
    takeNewCity(result->getParams());
    removeFromParent();
    if (!isBusyElsewhere) showNewCity();
}
