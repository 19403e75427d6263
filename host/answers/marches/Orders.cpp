/*
 * Answers the game's requests to send, check, recall and hasten marches. A new march must pass the
 * signature, the target, the troop checks and the limit on armies before its errand may accept it,
 * and it sets out only if the errand has not refused. Recalling and speeding up work on marches
 * that March already holds; where an item is needed, the march changes only after useUp has
 * agreed. The block at the end ties these handlers to their messages and hooks the acting of
 * marches into the server's due times.
 */
#include "game/base/LocalController.h"
#include "game/base/Settings.h"
#include "game/base/text/Strings.h"
#include "game/buildings/queues/SpeedUp.h"
#include "game/common/Bonuses.h"
#include "game/items/ItemId.h"
#include "game/models/items/ToolInfo.h"
#include "game/world/marches/MarchOrder.h"
#include "game/world/model/WinPointSkill.h"
#include "host/answers/marches/Errand.h"
#include "host/answers/troops/Troops.h"
#include "host/server/player/Goods.h"
#include "host/server/player/ItemUses.h"
#include "host/server/player/Strength.h"
#include "host/server/ServerCity.h"
#include "host/server/world/Settlements.h"
#include "host/server/world/WinPoints.h"

using namespace engine;
using enum WorldCityType;

namespace Refusal {
constexpr auto NoSoldiers = "march_no_soldiers";
constexpr auto MarchTooLarge = "march_too_large";
constexpr auto MarchesBusy = "march_all_out";
constexpr auto MarchMissing = "march_missing";
}  // namespace Refusal

namespace {

// Counts are copied as sent, zero and negative ones included; objectionTo judges them later.
Army soldiersIn(const Dictionary& request) {
    Army army;
    auto* soldiers = request.dictionary("soldiers");
    for (auto& id : soldiers->keys()) army[intOf(id)] = soldiers->integer64(id);
    return army;
}

// Builds the text again from the request and compares its MD5 with the key sent along. The order
// of the parts matters: point, prefix, type figure, then id, speed, load and count of each soldier
// type, and the secret last. With an addend of 3 and a multiplier of 10, type 2 would enter as (2
// + 3) * 10 = 50.
bool isSigned(PracticeServer& server, const Dictionary& request) {
    auto& settings = Settings::shared();
    int64_t typeFigure = (int64_t(request.integer("type")) + settings.marchTypeAddend) * settings.marchTypeMultiplier;
    auto text = fmt::format("{}{}{}", request.integer("point"), settings.marchPrefix, typeFigure);
    // An id for which soldiersOf finds nothing adds nothing to the text. Speed is written without
    // decimals, so both sides must round it alike.
    for (auto [id, count] : soldiersIn(request))
        if (auto* type = soldiersOf(server, std::to_string(id)))
            text += fmt::format("{}{:.0f}{}{}", id, type->number("speed"), type->integer("load"), count);
    return request.text("marchKey") == CCCommonUtils::md5(text + settings.marchSecret);
}

/// Why the player may not send these soldiers; null when he may.
const char* objectionTo(PracticeServer& server, const Army& army) {
    auto free = atHome(server, "army");
    // Each count is tested by itself, because a sum would hide a negative one: 100 of one type and
    // -50 of another add up to a harmless-looking 50.
    if (std::ranges::any_of(army, [&](auto& some) { return some.second < 0 || some.second > free[some.first]; }))
        return Refusal::NoSoldiers;
    // Types with a count of 0 pass the test above, so an army made of nothing else is caught here.
    if (sizeOf(army) == 0) return Refusal::NoSoldiers;
    // The limit itself is still allowed: where 1000 may march, 1000 pass and 1001 are refused.
    return sizeOf(army) > largestMarch(server) ? Refusal::MarchTooLarge : nullptr;
}

// Only monster hunts are tied to certain targets here. The other listed kinds fit any target at
// this point and leave the finer choice to their errand; a kind that is not in the list is
// refused.
bool fitsTarget(MarchMethodType kind, WorldCityType target) {
    constexpr std::array others = {MethodNormal,    MethodScout,     MethodResourceHelp,   MethodRallyStart, MethodRallyJoin,
                                   MethodReinforce, MethodWarehouse, MethodVillageCollect, MethodType11,     MethodFishing};
    return kind == MethodMonster ? target == WildMonster || target == ActivityBoss : std::ranges::count(others, kind) > 0;
}

// Looks for a stranger's march that is still outbound to the same target. The return inside the
// loop ends the search at the first one, so the player gets at most one such push for each march
// he sends.
void warnOfRivals(const March& march) {
    if (march.kind() != MethodNormal) return;
    for (auto& rival : March::all(march.server)) {
        if (rival->integer("oType") != Relation::Other || !rival.isOutbound() || rival.targetIndex() != march.targetIndex())
            continue;
        auto* news = recordOf({{"targetPoint", march.targetIndex()}, {"userName", rival->text("o")}});
        return march.server.push("push.world.march.compete", news);
    }
}

void send(PracticeServer& server, const Dictionary& request, Reply& reply) {
    if (!isSigned(server, request)) return reply.refuse(Refusal::BadRequest);
    Realm realm(server);
    auto kind = MarchMethodType(request.integer("type"));
    auto* tile = targetOn(realm, realm.place(request.integer("point")));
    if (!tile || !fitsTarget(kind, typeOf(*tile))) return reply.refuse(Refusal::TargetGone);

    March march(server, ownLord(server), kind, *tile, soldiersIn(request));
    auto& errand = errandOf(march);
    // An errand without accept cannot be ordered by request, and one that takes no soldiers must
    // come with an empty army.
    if (!errand.accept || (!errand.hasSoldiers && !march.army().empty())) return reply.refuse(Refusal::WrongTarget);
    if (auto* objection = errand.hasSoldiers ? objectionTo(server, soldiersIn(request)) : nullptr) return reply.refuse(objection);
    if (march.isOwnArmy() && March::countOwnArmies(server) > int(bonusOf(server, Effect::Marches)))
        return reply.refuse(Refusal::MarchesBusy);

    // The errand makes its own checks here and reports failure only through the reply, as
    // reinforcing does when there is too little room. That is why the reply is looked at before
    // anything sets out.
    errand.accept(march, *tile, request, reply);
    if (reply.isRefusal()) return;
    // An errand with its own depart must start the march itself: a rally's first gives the march
    // its team and then sets it out with a waiting time.
    if (errand.depart) errand.depart(march);
    else march.setOut();
    // Comes after the departure, so that the answer can describe what departing has set, such as a
    // rally's team.
    if (errand.confirm) errand.confirm(march, reply);
    warnOfRivals(march);
}

// Compares what the game believes to be at a point with what is there now; a point without a tile
// counts as Ground. If Ground was expected and a stranger's city stands there, the target is
// taken; if a village was expected and the point is empty, the target is gone.
void check(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto* tile = Realm(server).at(request.integer("point"));
    auto expected = WorldCityType(request.integer("cityType"));
    bool isOwnCamp = tile && typeOf(*tile) == OccupiedTile && tile->text("oid") == server.uid();  // pitched meanwhile
    bool isAsExpected = tile ? typeOf(*tile) == expected : expected == Ground;
    if (!isAsExpected && !(isOwnCamp && expected == Ground))
        return reply.refuse(expected == Ground ? Refusal::TargetTaken : Refusal::TargetGone);
    bool isHostile = tile && tile->has("oid") && !isFriend(server, ownLord(server), tile->text("oid"));
    bool hasAgreed = request.integer("wantToFight") == int(MarchMode::WantsToFight);  // in the tile's menu
    // The game is asked to break the shield only if the target's holder is no friend, the player
    // has not yet agreed to fight, and he has a shield at all.
    reply.set("needBreakShield", isHostile && !hasAgreed && shieldEndOf(server, server.uid()) > 0);
}

void recall(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto march = March::find(server, request.text("uuid"));
    if (!march || !march->isOwn()) return reply.refuse(Refusal::MarchMissing);
    if (march->isReturning()) return reply.refuse(Refusal::AlreadyDone);
    // A march that follows a rally's leader cannot be called back by itself.
    if ((*march)->has("follows")) return reply.refuse(Refusal::NotAllowed);
    auto* item = ServerCity(server).itemCalled(request.text("itemUUid"));
    bool fits = item && item->integer("itemId") == (march->leadsRally() ? ItemId::RallyRecall : ItemId::Recall);
    // Troops that stay somewhere come home for nothing, and so do reinforcements still on their
    // way when no item was sent along.
    bool isFree = march->isStaying() || (march->kind() == MethodReinforce && !item);
    if (isFree && item) pushItem(server, *item);  // it has arrived meanwhile: the game has taken the item off in vain
    // A free recall stops at isFree and never reaches useUp. Otherwise an item of the wrong kind
    // is handed over as null, and the march turns only if useUp returns true.
    if (isFree || useUp(server, fits ? item : nullptr, reply)) march->turnBack();
}

/// The march that a request would speed up: the player's own, or one that is in a rally. Refuses when there is none on its way.
std::optional<March> marchToSpeedUp(PracticeServer& server, const Dictionary& request, Reply& reply) {
    for (auto& leader : March::all(server))  // a rally under way is named by its team
        if (leader.leadsRally() && leader.isOutbound() && leader->text("team") == request.text("uuid")) return leader;
    auto march = March::find(server, request.text("uuid"));
    // A member that follows stands for its whole rally, so the leader's march is the one returned.
    if (march && (*march)->has("follows")) return March::find(server, (*march)->text("follows"));
    if (march && !march->isStaying() && (march->isOwn() || (*march)->has("team"))) return march;
    return reply.refuse<std::optional<March>>(Refusal::MarchMissing);
}

/// The milliseconds that an item saves a march; 0 for one that does not speed up marches.
int64_t timeSavedBy(int itemId) {
    // An item worth 300 seconds gives 300 * 1000 = 300000.
    ToolInfo kind(rowFor(itemId));
    return SpeedUp::fits(kind, SpeedUp::Marches) ? kind.getSpeedUpSeconds() * ServerTime::second : 0;
}

void speedUp(PracticeServer& server, const Dictionary& request, Reply& reply) {
    auto march = marchToSpeedUp(server, request, reply);
    auto* item = ServerCity(server).itemCalled(request.text("itemUUid"));
    int64_t saved = item ? timeSavedBy(item->integer("itemId")) : 0;
    // Without a march the reply is refused already, and testing it first keeps the item from being
    // used up. An item that saves no time is passed as null, so it is not spent either.
    if (march && useUp(server, saved > 0 ? item : nullptr, reply)) march->speedUp(saved);
}

void speedUpByWinPoints(PracticeServer& server, const Dictionary& request, Reply& reply) {
    // No item is taken here: the skill's row merely names the item whose time saving it grants.
    if (auto march = marchToSpeedUp(server, request, reply))
        march->speedUp(timeSavedBy(rowFor(WinPointSkill::SpeedUp)->integer("item_id")));
}

const Answers answers([](PracticeServer& server) {
    server.onDue(March::nextDue, March::actNext);
    server.on("world.march", send);
    server.on("world.march.check", check);
    server.on("world.march.retreat", recall);
    server.on("world.march.spd", speedUp);
    // This one has no message of its own; it is entered in the table under its skill.
    server.part<WinPointSkills>()[WinPointSkill::SpeedUp] = speedUpByWinPoints;
});

}  // namespace
