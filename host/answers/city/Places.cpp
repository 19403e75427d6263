/*
 * Decides where buildings may stand, swaps two rooms and opens new ground. mayStandAt is shared
 * with the construction of buildings, so a move cannot reach a place where the type could not have
 * been built. Both commands make their checks before they take payment, and change the player's
 * records last.
 */
#include "host/answers/city/Places.h"

#include "game/base/LocalController.h"
#include "game/base/text/Strings.h"
#include "game/items/ItemId.h"
#include "game/models/city/BuildingInfo.h"
#include "game/models/city/QueueInfo.h"
#include "game/texts/castle/CityInfo.h"
#include "host/server/player/User.h"
#include "host/server/PracticeServer.h"
#include "host/server/ServerCity.h"

#include <algorithm>

using namespace engine;
using CCCommonUtils::splitString;

namespace Refusal {
constexpr auto CannotMove = Text::buildingNeedsOtherRoom;
}  // namespace Refusal

bool mayStandAt(const std::string& type, int pos) {
    for (auto& room : recordsIn(*groupFor("position")))
        if (room->integer("position") == pos) return std::ranges::count(splitString(room->text("building"), ";"), type) > 0;
    // A place that the table does not list takes any type if it belongs to the villages, and none
    // if it lies below them.
    return pos >= FunBuildInfo::firstVillagePos;
}

namespace {

bool isRoom(int pos) { return pos >= 0 && pos < FunBuildInfo::firstVillagePos; }
// An empty room fits anywhere, which lets a building move to a free place as well as change with
// another.
bool fits(const Dictionary* building, int pos) { return !building || mayStandAt(building->text("itemId"), pos); }

/// An item pays for a move, else its price in gold. False when the answer is a refusal.
bool payForMove(PracticeServer& server, int64_t goldOffered, Reply& reply) {
    ServerCity city(server);
    int64_t price = rowFor(+ItemId::BuildingMove)->integer64("price");
    // An item is used before gold. The gold offered only has to reach the price, and no more than
    // the price is taken.
    if (auto* item = city.spendItem(ItemId::BuildingMove)) reply.set("count", item->integer("count"));
    else if (goldOffered < price) reply.refuse(Refusal::NoItems);
    else if (!city.takeGold(price)) reply.refuse(Refusal::NoGold);
    else reply.set("remainGold", city.gold());
    return !reply.isRefusal();
}

void move(PracticeServer& server, const Dictionary& request, Reply& reply) {
    int pos1 = request.integer("pos1"), pos2 = request.integer("pos2");
    auto& buildings = buildingsOf(server);
    auto *first = findRecord(buildings, "pos", pos1), *second = findRecord(buildings, "pos", pos2);
    // Equal pointers cover two cases: the same room named twice, and two empty rooms, where both
    // are null.
    if (!isRoom(pos1) || !isRoom(pos2) || first == second || !fits(first, pos2) || !fits(second, pos1))
        return reply.refuse(Refusal::CannotMove);
    if (!payForMove(server, request.integer64("gold"), reply)) return;

    auto changeOver = [=](Dictionary& record) {
        int pos = record.integer("pos");
        // The sum turns each place into the other: with 3 and 8, 3 becomes 11 - 3 = 8 and 8
        // becomes 3. Without the test for "pos", a record that has none could pass for one in room
        // 0.
        if (record.has("pos") && (pos == pos1 || pos == pos2)) record.set("pos", pos1 + pos2 - pos);
    };
    for (auto& building : recordsIn(buildings)) changeOver(*building);
    // Work under way has its own record of the building, with its own "pos". It has to move along,
    // or the end of the work would look in the old room.
    for (auto& queue : recordsIn(queuesOf(server)))
        if (queue->integer("type") == QueueType::Building) changeOver(*queue->dictionary("itemObj"));
}

void openGround(PracticeServer& server, const Dictionary& request, Reply& reply) {
    ServerCity city(server);
    auto id = request.text("pos");
    auto* ground = groupFor("position_unlock")->as<Dictionary>(id);
    auto& user = userOf(server);
    auto opened = user.text("openedPos");
    if (!ground) return reply.refuse(Refusal::NotFound);
    // Ground with a nonzero "unlock" needs no opening, and ground in the player's list has been
    // opened before.
    if (ground->integer("unlock") != 0 || std::ranges::count(splitString(opened, ","), id) > 0)
        return reply.refuse(Refusal::AlreadyDone);
    if (!city.hasBuilding(BuildingType::Main, ground->integer("lv"))) return reply.refuse(Refusal::BuildingsFirst);
    // Without gold in the request the resources alone have to be enough. Otherwise payWithGoldFor
    // settles the price.
    if (request.integer("gold") == 0 && !city.canPay(*ground)) return reply.refuse(Refusal::NoResources);
    if (!city.payWithGoldFor(*ground)) return reply.refuse(Refusal::NoGold);
    // The list is joined by commas, with none in front: "" becomes "12", then "12,15".
    user.set("openedPos", opened.empty() ? id : opened + "," + id);
    reply.params = city.resources();
    reply.set("gold", city.gold());
}

const Answers answers([](PracticeServer& server) {
    server.on("build.move", move);
    server.on("tile.open", openGround);
});

}  // namespace
