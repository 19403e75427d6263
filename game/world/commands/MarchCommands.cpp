#include "game/world/commands/MarchCommands.h"

#include "game/app/SceneController.h"
#include "game/base/LocalController.h"
#include "game/base/Settings.h"
#include "game/base/Strings.h"
#include "game/chat/ChatController.h"
#include "game/models/GlobalData.h"
#include "game/troops/TroopsController.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/sound/SoundController.h"
#include "game/world/DynamicTiledMap.h"
#include "game/world/TimeUpMarchProcesser.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"

using namespace engine;

namespace {

/// The part of the signed text that vouches for the soldiers: the types that the player has, in the order of their numbers.
std::string signedSoldiers(const Dictionary* soldiers) {
    std::map<int64_t, int64_t> counts;
    for (auto& [id, count] : *soldiers)
        if (isExactly<IntValue>(count) || isExactly<LongValue>(count)) counts[integerOf(id)] = soldiers->integer64(id);

    std::string text;
    auto& army = GlobalData::shared()->armyList;
    for (auto [id, count] : counts) {
        if (auto type = army.find(std::to_string(id)); type != army.end())
            text += fmt::format("{}{:.0f}{}{}", id, type->second.speed, type->second.load, count);
    }
    return text;
}

std::string signatureOf(const MarchOrder& order) {
    auto& settings = Settings::shared();
    int64_t typeFigure = (int64_t(order.type) + settings.marchTypeAddend) * settings.marchTypeMultiplier;
    auto soldiers = order.soldiers ? signedSoldiers(order.soldiers) : "";
    return CCCommonUtils::md5(
        fmt::format("{}{}{}{}{}", order.point, settings.marchPrefix, typeFigure, soldiers, settings.marchSecret));
}

void callAllianceToRally(int point) {
    constexpr int allianceChannel = 2, rallyPost = 8;
    auto tile = WorldController::getInstance()->getPointByIndex(point);
    auto x = std::to_string(int(tile.x)), y = std::to_string(int(tile.y));
    auto* arguments = Array::create();
    arguments->add(x);
    arguments->add(y);
    auto message = textFor("X000177", x, y) + "  (" + textFor("115181") + ")";
    ChatController::getInstance()->sendCountryChat(message, allianceChannel, rallyPost, "", "X000177", arguments);
}

bool isInWorld() { return SceneController::getInstance()->currentSceneId == SceneController::World; }

void fetchMapAgain() {
    if (auto* view = isInWorld() ? WorldMapView::instance() : nullptr) view->getMap()->updateDynamicMap({-1, -1});
}

void explainRefusal(const Dictionary* params) {
    auto code = params->text("errorCode");
    if (code == "E100047") return;
    if (code == "103730" || code == "137469" || code == "137470") {  // the target is no longer what the map shows
        fetchMapAgain();
        if (isInWorld() || code != "103730") CCCommonUtils::flyWarning(textFor(code));
    } else if (code == "108793") {
        YesNoDialog::showVariableTitle(textFor(code), nullptr, textFor("confirm"));
    } else {
        CCCommonUtils::flyText(code == "115166" ? textFor(code, params->text("max")) : textFor(code), false);
    }
}

void soundHorn() { SoundController::sharedSound()->playEffects("march_1"); }

}  // namespace

WorldMarchCommand::WorldMarchCommand(const MarchOrder& order)
    : CommandBase("world.march"),
      m_type(order.type),
      m_point(order.point),
      m_staminaCost(order.staminaCost.value_or(m_type == MethodMonster ? WorldController::getMonsterUsePower(m_point) : 0)) {
    putParam("point", order.point);
    putParam("type", int(order.type));
    putParam("ownerFlag", order.ownerFlag);
    putParam("soldiers", order.soldiers);
    if (order.resources) {
        if (order.resourceMode == MarchOrder::Bring) putParam("res", order.resources);
        if (order.resourceMode == MarchOrder::Retrieve) putParam("retrieveRes", order.resources);
        putParam("soldiers", Dictionary::create());
    }
    if (order.ept != -1) putParam("ept", order.ept);
    putParam("generals", order.generals);
    if (order.wtIndex != -1) putParam("wtIndex", order.wtIndex);
    if (!order.team.empty()) putParam("team", order.team);
    putParam("marchKey", signatureOf(order));
}

void WorldMarchCommand::send() {
    if (auto* soldiers = getData()->dictionary("soldiers"); !soldiers->empty())
        TroopsController::getInstance()->awaitBattle(soldiers);
    CommandBase::send();
}

void WorldMarchCommand::handleSuccess(Dictionary* params) {
    if (m_type == MethodResourceHelp || m_type == MethodWarehouse) {
        GlobalData::shared()->playerInfo.readGold(params, "gold");
        GlobalData::shared()->resourceInfo.setResourceData(params);
    }
    if (m_type == MethodRallyStart) callAllianceToRally(m_point);
    soundHorn();
}

void WorldMarchCommand::handleRefusal(Dictionary* params) {
    explainRefusal(params);
    soundHorn();
}

void WorldMarchCommand::handleFailure() {
    TroopsController::getInstance()->forgetBattle(getData()->dictionary("soldiers"));
    auto* world = WorldController::getInstance();
    if (m_staminaCost > 0) world->resetStaime(world->stamina + m_staminaCost, world->lastStaminaTime);
}

void WorldMarchTimeUpCheckCommand::handleSuccess(Dictionary* params) {
    TimeUpMarchProcesser::getInstance()->requestDataBack(params);
}

void WorldMarchTimeUpCheckCommand::handleRefusal(Dictionary*) { TimeUpMarchProcesser::getInstance()->requestDataBack(nullptr); }

WorldResourceUpdateCommand::WorldResourceUpdateCommand(const std::string& uuid) : CommandBase("common.res.syn"), m_uuid(uuid) {
    putParam("uuid", uuid);
}

bool WorldResourceUpdateCommand::handleRecieve(Dictionary* reply) {
    auto* params = reply->dictionary("params");
    return (!params->has("uuid") || params->text("uuid") == m_uuid) && CommandBase::handleRecieve(reply);
}

void WorldResourceUpdateCommand::handleSuccess(Dictionary* params) {
    TimeUpMarchProcesser::getInstance()->removeTimeUpMarch(m_uuid);
    WorldController::onTroopBack(params);
}

void WorldResourceUpdateCommand::handleRefusal(Dictionary*) { TimeUpMarchProcesser::getInstance()->removeTimeUpMarch(m_uuid); }
