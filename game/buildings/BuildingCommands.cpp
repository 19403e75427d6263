#include "game/buildings/BuildingCommands.h"

#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/buildings/DragonBuildingController.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/QueueController.h"
#include "game/channel/Analytics.h"
#include "game/events/GCMRewardController.h"
#include "game/items/ToolController.h"
#include "game/models/Fields.h"
#include "game/models/GlobalData.h"
#include "game/ui/hints/Hints.h"

using namespace engine;

namespace {

/// Tells the statistics what an upgrade has cost in gold.
void reportPurchase(const Dictionary& reply) {
    int64_t spent = reply.has("remainGold") ? GlobalData::shared()->playerInfo.gold - reply.integer64("remainGold") : 0;
    if (spent > 0) Analytics::getInstance()->onPurchase(reply.text("itemId"), "1", spent, "build.upgrade");
}

}  // namespace

void FunBuildAllCommand::handleReply(Dictionary* params) {
    if (!params->has("errorCode")) FunBuildController::getInstance()->retSetData(params);
    CommandBase::handleReply(params);
}

FunBuildCreate::FunBuildCreate(int itemId, int pos, std::string_view name, int pointId, GoldMode mode)
    : CommandBase(name), m_goldMode(mode) {
    putParam("itemId", std::to_string(itemId));
    putParam("pos", pointId <= 0 ? pos : 0);
    putParam("gold", int(mode));
    putParam("pointId", pointId);
}

void FunBuildCreate::handleReply(Dictionary* params) {
    bool isInCity = getCommand() == "build.create";
    if (isInCity) FunBuildController::getInstance()->endOpenFunBuild(params, m_goldMode);
    else DragonBuildingController::getInstance()->endOpenFunBuild(params, m_goldMode);
    QueueController::getInstance()->initQueueData(params);
    if (isInCity && params->has("building")) FunBuildController::getInstance()->retDataFromServer(params);
    CommandBase::handleReply(params);
}

FunBuildCommand::FunBuildCommand(const std::string& uuid, std::string_view name, GoldMode mode, int upStar)
    : CommandBase(name), m_uuid(uuid), m_goldMode(mode) {
    putParam("uuid", uuid);
    putParam("gold", int(mode));
    putParam("upStar", upStar);
}

void FunBuildCommand::handleReply(Dictionary* params) {
    auto* city = FunBuildController::getInstance();
    auto* dragons = DragonBuildingController::getInstance();
    auto& name = getCommand();
    if (name == "build.upgrade") {
        reportPurchase(*params);
        city->endUpFunBuild(params, m_goldMode);
    } else if (name == "build.destroy") {
        city->endDestroyBuild(params, m_uuid);
    } else if (name == "build.ccd") {
        city->retCostCD(params);
    } else if (name == "build.collect") {
        city->endGetFunBuildProduct(params);
        auto* rewards = GCMRewardController::getInstance();
        if (auto* reward = params->as<Array>("reward")) rewards->flyToolReward(rewards->getFlyArr(reward));
    } else if (name == "d.build.upgrade") {
        dragons->endUpFunBuild(params, m_goldMode);
    } else {  // "dFood.collect", "dGold.collect"
        dragons->endGetFunBuildProduct(params);
    }
    CommandBase::handleReply(params);
}

FunBuildMove::FunBuildMove(int pos1, int pos2, int gold) : CommandBase("build.move") {
    putParam("pos1", pos1);
    putParam("pos2", pos2);
    putParam("gold", gold);
}

void FunBuildMove::handleReply(Dictionary* params) {
    FunBuildController::getInstance()->EndMoveBuild(params);
    CommandBase::handleReply(params);
}

FunChangeResCommand::FunChangeResCommand(const std::string& uuid, int resource) : CommandBase("build.change.res") {
    putParam("uuid", uuid);
    putParam("res", resource);
}

void FunChangeResCommand::handleReply(Dictionary* params) {
    FunBuildController::getInstance()->endGetFunBuildProduct(params);
    FunBuildController::getInstance()->retSetBuildingTypeData(params);
    CommandBase::handleReply(params);
}

TileOpenCommand::TileOpenCommand(int pos, bool withGold) : CommandBase("tile.open") {
    putParam("pos", pos);
    putParam("gold", int(withGold));
}

void TileOpenCommand::handleReply(Dictionary* params) {
    FunBuildController::getInstance()->endOpenTile(params);
    CommandBase::handleReply(params);
}

PlantDragonFood::PlantDragonFood(const std::string& uuid, int food) : CommandBase("dragon.plant") {
    putParam("uuid", uuid);
    putParam("food", std::to_string(food));
}

void PlantDragonFood::handleReply(Dictionary* params) {
    DragonBuildingController::getInstance()->endPlantFood(params);
    CommandBase::handleReply(params);
}

BuildingAddOutPutCommand::BuildingAddOutPutCommand(const std::string& uuid, int buildKey, const std::string& goods,
                                                   const std::string& itemId)
    : CommandBase("building.addOutPut"), m_buildKey(buildKey) {
    putParam("uuid", uuid);
    if (!goods.empty()) putParam("goods", goods);
    if (!itemId.empty()) putParam("itemId", itemId);
}

void BuildingAddOutPutCommand::handleReply(Dictionary* params) {
    auto& building = FunBuildController::getInstance()->getFunbuildById(m_buildKey);
    if (params->has("errorCode")) {
        CCCommonUtils::flyText(textFor(params->text("errorCode")));
        building.effectTime = 0;
        return CommandBase::handleReply(params);
    }
    readPresent(params, {{"effectTime", gameClock(building.effectTime)}, {"goodsId", building.goodsId}});
    if (params->has("artifactTime")) {
        readPresent(params, {{"artifactTime", gameClock(building.updateTime)}});
        building.scheduleBoostNotice();
    }
    if (auto* item = params->as<Dictionary>("goods"))
        ToolController::getInstance()->addTool(item->integer("itemId"), item->integer("count"), item->text("uuid"));
    if (params->readIfPresent("gold", GlobalData::shared()->playerInfo.gold)) post("city_resources_update");
    post("msg_build_function_effect", IntValue::create(m_buildKey));
    CommandBase::handleReply(params);
}
