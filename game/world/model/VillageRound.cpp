#include "game/world/model/VillageRound.h"

#include "engine/scene/Scheduler.h"
#include "game/app/SceneController.h"
#include "game/base/LocalController.h"
#include "game/buildings/FunBuildController.h"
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
    if (auto* cart = VillageActions::cartTo(village, VillageRound::smallestLoad)) sendAndWait(cart);
}

}  // namespace

void VillageRound::collectAllVillages() {
    m_villageCounter = 0;
    m_wasFree = false;
    Scheduler::shared().schedule(&world(), &VillageRound::methodAllVillageRes, 1);
}

void VillageRound::methodAllVillageRes(float) {
    constexpr int villageCount = 5;
    if (transport().isOpen("world.march")) return;  // only the answer tells which village has a cart by now
    if (int key = city().getBuildIdByPos(FunBuildInfo::firstVillagePos + m_villageCounter)) {
        auto village = Village::at(city().getFunbuildById(key).worldPointId);
        m_wasFree = village && !village->isBeingCollected();
        if (m_wasFree) collect(*village);
        if (++m_villageCounter < villageCount) return;
    }
    Scheduler::shared().unschedule(&world(), &VillageRound::methodAllVillageRes);
    if (!m_wasFree) CCCommonUtils::flyWarning(textFor(Text::cartAlreadyUnderway));
    if (!isInWorld()) return;
    if (auto* view = WorldMapView::instance()) view->gotoTilePoint(world().ownCityPoint);
}
