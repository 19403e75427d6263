// How the player fetches what buildings have yielded, and chooses what a village yields. Only the old city and a view
// that nothing opens let him do so.

#include "game/alliance/AllianceManager.h"
#include "game/app/SceneController.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/buildings/BuildingCommands.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/income/VillageYield.h"
#include "game/models/Fields.h"
#include "game/models/News.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/texts/castle/Buildings.h"
#include "game/texts/castle/Resources.h"
#include "game/ui/hints/Hints.h"

using namespace engine;

namespace {

/// How much a reply adds to what the player has of a building's resource.
int64_t collectedFrom(const FunBuildInfo& building, const Dictionary* params) {
    // The reply carries new totals, not gains, so the gain is the total less what the state still
    // holds: with 1000 wood owned and 1250 in the reply it is 250. A resource that the reply
    // leaves out counts as 0.
    auto& has = state().resourceInfo;
    auto rise = [=](const char* key, int64_t owned) { return params->has(key) ? params->integer64(key) - owned : 0; };
    if (building.type == BuildingType::Stone) return rise("stone", has.stone);
    if (building.type != BuildingType::Village) return 0;
    switch (building.starNum) {
        case VillageWood: return rise("wood", has.wood);
        case VillageFood: return rise("food", has.food);
        case VillageIron: return rise("iron", has.iron);
        default: return 0;
    }
}

}  // namespace

// Credits the city's yield for a span of seconds, at rates brought up to date first. Each amount
// is cut to a whole number and the fraction is not kept: 0.5 per second over 3 seconds adds 1.
void FunBuildController::addOutPut(float seconds) {
    updateAllOutPut();
    auto& store = state().resourceInfo;
    auto yielded = [=](double perSecond) { return int64_t(float(perSecond) * seconds); };
    store.wood += yielded(m_outputPerSecond.wood);
    store.iron += yielded(m_outputPerSecond.iron);
    store.stone += yielded(m_outputPerSecond.stone);
    store.food += yielded(m_outputPerSecond.food);
    post(News::resourcesChanged);
}

// The threshold is a percentage of the maximum: at 10 percent, a building that holds 500 qualifies
// from 50 on.
bool FunBuildController::canShowOutPut(int key) const {
    return getOutPut(key) >= settings.collectIconPercent * getMaxOutPut(key) / 100;
}

bool FunBuildController::isFullOutPut(int key) const { return getOutPut(key) >= getMaxOutPut(key); }

// Seconds until the building is full: 0 if it is full already, -1 if nothing comes in. With 300 of
// 1200 gathered at 0.5 per second it is 1800.
float FunBuildController::getFullCostTime(int key) const {
    if (isFullOutPut(key)) return 0;
    float rate = getOutPutPerSecond(key);
    return rate > 0 ? float(getMaxOutPut(key) - getOutPut(key)) / rate : -1;
}

// True means that the request went out, not that anything was collected. The resources come with
// the reply, through endGetFunBuildProduct.
bool FunBuildController::startGetFunBuildProduct(int key) {
    auto* building = find(key);
    if (!building) return false;
    sendAndThen(new BuildCollectCommand(building->uuid), this,
                [=, this](Object*) { getFunbuildById(key).refreshTime = gameTime(); });
    alliances().showRecAlliance();
    if (m_hadError) getDataFromServer();
    return true;
}

void FunBuildController::endGetFunBuildProduct(const Dictionary* params, const std::string& uuid) {
    constexpr int withAmount = -2;  // has the building show how much comes
    auto* building = uuid.empty() ? nullptr : find(keyOf(uuid));
    if (building) scenes().onFlyOutPut(building->itemId, int(collectedFrom(*building, params)), withAmount);
    // Must follow the call above: once the new totals are stored, collectedFrom would find no
    // difference. It runs even without a known building, so the totals are taken over in any case.
    state().resourceInfo.setResourceData(params);
}

// Takes over what a village yields from now on. A reply on an unknown building is dropped.
void FunBuildController::retSetBuildingTypeData(const Dictionary* params) {
    int key = keyOf(params->text("uuid"));
    if (key == 0) return;
    auto& village = getFunbuildById(key);
    readAll(params, {{"starNum", village.starNum}, {"refreshTime", gameClock(village.refreshTime)}});
    static const std::map<int, const char*> names = {
        {VillageWood, Text::resourceWood}, {VillageIron, Text::resourceIron}, {VillageFood, Text::resourceFood}};
    // Looks up the kind just read from the reply, so the hint names the new choice. A kind outside
    // the table leaves the hint without a resource name.
    auto name = names.find(village.starNum);
    CCCommonUtils::flyHint("icon_kuang_gantan.png", textFor(Text::villageNoticeTitle),
                           textFor(Text::villageNowBrings) + (name == names.end() ? "" : textFor(name->second)));
    updateAllOutPut();
}
