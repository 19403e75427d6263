/*
 * Tests what becomes of marches, stored goods and calls for help when a lord's membership ends. A
 * test puts marches on the map, by her own commands or straight on the server, moves the clock on,
 * ends the membership and then looks at which marches turn back and whether her belongings are
 * whole again. The membership ends in several ways: leave() taps through the game's dialogs,
 * release() acts on the server directly, and one test dissolves the whole alliance. Tests that go
 * through this more than once call rejoin() in between.
 */
#include "engine/system/Json.h"
#include "game/alliance/AllianceHelpView.h"
#include "game/alliance/commands/MembershipCommands.h"
#include "game/base/LocalController.h"
#include "game/buildings/watchtower/EnemyInfoController.h"
#include "game/models/State.h"
#include "game/texts/alliance/AllianceHome.h"
#include "game/texts/Dialogs.h"
#include "game/world/commands/MarchCommands.h"
#include "game/world/WorldController.h"
#include "host/answers/alliance/Roster.h"
#include "host/answers/city/Harvest.h"
#include "host/answers/marches/Army.h"
#include "host/answers/marches/Sightings.h"
#include "host/server/ServerCity.h"
#include "host/server/world/Territory.h"
#include "tests/game/alliance/Ranks.h"
#include "tests/game/alliance/Wars.h"
#include "tests/game/app/Story.h"
#include "tests/game/buildings/CityInfo.h"
#include "tests/game/storm/Agreeing.h"
#include "tests/game/world/Places.h"

using namespace engine;
using namespace Tiles;
using testing::Contains, testing::Each, testing::IsEmpty, testing::Property;

namespace {

constexpr int hour = 3600;

/// Rowena among her allies, with nobody out in the world.
class Leaving : public Agreeing<Story> {
protected:
    Leaving() {
        own(server, BuildingType::WarHall, 18, 5);
        Wars::quietWorld(server);
        stopDeliveries(server);
        // The lines above change the server only, so the game has to fetch its state before a test
        // sends anything.
        fetchState();
        m_ally = nearestAllies(server, 1).at(0);
    }

    static Dictionary* archers(int count) { return recordOf({{"107101", count}}); }
    static Array* someWood(int amount) { return listOf({recordOf({{"t", +Resource::Wood}, {"v", amount}})}); }
    // Counts her marches before and after, so an order that is refused fails here and not later,
    // where a test reaches for the first march.
    void send(const MarchOrder& order) {
        size_t before = ownMarches().size();
        deliver(new WorldMarchCommand(order));
        EXPECT_EQ(ownMarches().size(), before + 1);
    }
    std::vector<March> ownMarches() { return March::ofPlayer(server); }
    /// The ally whose city is nearest sets out to her.
    void sendAlly(MarchMethodType kind) {
        auto march = marchOf(server, m_ally, kind, *Realm(server).at(ownCity));
        // Only reinforcements are given soldiers; any other kind sets out without an army of its
        // own.
        if (kind == MethodReinforce) march.setArmy({{107101, 100}});
        march.setOut();
        announce(march);
    }
    static void leave() {
        tapAll({"Alliance", textFor(Text::manageAlliance), textFor(Text::leaveAlliance), textFor(Text::confirm)});
    }
    // Puts her back at rank 3 on the server first and fetches afterwards, so that game and server
    // start the next round alike.
    void rejoin() {
        setMembership(server, rowena, "al_ravens", 3);
        fetchState();
    }
    /// Her archers, wood and food, at home and in the warehouse.
    std::vector<int64_t> belongings() {
        // Home and warehouse are added up, so goods that merely move from one to the other leave
        // the result unchanged and only a loss or a gain shows. Food has to stay last, because
        // tests read it with back().
        auto& stored = server.kept("warehouse");
        auto* resources = ServerCity(server).resources();
        return {atHome(server, "army")[107101], resources->integer64("wood") + stored.integer64(+Resource::Wood),
                resources->integer64("food") + stored.integer64(+Resource::Food)};
    }

    Lord m_ally;
};

TEST_F(Leaving, TurnsBackAllThatAlliesHaveOutForEachOther) {
    auto owned = belongings();
    send({.point = fortress, .soldiers = archers(50)});
    send({.point = m_ally.point, .type = MethodReinforce, .soldiers = archers(50)});
    sendAlly(MethodReinforce);
    // Half an hour is enough for all three marches to arrive; the next check makes sure of it, as
    // marches still under way are the matter of another test.
    skip(hour / 2);
    EXPECT_THAT(March::all(server), Each(Property(&March::isStaying, true)));

    // Set by hand, so that the 0 expected below can only come from leaving.
    player().isfirstJoin = 1;
    leave();
    EXPECT_FALSE(player().isInAlliance());
    EXPECT_EQ(player().isfirstJoin, 0);
    EXPECT_THAT(March::all(server), Each(Property(&March::isReturning, true)));
    EXPECT_EQ(state().territoryStorageTotal, 0);
    skip(hour);
    EXPECT_THAT(March::all(server), IsEmpty());
    EXPECT_EQ(belongings(), owned);
    EXPECT_EQ(state().resourceInfo.food, owned.back()) << "what lay in the warehouse is at home";
}

TEST_F(Leaving, FetchesHerGoodsFromTheWarehouseThatStandsNow) {
    Territory territory(server, 1);
    // The record is still needed after the demolition, so a Ref holds it: it gets a place three
    // further on and is founded again there.
    Ref<Dictionary> former = territory.on(warehouse);
    territory.demolish(*former);
    int next = warehouse + 3;
    former->set("pointId", next);
    territory.found(*former);
    leave();
    // Her goods must be fetched from the new place, not from the one where they were first stored.
    EXPECT_EQ(ownMarches().at(0).targetIndex(), next);
}

TEST_F(Leaving, KeepsWhatHerMinersHaveGathered) {
    send({.point = mine, .soldiers = archers(500)});
    auto miners = ownMarches().at(0);
    // Turns the time left until the arrival into seconds and adds a minute: with 300 seconds to go
    // it skips 360, and the miners are surely at work.
    skip(double(miners->integer64("et") - ServerTime::now()) / ServerTime::second + 60);
    EXPECT_TRUE(miners.isStaying());
    leave();
    EXPECT_TRUE(miners.isReturning());
    EXPECT_FALSE(miners->array("loot")->empty());
}

TEST_F(Leaving, TurnsBackWhatHasNotArrived) {
    auto owned = belongings();
    // One round for one order. The membership ends right after sending, with no time passed, so
    // the march is still on its way out. An hour later it must be home with everything it carried.
    auto leaveAfter = [&](const MarchOrder& order) {
        SCOPED_TRACE(order.point.index);
        send(order);
        release(server, *ownAlliance(server), ownLord(server));
        EXPECT_THAT(ownMarches(), Each(Property(&March::isReturning, true)));
        skip(hour);
        EXPECT_EQ(belongings(), owned);
        rejoin();
    };
    leaveAfter({.point = fortress, .soldiers = archers(50)});
    leaveAfter({.point = warehouse, .type = MethodWarehouse, .resources = someWood(1000)});
    leaveAfter({.point = m_ally.point, .type = MethodResourceHelp, .resources = someWood(1000)});
}

TEST_F(Leaving, MakesNoEnemiesOfThoseWhoWereComingToHelp) {
    sendAlly(MethodReinforce);
    sendAlly(MethodResourceHelp);
    pass(0.1f);
    // Counts both marches whichever of the two lists holds them. Without this check the empty list
    // at the end would prove nothing.
    EXPECT_EQ(watchtower().enemies.size() + watchtower().friends.size(), 2u);
    leave();
    hurry(1);
    watchtower().checkEnemyData();
    EXPECT_THAT(watchtower().displayList, IsEmpty());
}

TEST_F(Leaving, DisbandsHerRallyAlsoOnItsWay) {
    // The first round ends the membership while the rally still gathers, the second after it has
    // set out.
    for (bool hasLeft : {false, true}) {
        SCOPED_TRACE(hasLeft);
        send({.point = giant, .type = MethodRallyStart, .soldiers = archers(500), .wtIndex = 2});
        auto leader = ownMarches().at(0);
        // Skips exactly to the moment the rally is due to leave, which the next check confirms.
        if (hasLeft) skip(double(leader->integer64("due") - ServerTime::now()) / ServerTime::second);
        EXPECT_EQ(leader.isOutbound(), hasLeft);
        // Others have to be in the rally too, or its disbanding would be tested on her march
        // alone.
        EXPECT_GT(March::all(server).size(), 1u);
        release(server, *ownAlliance(server), ownLord(server));
        EXPECT_THAT(March::all(server), Each(Property(&March::isReturning, true)));
        skip(hour);
        rejoin();
    }
}

TEST_F(Leaving, AndJoiningOthersMakesStrangersOfAlliesAndAlliesOfFoes) {
    // This ally only gathers wood and needs no alliance for it, so he must go on undisturbed and
    // merely change his colours in the game.
    auto gatherer = marchOf(server, m_ally, MethodNormal, *Realm(server).at(wood));
    gatherer.setOut();
    send({.point = wolvesFortress, .soldiers = archers(50)});
    auto wreckers = ownMarches().at(0);
    // An arrival time of now lets the short skip below bring her soldiers to the fortress at once.
    wreckers->set("et", ServerTime::now());
    auto raider = marchOf(server, membersOf(server, "al_wolves").at(0), MethodNormal, *Realm(server).at(ownCity));
    raider->set("foe", rowena);
    raider.setOut();
    announce(raider);
    skip(1);
    // Leaving alone makes no friends of the Wolves: her attack on their fortress and their raid on
    // her city both go on.
    release(server, *ownAlliance(server), ownLord(server));
    pass(0.1f);
    EXPECT_EQ(world().marches.at(gatherer.uuid()).ownerType, Relation::Other);
    EXPECT_FALSE(gatherer.isReturning());
    EXPECT_TRUE(wreckers.isStaying());
    EXPECT_TRUE(raider.isOutbound());

    // Now both marches are aimed at allies, so both have to turn back.
    setMembership(server, rowena, "al_wolves", 1);
    EXPECT_TRUE(wreckers.isReturning());
    EXPECT_TRUE(raider.isReturning());
    fetchState();
}

TEST_F(Leaving, HappensToAllWhenAnAllianceIsDissolved) {
    auto owned = belongings();
    send({.point = fortress, .soldiers = archers(50)});
    skip(hour / 2);
    // Dissolving is the leader's right, so she takes the lead before she sends the order.
    takeRank(server, AllianceRank::Leader);
    deliver(new DismissAllianceCommand);
    EXPECT_THAT(ownMarches(), Each(Property(&March::isReturning, true)));
    skip(hour);
    EXPECT_EQ(belongings(), owned);
    EXPECT_EQ(state().resourceInfo.food, owned.back());
}

TEST_F(Leaving, HappensAlsoWhileAnotherLordOfTheDevicePlays) {
    auto owned = belongings();
    // Sends her soldiers out, lets the newcomer play while the change happens, and returns to her.
    // The state is fetched only then, so the game has to learn from the server what happened in
    // her absence.
    auto change = [&](auto whatIsChanged) {
        send({.point = fortress, .soldiers = archers(50)});
        skip(hour / 2);
        server.changePlayer(newcomer);
        server.catchUp();
        whatIsChanged();
        server.changePlayer(rowena);
        fetchState();
        EXPECT_THAT(ownMarches(), Each(Property(&March::isReturning, true)));
        skip(hour);
        EXPECT_EQ(belongings(), owned);
    };
    // Alliance and lord are looked up by their ids, because at this moment the newcomer is the one
    // who plays.
    change([&] { release(server, *allianceOf(server, "al_ravens"), *lordOf(server, rowena)); });
    rejoin();
    // Here she stays a member, but the fortress her soldiers hold is gone, which must send them
    // home just the same.
    change([&] {
        Territory territory(server, homeKingdom);
        territory.demolish(*territory.on(fortress));
    });
}

TEST_F(Leaving, AndComingBackCountsACallUntilItEnds) {
    // A reference to the server's own record, so that setting its end further down ends the real
    // call.
    auto& call = *ownAlliance(server)->array("helps")->dictionary(0);
    deliverPush("push.al.help.new", writeJson(copyOf(call, {"helpId", "senderId"})));
    leave();
    rejoin();
    int calls = ownAlliance().helpcount;
    call.set("ends", ServerTime::now());
    skip(1);
    // One call has ended, so the count drops by exactly one. A call counted twice after the return
    // would leave it wrong.
    EXPECT_EQ(ownAlliance().helpcount, calls - 1);
}

TEST_F(Leaving, TakesACallForHelpAlong) {
    constexpr int wall = 3;
    // Checks that the screen shows the same numbers as the server's record, for example Help 2/5,
    // and returns how many have helped so far.
    auto helpShown = [&] {
        auto* call = findRecord(*ownAlliance(server)->array("helps"), "senderId", rowena);
        EXPECT_THAT(screen(), Contains(fmt::format("Help {}/{}", call->text("nowcount"), call->text("maxcount"))));
        return call->integer("nowcount");
    };
    tapRoom(wall);
    tapText("Ask allies");
    skip(6);
    open(AllianceHelpView::create());
    int helped = helpShown();
    popups().removeAllPopupView();

    leave();
    skip(60);
    deliver(new ApplyAllianceCommand("al_tide"));
    open(AllianceHelpView::create());
    skip(6);
    // The count has to pass what the former allies gave: the call keeps their help, and the new
    // allies add to it.
    EXPECT_GT(helpShown(), helped);
}

}  // namespace
