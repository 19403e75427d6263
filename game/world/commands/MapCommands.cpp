/*
 * Asks the server for what the world map and its tile menus show, and hands the answers to the map
 * view, the world controller, the player's counts or the caller. The longest path is that of
 * WorldCommand: its constructor marks a fetch as running, isAnswer picks out the fitting reply,
 * and handleSuccess passes this to the view. A reply without tiles, or a failure, goes through
 * giveFetchUp, which lifts the mark again.
 */
#include "game/world/commands/MapCommands.h"

#include "engine/base/Log.h"
#include "game/base/Lists.h"
#include "game/base/News.h"
#include "game/models/Fields.h"
#include "game/models/State.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/quests/tutorial/NamedSteps.h"
#include "game/world/DynamicTiledMap.h"
#include "game/world/News.h"
#include "game/world/WorldController.h"
#include "game/world/WorldMapView.h"

using namespace engine;

namespace {

bool hasTiles(const Dictionary* params) { return params->has("timeStamp") && params->has("points"); }

/// Gives up a fetch that will bring no tiles: the next may go out.
void giveFetchUp() {
    world().setisAsyEnd(true);
    if (auto* view = WorldMapView::instance()) view->onSendHelpCmd();
}

void readExploration(const Dictionary* params) {
    // Forgotten first, so that events of an earlier reply don't stay among the new ones; the mark
    // for loaded is set last, when events and times are both in.
    world().forgetExploration();
    for (auto* event : recordsOf(params->array("erp"))) world().addMonsetResearchInfo(event, false);
    readAll(params, {{"st", seconds(world().explorationStart)}, {"et", seconds(world().explorationEnd)}});
    world().isExplorationLoaded = true;
}

void readAttackCounts(const Dictionary* params) {
    // A limit is read only together with its count: without "attv" in the reply, both attv and
    // attvmax keep their values. The same goes for "attm".
    if (params->has("attv")) readAll(params, {{"attv", player().attv}, {"attvmax", player().attvmax}});
    if (params->has("attm")) readAll(params, {{"attm", player().attm}, {"attmmax", player().attmmax}});
    readAll(params, {{"attruins", player().attruins},
                     {"attruinsmax", player().attruinsmax},
                     {"attruinslev", player().attruinslev},
                     {"attruinsone", player().attruinsone}});
    post(News::attemptsCame);
}

}  // namespace

WorldCommand::WorldCommand(Vec2 point, int64_t timeStamp, FetchType type, int serverId) : SelectiveCommand("world.get") {
    logDebug("server={} x={:f} y={:f}", serverId, point.x, point.y);
    // Fractions are cut off: x = 412.7 is sent as 412.
    putParam("x", int(point.x));
    putParam("y", int(point.y));
    putParam("timeStamp", int(timeStamp));
    putParam("type", int(type));
    auto* guide = GuideController::share();
    // Asks for the tutorial's targets only at the step that seeks them, and no more once the guide
    // has their tiles.
    if (guide->getCurGuideID() == Step::SeekTargets && !guide->hasTargetTiles()) putParam("guide", 1);
    if (!world().troopInfoUuid.empty()) putParam("extendMarchUuid", world().troopInfoUuid);
    putParam("serverId", serverId);
    world().setisAsyEnd(false);
}

bool WorldCommand::handleRecieve(Dictionary* reply) {
    if (reply->text("cmd") != getCommand()) return false;
    auto* params = reply->dictionary("params");
    // Done before the base class sees the reply, which might not count it as an answer. Refusals
    // are passed over, as handleFailure gives the fetch up itself.
    if (!hasTiles(params) && !isRefusal(params)) giveFetchUp();
    return SelectiveCommand::handleRecieve(reply);
}

bool WorldCommand::isAnswer(const Dictionary* params) const {
    // The tiles may come as an array or as text. The time stamp and both coordinates must match
    // too, so that a late reply for another place is not taken for this one.
    bool isReadable = params->as<Array>("points") || params->as<TextValue>("points") || isRefusal(params);
    return isReadable && echoes(params, "timeStamp") && echoes(params, "x") && echoes(params, "y");
}

void WorldCommand::handleSuccess(Dictionary* params) {
    params->set("t", getData()->text("type"));  // the view needs to know what was asked for
    if (auto* view = WorldMapView::instance()) view->callBackMapInfo(params);
}

/// Has the map ask again by itself: else it would stay empty there until the player goes elsewhere.
void WorldCommand::handleFailure() {
    giveFetchUp();
    if (auto* view = WorldMapView::instance()) view->getMap()->refetchLater();
}

WorldDetailCommand::WorldDetailCommand(int point, int serverId) : TileCommand("world.get.detail", point) {
    logDebug("detail of tile {} in kingdom {}", point, serverId);
    putParam("serverId", serverId);
}

void WorldDetailCommand::handleSuccess(Dictionary* params) {
    if (params->has("erp")) readExploration(params);
    // Both health values must be there: listeners get no news of a tile that has only one of them
    // or none.
    if (params->has("mmhp") && params->has("mchp")) post(News::tileDetailCame, params);
    readAttackCounts(params);
}

bool WorldMarchDetailCommand::isAnswer(const Dictionary* params) const {
    return TileCommand::isAnswer(params) && (params->has("army") || isRefusal(params));
}

void WorldMarchDetailCommand::handleSuccess(Dictionary* params) {
    // Passes on the "army" alone, wrapped as a result of its own, so the sender's callback doesn't
    // see the rest of the reply.
    callSuccess(NetResult::createWithSuccess(params->object("army")));
}

/// Reads the catch. When the fishermen have gone home, the reply names no events, and what they have caught stays.
void WorldFishCommand::handleSuccess(Dictionary* params) {
    if (auto* events = params->as<Array>("erp")) world().takeCatch(*events);
}

void WorldFlushMonsterCommand::handleSuccess(Dictionary* params) { state().flushPoint = params->integer("flushPoint"); }

CarbonCommand::CarbonCommand(int taskId, Dictionary* soldiers) : BannerCommand("task.battle.monster") {
    putParam("soldiers", soldiers);
    putParam("taskid", std::to_string(taskId));
}
