/*
 * Plays through the wars for the throne, the palaces and the trebuchet, from the buttons of a
 * tile's menu to the rule that follows a victory. A typical test moves the clock to a moment of a
 * war, marches or writes a holder into the server's realm, then compares the screen, the player's
 * fields and the realm. Client and server run side by side here, so what the server decides may
 * need a fetch, a push or a few frames before the client shows it. Order matters: a seat is
 * marched on after the war has begun, and its menu is opened after the map looks at the tile.
 * Server time and the player's deadlines are in milliseconds, while the times of a war are in
 * seconds.
 */
#include "engine/system/Json.h"
#include "game/alliance/members/AllianceInfoMembersView.h"
#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/events/ActivityController.h"
#include "game/kingdom/KingdomCommands.h"
#include "game/kingdom/ThroneCommands.h"
#include "game/models/city/ResourceInfo.h"
#include "game/models/State.h"
#include "game/models/world/OfficeInfo.h"
#include "game/texts/alliance/AllianceHome.h"
#include "game/texts/army/Deploy.h"
#include "game/texts/Dialogs.h"
#include "game/texts/events/Events.h"
#include "game/texts/lord/Kingdom.h"
#include "game/texts/world/Marches.h"
#include "game/texts/world/TileMenus.h"
#include "game/texts/world/Wars.h"
#include "game/texts/world/WorldTiles.h"
#include "game/troops/march/BattleView.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/world/commands/MarchCommands.h"
#include "game/world/map/MapLayers.h"
#include "game/world/navigation/MinimapView.h"
#include "game/world/throne/FightInfo.h"
#include "game/world/throne/ThroneTile.h"
#include "game/world/throne/WarBuildInfoPopUpView.h"
#include "game/world/throne/WarTile.h"
#include "game/world/throne/ZodiacAllInfoPopUpView.h"
#include "game/world/throne/ZodiacTile.h"
#include "game/world/tiles/menus/TileActions.h"
#include "host/answers/marches/March.h"
#include "host/server/Delivery.h"
#include "host/server/people/Offices.h"
#include "host/server/ServerCity.h"
#include "host/server/world/Realm.h"
#include "host/server/world/Wars.h"
#include "tests/game/alliance/Ranks.h"
#include "tests/game/app/Lords.h"
#include "tests/game/app/PoorLine.h"
#include "tests/game/ui/Finding.h"
#include "tests/game/ui/Reading.h"
#include "tests/game/world/MapGame.h"
#include "tests/game/world/Places.h"
#include "tests/game/world/ShownTiles.h"

using namespace engine;
using namespace Tiles;
using testing::Contains;
using testing::EndsWith;
using testing::HasSubstr;
using testing::IsSupersetOf;
using testing::Not;
using enum TileButtonState;

namespace {

struct WarsTest : MapGame {
    using Buttons = std::vector<TileButtonState>;

    // Closes what is open first, so that the menu read afterwards belongs to this tile, then gives
    // the panel frames in which to appear.
    static void openMenuOf(int index) {
        closeTilePanels();
        view().openTilePanel(index);
        pass(0.6f);
    }
    // Buttons are numbered from 1, and their order is kept, so callers compare order as well as
    // content. None and RallyPoint are left out, which spares the expected lists from naming them.
    // With no menu at all the list is empty.
    static Buttons buttonsOf(const NewBaseTileInfo* shown) {
        Buttons states;
        for (int number = 1; shown && number <= shown->getButtonCount(); ++number)
            if (auto state = shown->getButtonState(number); state != None && state != RallyPoint) states.push_back(state);
        return states;
    }
    // The war's times are looked up anew at each call and are in seconds, hence the division of
    // the clock's milliseconds. The extra second lands just past the moment: with a start at 5000
    // and a clock at 4,000,000 ms it skips 1001 seconds.
    void skipTo(WorldCityType war, const char* moment) {
        skip(double(warTimesOf(server, war)->integer64(moment) - ServerTime::now() / 1000) + 1);
    }
    // Needs a war that has begun, so callers skip to "st" first. Two hours are enough for the
    // march to arrive and take the seat. A failed ASSERT leaves this helper but not the test that
    // called it, so later failures there may merely follow from this one.
    void occupy(int index) {
        deliver(new WorldMarchCommand({.point = index, .soldiers = recordOf({{"107001", 500}})}));
        skip(2 * 3600);
        ASSERT_EQ(Realm(server).at(index)->text("oid"), server.uid());
    }
};

// Each row sets up one tile, phase, holder and right to appoint, and expects the exact list of
// buttons in order. A failure prints the phase as a number: 0 is closed, 1 peace, 2 war.
TEST_F(WarsTest, TheButtonsFollowThePhaseAndTheHolder) {
    enum Phase { Closed, Peace, War };
    struct Case {
        int index;
        Phase phase;
        bool isOwn, mayAppoint;
        Buttons expected;
    };
    const Case cases[] = {
        {throne, Closed, false, false, {Notice, Details}},
        {throne, Peace, false, true, {Instructions, Notice, Details}},
        {throne, Peace, true, true, {Appoint, Notice, Details}},
        {throne, War, true, false, {Details, Reinforce, Rally, Notice, ViewTroops}},
        {throne, War, false, false, {Details, Attack, Rally, Notice, Scout}},
        {trebuchet, Peace, true, true, {Details}},
        {trebuchet, War, true, false, {Reinforce, Rally, ViewTroops, Details}},
        {palace, Closed, false, true, {Details}},
        {palace, Peace, true, false, {Details}},
        {palace, Peace, true, true, {Instructions, Details}},
        {palace, War, false, false, {Attack, Rally, Scout, Details}},
    };
    // The rank stays the same for the whole table, so rows differ only by their own columns.
    takeRank(server, AllianceRank::Leader);
    for (auto& [index, phase, isOwn, mayAppoint, expected] : cases) {
        auto& tile = fetchedTile(index);
        // From milliseconds to seconds, the unit in which the war's times are given below.
        double now = mapTime() / 1000;
        // The three times are opening, start and end. Closed opens in 9 seconds; peace opened 9
        // seconds ago and starts in 50; war started 5 seconds ago and ends in 99. Both wars get
        // the same times, so a row needs no word on which of them its tile belongs to.
        for (auto war : {WorldActivityType::ThroneWar, WorldActivityType::ZodiacWar})
            world().updateWorldActivityTime(war, now + (phase == Closed ? 9 : -9), now + (phase == War ? -5 : 50), now + 99,
                                            palace);
        // Setting the holder on all three parts of the tile lets one line serve every kind of
        // building.
        tile.throne.allianceId = tile.zodiac.allianceId = tile.trebuchet.allianceId = isOwn ? player().getAllianceId() : "others";
        // Deadlines are in milliseconds again: a minute ahead grants the choice of a king and of
        // palace 1's guardian, and 0 grants neither.
        player().relinquishEndTime = player().palaceTimes[1] = mayAppoint ? (now + 60) * 1000 : 0;
        // The cast gives both branches one pointer type, which the conditional operator needs. The
        // throne has a tile class of its own, while trebuchet and palace share the other.
        EXPECT_EQ(buttonsOf(index == throne ? static_cast<WarTile*>(ThroneTile::create(tile)) : ZodiacTile::create(tile)),
                  expected)
            << index << " in phase " << phase;
    }
}

// The throne is in peace, opened but not yet fought for, and the player is king in both rounds.
// Just the flag for a fight between kingdoms changes, so the different button text can come from
// nothing else.
TEST_F(WarsTest, AKingRulesFromHisOwnThroneNotFromThatWhichHeFightsFor) {
    player().officer = std::to_string(OfficeInfo::king);
    auto& seat = fetchedTile(throne);
    double now = mapTime() / 1000;
    world().updateWorldActivityTime(WorldActivityType::ThroneWar, now - 9, now + 50, now + 99, throne);
    for (bool isAtWar : {false, true}) {
        state().isCrossFight = isAtWar;
        EXPECT_THAT(textsOn(ThroneTile::create(seat)), Contains(textFor(isAtWar ? Text::kingdomCourt : Text::ruleKingdom)));
    }
    // The loop ends with the flag set, and the state is shared, so it is put back.
    state().isCrossFight = false;
}

// The menu is opened once and stays open through the start and the end of the war. It must gain
// Attack by itself, and afterwards show the very buttons it had before.
TEST_F(WarsTest, AnOpenMenuFollowsTheWar) {
    for (auto [index, war] : {std::pair{throne, WorldCityType::Throne}, {palace, WorldCityType::ZodiacBuilding}}) {
        lookAtTile(index);
        openMenuOf(index);
        auto buttons = buttonsOf(menu());
        EXPECT_THAT(buttons, Not(Contains(Attack))) << index;
        skipTo(war, "st");
        pass(0.6f);
        EXPECT_THAT(buttonsOf(menu()), Contains(Attack)) << index;
        skipTo(war, "et");
        pass(0.6f);
        EXPECT_EQ(buttonsOf(menu()), buttons) << index;
    }
}

// The seat changes hands twice while the player is on her way through the menus. Reinforcing is
// allowed when she opens the battle view, but by the time she sends the march a stranger holds the
// seat, and the march would have become an attack.
TEST_F(WarsTest, ReinforcementsAttackNobodyWhoHasTakenTheSeatMeanwhile) {
    // Writes the holder straight into the server's realm, without a march, then refreshes the map
    // so that the client learns of it.
    auto seat = [this](const std::string& lord) {
        Realm realm(server);
        auto* taken = realm.at(throne);
        taken->set("oid", lord);
        realm.put(throne, *taken);
        refreshMap(server);
        pass(1);
    };
    skipTo(WorldCityType::Throne, "st");
    lookAtTile(throne);
    seat(loner);
    // Opened while the stranger still holds the throne, so the Reinforce button tapped below
    // appears only if the open menu follows the new holder.
    openMenuOf(throne);
    seat(server.uid());  // her allies' army, say
    tapAndWait(menu()->getButtonByState(Reinforce));
    tapAndWait(textFor(Text::tileReinforce));
    ASSERT_TRUE(front<BattleView>()) << testing::PrintToString(screen());
    seat(loner);
    tapAndWait(textFor(Text::sendMarch));
    // No request may leave the client at all; a refusal by the server would come too late for this
    // check.
    EXPECT_EQ(sent.count("world.march"), 0);
    EXPECT_THAT(screen(), Contains(textFor(Text::targetIsGone)));
}

// Kingdom 2 is the one abroad. There the label must still name the coming war with a running
// clock, but no king is looked for.
TEST_F(WarsTest, TheMapTellsWhoHoldsAThroneAndWhenItsWarBeginsAlsoAbroad) {
    for (int kingdom : {1, 2}) {
        lookAtTile(WorldGeometry::thronePoint, kingdom);
        pass(0.3f);
        auto told = textsOn(view().layers().m_throneTimeNode);
        EXPECT_THAT(told, Contains(textFor(Text::mapWarBeginsIn)));
        EXPECT_THAT(told, Contains(testing::ContainsRegex("[0-9]:[0-9]"))) << "kingdom " << kingdom;
        // The king's name is checked for the home kingdom alone, and only if somebody holds the
        // office, since otherwise there is no name to expect.
        auto king = kingdom == 1 ? lordOf(server, holderOf(server, OfficeInfo::king)) : std::nullopt;
        if (king) EXPECT_THAT(told, Contains(king->name));
    }
}

// Pushes the times of the throne's war relative to now, negative ones lying in the past. With -48,
// -24, -16 the war is over, and neither map nor minimap may announce it; with -48, 24, 32 it has
// opened and its start lies ahead, so the announcement returns.
TEST_F(WarsTest, AWarThatIsOverIsNotSaidToBegin) {
    lookAtTile(throne);
    auto nameWar = [this](int opening, int start, int end) {
        deliverPush("push.act.time", "{\"t\": 0, " + warIn(opening, start, end) + "}");
        pass(0.3f);
        return textsOn(view().layers().m_throneTimeNode);
    };
    auto begins = textFor(Text::mapWarBeginsIn);
    EXPECT_THAT(nameWar(-48, -24, -16), Not(Contains(begins)));
    open(MinimapView::create(1));
    EXPECT_THAT(screen(), Not(Contains(begins)));
    // The minimap has to go before the next push, so that the map's own label is read again
    // without a popup above it.
    popups().removeAllPopupView();
    EXPECT_THAT(nameWar(-48, 24, 32), Contains(begins));
}

TEST_F(WarsTest, WhoHasWonTheThroneReadsHowLongHeMayChooseAKing) {
    lookAtTile(throne);
    auto told = [] {
        pass(0.3f);
        return textsOn(view().layers().m_throneTimeNode);
    };
    // The deadline is one hour ahead in milliseconds. The frames passed before reading take a
    // little of it, hence 00:59:59 and not 01:00:00 below.
    deliverPush("push.kingdom.winner",
                fmt::format(R"({{"allianceId": "{}", "relinquishEndTime": {}}})", ownAlliance().uid, mapTime() + 3'600'000));
    EXPECT_THAT(told(), IsSupersetOf({textFor(Text::mapTimeToAppoint), std::string("00:59:59")}));
    // A deadline one millisecond in the past is enough to bring back the countdown to the war.
    player().relinquishEndTime = mapTime() - 1;
    EXPECT_THAT(told(), Contains(textFor(Text::mapWarBeginsIn)));
}

// The question comes at the first and second attempt and is gone at the third. The first is closed
// without an answer, which must not count as consent; the second is confirmed.
TEST_F(WarsTest, TheFirstMarchToTheThroneIsWarnedOfUntilThePlayerHasAgreed) {
    skipTo(WorldCityType::Throne, "st");
    player().protectEndTime = 0;
    lookAtTile(throne);
    for (int attempt : {1, 2, 3}) {
        popups().removeAllPopupView();
        openMenuOf(throne);
        tapButton(Attack);
        pass(0.5f);
        EXPECT_EQ(std::ranges::count(screen(), textFor(Text::askThroneWarMarch)), int(attempt < 3)) << attempt;
        if (attempt == 2) tapAndWait(textFor(Text::confirmAttack));
    }
}

// The palace's war lasts eight hours, so this skip ends 28,200 seconds after its start, late
// enough for the extra question before an attack.
TEST_F(WarsTest, ThePalacesLastPhaseIsWarnedOf) {
    skipTo(WorldCityType::ZodiacBuilding, "st");
    skip(8 * 3600 - 600);  // ten minutes before it ends
    player().protectEndTime = 0;
    lookAtTile(palace);
    openMenuOf(palace);
    tapButton(Attack);
    pass(0.3f);
    EXPECT_THAT(screen(), Contains(textFor(Text::askLatePalaceMarch)));
}

// Follows one victory through three stages. At the war's end the garrison is gone and the time to
// appoint runs, but nobody is king yet. A day later that time is up and the holder becomes king
// himself. A week after that he still is.
TEST_F(WarsTest, WhoHoldsTheThroneAtTheEndRulesUnlessAnotherIsChosen) {
    skipTo(WorldCityType::Throne, "st");
    occupy(throne);
    skipTo(WorldCityType::Throne, "et");
    EXPECT_GT(player().relinquishEndTime, mapTime());
    EXPECT_TRUE(March::stayingAt(server, throne).empty());
    EXPECT_EQ(holderOf(server, OfficeInfo::king), "") << "only an empty throne offers the choice of a king";

    EXPECT_TRUE(WorldActivities::isSelfThrone(fetchedTile(throne)));
    openMenuOf(throne);
    tapButton(Details);
    pass(0.3f);
    EXPECT_THAT(screen(), IsSupersetOf({textFor(Text::seatAppointingTimeLeft), textFor(Text::seatOccupiedBy)}));
    tapAndWait(textFor(Text::royalHistory));
    EXPECT_THAT(screen(), Contains(HasSubstr("Rowena has occupied the Throne")));

    // The popup opened above stays open during both skips, and its list of kings is read at the
    // end.
    skip(24 * 3600);
    EXPECT_EQ(player().officer, "216000");
    skip(7 * 24 * 3600);
    EXPECT_EQ(player().officer, "216000") << "nobody has fought for it";
    tapAndWait(textFor(Text::kingsOfPalace));
    EXPECT_THAT(screen(), Contains(EndsWith(")Rowena")));
}

// The ruler is entered in the chronicle of the kingdom's middle, where the throne stands, yet the
// popup is opened for the trebuchet. It must therefore look up the throne's record and not one of
// its own.
TEST_F(WarsTest, WhoAsksAtATrebuchetReadsOfTheThronesKings) {
    listAt(chronicleOf(server, Place::middleOf(1)), "rulers").add(recordOf({{"uid", leofric}, {"time", ServerTime::now()}}));
    openPopup(WarBuildInfoPopUpView::create(fetchedTile(trebuchet)));
    tapAndWait(textFor(Text::kingsOfPalace));
    EXPECT_THAT(screen(), Contains(HasSubstr("Leofric")));
}

// One second after the end, the next war is still six whole days and some hours away.
TEST_F(WarsTest, WhenAWarEndsTheMapCountsTheDaysToTheNext) {
    skipTo(WorldCityType::Throne, "et");
    open(MinimapView::create(1));
    EXPECT_THAT(screen(), Contains(HasSubstr("6d"))) << "also where the throne is out of sight";
}

// Both deadlines are set, so the player may choose a king as well as a guardian. Opening the
// palace's menu and closing it again must leave no trace: a member tapped in the list afterwards
// is offered the throne, not the palace.
TEST_F(WarsTest, ALookAtAPalaceIsNoWishToChooseItsGuardian) {
    takeRank(server, AllianceRank::Leader);
    unfoldRanks();
    lookAtTile(palace);
    auto inAnHour = mapTime() + 3'600'000;
    player().relinquishEndTime = player().palaceTimes[1] = inAnHour;
    openMenuOf(palace);
    closeTilePanels();
    open(AllianceInfoMembersView::create(ownAlliance().uid));
    tapAndWait("Osmund");
    pass(1);
    EXPECT_THAT(screen(), Contains(textFor(Text::makeKing)));
}

// Runs the same course for the throne with Leofric and for the palace with Sigrid: win the war,
// choose, then let further wars pass without a fight.
TEST_F(WarsTest, WhoIsChosenRulesOnWhileNobodyFightsForHisSeat) {
    takeRank(server, AllianceRank::Leader);
    unfoldRanks();
    for (auto [war, seat, choice, uid] :
         {std::tuple{WorldCityType::Throne, throne, textFor(Text::makeKing), leofric},
          {WorldCityType::ZodiacBuilding, palace, textFor(Text::guardianOfPalace, textFor("palace_1")), sigrid}}) {
        auto name = lordOf(server, uid)->name;
        skipTo(war, "st");
        occupy(seat);
        skipTo(war, "et");
        // Brings the server's result to the client, so that the menu opened next knows of the
        // right to choose.
        fetchState();
        lookAtTile(seat);
        openMenuOf(seat);
        // The two choices start from different places: a guardian from the palace's own menu, a
        // king from the list of the alliance's members.
        if (seat == palace) tapButton(Instructions);
        else open(AllianceInfoMembersView::create(ownAlliance().uid));
        pass(0.5f);
        tapAndWait(name);
        tapAndWait(choice);
        // The choice is confirmed twice before it counts.
        for (int questions = 0; questions < 2; ++questions) tapAndWait(textFor(Text::confirm));
        popups().removeAllPopupView();
        // The first round reads the seat right after the choice, the second after the end of the
        // next war, for which nobody marched.
        for (int weeks = 0; weeks < 2; ++weeks) {
            fetchState();
            EXPECT_EQ(player().relinquishEndTime, 0) << "the choice is made";
            EXPECT_TRUE(player().palaceTimes.empty());
            lookAtTile(seat);
            openMenuOf(seat);
            tapButton(Details);
            pass(0.3f);
            EXPECT_THAT(screen(), Contains(EndsWith(name))) << weeks << " weeks later";
            popups().removeAllPopupView();
            skipTo(war, "et");
        }
    }
    // Checked after the palace's round too, so choosing a guardian must not have unseated the
    // king.
    EXPECT_EQ(holderOf(server, OfficeInfo::king), leofric);
}

// The day for choosing and the following week pass in one single skip, so the server has to work
// through the whole chain at once and still make the winner king.
TEST_F(WarsTest, WhoHasWonTheThroneRulesAlthoughHeWasAwayForAWeek) {
    skipTo(WorldCityType::Throne, "st");
    occupy(throne);
    skipTo(WorldCityType::Throne, "et");
    skip(7.5 * 24 * 3600);
    EXPECT_EQ(player().officer, "216000");
    EXPECT_LT(player().relinquishEndTime, mapTime());
}

// The march leaves a second after the start, and nothing is asked of the player while ten hours
// pass. Arrival and the war's end both fall into that one skip and must be settled in their order;
// the other way round, the army would find the war over.
TEST_F(WarsTest, AnArmyThatArrivesInTimeWinsAlthoughItsLordSleeps) {
    skipTo(WorldCityType::Throne, "st");
    deliver(new WorldMarchCommand({.point = throne, .soldiers = recordOf({{"107001", 500}})}));
    skip(10 * 3600);
    EXPECT_EQ(Realm(server).at(throne)->text("oid"), server.uid());
    EXPECT_GT(player().relinquishEndTime, mapTime());
    EXPECT_TRUE(March::stayingAt(server, throne).empty());
}

// Starts like the test before it, but here another lord plays during the ten hours. The war is
// then decided before Rowena's march is worked through, so her late arrival wins nothing: the
// throne has no holder, no troops remain there, and a mail tells her why.
TEST_F(WarsTest, NobodyWinsAWarThatHasBeenDecidedMeanwhile) {
    skipTo(WorldCityType::Throne, "st");
    deliver(new WorldMarchCommand({.point = throne, .soldiers = recordOf({{"107001", 500}})}));
    server.changePlayer(newcomer);
    skip(10 * 3600);
    server.changePlayer(rowena);
    skip(60);
    EXPECT_EQ(Realm(server).at(throne)->text("oid"), "");
    EXPECT_TRUE(March::stayingAt(server, throne).empty());
    skip(10 * 3600);
    auto* mail = findRecord(*server.player()->array("mails"), "title", textFor("mail_no_fight"));
    ASSERT_TRUE(mail);
    EXPECT_THAT(mail->text("contents"), HasSubstr("The war was over"));
}

TEST_F(WarsTest, AWarEndsAlsoForWhoWasAwayWhileAnotherLordPlayed) {
    // Counts the mails of whoever is the server's player at the time of the call, so the same
    // lambda serves both lords.
    auto prizes = [&] {
        auto mails = recordsIn(*server.player()->array("mails"));
        return std::ranges::count(mails, textFor("event_prize", textFor(Text::palaceWarEvent)),
                                  [](auto& mail) { return mail->text("title"); });
    };
    auto war = WorldCityType::ZodiacBuilding;
    skipTo(war, "st");
    occupy(palace);
    // Earlier prizes may already lie in the mailbox, so the check below is for one more and not
    // for a fixed number.
    auto before = prizes();
    server.changePlayer(newcomer);
    skipTo(war, "et");
    EXPECT_EQ(prizes(), 0);
    server.changePlayer(rowena);
    skip(60);
    EXPECT_TRUE(March::stayingAt(server, palace).empty());
    EXPECT_EQ(Realm(server).at(palace)->text("oid"), rowena);
    // Exactly one more: the end of the war is made up for when she returns, but its prize is not
    // given twice.
    EXPECT_EQ(prizes(), before + 1);
}

// Two wars are needed. The first, with the day after it, makes the player guardian; in the second
// he sends troops to his own palace and calls them back. For a ruler the seat does not depend on a
// garrison, so he stays its holder.
TEST_F(WarsTest, ARulerKeepsTheSeatThatHisOwnTroopsLeave) {
    auto war = WorldCityType::ZodiacBuilding;
    skipTo(war, "st");
    occupy(palace);
    skipTo(war, "et");
    skip(24 * 3600);
    ASSERT_EQ(player().guardian, "90001");
    skipTo(war, "st");
    occupy(palace);
    auto defenders = March::stayingAt(server, palace);
    // Guards the use of front() below, which needs an entry, and makes sure that the army called
    // back is the last one there.
    ASSERT_EQ(defenders.size(), 1u);
    deliver(new WorldMarchCancelCommand(defenders.front()->text("uuid"), ""));
    EXPECT_EQ(Realm(server).at(palace)->text("oid"), server.uid());
}

// A member who is not the leader tries to choose himself, and is refused. A day later he is
// guardian nonetheless, because he holds the palace and nobody else has been chosen.
TEST_F(WarsTest, APalaceGetsItsGuardian) {
    skipTo(WorldCityType::ZodiacBuilding, "st");
    occupy(palace);
    skipTo(WorldCityType::ZodiacBuilding, "et");
    EXPECT_GT(player().palaceTimes[1], mapTime());
    deliver(new ZodiacGuardianChooseCommand(player().uid, 1));
    EXPECT_EQ(player().guardian, "") << "only the leader chooses";
    skip(24 * 3600);
    EXPECT_EQ(player().guardian, "90001");

    openAsPopup(ZodiacAllInfoPopUpView::create());
    tapPicture("icon_flag.png");
    // The menu appears only after some frames, so it may be null at first and is tested before its
    // tile is read.
    EXPECT_TRUE(passUntil([] { return menu() && menu()->tile().cityType == WorldCityType::ZodiacBuilding; }));
}

TEST_F(WarsTest, ThePrizeOfAPalaceIsNamedAsTheEventGivesIt) {
    // A reference, so the new reward reaches the object that the popup reads and not a copy.
    auto& event = *events().getActObj("57011");
    event.reward = listOf({recordOf({{"type", +Resource::Gold}, {"value", 1234}})});
    openPopup(ZodiacAllInfoPopUpView::create(true, false));
    pass(0.4f);
    tapText("Prizes");
    EXPECT_THAT(screen(), Contains(HasSubstr("1,234 gold")));
}

// The list is compared before and after an answer about another building. The check for more than
// 0 comes first, as two empty lists would be equal too.
TEST_F(WarsTest, TheListOfPalacesOutlastsAnAnswerAboutTheThrone) {
    openAsPopup(ZodiacAllInfoPopUpView::create());
    int palaces = shown<ListView>()->count();
    EXPECT_GT(palaces, 0);
    deliver(new CrossWorldActivityGetCommand(throne));
    EXPECT_EQ(shown<ListView>()->count(), palaces);
}

// The times lie in the past, so each answer again tells of a war that is over. Up to four requests
// are accepted in the first ten seconds but at most three in the following sixty, which fails if
// the popup keeps asking at a steady pace.
TEST_F(WarsTest, AWarThatIsPastIsAskedForMoreAndMoreRarely) {
    answerWith("kingdom.throne.info", R"({"opt": 1000, "st": 2000, "et": 3000})");
    openPopup(WarBuildInfoPopUpView::create(fetchedTile(throne)));
    hurry(10);
    EXPECT_LE(sent.count("kingdom.throne.info"), 4);
    sent.clear();
    hurry(60);
    EXPECT_LE(sent.count("kingdom.throne.info"), 3);
    EXPECT_THAT(screen(), Not(Contains(textFor(Text::seatNextWarBegins))));
}

// The throne's answer, with Ulf's name, arrives when the popup of the palace is already open. The
// palace's own request is refused, so that no answer of its own can cover up a wrong name.
TEST_F(WarsTest, ALateAnswerNamesNoHolderOfAnotherBuilding) {
    answerWith("kingdom.throne.info", R"({"name": "Ulf"})");
    refuse("zodiac.info", Refusal::BadRequest);
    // Copies, so that the popups opened later do not depend on what happens to the tiles on the
    // map.
    WorldCityInfo seat = fetchedTile(throne), other = fetchedTile(palace);
    auto readOfThrone = [&] { openPopup(WarBuildInfoPopUpView::create(seat)); };
    auto readOfPalace = [&] {
        front()->closeSelf();
        openPopup(WarBuildInfoPopUpView::create(other));
    };
    answerLate(server, readOfThrone, readOfPalace);
    EXPECT_THAT(screen(), Not(Contains("Ulf")));
}

// The first answer with the battles is lost, so the text can appear only if the popup recovers
// from that without another tap.
TEST_F(WarsTest, TheBattlesAreToldThoughTheirAnswerWasLost) {
    openAsPopup(WarBuildInfoPopUpView::create(fetchedTile(throne)));
    loseAnswerTo(server, [] { tapText("History"); });
    EXPECT_THAT(screen(), Contains(HasSubstr("has held the Throne")));
}

// Five battles are loaded, then a sixth is added at the front, which shifts the others by one
// place. Asking for more by position would now bring a known battle again. The six rows expected
// at the end mean that Hilda's is added and none of Ulf's is doubled.
TEST_F(WarsTest, ABattleThatEndsMeanwhileIsToldOnceWhenMoreAreAskedFor) {
    auto& fights = *chronicleOf(server, Place::middleOf(1)).array("fights");
    // The newest battle goes to the front. Adding the size to the time gives the five battles
    // different times, now to now + 4, even if they are added within one millisecond.
    auto addBattle = [&](const char* winner) {
        fights.insert(0,
                      json(fmt::format(R"({{"time": {}, "att": {{"name": "{}"}}}})", ServerTime::now() + fights.size(), winner)));
    };
    fights.clear();
    for (int number = 0; number < 5; ++number) addBattle("Ulf");
    openAsPopup(WarBuildInfoPopUpView::create(fetchedTile(throne)));
    tapText("History");
    settle();
    addBattle("Hilda");
    auto* list = shown<ListView>();
    list->scrollToEnd();
    // Drags the list at its end to ask for more, and switches to another tab before the answer
    // comes, so that it reaches a list out of view.
    answerLate(
        server,
        [] {
            touch({320, 420}, {320, 900});
        },
        [] { tapText("Kings"); });
    settle();
    tapText("History");
    EXPECT_EQ(list->count(), 6);
    list->scrollToStart();
    pass(0.1f);
    EXPECT_THAT(screen(), Contains("Hilda has occupied the Throne."));
}

// Type 0 means the attacker took the place, 1 that the defender held it, and 2 yields no line.
// Green stands for a success of the player, red for a defeat, blue for a fight between others. A
// rally is named on the attacker's side only: in the third row Ulf defends with "team" set and is
// called by name alone.
TEST_F(WarsTest, BattlesAreToldFromThePlayersSide) {
    constexpr auto me = R"({"name": "Rowena"})", foe = R"({"name": "Ulf", "abbr": "WLF", "team": true})",
                   other = R"({"name": "Eda"})";
    struct Case {
        int type;
        const char *attacker, *defender, *text;
        FightInfo::Colour colour;
    };
    for (auto& [type, attacker, defender, text, colour] : {
             Case{0, me, "{}", "Rowena has occupied the Hill.", FightInfo::Green},
             {0, foe, me, "The rally of (WLF)Ulf has taken the Hill from Rowena.", FightInfo::Red},
             {1, me, foe, "(WLF)Ulf has held the Hill against Rowena.", FightInfo::Red},
             {1, foe, other, "Eda has held the Hill against the rally of (WLF)Ulf.", FightInfo::Blue},
             {2, other, "{}", "hidden", FightInfo::Green},
         }) {
        auto* fight = parseJsonDictionary(fmt::format(R"({{"type": {}, "att": {}, "def": {}}})", type, attacker, defender));
        // A fight without a line becomes "hidden" with the default colour, which is why the last
        // row expects green.
        auto line = FightInfo::ofFight(*fight, "Hill").value_or(FightInfo{.text = "hidden"});
        EXPECT_EQ(line.text, text);
        EXPECT_EQ(line.colour, colour) << text;
    }
}

}  // namespace
