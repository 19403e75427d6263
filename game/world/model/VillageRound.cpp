#include "game/world/model/VillageRound.h"

#include "engine/scene/Scheduler.h"
#include "game/app/SceneController.h"
#include "game/base/LocalController.h"
#include "game/buildings/FunBuildController.h"
#include "game/net/CommandBase.h"
#include "game/texts/world/Marches.h"
#include "game/ui/hints/Hints.h"
#include "game/world/villages/VillageActions.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"

using namespace engine;

namespace {

void collect(const Village& village) {
    if (auto* cart = VillageActions::cartTo(village, VillageRound::smallestLoad)) cart->sendAndRelease();
}

}  // namespace

void VillageRound::collectAllVillages() {
    m_villageCounter = 0;
    m_isCollecting = false;
    Scheduler::shared().schedule(&world(), &VillageRound::methodAllVillageRes, 1);
}

void VillageRound::methodAllVillageRes(float) {
    constexpr int villageCount = 5;
    if (int key = city().getBuildIdByPos(FunBuildInfo::firstVillagePos + m_villageCounter)) {
        auto village = Village::at(city().getFunbuildById(key).worldPointId);
        m_isCollecting = village && !village->isBeingCollected();
        if (m_isCollecting) collect(*village);
        if (++m_villageCounter < villageCount) return;
    }
    Scheduler::shared().unschedule(&world(), &VillageRound::methodAllVillageRes);
    if (!m_isCollecting) CCCommonUtils::flyWarning(textFor(Text::cartAlreadyUnderway));
    if (!isInWorld()) return;
    if (auto* view = WorldMapView::instance()) view->gotoTilePoint(world().ownCityPoint);
}
