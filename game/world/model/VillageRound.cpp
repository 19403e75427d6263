/*
 * Walks through the player's villages in the order of their numbers, one step a second, driven by
 * the scheduler. The counter holds the number of the last village dealt with, so each step can
 * find its place in a freshly fetched list. The step after the last village ends the round and, in
 * the world, moves the map to the player's own city.
 */
#include "game/world/model/VillageRound.h"

#include "engine/scene/Scheduler.h"
#include "game/app/SceneController.h"
#include "game/base/LocalController.h"
#include "game/net/NetController.h"
#include "game/net/SendAndThen.h"
#include "game/texts/world/Marches.h"
#include "game/ui/hints/Hints.h"
#include "game/world/villages/VillageActions.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"

using namespace engine;

namespace {

void collect(const Village& village) {
    // Without a cart nothing is sent, yet the village counts as visited, since the counter has
    // already moved on.
    if (auto* cart = VillageActions::cartTo(village, VillageRound::smallestLoad)) sendAndWait(cart);
}

}  // namespace

void VillageRound::collectAllVillages() {
    m_villageCounter = 0;
    m_wasFree = true;
    Scheduler::shared().schedule(&world(), &VillageRound::methodAllVillageRes, 1);
}

void VillageRound::methodAllVillageRes(float) {
    if (transport().isOpen("world.march")) return;  // only the answer tells which village has a cart by now
    auto villages = Village::all();
    // Needs the list sorted by number. With villages 1, 2 and 4 and a counter of 2 it finds 4;
    // with a counter of 4 it finds the end.
    auto next = std::ranges::upper_bound(villages, m_villageCounter, {}, &Village::number);
    if (next != villages.end()) {
        m_villageCounter = next->number();
        m_wasFree = !next->isBeingCollected();
        if (m_wasFree) collect(*next);
        return;
    }
    Scheduler::shared().unschedule(&world(), &VillageRound::methodAllVillageRes);
    if (!m_wasFree) CCCommonUtils::flyWarning(textFor(Text::cartAlreadyUnderway));
    if (!isInWorld()) return;
    if (auto* view = WorldMapView::instance()) view->gotoTilePoint(world().ownCityPoint);
}
