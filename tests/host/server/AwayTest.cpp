/*
 * Checks that the server, when a player returns, works through what happened meanwhile in its
 * proper order and at its proper time. Absence prepares a quiet morning; a test then sends marches
 * with chosen arrival times, moves the clock with comeBackAt and looks at what is left. Times are
 * absolute and in milliseconds. PalaceWar adds a war whose end can be seen first by another lord
 * on the same server. Outcomes must depend on when things happened, not on when somebody looked.
 */
#include "engine/system/Json.h"
#include "game/common/Bonuses.h"
#include "game/models/city/QueueInfo.h"
#include "game/models/city/ResourceInfo.h"
#include "host/answers/city/Harvest.h"
#include "host/answers/events/Calendar.h"
#include "host/answers/marches/March.h"
#include "host/answers/world/WarEnds.h"
#include "host/server/EarlierSaves.h"
#include "host/server/mail/Mailbox.h"
#include "host/server/player/Strength.h"
#include "host/server/player/User.h"
#include "host/server/player/Works.h"
#include "host/server/Players.h"
#include "host/server/ServerCity.h"
#include "host/server/world/Wars.h"
#include "host/server/world/Wilds.h"
#include "tests/game/app/Lords.h"

#include <gtest/gtest.h>

using namespace engine;
using ServerTime::hour, ServerTime::minute, ServerTime::now;

namespace {

// The key under which a player's effectState holds the end of the shield.
constexpr auto shield = "500000";

/// Rowena has played until eight in the morning, and leaves.
struct Absence {
    // The clock is set before the first log in, since the game's times are counted from there.
    // Marches under way are then brought home, the next visit is put off by thirty days and
    // deliveries stop, so that what a test finds later comes from what it did itself.
    Absence() {
        Clock::shared().setWallTime(19'675 * ServerTime::day + 8 * hour);
        server.logInData();
        for (auto& march : March::all(server)) march.comeHome();
        server.kept("neighbours").set("nextVisit", now() + 30 * ServerTime::day);
        stopDeliveries(server);
    }
    ~Absence() { Clock::shared().followSystem(); }

    // Takes a moment, not a span. The clock steps in seconds, hence the division; only the log in
    // after it lets the server work through the time between.
    void comeBackAt(int64_t time) {
        Clock::shared().step(double(time - now()) / ServerTime::second);
        logInDataAfterAbsence(server);
    }
    /// Something new stands near to her city from now on.
    const Dictionary& putNearby(Dictionary* thing) {
        // The place is sought from a point five fields off in both directions, and there must be a
        // free one. What is returned is the thing as the realm holds it, so that a march gets the
        // target as it stands there.
        Realm realm(server);
        int index = realm.freePlaceNear(realm.home().moved(5, 5))->index();
        realm.put(index, *thing);
        return *realm.at(index);
    }
    // The foe is known only if the target has an owner; a wood or a monster has none. The arrival
    // is set after setting out, so that it is the test's own and not one reckoned from the
    // distance.
    void send(const Lord& lord, const Dictionary& target, const Army& army, int64_t arrival) {
        March march(server, lord, MethodNormal, target, army);
        if (auto foe = target.text("oid"); !foe.empty()) march->set("foe", foe);
        march.setOut();
        march->set("et", arrival);
    }
    void sendOwn(const Dictionary& target, int64_t arrival) { send(ownLord(server), target, {{107001, 300}}, arrival); }

    PracticeServer server;
};

/// The works that the game ends as soon as they are over, while it runs.
void endWorks(PracticeServer& server) {
    ServerCity city(server);
    for (int type : {QueueType::Healing, QueueType::Research}) {
        auto& queue = city.openQueue(type);
        Reply unread(Dictionary::create());
        if (city.isBusy(queue) && city.secondsLeft(queue) <= 0) finishWork(server, queue, unread);
    }
}

/// A morning full of events: raids, one of them on a shield, a hunt, a harvest, a fire, healing and research.
std::map<std::string, std::string> morningOf(Absence& absence, int64_t betweenVisits) {
    auto& server = absence.server;
    int64_t end = now() + 5 * hour;
    recordAt(*server.player(), "effectState").set(shield, now() + 40 * minute);
    auto lords = allLords(server);
    auto foe = *std::ranges::find_if(lords, [](auto& lord) { return lord.isMadeUp && lord.allianceId.empty(); });
    auto* city = Realm(server).at(ownLord(server).point);
    // The shield lasts 40 minutes, so the raid after 30 meets it and those after 50 minutes and
    // four hours do not. With a single visit at the end, all three are judged long after the
    // shield has run out.
    for (int64_t time : {30 * minute, 50 * minute, 4 * hour}) absence.send(foe, *city, {{107008, 3000}}, now() + time);
    absence.sendOwn(absence.putNearby(newResourcePoint(Resource::Wood, 3)), now() + 20 * minute);
    absence.sendOwn(absence.putNearby(newMonster(Monster::ordinary + 3)), now() + 2 * hour);

    while (now() < end) {
        absence.comeBackAt(now() + betweenVisits);
        endWorks(server);
    }
    recordAt(*server.player(), "alliance").remove("militaryNum");  // which is counted while she is there
    std::map<std::string, std::string> outcome{{"score", writeJson(&server.kept("score"))}};
    // Parts that are no JSON values are left out.
    for (auto& [key, value] : *server.player())
        if (auto* part = dynamic_cast<const Value*>(value.get())) outcome[key] = writeJson(part);
    return outcome;
}

TEST(Away, AllEndsAsIfThePlayerHadBeenThere) {
    // The first Absence is gone before the second is built, as each declarator is evaluated on its
    // own. So both mornings start at the same moment with a new server.
    auto seen = morningOf(*std::make_unique<Absence>(), 10 * minute), missed = morningOf(*std::make_unique<Absence>(), 5 * hour);
    for (auto& [part, outcome] : seen) EXPECT_EQ(outcome, missed[part]) << part;
}

// INT64_MAX soldiers of every type would overflow as soon as they are added up or multiplied by
// their power. A power below zero would be the sign of it.
TEST(Away, ADamagedNumberOfSoldiersEndsNoGame) {
    Absence absence;
    auto& server = absence.server;
    for (auto* list : {"army", "fort"})
        for (auto& type : recordsIn(*server.player()->array(list))) type->set("free", INT64_MAX);
    absence.send(lordOf(server, baldur).value(), *Realm(server).at(ownLord(server).point), {{107008, 3000}}, now() + minute);
    absence.comeBackAt(now() + hour);
    EXPECT_GE(powerOf(server, Power::Army), 0);
}

TEST(Away, AShieldHoldsForAsLongAsItWasSet) {
    Absence absence;
    auto& server = absence.server;
    auto food = ServerCity(server).resources()->integer64("food");
    recordAt(*server.player(), "effectState").set(shield, now() + hour);
    // The raid arrives while the shield has 59 minutes left, but is worked out four hours after
    // its end. It must be measured by its arrival, or food would be robbed.
    absence.send(lordOf(server, baldur).value(), *Realm(server).at(ownLord(server).point), {{107008, 3000}}, now() + minute);
    absence.comeBackAt(now() + 5 * hour);
    EXPECT_EQ(ServerCity(server).resources()->integer64("food"), food);
}

/// Her troops reach a palace two hours before the end of its war.
struct PalaceWar : Absence {
    // Runs after the members below are set, which need the server of the base and give the palace
    // and the end of the war.
    PalaceWar() { sendOwn(*Realm(server).at(palace), end - 2 * hour); }

    // Both lords share one world and one clock: the other's log in settles what is due in the
    // world, while Rowena's own records wait until she is back.
    void letAnotherLordPlayAt(int64_t time) {
        server.changePlayer("100000900");
        comeBackAt(time);
        server.changePlayer(rowena);
    }

    std::string rowena = server.uid();
    Place palace = placeOfPalace(homeKingdom, 1);
    // War times are told in seconds.
    int64_t end = warTimesOf(server, WorldCityType::ZodiacBuilding)->integer64("et") * ServerTime::second;
};

// Arrival and end of the war both lie in the time away, so the troops must be in the palace before
// the war is settled.
TEST(Away, APalaceTakenInTimeIsWon) {
    PalaceWar war;
    war.comeBackAt(war.end + hour);
    EXPECT_EQ(palacesWon(war.server).integer(war.rowena), 1);
}

// Here the other lord's visit settles the war while her troops are still on their way as far as
// the world knows. Her later return must not win it after the fact, nor leave the march standing.
TEST(Away, AWarThatAnotherLordHasSeenToItsEndIsOver) {
    PalaceWar war;
    war.letAnotherLordPlayAt(war.end + hour);
    war.comeBackAt(war.end + 2 * hour);
    EXPECT_FALSE(Realm(war.server).at(war.palace)->has("oid"));
    EXPECT_TRUE(March::all(war.server).empty());
}

// Unlike above, she looks in an hour before the end, so her troops already hold the palace when
// the other lord's visit settles the war. The win is hers, and the march ends at her next return.
TEST(Away, TroopsLeaveAWarThatAnotherLordHasSeenToItsEnd) {
    PalaceWar war;
    war.comeBackAt(war.end - hour);
    war.letAnotherLordPlayAt(war.end + hour);
    war.comeBackAt(war.end + 5 * hour);
    EXPECT_EQ(palacesWon(war.server).integer(war.rowena), 1);
    EXPECT_EQ(Realm(war.server).at(war.palace)->text("oid"), war.rowena);
    EXPECT_TRUE(March::all(war.server).empty());
}

TEST(Away, AGarrisonStaysThroughAWarInAGameOfOld) {
    PalaceWar war;
    auto& server = war.server;
    int64_t nextEnd = war.end + ServerTime::week;
    // A second palace, one week on: the march of the base has gone to the first one, whose war is
    // over by then.
    Place palace = placeOfPalace(homeKingdom, 2);
    war.comeBackAt(nextEnd - 7 * hour);
    war.sendOwn(*Realm(server).at(palace), nextEnd - 2 * hour);
    war.comeBackAt(nextEnd - hour);
    ASSERT_EQ(March::stayingAt(server, palace.index()).size(), 1u);

    // Makes the state look like one of form 1 and brings it up to date. The mails are counted only
    // afterwards, so that a prize paid a second time in the next minute would show.
    server.kept("wars").clear();  // which only the world kept then
    EarlierSaves::bringUpToDate(server.players().state(), 1);
    size_t mails = Mailbox(server).all().size();
    war.comeBackAt(now() + minute);
    EXPECT_EQ(March::stayingAt(server, palace.index()).size(), 1u);
    EXPECT_EQ(Mailbox(server).all().size(), mails) << "the last war's prize has been paid";
}

TEST(Away, GroundHelpsOnlyWhileTheCityStandsOnIt) {
    Absence absence;
    auto& server = absence.server;
    constexpr int attack = 1010;
    double before = bonusOf(server, attack);
    std::optional<double> after;
    // Looks at the bonus two hours into the absence, in the midst of the catching up. Once it has
    // a value the event is never due again, so it runs once.
    server.onDue([&, later = now() + 2 * hour](auto&) { return after ? ServerTime::never : later; },
                 [&](auto&) { after = bonusOf(server, attack); });
    worldOf(server).set("cityDefValue", 0);  // the raid drives the city off its land
    absence.send(lordOf(server, baldur).value(), *Realm(server).at(ownLord(server).point), {{107008, 30'000}}, now() + minute);
    absence.comeBackAt(now() + 5 * hour);
    EXPECT_LT(after.value(), before);
}

TEST(Away, ABossKeepsItsWounds) {
    Absence absence;
    auto& server = absence.server;
    // Emptied so that the two reports on the boss are the only ones found.
    server.player()->remove("mails");
    auto& boss = absence.putNearby(newMonster(Monster::bosses + 1, WorldCityType::ActivityBoss));
    // From eight in the morning, these arrive at 19:00 and at 01:00 of the next day, so the wounds
    // must last past midnight.
    for (int64_t time : {11 * hour, 17 * hour}) absence.sendOwn(boss, now() + time);
    absence.comeBackAt(now() + 30 * hour);
    std::vector<int> lives;
    for (auto& mail : Mailbox(server).all())
        if (mail->integer("type") == MailType::WorldBoss)
            lives.push_back(mail->dictionary("detail")->dictionary("def")->integer("mchp"));
    ASSERT_EQ(lives.size(), 2u);
    // The front report must show fewer lives than the back one. Equal numbers would mean that the
    // boss had healed between the attacks.
    EXPECT_LT(lives.front(), lives.back());
}

TEST(Away, PointsCountWhenTheyWereEarned) {
    Absence absence;
    auto& server = absence.server;
    absence.sendOwn(absence.putNearby(newResourcePoint(Resource::Wood, 3)), now() + minute);
    // The harvest is one minute away, the return a day and six hours. All points must stand under
    // the one key "1", and none under a later one.
    absence.comeBackAt(now() + 30 * hour);
    auto* scores = server.kept("score").dictionary("scores");
    EXPECT_EQ(scores->keys().size(), 1u);
    EXPECT_GT(scores->integer64("1"), 0) << writeJson(&server.kept("score"));

    auto horde = runOf(server, EventId::Horde);
    absence.comeBackAt(horde.start + hour);
    // The hunt falls within the event, but she returns an hour after its end. Its points must be
    // counted before the event is paid out.
    absence.sendOwn(absence.putNearby(newMonster(Monster::ordinary + 1)), horde.start + 2 * hour);
    absence.comeBackAt(horde.end + hour);
    EXPECT_GT(server.kept("horde").integer64("score"), 0);
    EXPECT_TRUE(server.kept("horde").flag("paid"));
}

TEST(Away, WhatABoostBringsIsNotLostWhenItEnds) {
    // Returns the wood gained in two hours with a boost that ends boostEnds after the start. The
    // harvest is cleared and caught up with first, so that it is counted from this moment.
    auto harvestWith = [](int64_t boostEnds) {
        Absence absence;
        auto& server = absence.server;
        server.kept("harvest").clear();
        server.catchUp();
        // A boost takes two records: effectState says until when it lasts, the status which effect
        // it has and how much.
        recordAt(*server.player(), "effectState").set("500200", now() + boostEnds);
        listAt(*server.player(), "status").add(recordOf({{"stateId", 500200}, {"effNum", +Effect::WoodOutput}, {"effVal", 100}}));
        int64_t before = ServerCity(server).resources()->integer64("wood");
        absence.comeBackAt(now() + 2 * hour);
        return ServerCity(server).resources()->integer64("wood") - before;
    };
    int64_t usual = harvestWith(0);
    // With an hour's boost, she returns an hour after its end. Reckoning the whole time by the
    // bonus at her return would give no more than usual.
    EXPECT_GT(harvestWith(hour), usual);
    EXPECT_GT(harvestWith(2 * hour), harvestWith(hour));
}

}  // namespace
