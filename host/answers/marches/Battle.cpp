/*
 * Decides a battle by the ratio of two strengths and carries the outcome into marches, hospital,
 * scores and deeds. The constructors all end in the one that takes the defenders: it gathers the
 * attacking party, sets `m_odds` and lets both sides exchange blows. Losses go into `hurt` and
 * `dead` of each `Band`, while `soldiers` keeps the numbers from before the fight, from which
 * kills are still worked out. Plundering and the way home are separate calls on the finished
 * battle.
 */
#include "host/answers/marches/Battle.h"

#include "game/base/LocalController.h"
#include "game/common/Bonuses.h"
#include "game/models/city/BuildingInfo.h"
#include "game/troops/TroopRules.h"
#include "host/answers/troops/Troops.h"
#include "host/server/player/Abroad.h"
#include "host/server/player/Deeds.h"
#include "host/server/player/Strength.h"
#include "host/server/player/User.h"
#include "host/server/world/Settlements.h"

using namespace engine;

namespace {

// The share that falls on either side at odds of 1, and the most that `shareFallen` takes from a
// loser.
constexpr double evenLosses = 0.25, worstLosses = 0.5;
constexpr double shareOnGuard = 0.25;  // of a made-up lord's army, outside his city

double strengthOfSide(PracticeServer& server, const std::vector<Band>& side, const std::vector<Band>& enemies) {
    double strength = 0;
    for (auto& band : side) strength += strengthOf(server, band, enemies);
    return strength;
}

/// How many more wounded the hospitals take. In a fight between kingdoms there is a bed for everybody.
int64_t freeBeds(PracticeServer& server) {
    if (isAbroad(server)) return std::numeric_limits<int64_t>::max();
    int beds = 0;
    for (auto& building : recordsIn(buildingsOf(server)))
        if (building->integer("itemId") == BuildingType::Hospital) beds += building->integer("para1");
    int64_t free = woundedCapacity(beds, float(bonusOf(server, Effect::WoundedCapacity)),
                                   float(bonusOf(server, Effect::WoundedCapacityPercent)));
    // In a hospital record "dead" counts the wounded, as `takeOwnLosses` fills it from `hurt`.
    // They need beds just like those under "heal".
    for (auto& wounded : recordsIn(hospitalOf(server))) free -= wounded->integer64("dead") + wounded->integer64("heal");
    // More may lie there than the hospitals now hold; that counts as no free bed.
    return std::max<int64_t>(free, 0);
}

void takeOwnLosses(PracticeServer& server, const Band& band) {
    auto& hospital = hospitalOf(server);
    for (auto [id, count] : band.soldiers) {
        auto name = std::to_string(id);
        auto* type = soldiersOf(server, name);
        if (!type || band.fallen(id) == 0) continue;
        // Hurt and dead alike leave the place where the band stood; the hurt are then added to the
        // hospital.
        addTo(*type, band.march ? "march" : "free", -band.fallen(id));
        if (band.hurt.at(id) == 0) continue;
        // The record must exist before `addTo` can count in it. The line above keeps types without
        // wounded from getting an empty one.
        if (!woundedOf(server, name)) hospital.add(recordOf({{"id", name}, {"heal", 0}}));
        addTo(*woundedOf(server, name), "dead", band.hurt.at(id));
    }
    // Forts have no wounded: `suffer` enters them in `dead` alone.
    for (auto [id, count] : band.forts) addUnits(server, *fortsOf(server, std::to_string(id)), -band.fallen(id));
    Army fallen;
    for (auto [id, count] : band.soldiers) fallen[id] = band.fallen(id);
    // The wounded cost power as well as the dead, since `fallen` covers both.
    addPower(server, Power::Army, -std::llround(sumOf(fallen, "power")));
    server.push("hospital.receive", recordOf({{"hospital", hospital.clone()}}));
    pushUnits(server);
}

/// The best get the last beds.
std::vector<std::pair<int, int64_t>> bestFirst(const Army& army) {
    std::vector<std::pair<int, int64_t>> soldiers(army.begin(), army.end());
    // Types of equal power stay in the order of their ids, so the same army always fills the beds
    // in the same way.
    std::ranges::stable_sort(soldiers, std::greater(), [](auto& type) { return rowFor(type.first)->number("power"); });
    return soldiers;
}

/// Has a share of a band fall. Returns how many soldiers that are.
int64_t suffer(PracticeServer& server, Band& band, double share) {
    // A village's watch bears the player's uid, but its men are not in his records and must not be
    // taken from them.
    bool isOwn = band.uid == server.uid() && !band.isWatch;
    bool hasNoWounded = band.isWatch || band.uid.empty() || (band.march && (*band.march)->has("lair"));
    // Asked anew for each band: the wounded of the player's previous band are in the hospital by
    // then, so two bands do not claim the same bed.
    int64_t beds = isOwn ? freeBeds(server) : 0;
    Army survivors;
    for (auto [id, count] : bestFirst(band.soldiers)) {
        auto fallen = int64_t(double(count) * share);
        // With 40 fallen and 30 beds, the player has 30 hurt and 10 dead, and his weaker types
        // find no bed. Of another lord's 41 fallen, 20 are hurt and 21 dead.
        band.hurt[id] = isOwn ? std::min(fallen, beds) : hasNoWounded ? 0 : fallen / 2;
        band.dead[id] = fallen - band.hurt[id];
        beds -= band.hurt[id];
        survivors[id] = count - fallen;
    }
    for (auto [id, count] : band.forts) band.dead[id] = int64_t(double(count) * share);
    // Only the march gets the new numbers. The band's own `soldiers` stay as they were, because
    // the sharing of kills still needs them.
    if (band.march) band.march->setArmy(survivors);
    if (isOwn) takeOwnLosses(server, band);
    return sizeOf(band.hurt) + sizeOf(band.dead);
}

/// Lets one side suffer from the other. `odds` are those of the side that suffers.
void exchangeBlows(PracticeServer& server, std::vector<Band>& side, double odds, bool hasWon, std::vector<Band>& enemies) {
    // Bands without a uid are the wild. They fall to the last man when they lose, and at odds of 4
    // in their favour lose a quarter.
    double share = shareFallen(odds, hasWon), shareOfWild = std::min(1 / odds, 1.0);
    int64_t fallen = 0;
    for (auto& band : side) fallen += suffer(server, band, band.uid.empty() ? shareOfWild : share);
    // At least 1, as it is divided by below.
    double strength = std::max(strengthOfSide(server, enemies, side), 1.0);
    double counted = 0;
    int64_t shared = 0;
    for (auto& enemy : enemies) {  // whose kills add up to the fallen
        counted += strengthOf(server, enemy, side);
        // Rounds the running total and takes off what was already given, so that no kill is lost.
        // Of 10 fallen, three equally strong bands get 3, 4 and 3.
        enemy.kills = std::llround(double(fallen) * counted / strength) - shared;
        shared += enemy.kills;
    }
}

/// Counts one battle for the player's profile, however many of his bands stood in it.
void countOwnBattle(PracticeServer& server, bool attacked, bool won) {
    auto& figures = figuresOf(server);
    addTo(figures, won ? "battleWin" : "battleLose", 1);
    // A lost defence has no figure of its own and shows in "battleLose" alone.
    if (attacked || won) addTo(figures, !attacked ? "defenseWin" : won ? "attackWin" : "attackLose", 1);
    server.push("player.info", copyOf(figures));
    if (won) tellDeed(server, {Deed::BattleWon});
}

/// Counts what rankings and the player's profile tell of a fight between lords.
void keepScore(PracticeServer& server, const Band& band) {
    // The men of the watch are no losses of the player, though what they kill is credited to him.
    int64_t dead = band.isWatch ? 0 : sizeOf(band.dead);
    if (band.uid == server.uid()) {
        auto& figures = figuresOf(server);
        addTo(figures, "armyKill", band.kills);
        addTo(figures, "armyDead", dead);
    } else if (auto lord = lordOf(server, band.uid)) {
        // Other lords have their totals written among their changes. A uid that leads to no lord
        // is not counted.
        update(changesOf(server, band.uid), *recordOf({{"kills", lord->kills + band.kills}, {"losses", lord->losses + dead}}));
    }
}

void keepScore(PracticeServer& server, const std::vector<Band>& side, bool attacked, bool won) {
    for (auto& band : side) keepScore(server, band);
    if (std::ranges::count(side, server.uid(), &Band::uid) > 0) countOwnBattle(server, attacked, won);
}

void countKills(PracticeServer& server, const std::vector<Band>& side, const std::vector<Band>& enemies) {
    int64_t own = 0, all = 0;
    for (auto& band : side) {
        all += band.kills;
        if (band.uid == server.uid()) own += band.kills;
    }
    // Also keeps the division below from a zero: where `own` is positive, `all` is too.
    if (own == 0) return;
    // The player is credited with his share of each type: with 30 of his side's 90 kills, 60
    // fallen soldiers of a type count as 20, rounded down.
    for (auto& enemy : enemies)
        for (auto [id, count] : enemy.soldiers) tellDeed(server, {Deed::SoldiersKilled, id, enemy.fallen(id) * own / all});
}

/// Who guards one of the player's villages, with or without his troops.
Band watchOf(PracticeServer& server, const Dictionary& village) {
    constexpr int footmen = 107001;
    Band watch{.uid = server.uid(), .isWatch = true};
    watch.cover = figureOfPart(server, village, BuildingType::VillagePalisade);
    // A watch without men gets no entry, but the band still stands and its cover is set.
    if (auto men = int64_t(figureOfPart(server, village, BuildingType::VillageWatch)); men > 0) watch.soldiers[footmen] = men;
    return watch;
}

Band bandOf(const March& march) { return {.uid = march->text("ouid"), .soldiers = march.army(), .march = march}; }

}  // namespace

double shareFallen(double odds, bool hasWon) {
    // At odds of 2 the winner loses 0.25 / 4, about 6 percent, and the loser, whose odds are 0.5,
    // loses half. Odds of zero are caught before the division.
    return hasWon ? evenLosses / (odds * odds) : odds > 0 ? std::min(evenLosses / odds, worstLosses) : worstLosses;
}

void takeToll(PracticeServer& server, Band& band, double share) {
    // Takes losses outside a battle: hospital and dead are counted, but neither a victory nor a
    // defeat.
    suffer(server, band, share);
    keepScore(server, band);
}

// Either map may lack the id: both are empty until `suffer` has run, and forts are never in
// `hurt`.
int64_t Band::fallen(int id) const { return (hurt.contains(id) ? hurt.at(id) : 0) + (dead.contains(id) ? dead.at(id) : 0); }
int64_t Band::powerLost() const { return isWatch ? 0 : std::llround(sumOf(hurt, "power") + sumOf(dead, "power")); }

Battle::Battle(March& attacker, const Dictionary& tile) : Battle(attacker, tile, guardsOf(attacker.server, tile)) {
    // Nobody held the tile, so there is nothing to score. Scores are kept in this constructor
    // alone, which leaves fights against the wild out of them.
    if (m_defenders.empty()) return;
    auto& server = attacker.server;
    keepScore(server, m_attackers, true, isWon());
    keepScore(server, m_defenders, false, !isWon());
    countKills(server, m_attackers, m_defenders);
    countKills(server, m_defenders, m_attackers);
    for (auto& band : m_defenders) {
        if (!band.march) continue;
        // Marches that lost a tile are sent home. In a player's city, or after a failed attack,
        // they stay and the game is told of them again.
        if (isWon() && typeOf(tile) != WorldCityType::PlayerCity) band.march->turnBack();
        else band.march->tell("push.world.march.add");
    }
}

// The empty uid marks the band as wild, which gives it its own share of losses and no wounded.
Battle::Battle(March& attacker, const Dictionary& tile, const Army& wild)
    : Battle(attacker, tile, std::vector{Band{.uid = "", .soldiers = wild}}) {}

Battle::Battle(March& attacker, const Dictionary& tile, std::vector<Band> defenders)
    : m_attacker(attacker), m_tile(copyOf(tile)), m_defenders(std::move(defenders)) {
    auto& server = attacker.server;
    for (auto& march : attacker.party()) m_attackers.push_back(bandOf(march));
    double defence = strengthOfSide(server, m_defenders, m_attackers);
    // At least 1, so that the odds are above zero and `1 / m_odds` can be formed for the
    // defenders. Strengths of 800 against 400 give odds of 2 and 0.5.
    double attack = std::max(strengthOfSide(server, m_attackers, m_defenders), 1.0);
    m_odds = defence > 0 ? attack / defence : INFINITY;
    if (!wasFought()) return;
    // The order gives neither side an advantage: the odds are fixed by now, and `suffer` does not
    // touch `soldiers`.
    exchangeBlows(server, m_attackers, m_odds, isWon(), m_defenders);
    exchangeBlows(server, m_defenders, 1 / m_odds, !isWon(), m_attackers);
}

std::vector<Band> Battle::guardsOf(PracticeServer& server, const Dictionary& tile) {
    std::vector<Band> guards;
    auto holder = lordOf(server, tile.text("oid"));
    if (!holder) return guards;
    bool isCity = typeOf(tile) == WorldCityType::PlayerCity;
    auto* village = holder->uid == server.uid() ? ownVillageOn(server, tile.integer("i")) : nullptr;
    auto marches = March::stayingAt(server, tile.integer("i"));
    // In his own village the player is defended by the watch and by the marches staying there, not
    // by his army at home.
    if (village) {
        guards.push_back(watchOf(server, *village));
    } else if (isCity || marches.empty()) {
        // In a city the holder's own force fights beside any marches; elsewhere it stands in only
        // where no march stays. For the player outside his city that is a band without soldiers,
        // which keeps the defenders from being empty, so the battle is still scored.
        if (holder->uid != server.uid()) guards.push_back({holder->uid, armyOf(*holder, isCity ? 1 : shareOnGuard)});
        else if (isCity) guards.push_back({holder->uid, atHome(server, "army"), atHome(server, "fort")});
        else guards.push_back({holder->uid});
    }
    for (auto& march : marches) guards.push_back(bandOf(march));
    return guards;
}

const Band* Battle::ownAttackers() const {
    auto own = std::ranges::find(m_attackers, m_attacker.server.uid(), &Band::uid);
    return own == m_attackers.end() ? nullptr : &*own;
}

Cargo Battle::plunder(const Cargo& stock) {
    auto& server = m_attacker.server;
    // The player's own march carries the plunder when he takes part, even if another lord leads
    // the attack.
    March carrier = ownAttackers() ? *ownAttackers()->march : m_attacker;
    auto weight = double(weightOfAll(server, stock));
    // One share for all resources: a load of 500 against a stock weighing 2000 takes a quarter of
    // each. An empty stock weighs 0 and is counted as 1 for the division.
    double share = std::min(double(carrier.load()) / std::max(weight, 1.0), 1.0);
    for (auto [type, amount] : stock) {
        auto taken = int64_t(double(amount) * share);
        if (taken <= 0) continue;
        // Notes the amount in `m_plunder` and loads it in one step, so both hold the same number.
        carrier.carry(type, m_plunder[type] = taken);
        if (carrier.isOwn()) tellDeed(server, {Deed::ResourcePlundered, type, taken});
    }
    return m_plunder;
}

void Battle::withdraw(Dictionary* more) {
    auto* told = news();
    // Entries in `more` replace those of the same name in the battle's own news.
    if (more) update(*told, *more);
    m_attacker.turnBack(isWon() ? March::won : March::lost, told);
}
