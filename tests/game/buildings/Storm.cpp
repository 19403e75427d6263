/*
 * Gives the random play test its share of buildings, queues, walls and taxes. The agreements write
 * what the game and the practice server each hold into two ledgers, under the same subject and key
 * and in the same units and wording, so that the two can be compared. The whims each give one
 * order that a player might give, with targets drawn by dice from the current state. Since that
 * state changes with every order, targets are looked up anew each time and an empty choice has to
 * be expected.
 */
#include "game/base/text/Strings.h"
#include "game/buildings/BuildingCommands.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/income/TaxCommands.h"
#include "game/buildings/income/Taxes.h"
#include "game/buildings/queues/QueueController.h"
#include "game/buildings/queues/QueueProgress.h"
#include "game/buildings/status/CityFire.h"
#include "game/common/prices/Prices.h"
#include "game/items/ToolController.h"
#include "game/models/city/MarchQueueType.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "host/server/PracticeServer.h"
#include "host/server/ServerTime.h"
#include "tests/game/storm/Agreement.h"

using namespace engine;

namespace {

// The server's records carry no key, so it is worked out from item and position. Without it the
// two ledgers would name the same building differently.
int keyOf(const Dictionary* building) { return city().getBuildKey(building->integer("itemId"), building->integer("pos")); }

const Agreement buildings([](PracticeServer& server, Ledger& inGame, Ledger& onServer) {
    for (auto& [key, building] : state().imperialInfo) {
        inGame.note("building", key, fmt::format("level {}", building.level));
        // The game notes false for an idle building, where the server's side writes nothing. The
        // note of a pending update has no counterpart there either.
        inGame.note("work on building", key, building.state != BuildingState::Idle);
        inGame.note("doubt of building", key, building.pendingUpdate);
    }
    for (auto* building : entriesOf(server.player()->array("building")))
        onServer.note("building", keyOf(building), fmt::format("level {}", building->integer("level")));
    // Only work with a position belongs to a building; a forge's work, for one, has none.
    for (auto* queue : entriesOf(server.player()->array("queue")))
        if (auto* work = queue->dictionary("itemObj"); work->has("pos")) onServer.note("work on building", keyOf(work), true);
});

/// Work that is over is its feature's to compare: some is collected, some ends by itself.
const Agreement workQueues([](PracticeServer& server, Ledger& inGame, Ledger& onServer) {
    // Brings the game's time onto the server's clock. Zero means that there is no time at all and
    // must stay zero, or a queue without rent would seem to have one.
    auto serverTime = [](double time) { return time > 0 ? state().resetTime(int64_t(time)) : 0; };
    // No item and an end that has been reached both give an empty text, so it does not matter
    // which side clears finished work first.
    auto work = [](int item, int64_t end) {
        return item != 0 && end > ServerTime::now() / 1000 ? fmt::format("{} until {}", item, end) : "";
    };
    for (auto& [qid, queue] : state().allQueuesInfo) {
        if (QueueType::isMarch(queue.type)) continue;
        if (!queue.key.empty()) inGame.note("work of", queue.uuid, work(queue.itemId, serverTime(queue.updateTime)));
        inGame.note("rent of", queue.uuid, serverTime(queue.endTime));
    }
    for (auto* queue : entriesOf(server.player()->array("queue"))) {
        auto uuid = queue->text("uuid");
        // The server keeps milliseconds and the game seconds, hence the division.
        onServer.note("work of", uuid,
                      work(queue->dictionary("itemObj")->integer("itemId"), queue->integer64("updateTime") / 1000));
        onServer.note("rent of", uuid, queue->integer64("endTime") / 1000);
    }
});

const Agreement wallAndTaxes([](PracticeServer& server, Ledger& inGame, Ledger& onServer) {
    auto* world = server.player()->dictionary("world");
    inGame.note("last taxes", int64_t(state().lastImposeTime));
    onServer.note("last taxes", world->integer64("lastImposeTime"));
    inGame.note("last repair of the wall", int64_t(state().lastCityDefTime));
    onServer.note("last repair of the wall", world->integer64("lastCityDefTime"));
    noteBoth(inGame, onServer, "today's", world, {{"imposeCount", state().imposeCount}});
    // Both ends are cut to whole seconds before they are compared: 61,900 and 61,200 milliseconds
    // are both 61.
    inGame.note("end of the fire", endAhead(int64_t(state().cityDefFireTime / 1000)));
    onServer.note("end of the fire", endAhead(world->integer64("ft") / 1000));
    inGame.note("the wall's defence", CityFire::defence());
    onServer.note("the wall's defence", world->integer64("cityDefValue"));
});

// Gives 0 when the player has no building. Demolishing checks for that, while upgrading hands the
// 0 on to the city.
int anyBuilding(Dice& dice) {
    auto* entry = dice.oneOf(state().imperialInfo);
    return entry ? entry->first : 0;
}

// Null when no queue is at work on a building. Otherwise the result belongs to the state's own
// map, so use it before an order can remove the queue.
const QueueInfo* anyBusyBuilders(Dice& dice) {
    auto isAtWork = [](auto& queue) { return QueueController::findBuilding(queue) != nullptr; };
    return dice.oneOf(state().allQueuesInfo | std::views::values | std::views::filter(isAtWork));
}

// The second argument is the gold offered and the third asks for the work to be done at once.
const Whim upgrade("upgrades a building", [](Dice& dice) { city().startUpFunBuild(anyBuilding(dice), 0, false, 0); });
const Whim upgradeNow("upgrades a building for gold", [](Dice& dice) { city().startUpFunBuild(anyBuilding(dice), 1, true, 0); });

const Whim demolish("demolishes a building", [](Dice& dice) {
    if (int key = anyBuilding(dice)) city().startDestroyBuild(key);
});

const Whim cancel("cancels work on a building", [](Dice& dice) {
    if (auto* queue = anyBusyBuilders(dice)) queues().startCancelQueue(queue->qid);
});

const Whim speedUp("speeds up work on a building", [](Dice& dice) {
    auto* queue = anyBusyBuilders(dice);
    if (!queue) return;
    constexpr int forBuildings = 2;
    int key = intOf(queue->key), item = tools().getSPDItem(forBuildings);
    // Uses one to three items, since below(3) gives 0 to 2. Gold pays when the player has no
    // fitting item or the dice say so, and its amount follows from the seconds left. Without an
    // item the dice are not rolled at all.
    if (item > 0 && dice.percent(60)) city().costCD(key, std::to_string(item), 0, 1 + dice.below(3));
    else city().costCD(key, "", CCCommonUtils::getGoldByTime(QueueProgress(queue).secondsLeft), 0);
});

const Whim levy("collects taxes", [](Dice&) { sendAndThen(new WorldImposeCommand(Taxes::goldForEarlyOne()), Taxes::take); });
const Whim repair("repairs the wall, or puts out its fire",
                  [](Dice& dice) { dice.percent(50) ? CityFire::repair(nullptr) : CityFire::extinguish(nullptr); });

// An end of 0 marks a queue that is not rented, and those are passed over. Rent is counted in
// whole units, so asking for one second buys a full one.
const Whim rent("rents builders", [](Dice& dice) {
    auto isRented = [](auto& queue) { return queue.endTime != 0; };
    if (auto* queue = dice.oneOf(state().allQueuesInfo | std::views::values | std::views::filter(isRented)))
        queues().rentQueue(queue->qid, 1, dice.percent(50));
});

// The types that a room may hold come as one text parted by semicolons, and one of them is drawn.
// The gold offered is 0 or 1.
const Whim build("builds in an empty room", [](Dice& dice) {
    auto isEmpty = [](int pos) { return city().getBuildIdByPos(pos) == 0; };
    auto* room = dice.oneOf(city().tiles | std::views::keys | std::views::filter(isEmpty));
    auto types = CCCommonUtils::splitString(room ? city().getBuildByPos(*room) : "", ";");
    if (auto* type = dice.oneOf(types)) city().startOpenFunBuild(intOf(*type), *room, dice.below(2), 0, false);
});

const Whim collect("collects what a building has yielded", [](Dice& dice) {
    if (auto* key = dice.oneOf(state().imperialInfo | std::views::keys |
                               std::views::filter([](int key) { return city().getOutPut(key) > 0; })))
        city().startGetFunBuildProduct(*key);
});

// Two rooms are alike when they may hold the same types, which is compared as text. The target may
// be empty or built on, but never the room that the building already stands in.
const Whim rearrange("moves a building", [](Dice& dice) {
    int from = FunBuildController::posOfKey(anyBuilding(dice));
    auto isLike = [=](int pos) { return pos != from && city().getBuildByPos(pos) == city().getBuildByPos(from); };
    if (auto* to = dice.oneOf(city().tiles | std::views::keys | std::views::filter(isLike)))
        (new FunBuildMove(from, *to, 1000))->sendAndRelease();
});

}  // namespace
