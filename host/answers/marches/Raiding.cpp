/*
 * Decides what happens when a march reaches a player's city or a welfare town. Both errands
 * declare war when they are accepted and fight a Battle on arrival, whose result governs plunder,
 * reports and the way home. After a lost raid on a city only the defender's side differs: a
 * made-up lord gets the end of a fire noted among his changes, while the player pays with
 * resources and his wall.
 */
#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/models/city/ResourceInfo.h"
#include "game/texts/world/WorldPlaces.h"
#include "host/answers/events/Anniversary.h"
#include "host/answers/marches/Battle.h"
#include "host/answers/marches/Errand.h"
#include "host/answers/troops/Wall.h"
#include "host/server/mail/Mailbox.h"
#include "host/server/player/Deeds.h"
#include "host/server/player/Goods.h"
#include "host/server/player/User.h"
#include "host/server/ServerCity.h"
#include "host/server/world/Moves.h"

using namespace engine;
using enum WorldCityType;

namespace {

void acceptRaid(March& march, const Dictionary& city, const Dictionary&, Reply& reply) { declareWar(march, city, reply); }

void mailNewPlace(PracticeServer& server, Place city) {
    auto place = textFor(Text::cityNowStandsAt, placeText(city.point()));
    sendMail(server, noticeOf(textFor("mail_city_driven_off"), textFor("mail_city_driven_off_text") + " " + place));
}

/// Breaches the player's wall, or drives his city off its land when the wall was down already.
void breachOwnWall(PracticeServer& server, int64_t fireEnds) {
    auto& wall = worldOf(server);
    // A refuge is sought only when the wall is down. If none is found, the city stays where it is
    // and the code below sets the wall on fire again.
    if (auto refuge = wall.integer64("cityDefValue") <= 0 ? randomPlaceForCity(server) : std::nullopt) {
        moveCity(server, *refuge);
        mailNewPlace(server, *refuge);
        return server.push("push.world.user.crash");
    }
    constexpr int64_t breach = 100;
    // Takes no more than is left, so the wall stops at 0: from 250 it loses 100, from 50 only 50.
    addTo(wall, "cityDefValue", -std::min(breach, wall.integer64("cityDefValue")));
    setWallOnFire(server, fireEnds);
    server.push("push.world.injured", copyOf(wall, {"cityDefValue", "ft"}));
}

void raid(March& march, Dictionary& city) {
    auto& server = march.server;
    auto lord = lordOf(server, city.text("oid"));
    // Things may have changed while the march was under way, so the lord, his protection and the
    // friendship are looked up on arrival.
    if (!lord || isProtected(server, city) || isFriend(server, march.owner(), lord->uid)) return turnBackUnfought(march);

    Battle battle(march, city);
    // A lost battle leaves the cargo empty.
    auto taken = battle.isWon() ? battle.plunder(unprotectedStockOf(server, *lord)) : Cargo{};
    int64_t fireEnds = ServerTime::now() + fireLasts;
    if (battle.ownAttackers()) {
        tellDeed(server, {Deed::CityAttacked});
        noteAttackOn(server, lord->name);
    }
    if (!lord->isMadeUp) noteDefence(server);
    battle.report();
    battle.withdraw(recordOf({{"ft", fireEnds}}));
    if (!battle.isWon()) return;
    if (lord->isMadeUp) return changesOf(server, lord->uid).set("fireEnds", fireEnds);

    // From here on the defender is the player himself, so the plunder leaves his own city as
    // negative gifts.
    for (auto [type, amount] : taken) ServerCity(server).give(type, -amount);
    pushResources(server);
    breachOwnWall(server, fireEnds);
}

/// Raids a welfare town, whose guards are those of a village twice its level. The game does not turn the winners by itself.
void raidTown(March& march, Dictionary& town) {
    Battle battle(march, town, armyOf(rowFor(Monster::villages + 2 * town.integer("l"))->text("arm")));
    if (battle.isWon()) {
        Realm realm(march.server);
        int64_t taken = battle.plunder({{Resource::Silver, town.integer64("v")}})[Resource::Silver];
        // addTo returns what is left. A town with 1000 that loses 400 is stored again with 600;
        // one that loses everything vanishes from the map.
        if (addTo(town, "v", -taken) > 0) realm.put(march.targetIndex(), town);
        else realm.remove(march.targetIndex());
        refreshMap(march.server);
    }
    battle.report();
    march.turnBack(battle.isWon() ? March::changed : March::lost, battle.news());
}

const Answers answers([](PracticeServer& server) {
    defineErrand(server, {PlayerCity}, {.accept = acceptRaid, .arrive = raid, .takesRallies = true});
    defineErrand(server, {WelfareTown}, {.accept = acceptRaid, .arrive = raidTown, .takesRallies = true});
});

}  // namespace
