/*
 * Moves the player's city or one of his villages, within the kingdom or to another one, and lets
 * him invite allies to his side. A move to a chosen place is checked by planMove, then paid for if
 * it has a price, then done by carryOut. A random move goes through planDrift and driftTo in the
 * same order. Keep that order: nothing here gives an item or gold back, so whatever can refuse has
 * to come before the payment. An invitation is a mail whose id comes back with the move, and
 * carryOut settles it.
 */
#include "game/base/LocalController.h"
#include "game/items/ItemId.h"
#include "game/models/city/BuildingInfo.h"
#include "game/texts/world/Realm.h"
#include "game/world/model/WinPointSkill.h"
#include "host/answers/marches/March.h"
#include "host/server/Characters.h"
#include "host/server/mail/Mailbox.h"
#include "host/server/people/Alliances.h"
#include "host/server/player/ItemUses.h"
#include "host/server/player/User.h"
#include "host/server/PracticeServer.h"
#include "host/server/ServerCity.h"
#include "host/server/world/Moves.h"
#include "host/server/world/Realm.h"
#include "host/server/world/Territory.h"
#include "host/server/world/WinPoints.h"

using namespace engine;

namespace Refusal {
constexpr auto YoungCastlesOnly = Text::onlySmallCastlesMove;
constexpr auto LeaveAllianceFirst = Text::leaveAllianceFirst;
constexpr auto AllyIsElsewhere = "world_ally_elsewhere";
}  // namespace Refusal

namespace {

constexpr int widthOfVillage = 1, widthOfCity = 2;

// A move that is ready to be carried out. A random one fills in only the destination, which is
// enough for a city, as carryOut reads "from" for villages alone.
struct Move {
    Place from, to;
    bool isOfVillage = false;
    std::string invitation;  // the mail that it follows
};

/// A village keeps its number, the first is 1, when another one is lost. Null for none.
Dictionary* villageWithNumber(PracticeServer& server, int number) {
    // Village 1 has the position firstVillagePos itself and village 3 the one two further on, so a
    // gap left by a lost village doesn't shift the others.
    int pos = FunBuildInfo::firstVillagePos + number - 1;
    return findRecord(buildingsOf(server), [pos](const Dictionary& building) {
        return building.integer("itemId") == BuildingType::Village && building.integer("pos") == pos;
    });
}

/// The move that a request asks for: of the city, or with "index" of a village. It refuses one that can't be.
std::optional<Move> planMove(PracticeServer& server, const Realm& realm, const Dictionary& request, Reply& reply) {
    reply.params = copyOf(request, {"point", "index"});
    int number = request.integer("index");
    // The city's present place comes from the player's own realm and not from the one passed in,
    // for the two differ when he emigrates. A number of 0 means the city.
    Move move{Realm(server).home(), realm.place(request.integer("point")), number > 0, request.text("mailId")};
    if (move.isOfVillage) {
        auto* village = villageWithNumber(server, number);
        if (!village) return reply.refuse<std::optional<Move>>(Refusal::BuildingMissing);
        move.from = realm.place(village->integer("worldPointId"));
    }

    // The old place is passed on so that a thing doesn't stand in its own way: a city two tiles
    // wide that moves by one tile overlaps itself. In another kingdom the same index means
    // different ground, so 0 is passed instead.
    int leaving = move.from.kingdom == realm.kingdom() ? move.from.index() : 0;
    // A move to the very place it starts from is refused like one to a taken place.
    if (move.to != move.from && maySettleOn(server, realm, move.to, move.isOfVillage ? widthOfVillage : widthOfCity, leaving))
        return move;
    return reply.refuse<std::optional<Move>>(Refusal::PlaceTaken);
}

void carryOut(PracticeServer& server, const Move& move, Reply& reply) {
    if (move.isOfVillage) moveVillage(server, move.from, move.to);
    else moveCity(server, move.to);
    // The result is not looked at, since a move need not follow an invitation; declineInvitation
    // does look at it.
    Mailbox(server).settle(move.invitation);
    reply.set("cityDefValue", worldOf(server).integer("cityDefValue"));
}

/// Takes the item that a request names, if it is of one of these kinds; else it refuses.
bool payWithItem(PracticeServer& server, const Dictionary& request, std::initializer_list<int> kinds, Reply& reply) {
    auto* item = ServerCity(server).itemCalled(request.text("itemUUid"));
    bool fits = item && std::ranges::count(kinds, item->integer("itemId")) > 0;
    // An item that is missing or of the wrong kind goes to useUp as null, and the refusal comes
    // from there.
    return useUp(server, fits ? item : nullptr, reply);
}

/// A place that chance finds for the city. Refuses when there is none, or armies are out.
std::optional<Place> planDrift(PracticeServer& server, Reply& reply) {
    auto place = randomPlaceForCity(server);
    if (March::countOwnArmies(server) > 0) reply.refuse(Refusal::MarchesOut);
    else if (!place) reply.refuse(Refusal::PlaceTaken);
    // Armies that are out refuse the move even if a place was found, so the result goes by the
    // refusal and not by the place.
    return reply.isRefusal() ? std::nullopt : place;
}

void driftTo(PracticeServer& server, Place place, Reply& reply) {
    // The game didn't choose this place, so the reply has to name it.
    reply.set("point", place.index());
    carryOut(server, {.to = place}, reply);
}

void driftByItem(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto place = planDrift(server, reply);
    if (place && payWithItem(server, request, {ItemId::RandomMove}, reply)) driftTo(server, *place, reply);
}

void moveByItem(PracticeServer& server, const Dictionary& request, Reply& reply) {
    // Point 0 means that no place was chosen, which makes it a random move.
    if (request.integer("point") == 0) return driftByItem(server, request, reply);
    auto move = planMove(server, Realm(server), request, reply);
    if (!move) return;
    // With "alMove" only an AllianceMove pays. Without it a FreeMove serves for city and village
    // alike, while Move and VillageMove serve only for their own.
    bool isPaid = request.flag("alMove")
                      ? payWithItem(server, request, {ItemId::AllianceMove}, reply)
                      : payWithItem(server, request, {ItemId::FreeMove, move->isOfVillage ? ItemId::VillageMove : ItemId::Move},
                                    reply);
    if (isPaid) carryOut(server, *move, reply);
}

void moveByGold(PracticeServer& server, const Dictionary& request, Reply& reply) {
    ServerCity city(server);
    auto move = planMove(server, Realm(server), request, reply);
    if (!move) return;
    // The price in gold is that of the item which would do the same move.
    if (!city.takeGold(rowFor(int(move->isOfVillage ? ItemId::VillageMove : ItemId::Move))->integer64("price"))) {
        reply.refuse(Refusal::NoGold);
        return reply.set("gold", city.gold());
    }
    reply.set("remainGold", city.gold());
    carryOut(server, *move, reply);
}

void moveByWinPoints(PracticeServer& server, const Dictionary& request, Reply& reply) {
    // Runs as a win point skill; neither an item nor gold is taken here.
    if (auto move = planMove(server, Realm(server), request, reply)) carryOut(server, *move, reply);
}

void driftByWinPoints(PracticeServer& server, const Dictionary&, Reply& reply) {
    if (auto place = planDrift(server, reply)) driftTo(server, *place, reply);
}

/// Leaves wood and food behind, of which another kingdom admits only so much.
void leaveRestBehind(PracticeServer& server) {
    auto* rules = server.settings().dictionary("account");
    if (rules->integer("k5") != 1) return;
    auto& stock = resourcesOf(server);
    // This is a cap and not a deduction: if "k6" were 1000, a stock of 2500 would drop to 1000 and
    // one of 400 would stay.
    for (auto* name : {"wood", "food"}) stock.set(name, std::min(stock.integer64(name), rules->integer64("k6")));
}

/// Moves the player to another kingdom. The game logs out after this, and comes back through that one's door.
void emigrate(PracticeServer& server, const Dictionary& request, Reply& reply) {
    constexpr int highestCastle = 5;
    Realm realm(server, request.integer("serverId"));
    // Only "point" is handed on, so an "index" in the request can't turn this into the move of a
    // village.
    auto move = planMove(server, realm, *copyOf(request, {"point"}), reply);
    if (!move) return;
    auto* door = doorOf(server, realm.kingdom());
    Lord lord = ownLord(server);
    // The door is null for a kingdom that can't be entered. Moving within the same kingdom passes
    // planMove, so it has to be refused here.
    if (!door || move->from.kingdom == realm.kingdom()) return reply.refuse(Refusal::BadRequest);
    if (lord.castleLevel > highestCastle) return reply.refuse(Refusal::YoungCastlesOnly);
    if (!lord.allianceId.empty()) return reply.refuse(Refusal::LeaveAllianceFirst);
    if (hasMarchesOut(server)) return reply.refuse(Refusal::MarchesOut);
    if (!payWithItem(server, request, {ItemId::FreeMove, ItemId::Move}, reply)) return;

    carryOut(server, *move, reply);
    leaveRestBehind(server);
    Characters characters(server);
    // The character is filed under the id of the new kingdom's door, the same door whose address
    // the reply gives.
    if (auto* character = characters.find("gameUid", lord.uid)) characters.move(*character, door->text("id"));
    reply.set("uid", lord.uid);
    reply.set("serverInfo", copyOf(*door, {"ip", "zone", "port"}));
}

std::optional<Place> placeForCityNear(PracticeServer& server, const Realm& realm, int index) {
    constexpr int reach = 20;
    // Looks up to 20 away from the given point for room for a city, and gives null when there is
    // none.
    return findNear(realm.place(index), reach, [&](Place near) { return maySettleOn(server, realm, near, widthOfCity); });
}

/// Finds a place for the city beside the alliance's leader, or with "op" on its ground.
void findPlaceNearAllies(PracticeServer& server, Dictionary& alliance, const Dictionary& request, Reply& reply) {
    // Both stand in "targetPoint" where the index of a place would be: 0 when no room was found,
    // -1 when the alliance has no fortress to settle by.
    constexpr int noRoom = 0, noTerritory = -1;
    Realm realm(server);
    int aim = 0;
    if (request.flag("op")) {
        auto fortresses = Territory(server, realm.kingdom()).of(alliance.text("uid"), WorldCityType::AllianceFortress);
        if (fortresses.empty()) return reply.set("targetPoint", noTerritory);
        aim = fortresses.front()->integer("pointId");
    } else {
        // Counts on membersOf naming the leader first, and on the alliance having at least one
        // member.
        auto leader = membersOf(server, alliance.text("uid")).front();
        // A point in another kingdom says nothing about this one, so there is no search around it.
        if (leader.kingdom != realm.kingdom()) return reply.set("targetPoint", noRoom);
        aim = leader.point;
    }
    auto place = placeForCityNear(server, realm, aim);
    reply.set("targetPoint", place ? place->index() : noRoom);
}

/// Invites an ally to the place that the player has chosen, or else to his side. The made-up lords like it where they are.
void inviteToMove(PracticeServer& server, Dictionary& alliance, const Dictionary& request, Reply& reply) {
    auto guest = memberCalled(server, request.text("targetUid"), alliance);
    if (!guest) return reply.refuse(Refusal::NotFound);
    auto host = ownLord(server);
    if (guest->kingdom != host.kingdom) return reply.refuse(Refusal::AllyIsElsewhere);
    // The request counts as done, but no mail goes out.
    if (guest->isMadeUp) return;
    int point = request.integer("targetPoint");
    // If there is no room near the host either, his own place is named, so the mail has a point in
    // any case. Whether the guest can settle there is checked by planMove when he moves.
    if (point <= 0) point = placeForCityNear(server, Realm(server), host.point).value_or(Realm(server).home()).index();
    auto* mail = asSender(server, host);
    update(*mail, *recordOf({{"type", +MailType::TeleportInvitation},
                             {"title", textFor("mail_move_title")},
                             {"detail", recordOf({{"deal", 0},
                                                  {"inviterUid", host.uid},
                                                  {"inviterName", host.name},
                                                  {"inviteeUid", guest->uid},
                                                  {"inviteeName", guest->name},
                                                  {"message", "mail_move_invitation"},
                                                  {"targetPoint", point}})}}));
    sendMailTo(server, guest->uid, mail);
}

void declineInvitation(PracticeServer& server, const Dictionary& request, Reply& reply) {
    if (!Mailbox(server).settle(request.text("mailId"))) reply.refuse(Refusal::NotFound);
}

const Answers answers([](PracticeServer& server) {
    server.on("world.mv", moveByItem);
    server.on("world.mv.gold", moveByGold);
    server.part<WinPointSkills>()[WinPointSkill::RandomMove] = driftByWinPoints;
    server.part<WinPointSkills>()[WinPointSkill::Move] = moveByWinPoints;
    server.on("cross.world.mv", emigrate);
    onAlliance(server, "al.invite.move", inviteToMove);
    server.on("al.invite.move.refuse", declineInvitation);
    onAlliance(server, "al.point.find", findPlaceNearAllies);
});

}  // namespace
