/*
 * Holds the life of a march: it sets out, acts at its target, may stay there, and comes home. A
 * March is a handle on a shared record, so a change through one handle shows in all others of that
 * record. The records lie in two lists, the player's and everybody else's. nextDue names the time
 * of the next event and actNext lets that march act; what happens at a target is left to the
 * errand. route sets the times of each way, and tell reports to the game.
 */
#include "host/answers/marches/March.h"

#include "game/common/Bonuses.h"
#include "game/world/model/TileKinds.h"
#include "host/answers/marches/Errand.h"
#include "host/answers/marches/Sides.h"
#include "host/answers/marches/Sightings.h"
#include "host/answers/marches/Towers.h"
#include "host/answers/marches/Ways.h"
#include "host/answers/troops/Troops.h"
#include "host/server/mail/Mailbox.h"
#include "host/server/people/Alliances.h"
#include "host/server/people/Offices.h"
#include "host/server/player/Goods.h"
#include "host/server/player/Rewards.h"
#include "host/server/player/Strength.h"
#include "host/server/player/User.h"
#include "host/server/world/Settlements.h"
#include "host/server/world/Wilds.h"

#include <numeric>
#include <ranges>

using namespace engine;
using ServerTime::now;
using enum WorldCityType;

namespace {

constexpr std::array colours = {80'220'080, 80'160'255, 240'240'240};  // by `Relation`
constexpr int colourOfDanger = 255'070'060;

/// The game sets its clock by a march that began up to ten seconds ago: one that is hardly late therefore begins now.
int64_t punctual(int64_t start) {
    constexpr int64_t hardlyLate = 15 * ServerTime::second;
    int64_t late = ServerTime::present() - start;
    // A march 8 seconds late starts at the present moment. One that is 20 seconds late keeps its
    // start, and so its arrival lies as far back. Starts in the future are left alone.
    return late > 0 && late <= hardlyLate ? ServerTime::present() : start;
}

Array& ownList(PracticeServer& server) { return listAt(worldOf(server), "m"); }
Array& othersList(PracticeServer& server) { return listAt(server.kept("marches"), "m"); }

/// Moves the player's soldiers out of his city or, with -1, back.
void moveSoldiers(const March& march, int direction) {
    // Uses the army as the record has it at this moment, so if it changed on the way, the move
    // back does not undo the move out in full. Of 100 soldiers, 1 takes 100 from "free" and adds
    // them to "march".
    for (auto [id, count] : march.army()) {
        auto* type = soldiersOf(march.server, std::to_string(id));
        if (!type) continue;
        addTo(*type, "free", -direction * count);
        addTo(*type, "march", direction * count);
    }
}

void unload(PracticeServer& server, const Array& loot) {
    if (loot.empty()) return;
    for (auto& item : recordsIn(*totalsOf(*grant(server, loot))->array("goods"))) pushItem(server, *item);
    pushResources(server);
}

/// Whose alliance a march to a thing concerns. Its buildings need no lord who holds them.
std::string allianceAt(PracticeServer& server, const Dictionary& tile) {
    return tile.has("taid") ? tile.text("taid") : lordOf(server, tile.text("oid")).value_or(Lord{}).allianceId;
}

/// Whether the player gives up his shield with a march: he attacks or scouts somebody, another alliance's building or a seat that
/// all fight for, or joins a rally that does. The game has asked him about just these.
bool endsShield(const March& march) {
    if (march.kind() == MethodRallyJoin) {
        // For one who joins, "team" is the uuid of the leader's march, and the leader's target
        // decides. Without a leader, or on the way to the throne or a zodiac building, the shield
        // stays.
        auto leader = March::find(march.server, march->text("team"));
        return leader && !isAmong(leader->targetType(), {Throne, ZodiacBuilding}) && endsShield(*leader);
    }
    if (march->has("foe")) return true;
    // "side" is written by takeSide, which therefore has to run before this is asked, as it does
    // in enlist.
    if (isAllianceBuilding(march.targetType())) return march->text("tali") != march->text("side");
    auto* seat = isWarBuilding(march.targetType()) ? march.target() : nullptr;
    return seat && !isFriend(march.server, march.owner(), seat->text("oid"));
}

}  // namespace

// Bare ground has no tile in the realm, so one is made up for the caller with its kind and index.
// It is not put into the realm here. Null means a place off the map.
Dictionary* targetOn(const Realm& realm, Place place) {
    if (!place.isOnMap()) return nullptr;
    if (auto* tile = realm.at(place)) return tile;
    auto* ground = newTile(isFishingWater(place) ? WorldCityType::FishingGround : WorldCityType::OccupiedTile);
    ground->set("i", place.index());
    return ground;
}

March::March(PracticeServer& server, const Lord& owner, MarchMethodType kind, const Dictionary& tile, const Army& army)
    : server(server) {
    m_record = recordOf({{"o", owner.name},
                         {"ouid", owner.uid},
                         {"tali", allianceAt(server, tile)},
                         {"mType", int(kind)},
                         {"tType", tile.integer("t")},
                         {"sp", owner.point},
                         {"dp", tile.integer("i")}});
    // Reads the owner from the record, which must be filled by now. The march is in neither list
    // and has no uuid until it is enlisted or giveUuid is called.
    takeSide();
    setArmy(army);
}

std::vector<March> March::all(PracticeServer& server) {
    // The vector is a snapshot, so marches may be added to or removed from the lists while a
    // caller goes through it.
    std::vector<March> marches;
    for (auto* list : {&ownList(server), &othersList(server)})
        for (auto& record : recordsIn(*list)) marches.emplace_back(server, record);
    return marches;
}

int March::countOwnArmies(PracticeServer& server) {
    return int(where(server, [](auto& march) { return march.isOwnArmy(); }).size());
}

std::optional<March> March::find(PracticeServer& server, const std::string& uuid) {
    auto found = where(server, [&](auto& march) { return march.uuid() == uuid; });
    return found.empty() ? std::nullopt : std::optional(found.front());
}

std::vector<March> March::stayingAt(PracticeServer& server, int index) {
    // A rally that waits for its members is in the same state but still at home. Its "team" tells
    // it apart, and stay removes that key once the troops hold the target.
    return where(server, [=](auto& march) { return march.isStaying() && march.targetIndex() == index && !march->has("team"); });
}

int64_t March::nextDue(PracticeServer& server) {
    int64_t next = ServerTime::never;
    for (auto& march : all(server)) next = std::min(next, march.dueTime());
    return next;
}

void March::actNext(PracticeServer& server) {
    auto marches = all(server);
    // There must be at least one march, or there is no element to act on. Of several due at the
    // same time the first in the list acts, so the player's go before the others.
    std::ranges::min_element(marches, {}, &March::dueTime)->act();
}

bool March::isOwnArmy() const { return isOwn() && !isAmong(kind(), {MethodFishing, MethodVillageCollect, MethodType11}); }

Lord March::owner() const {
    if (!m_record->has("lair")) return lordOf(server, m_record->text("ouid")).value_or(Lord{});
    return {.uid = m_record->text("ouid"),
            .name = m_record->text("o"),
            .level = m_record->integer("monsterLevel"),
            .point = m_record->integer("lair")};
}

Dictionary* March::target() const {
    Realm realm(server);
    auto* tile = targetOn(realm, realm.place(targetIndex()));
    // Null also when something of another kind stands there by now, or when the tile found has its
    // own index elsewhere.
    return tile && typeOf(*tile) == targetType() && tile->integer("i") == targetIndex() ? tile : nullptr;
}

std::string March::giveUuid() {
    if (!m_record->has("uuid")) m_record->set("uuid", server.newId("march"));
    return uuid();
}

// In a march's record the types of soldiers count from 0.
Army March::army() const {
    Army army;
    for (auto& soldiers : recordsIn(*m_record->array("army")))
        army[soldiers->integer("armId") + 1] = soldiers->integer64("total");
    return army;
}

// The reverse of army: type 3 is stored as 2. Types without soldiers are left out, and the dead
// count from 0 again.
void March::setArmy(const Army& army) {
    auto* list = Array::create();
    for (auto [id, count] : army)
        if (count > 0) list->add(recordOf({{"armId", id - 1}, {"total", count}, {"dead", 0}}));
    m_record->set("army", list);
}

std::vector<March> March::party() const {
    // The march itself comes first, which is why callers drop one to get its followers.
    std::vector party{*this};
    for (auto& march : all(server))
        if (march->has("follows") && march->text("follows") == uuid()) party.push_back(march);
    return party;
}

std::vector<March> March::comrades() const {
    std::vector<March> others;
    for (auto& march : stayingAt(server, targetIndex()))
        if (march.m_record != m_record) others.push_back(march);
    return others;
}

int64_t March::load() const { return int64_t(sumOf(army(), "load") * (1 + (isOwn() ? bonusOf(server, Effect::Load) : 0) / 100)); }

void March::carry(int rewardType, int64_t amount, int id) {
    if (amount > 0) listAt(*m_record, "loot").add(rewardOf(rewardType, amount, id));
}

bool March::takeSide() {
    auto lord = owner();
    int relation = lord.uid == server.uid()               ? Relation::Own
                   : isFriend(server, lord, server.uid()) ? Relation::Ally
                                                          : Relation::Other;
    // Has to be compared before the update overwrites the old values. True means that the relation
    // or the alliance has changed.
    bool isNews = m_record->integer("oType") != relation || m_record->text("side") != lord.allianceId;
    update(*m_record, *recordOf({{"oType", relation},
                                 {"side", lord.allianceId},
                                 {"asn", tagOf(server, lord.allianceId)},
                                 {"color", m_record->text("foe") == server.uid() ? colourOfDanger : colours[size_t(relation)]}}));
    return isNews;
}

void March::setOut(int64_t wait) {
    // With a wait, the way is planned from its end and "due" marks that moment. For a wait of 300
    // seconds and a way of 120, the march is due after 300, not 420; goOn then plans the way
    // again.
    route(wait > 0 ? MarchState::Staying : MarchState::Outbound, now() + wait);
    if (wait > 0) update(*m_record, *recordOf({{"tct", now()}, {"due", now() + wait}}));
    enlist();
}

void March::goOn() {
    route(MarchState::Outbound, now());
    tell(changed);
}

void March::setOutFromTarget() {
    route(MarchState::Returning, now());
    enlist();
}

/// Whether the player's troops follow an ally's. The game takes the victory of such a leader for that of the player's march: what
/// has become of the leader's own, it hears as of any march.
bool March::leadsPlayer() const { return !isOwn() && std::ranges::any_of(party(), &March::isOwn); }

void March::stay(const Dictionary* work, Dictionary* news) {
    // Asked before the followers turn back, since turnBack takes "follows" from them and
    // leadsPlayer would no longer find the player among them.
    auto push = leadsPlayer() ? changed : won;
    for (auto& follower : party() | std::views::drop(1)) follower.turnBack();
    m_record->remove("team");
    m_record->set("sType", int(MarchState::Staying));
    // The work may bring a "due". Without one the march has no next event and stays until
    // something else sends it away.
    if (work) update(*m_record, *work);
    tell(push, news);
}

void March::turnBack(std::string_view push, Dictionary* news) {
    // Makes a second call harmless, for instance for a follower who is already on his way home.
    if (isReturning()) return;
    withdrawSighting(*this);
    auto ownPush = push == won && leadsPlayer() ? changed : push;
    auto start = double(m_record->integer64("st")), end = double(m_record->integer64("et"));
    // The share of the way that lies behind it: 40 of 100 seconds give 0.4, and a stay at the
    // target gives 1. A rally still waiting at home has its start ahead, which clamps to 0. The
    // times must be read before route replaces them.
    double gone = isStaying() && !leadsRally() ? 1 : std::clamp((double(now()) - start) / std::max(end - start, 1.0), 0.0, 1.0);
    // Has to run before the keys below are removed and the state changes, because an errand may
    // still need them, as gathering needs "q". Without "follows" each follower then has a time of
    // arrival of his own.
    if (auto leave = errandOf(*this).leave; leave && isStaying()) leave(*this);
    for (auto& follower : party() | std::views::drop(1)) follower.turnBack(push, news);
    for (auto* key : {"due", "team", "tct", "follows", "q", "territoryStat", "treasureMapTime", "treasureMapFinishTime"})
        m_record->remove(key);

    route(MarchState::Returning, now());
    // It has only as far to go back as it has come.
    auto spared = int64_t(double(m_record->integer64("et") - m_record->integer64("st")) * (1 - gone));
    // Shifts the whole way home into the past. With 0.4 of 100 seconds gone, both times move back
    // by 60, so the march appears 60 seconds along and is home in 40.
    for (auto* time : {"st", "et"}) addTo(*m_record, time, -spared);
    tell(ownPush, news);
}

void March::speedUp(int64_t milliseconds) {
    int64_t start = m_record->integer64("st"), end = std::max(m_record->integer64("et") - milliseconds, now());
    // The legs shrink with the whole way. For a way from 0 to 100 seconds, taking off 50 at second
    // 20 gives an end of 50 and a share of 0.5. The end can't fall before the present.
    double share = double(end - start) / double(std::max<int64_t>(m_record->integer64("et") - start, 1));
    for (auto& leg : recordsIn(*m_record->array("mt2"))) leg->set("mt", int64_t(leg->number("mt") * share));
    m_record->set("et", end);
    for (auto& march : party()) {
        update(*march, *copyOf(*m_record, {"et", "mt2"}));
        server.push("push.world.march.spd", copyOf(*march, {"uuid", "team", "et", "mt2"}));
        // A march with a "team" that follows nobody is the one that leads the rally.
        if (march->has("team") && !march->has("follows")) server.push("push.alliance.march.spd", copyOf(*march, {"uuid", "et"}));
    }
}

void March::tell(std::string_view push, Dictionary* news) const {
    // The news goes into a copy for the push, so it is not kept in the record.
    auto* params = copyOf(*m_record);
    update(*params, *titlesOf(server, m_record->text("ouid")));
    if (news) update(*params, *news);
    server.push(!isOwn() && push == changed ? "push.world.march.add" : push, params);
    if (isOwn() && push == changed) pushUnits(server);  // the game takes any such push for that of the march that it sent last
}

void March::comeHome() {
    // The march leaves its list first. For the player, soldiers, loot and report all arrive at
    // this point and not before; other marches just vanish from the map.
    list().remove(m_record);
    if (!isOwn()) return server.push("push.world.march.del", copyOf(*m_record, {"uuid"}));
    moveSoldiers(*this, -1);
    pushUnits(server);
    unload(server, *m_record->array("loot"));
    if (auto* report = m_record->as<Dictionary>("report")) {
        report->set("createTime", now());
        sendMail(server, report);
    }
}

Array& March::list() const { return isOwn() ? ownList(server) : othersList(server); }

int64_t March::dueTime() const {
    const char* key = isStaying() ? "due" : "et";
    // Followers have no events of their own: their leader's march acts for them.
    return m_record->has(key) && !m_record->has("follows") ? m_record->integer64(key) : ServerTime::never;
}

void March::act() {
    if (isReturning()) return comeHome();
    auto& errand = errandOf(*this);
    if (isStaying()) {
        // Removed before the work, so that the errand can set a new time. If it stayed, the same
        // moment would come due again at once.
        m_record->remove("due");
        return errand.work ? errand.work(*this) : turnBack();
    }
    // An errand's arrive can count on a tile of the expected kind. If that is gone, the march is
    // not welcome or the errand has no arrive, it is treated as a miss.
    if (auto* tile = target(); tile && errand.arrive && isWelcome(*this)) {
        passTowers(*this);
        return errand.arrive(*this, *tile);
    }
    if (!errand.miss) return turnBackInVain(*this);
    errand.miss(*this);
    turnBack(lost);
}

/// Lists a march that sets out. Its soldiers leave the city, and the player's shield may end.
void March::enlist() {
    giveUuid();
    takeSide();  // by now its foe is known
    list().add(m_record.get());
    if (isOwn()) moveSoldiers(*this, 1);
    // dropShield comes last in the condition because it acts: it must not run for a march that
    // leaves the shield alone. The side has been set above, as endsShield needs it.
    bool hadShield = isOwn() && endsShield(*this) && dropShield(server);
    tell(changed, hadShield ? recordOf({{"prt", 1}}) : nullptr);
}

void March::route(int state, int64_t start) {
    // The owner's place is read anew each time, so the way home leads to where his city is now.
    int kingdom = kingdomOf(*server.player()), city = owner().point, far = targetIndex();
    auto legs = legsOf(*this, Place::of(kingdom, city), Place::of(kingdom, far));
    bool isHomeward = state == MarchState::Returning;
    // The legs are worked out from the city to the target, so the way home takes them in reverse:
    // 10 and 20 seconds become 20 and 10. Their sum is added to the start, which makes "et" a
    // point in time and not a duration.
    if (isHomeward) std::ranges::reverse(legs);
    auto* times = Array::create();
    for (auto leg : legs) times->add(recordOf({{"mt", leg}}));
    start = punctual(start);
    update(*m_record, *recordOf({{"sType", state},
                                 {"sp", isHomeward ? far : city},
                                 {"dp", isHomeward ? city : far},
                                 {"st", start},
                                 {"et", std::accumulate(legs.begin(), legs.end(), start)},
                                 {"mt2", times}}));
}
