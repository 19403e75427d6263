/*
 * Puts together the requests about buildings and passes their answers on to the city or to the
 * dragon buildings. What an answer is applied with, such as the uuid, the gold mode or the
 * positions, is remembered from the request, either in a member or in the parameters that were
 * sent. Boosts work differently: startBoost changes the building before the server has agreed, and
 * the command's handlers then replace that guess with the true values or take it back.
 */
#include "game/buildings/BuildingCommands.h"

#include "game/base/News.h"
#include "game/buildings/BuildingWork.h"
#include "game/buildings/DragonBuildingController.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/News.h"
#include "game/buildings/queues/QueueController.h"
#include "game/channel/Analytics.h"
#include "game/common/prices/AdvancePayment.h"
#include "game/items/rewards/GCMRewardController.h"
#include "game/items/ToolController.h"
#include "game/models/Fields.h"
#include "game/models/State.h"

using namespace engine;

void FunBuildAllCommand::handleSuccess(Dictionary* params) { city().retSetData(params); }

FunBuildCreate::FunBuildCreate(std::string_view name, int itemId, int pos, int pointId, GoldMode mode)
    : DialogCommand(name), m_goldMode(mode) {
    putParam("itemId", std::to_string(itemId));
    // A tile of the world map takes precedence over a place in the city: pos 12 with pointId 0 is
    // sent as 12, but with pointId 700 as 0.
    putParam("pos", pointId <= 0 ? pos : 0);
    putParam("gold", int(mode));
    putParam("pointId", pointId);
}

void FunBuildCreate::handleSuccess(Dictionary* params) {
    city().endOpenFunBuild(params, m_goldMode);
    queues().initQueueData(params);
    // The answer goes through retDataFromServer as well only when it carries a "building" entry.
    if (params->has("building")) city().retDataFromServer(params);
}

// Replaces the inherited handler completely, so the city controller hears nothing of a dragon
// building; only the queues are updated in the same way.
void DragonBuildCreate::handleSuccess(Dictionary* params) {
    dragonBuildings().endOpenFunBuild(params, m_goldMode);
    queues().initQueueData(params);
}

// The mode is sent as its number, 0 to 2, and also kept, because the upgrade handlers pass it on
// with the answer. Commands that name no mode, such as collecting, send 0 for both gold and
// upStar.
FunBuildCommand::FunBuildCommand(std::string_view name, const std::string& uuid, GoldMode mode, int upStar)
    : DialogCommand(name), m_uuid(uuid), m_goldMode(mode) {
    putParam("uuid", uuid);
    putParam("gold", int(mode));
    putParam("upStar", upStar);
}

void BuildUpgradeCommand::handleSuccess(Dictionary* params) {
    reportGoldSpent(params, "remainGold", params->text("itemId"), getCommand());
    city().endUpFunBuild(params, m_goldMode);
}

void BuildDestroyCommand::handleSuccess(Dictionary* params) { city().endDestroyBuild(params, m_uuid); }

void BuildSpeedUpCommand::handleSuccess(Dictionary* params) { city().retCostCD(params); }

void BuildCollectCommand::handleSuccess(Dictionary* params) {
    city().endGetFunBuildProduct(params, m_uuid);
    // The reward is optional: without an array under that key, nothing flies.
    if (auto* reward = params->as<Array>("reward")) rewardFlights().flyToolReward(rewardFlights().getFlyArr(reward));
}

void DragonBuildUpgradeCommand::handleSuccess(Dictionary* params) { dragonBuildings().endUpFunBuild(params, m_goldMode); }

void DragonBuildDestroyCommand::handleSuccess(Dictionary* params) { dragonBuildings().endDestroyBuild(params, m_uuid); }

void DragonCollectCommand::handleSuccess(Dictionary* params) { dragonBuildings().endGetFunBuildProduct(params); }

FunBuildMove::FunBuildMove(int pos1, int pos2, int gold) : DialogCommand("build.move") {
    putParam("pos1", pos1);
    putParam("pos2", pos2);
    putParam("gold", gold);
}

void FunBuildMove::handleSuccess(Dictionary* params) {
    // The positions are read back from the request's own parameters, as the class keeps no copy.
    // The keys must therefore match those in the constructor.
    city().EndMoveBuild(params, getData()->integer("pos1"), getData()->integer("pos2"));
}

FunChangeResCommand::FunChangeResCommand(const std::string& uuid, int resource) : BannerCommand("build.change.res") {
    putParam("uuid", uuid);
    putParam("res", resource);
}

void FunChangeResCommand::handleSuccess(Dictionary* params) {
    // The answer is applied first as a collected yield and then as the building's new data.
    city().endGetFunBuildProduct(params);
    city().retSetBuildingTypeData(params);
}

TileOpenCommand::TileOpenCommand(int pos, bool withGold) : DialogCommand("tile.open") {
    putParam("pos", pos);
    putParam("gold", int(withGold));
}

void TileOpenCommand::handleSuccess(Dictionary* params) { city().endOpenTile(params, getData()->integer("pos")); }

PlantDragonFood::PlantDragonFood(const std::string& uuid, int food) : CommandBase("dragon.plant") {
    putParam("uuid", uuid);
    putParam("food", std::to_string(food));
}

// Empty texts are left out of the request, so a boost for gold sends the uuid alone. buildKey is
// not sent; it finds the building again when the answer arrives.
BuildingAddOutPutCommand::BuildingAddOutPutCommand(const std::string& uuid, int buildKey, const std::string& goods,
                                                   const std::string& itemId)
    : BannerCommand("building.addOutPut"), m_buildKey(buildKey) {
    putParam("uuid", uuid);
    if (!goods.empty()) putParam("goods", goods);
    if (!itemId.empty()) putParam("itemId", itemId);
}

void BuildingAddOutPutCommand::handleSuccess(Dictionary* params) {
    auto& building = city().getFunbuildById(m_buildKey);
    // The effectTime in the answer overwrites the end that startBoost assumed.
    readPresent(params, {{"effectTime", gameClock(building.effectTime)}, {"goodsId", building.goodsId}});
    if (params->has("artifactTime")) {
        readPresent(params, {{"artifactTime", gameClock(building.artifactStart)}});
        // Has to follow the reading of artifactTime, since the notice is planned from the building
        // itself.
        BuildingWork::planBoostNotice(building);
    }
    if (auto* item = params->as<Dictionary>("goods")) tools().addTool(item);
    player().readGold(params, "gold");
    // Comes last, so that whoever hears the news finds the building, the bag and the gold already
    // updated.
    post(News::buildingBoosted, IntValue::create(m_buildKey));
}

void BuildingAddOutPutCommand::handleFailure() {
    auto& building = city().getFunbuildById(m_buildKey);
    if (!building.isVillage()) building.effectTime = 0;  // a village keeps the artifact that was to be replaced
}

// The caller still has to send the returned command. At game time 1000000 the building shows a
// boost until 1086399, one second short of a day. An item is named by the uuid of its entry in the
// bag, passed as goods, while the itemId parameter stays empty.
BuildingAddOutPutCommand* startBoost(int buildKey, int itemId) {
    constexpr int boostSeconds = 86399;  // shown until the answer tells the true end
    auto& producer = city().getFunbuildById(buildKey);
    producer.effectTime = double(gameTime() + boostSeconds);
    auto* command = new BuildingAddOutPutCommand(producer.uuid, buildKey, itemId > 0 ? toolOf(itemId).uuid : "", "");
    auto* payment = AdvancePayment::create();
    // The payment is attached only if the item could really be taken from the bag; a boost for
    // gold never gets that far.
    if (itemId > 0 && tools().takeAhead(*payment, itemId)) command->setAdvance(payment);
    return command;
}
