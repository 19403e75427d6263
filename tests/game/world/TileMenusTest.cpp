/*
 * These tests tap tiles of the world map and check which buttons the menu offers, what they lead
 * to and which reason is read when an order is not allowed. A test usually prepares the server or
 * the client's state, opens a tile, and then taps a button or a text. What is changed on the
 * server reaches the client through fetchState or a push, whereas changes to player(), world() and
 * ownAlliance() work at once. Replies set with answerWith, answerLate or refuse have to be
 * arranged before the tile is opened, as opening asks for its details.
 */
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/FigureTexts.h"
#include "game/common/Bonuses.h"
#include "game/hud/UIComponent.h"
#include "game/lord/profile/GeneralsPopupView.h"
#include "game/models/State.h"
#include "game/texts/alliance/Alliance.h"
#include "game/texts/army/Deploy.h"
#include "game/texts/Dialogs.h"
#include "game/texts/items/Bag.h"
#include "game/texts/lord/Lord.h"
#include "game/texts/world/Marches.h"
#include "game/texts/world/TileMenus.h"
#include "game/ui/popups/ModelLayer.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/world/commands/MarchCommands.h"
#include "game/world/drawing/TileItems.h"
#include "game/world/map/MapLayers.h"
#include "game/world/MapUpdates.h"
#include "game/world/News.h"
#include "game/world/popups/OtherResourceTileInfoPopUpView.h"
#include "game/world/popups/WelfareCityPopUp.h"
#include "game/world/tiles/menus/TileActions.h"
#include "host/server/people/Alliances.h"
#include "host/server/world/Realm.h"
#include "host/server/world/Tiles.h"
#include "host/server/world/Wilds.h"
#include "tests/game/alliance/Ranks.h"
#include "tests/game/app/Lords.h"
#include "tests/game/app/PoorLine.h"
#include "tests/game/app/Story.h"
#include "tests/game/buildings/CityInfo.h"
#include "tests/game/ui/Reading.h"
#include "tests/game/world/Places.h"
#include "tests/game/world/TileTaps.h"

#include <gmock/gmock.h>

using namespace Tiles;
using engine::Vec2;
using testing::Contains;
using enum TileButtonState;

namespace {

struct TileMenusTest : Story {
    TileMenusTest() : Story(rowena, SceneController::World) {}

    static NewBaseTileInfo* menu() { return WorldMapView::instance()->panels().getMenu(); }
    // Closes what is open first, since a tap beside an open menu closes it instead of choosing a
    // tile. The short wait lets the menu appear and the server answer.
    void open(int index) {
        closeTilePanels();
        tapTile(index);
        pass(0.3f);
    }
    /// Without the mark for the alliance, which every menu may have.
    static std::vector<TileButtonState> buttons() {
        std::vector<TileButtonState> states;
        // Buttons are numbered from 1. Empty places are left out, and without a menu the list is
        // empty, so a menu that failed to open shows up as a missing list and not as a crash.
        for (int number = 1; menu() && number <= menu()->getButtonCount(); ++number)
            if (auto state = menu()->getButtonState(number); state != None && state != RallyPoint) states.push_back(state);
        return states;
    }
};

TEST_F(TileMenusTest, EachTileOffersWhatCanBeDoneThere) {
    // The lists are compared in order, so a button that changes its place fails as surely as one
    // that is missing.
    const std::pair<int, std::vector<TileButtonState>> cases[] = {
        {ownCity, {ItemStatus, Profile, EnterCity, Tax, Signature}},
        {strangersCamp, {Scout, Profile, Attack}},
        {wood, {Details, Occupy}},
        {relic, {Details, AttackMonster}},
        {allysVillage, {Reinforce, Profile}},
        {strangersVillage, {Scout, Attack, Profile}},
        {fortress, {Details, Garrison, TerritoryEffects}},
        {wolvesFortress, {Attack, Details, Rally, Scout}},
        {mine, {Details, GatherSuperMine}},
        {warehouse, {Details, Store, Withdraw}},
    };
    for (auto& [index, expected] : cases) {
        open(index);
        EXPECT_EQ(buttons(), expected) << index;
    }
}

TEST_F(TileMenusTest, AnOpenMenuOffersWhatNewsOfItsBuildingAllow) {
    open(fortress);
    // The menu stays open while the push arrives. State 4 has to turn Garrison into Repair in
    // place, without another tap on the tile.
    deliverPush("push.territory.update", fmt::format(R"({{"pointId": {}, "stat": 4}})", fortress));
    EXPECT_EQ(buttons(), (std::vector{Details, Repair, TerritoryEffects}));
}

TEST_F(TileMenusTest, WhoMayNotRallyIsToldSoBeforeHeIsAskedAnything) {
    // The reason has to be on the screen with no popup open, which shows that no question came
    // before it.
    auto expectReason = [](const char* reason) {
        pass(0.3f);
        EXPECT_THAT(screen(), Contains(textFor(reason)));
        EXPECT_FALSE(front<PopupBaseView>());
    };
    // The shield would normally raise the question whether to give it up. It is set here so that a
    // check made in the wrong order would be noticed.
    player().protectEndTime = mapTime() + 60'000;
    std::erase_if(state().imperialInfo, [](auto& building) { return building.second.type == BuildingType::WarHall; });
    open(wolvesFortress);
    tap(menu()->getButtonByState(Rally));
    expectReason(Text::rallyNeedsWarHall);
    pass(1);  // the next banner waits until this one has been read

    // The war hall is still missing, yet the reason expected is the alliance, so that one has to
    // be checked first here.
    player().setAllianceId("");
    tapTile(welfareTown);
    tapText(textFor(Text::tileRally));
    expectReason(Text::rallyNeedsAlliance);
}

TEST_F(TileMenusTest, TheHolderIsShownAlsoToWhoTapsBeforeTheServerHasSaidWhoHeIs) {
    lookAtTile(strangersVillage);
    // The first action runs before the held answer, and so does the second: the button is tapped
    // while the holder is unknown. The wish must be kept and met once the answer is there, and the
    // menu then closes.
    answerLate(
        server, [this] { open(strangersVillage); }, [] { tap(menu()->getButtonByState(TileButtonState::Profile)); });
    EXPECT_TRUE(front<GeneralsPopupView>());
    EXPECT_FALSE(menu());
}

TEST_F(TileMenusTest, WhoAsksForAHolderThatHasLeftIsOfferedWhatTheVillageAllowsNow) {
    lookAtTile(strangersVillage);
    // The answer names no holder, so there is no profile to show. The menu has to stay and replace
    // its buttons by those for a free village.
    answerWith("world.get.detail", R"({"point": 778815})");
    answerLate(
        server, [this] { open(strangersVillage); }, [] { tap(menu()->getButtonByState(TileButtonState::Profile)); });
    ASSERT_TRUE(menu());
    EXPECT_EQ(buttons(), (std::vector{Attack, Details}));
}

TEST_F(TileMenusTest, AbroadNoOrderIsGivenThatWouldReachTheSamePlaceAtHome) {
    auto openAbroad = [](int index) {
        closeTilePanels();
        // The second argument is the kingdom. Indexes are the same in every kingdom, so an order
        // that carried the index alone would go to the place of that number at home.
        tapTile(index, 2);
        pass(0.3f);
    };
    openAbroad(pond);
    EXPECT_EQ(buttons(), std::vector{Details});
    openAbroad(throne);
    EXPECT_EQ(buttons(), (std::vector{Instructions, Details}));

    auto expectReason = [] {
        pass(0.3f);
        EXPECT_THAT(screen(), Contains(textFor(Text::onlyInOwnKingdom)));
        // The hint is removed at once, or the one from the last order would satisfy the check for
        // the next.
        popups().removeAllFlyHints();
    };
    using enum WorldCityType;
    // A level this high keeps the monster's own level from being the reason for a refusal.
    world().monsterLevel = 99;
    for (auto [kind, orders] : {std::pair{WelfareTown, std::vector{Text::tileAttack, Text::tileRally}},
                                {WildMonster, std::vector{Text::tileAttack}},
                                {ActivityBoss, std::vector{Text::callBossRally}}}) {
        // Looks in kingdom 2, up to 99 tiles around the given point, for something of this kind.
        // The boss is not taken from here but from its lair.
        auto found = findNear({2, 560, 640}, 99, [&](Place place) {
            auto* thing = wildOn(place);
            return thing && typeOf(*thing) == kind;
        });
        openAbroad(kind == ActivityBoss ? lairOfBoss(2).index() : found.value_or(Place{}).index());
        ASSERT_TRUE(front<PopupBaseView>()) << int(kind);
        for (auto* order : orders) {
            tapText(textFor(order));
            expectReason();
        }
        // A refused order leaves the popup open, which is also what lets the second order of a
        // kind be tapped.
        EXPECT_TRUE(front<PopupBaseView>()) << int(kind);
        popups().removeAllPopupView();
    }
    tap(hud().sosuo_dikuang);  // searches the map
    expectReason();
}

TEST_F(TileMenusTest, TheBoardNamesWhatStandsThere) {
    const std::pair<int, std::string> names[] = {{ground, "Open land"},
                                                 {ownCity, "(RVN)My city"},
                                                 {fortress, "(RVN)Fortress 1 (Not garrisoned)"},
                                                 {relic, "Ruins"},
                                                 {ownVillage, "(RVN)Rowena's village"},
                                                 {strangersVillage, "(WLF)Baldur's village"},
                                                 {wildVillage, "Hamlet"},
                                                 {trebuchet, "Throne trebuchet"}};
    for (auto& [index, name] : names) {
        open(index);
        // The texts are read once the menu has finished opening, not as soon as it exists.
        EXPECT_TRUE(passUntil([] { return menu() && menu()->isOpened(); })) << name;
        EXPECT_THAT(textsOn(menu()), Contains(name));
    }
}

TEST_F(TileMenusTest, ButtonsDoNotLieOnTheNameOfThePlace) {
    for (auto [index, name] :
         {std::pair{fortress, "(RVN)Fortress 1 (Not garrisoned)"}, {ownCity, "(RVN)My city"}, {ownVillage, "(RVN)My village"}}) {
        // The nodes are asked for anew at each call, because fetching the map again may replace
        // them. A label that is there but fully transparent counts as hidden.
        auto isOnMap = [&] {
            auto pieces = WorldMapView::instance()->tileItems().nodesOf(index);
            return std::ranges::any_of(pieces, [&](auto& piece) {
                auto* label = dynamic_cast<engine::Label*>(piece.get());
                return label && label->getString() == name && label->getOpacity() > 0;
            });
        };
        open(index);
        EXPECT_TRUE(passUntil([] { return menu() && menu()->isOpened(); }));
        EXPECT_FALSE(isOnMap());
        // Redraws the tile under the open menu. Hiding the old label is not enough: the new one
        // has to be hidden too, and so does the signature.
        refetchMap();
        pass(1);
        auto* signature = WorldMapView::instance()->layers().m_autographNode->getChildByTag(index);
        EXPECT_FALSE(isOnMap() || (signature && signature->isVisible())) << "the map has drawn it anew";
        closeTilePanels();
        pass(0.5f);
        // Once the menu is closed the name must return, so hiding it may not remove it for good.
        EXPECT_TRUE(isOnMap());
    }
}

TEST_F(TileMenusTest, ALargeObjectIsNamedByOnePlaceWhereverItIsTapped) {
    // Two quarters of the same city are tapped, and both times the menu must give the coordinates
    // of the city's own point.
    for (int corner : {ownCity, ownCity - 1}) {
        open(corner);
        EXPECT_THAT(textsOn(menu()), Contains(placeText(world().ownCityPoint))) << corner;
    }
}

TEST_F(TileMenusTest, AFreeVillageTellsWhoDefendsIt) {
    open(wildVillage);
    tapAndWait(textFor(Text::details));
    EXPECT_TRUE(front<OtherResourceTileInfoPopUpView>());
}

TEST_F(TileMenusTest, ADoubleTapOpensAndALaterTapCloses) {
    for (int index : {ground, wood, ownVillage}) {
        closeTilePanels();
        lookAtTile(index);
        auto* map = WorldMapView::instance()->getMap();
        // Turns the tile into a place in the window, so that the taps go through the same input as
        // those of a finger.
        Vec2 place = map->toWorld(map->getViewPointByTilePoint(world().getPointByIndex(index)));
        tap(place);
        // Short enough for the two taps to count as a double tap. The second one must not close
        // what the first has opened.
        pass(0.12f);
        tap(place);
        pass(1);
        ASSERT_TRUE(menu()) << index;
        for (auto& territory : WorldMapView::instance()->layers().m_allianceAreaLabelNode->getChildren())
            EXPECT_FALSE(territory->isVisible()) << "it is named only while a finger rests on the map";
        // This place is 300 away from the tile and comes a second later, so it is a tap of its own
        // and closes the menu.
        tap(Vec2{place.x, place.y - 300});
        pass(1);
        EXPECT_FALSE(menu()) << index;
    }
}

TEST_F(TileMenusTest, TheBackKeyClosesTheMenuBeforeItLeavesTheMap) {
    open(wood);
    ASSERT_TRUE(menu());
    press(engine::Key::Back);
    pass(0.5f);
    EXPECT_FALSE(menu());
    lookAtTile(strangersVillage);
    // Back is pressed while the answer is still held. The menu must go then and not come up again
    // when the answer arrives, and the press must not leave the map.
    answerLate(
        server, [this] { open(strangersVillage); }, [] { press(engine::Key::Back); });
    EXPECT_FALSE(menu()) << "it was still waiting for the server";
    EXPECT_TRUE(isInWorld());

    // With no menu left, the same key leads to the city.
    press(engine::Key::Back);
    EXPECT_TRUE(passUntil(isInCity));
}

TEST_F(TileMenusTest, OpenLandOffersMoreToHigherRanks) {
    auto& rank = ownAlliance().rank;
    // The columns are the rank, then the number of buttons for inviting and for placing a
    // building. Rank 2 has neither, rank 3 may invite, rank 4 may do both.
    for (auto [held, invites, places] : {std::tuple{2, 0, 0}, {3, 1, 0}, {4, 1, 1}}) {
        rank = held;
        open(ground);
        EXPECT_EQ(std::ranges::count(buttons(), InviteTeleport), invites) << held;
        EXPECT_EQ(std::ranges::count(buttons(), PlaceAllianceBuilding), places) << held;
    }
}

TEST_F(TileMenusTest, NoButtonLiesUnderTheHudsEntries) {
    auto* map = WorldMapView::instance()->getMap();
    Vec2 tile = world().getPointByIndex(ground);
    lookAtTile(tile);
    // Moves the tile towards the entries of the HUD, where the usual ring of buttons would reach
    // under them.
    dragMap({320, 700}, {-250, -100});
    tap(map->toWorld(map->getViewPointByTilePoint(tile, ownKingdom())));
    ASSERT_TRUE(passUntil([] { return menu() && menu()->isOpened(); }));
    pass(0.5f);
    Vec2 village = middleOf(hud().getNodeByIndex("UI_village"));
    for (int number = 1; number <= menu()->getButtonCount(); ++number)
        if (isNodeVisible(menu()->getButton(number)))
            EXPECT_GT(middleOf(menu()->getButton(number)).distance(village), 88) << number;
}

TEST_F(TileMenusTest, AMonsterThatFallsCanNotBeAttacked) {
    lookAtTile(wolf);
    // The monster dies in the client's copy after the map has been loaded, so the tile is still
    // listed as a monster when it is opened.
    world().findTile(wolf)->monster.currentHp = 0;
    WorldMapView::instance()->openTilePanel(wolf);
    pass(1);
    EXPECT_FALSE(isAnyViewOpen());
    EXPECT_THAT(screen(), Contains(textFor(Text::targetIsGone)));
}

TEST_F(TileMenusTest, ALargeObjectHasOneBookmark) {
    // A step one way changes the index by 1 and a step the other way by 1201. The four quarters
    // are therefore the fortress's index less 1202, 1201, 1 and 0.
    constexpr int quarters[] = {wolvesFortress - 1202, wolvesFortress - 1201, wolvesFortress - 1, wolvesFortress};
    open(quarters[0]);
    menu()->keyPressedBtnFavorite();
    pass(0.4f);
    tapAndWait(textFor(Text::confirm));
    // The menu was opened on the farthest quarter, yet one request with one point is sent.
    // Afterwards all four quarters must count as bookmarked, whichever is asked about.
    EXPECT_TRUE(sent.has("world.favo.add", R"({"point": 795651})"));
    for (int quarter : quarters) EXPECT_TRUE(world().isInFavorite(world().tiles.at(quarter), 1)) << quarter;
}

TEST_F(TileMenusTest, ABookmarkIsCalledWhatItsPlaceIs) {
    for (auto [index, name] : {std::pair{fortress, "(RVN)Fortress 1"},
                               {mine, "(RVN)Alliance farm"},
                               {tower, "(RVN)Tower 1"},
                               {warehouse, "(RVN)Alliance warehouse"},
                               {wildVillage, "Hamlet"},
                               {allysVillage, "(RVN)Edda's village"}}) {
        open(index);
        menu()->keyPressedBtnFavorite();
        pass(0.4f);
        // Whole texts are compared. The board calls the fortress "(RVN)Fortress 1 (Not
        // garrisoned)", but a bookmark outlives such a state and must not contain it.
        EXPECT_THAT(screen(), Contains(name)) << index;
        popups().removeAllPopupView();
    }
}

TEST_F(TileMenusTest, TheLeaderTakesTheMarkAwayOnWhichHeHasSettled) {
    takeRank(server, AllianceRank::Leader);
    fetchState();
    open(ownCity);
    // There is no mark yet, and none can be set on the city itself, so the button is missing.
    EXPECT_FALSE(menu()->getButtonByState(RallyPoint));
    // The mark may lie on any quarter of the city. Both values must bring the button up, and
    // tapping it has to set the mark to 0.
    for (int quarter : {ownCity, ownCity - 1}) {
        ownAlliance().rallyPoint = quarter;
        open(ownCity);
        tap(menu()->getButtonByState(RallyPoint));
        pass(0.5f);
        EXPECT_EQ(ownAlliance().rallyPoint, 0) << quarter;
    }
}

TEST_F(TileMenusTest, AFinishedTowerShowsHowStrongItIs) {
    // State 3 is sent together with the defence, 5 of at most 800, and the greater number must be
    // read on the screen as a text of its own.
    answerWith("world.get.detail", R"({"point": 758395, "territory": {"stat": 3, "curDef": 5, "maxDef": 800}})");
    open(tower);
    EXPECT_THAT(screen(), Contains("800"));
}

TEST_F(TileMenusTest, AnAttackAsksForTheShieldAndWarnsTheFirstTime) {
    player().protectEndTime = mapTime() + 60'000;
    open(strangersCamp);
    tapAndWait(textFor(Text::tileAttack));
    // The questions come one after the other: first the shield, and after its confirmation the
    // warning about attacking a lord.
    ASSERT_THAT(screen(), Contains(textFor(Text::askToEndProtection)));
    tapAndWait(textFor(Text::confirm));
    EXPECT_THAT(screen(), Contains(textFor(Text::askToAttackLord)));
}

TEST_F(TileMenusTest, WhoseArmiesAreAllOutIsToldSoBeforeHeIsAskedAnything) {
    // With the hall in place, a rally is not refused for want of it. The client learns of it
    // through the fetch that follows.
    own(server, BuildingType::WarHall, 18, 1);
    fetchState();
    player().protectEndTime = mapTime() + 60'000;
    // The bonus is taken from the number of marches that are out, so that none is left: with three
    // out it is 2. The shield is on as well, but its question must not come before the limit.
    setBonus(Effect::Marches, float(world().getCurrentMarchCount() - 1));
    for (auto* order : {Text::tileAttack, Text::tileRally}) {
        open(lordOf(server, baldur)->point);
        tapAndWait(textFor(order));
        EXPECT_THAT(textsOn(front()), Contains(testing::HasSubstr("Marches at a time"))) << order;
        popups().removeAllPopupView();
    }
}

TEST_F(TileMenusTest, WhoWouldGiveUpHisShieldForNothingReadsThatFirst) {
    own(server, BuildingType::WarHall, 18, 1);
    fetchState();
    player().protectEndTime = mapTime() + 60'000;
    for (auto* order : {Text::tileAttack, Text::tileRally}) {
        open(lordOf(server, baldur)->point);
        // Set after the tile is open, since the name of its lord is read from the menu. The time
        // is that of the village's protection, not the lord's shield.
        world().playerTiles.at(menu()->tile().playerName).villageProtectEndTime = mapTime() + 60'000;
        tapAndWait(textFor(order));
        // The warning that there is nothing to gain comes before the question about the shield, so
        // whoever turns back here still has his own.
        ASSERT_THAT(screen(), Contains(textFor(Text::askToAttackLootless))) << order;
        tapAndWait(textFor(Text::confirm));
        EXPECT_THAT(screen(), Contains(textFor(Text::askToEndProtection))) << order;
        popups().removeAllPopupView();
    }
}

TEST_F(TileMenusTest, ALordsShieldDoesNotCoverHisCamp) {
    open(strangersCamp);
    // The shield belongs to the lord and covers his city. Scouting his camp must go straight to
    // the scouts' way instead of a refusal.
    world().playerTiles.at(menu()->tile().playerName).protectEndTime = mapTime() + 60'000;
    tapAndWait(textFor(Text::tileScout));
    EXPECT_THAT(screen(), Contains(textFor(Text::scoutsWayThere) + ":"));
}

TEST_F(TileMenusTest, AnAttackOnAVillageAsksForTheShieldOnce) {
    constexpr auto shield = "500000";
    // The shield is set on the server, for a day, and fetched from there, so the march is judged
    // by the same state on both sides.
    server.player()->dictionary("effectState")->set(shield, ServerTime::now() + ServerTime::day);
    fetchState();
    open(strangersVillage);
    tapAndWait(textFor(Text::tileAttack));
    ASSERT_THAT(screen(), Contains(textFor(Text::askToEndProtection)));
    // After one confirmation the button for sending must be there already. A second question would
    // stand in its place, and no march would be sent.
    tapAll({textFor(Text::confirm), textFor(Text::sendMarch)});
    EXPECT_TRUE(sent.has("world.march"));
}

TEST_F(TileMenusTest, ACityWhoseDetailIsRefusedLeavesNoMenu) {
    refuse("world.get.detail", Text::staminaCannotBeBought);
    open(ownCity);
    EXPECT_EQ(menu(), nullptr);
}

TEST_F(TileMenusTest, ACampsMenuClosesWhenTheCampIsGone) {
    open(strangersCamp);
    ASSERT_NE(menu(), nullptr);
    // Changes the tile silently. The menu learns of it by the news posted next, and has to close
    // as the camp it was opened for no longer exists.
    menu()->tile().setInfo(strangersCamp, 1);
    post(News::mapRefreshed);
    pass(0.5f);
    EXPECT_EQ(menu(), nullptr);
}

TEST_F(TileMenusTest, APointTellsOfItsOwnGroundAndLeavesTheCitysBonusesAlone) {
    auto gatheringBonus = [] { return CCCommonUtils::getTerritoryEffectValueByNum(Effect::GatheringOnTerritory); };
    // This answer says nothing of an effect of the ground. The bonus for the point is 0, but the
    // value kept for the city in the state must still be 1.
    answerWith("world.get.detail", R"({"point": 768003, "resInitValue": 10})");
    open(wood);
    EXPECT_EQ(gatheringBonus(), 0);
    EXPECT_EQ(state().territoryPositiveEffect, 1);

    answerWith("world.get.detail", R"({"point": 768003, "resInitValue": 10, "territory_positive_effect": 1})");
    open(wood);
    EXPECT_GT(gatheringBonus(), 0);
}

TEST_F(TileMenusTest, TheGroundHelpsOnlyWhileThePlayerIsOfItsAlliance) {
    // The client is not told to fetch anything. The change of membership has to reach it by
    // itself: among the wolves the ground does not help, back with the ravens it does.
    for (auto [alliance, helps] : {std::pair("al_wolves", 0), std::pair("al_ravens", 1)}) {
        setMembership(server, server.uid(), alliance, 1);
        pass(1.2f);
        EXPECT_EQ(state().territoryPositiveEffect, helps) << alliance;
    }
}

TEST_F(TileMenusTest, AForeignKingdomStaysForeignWhenTheStateIsFetchedAgain) {
    lookAtTile({600, 600}, 2);
    fetchState();
    // Makes sure that the state was really fetched again, for otherwise the kingdom would have had
    // no occasion to change.
    ASSERT_EQ(sent.count("login.init"), 1);
    EXPECT_EQ(player().currentServerId, 2);
}

TEST_F(TileMenusTest, WhatIsLeftOfAFieldFallsWhileSoldiersGatherThere) {
    Realm(server).at(wood)->set("v", 5000);
    open(wood);
    // Compares the menu's texts before and after some time, so a number that goes down shows as a
    // difference.
    auto falls = [] {
        auto before = textsOn(menu());
        skip(8);
        return textsOn(menu()) != before;
    };
    EXPECT_FALSE(falls());
    (new WorldMarchCommand({.point = wood, .soldiers = recordOf({{"107001", 200}})}))->sendAndRelease();
    // Waits until the march has reached the field, but for 30 steps of 5 at most, so a march that
    // never arrives fails the test instead of hanging it.
    for (int steps = 0; steps < 30 && TileActions::marchAt(wood).empty(); ++steps) skip(5);
    skip(4);
    EXPECT_TRUE(falls());
    (new WorldMarchCancelCommand(TileActions::marchAt(wood), ""))->sendAndRelease();
    skip(4);
    // Once the soldiers are called back the texts must stand still again, as they did before the
    // march.
    EXPECT_FALSE(falls());
}

TEST_F(TileMenusTest, AFieldOnAnAlliancesGroundAbroadTellsOfItsLordOrElseOfItself) {
    auto isField = [](Place place) {
        auto* thing = wildOn(place);
        return thing && typeOf(*thing) == WorldCityType::ResourcePoint;
    };
    int field = findNear({2, 560, 640}, 99, isField).value_or(Place{}).index();
    lookAtTile(field, 2);
    world().findTile(field)->territoryName = "Iron Wolves";
    // With a holder the one button is his profile, without one it is the details. Gathering is
    // offered in neither case, as the field lies in kingdom 2.
    for (auto [holder, offered] : {std::pair(edda, Profile), {"", Details}}) {
        answerWith("world.get.detail", fmt::format(R"({{"point": {}, "uid": "{}", "resInitValue": 10}})", field, holder));
        WorldMapView::instance()->openTilePanel(field);
        pass(1);
        ASSERT_EQ(buttons(), std::vector{offered});
        tapAndWait(menu()->getButtonByState(offered));
        EXPECT_TRUE(isAnyViewOpen()) << holder;
        popups().removeAllPopupView();
    }
}

TEST_F(TileMenusTest, AMemberGathersOnHisOwnGroundWhateverTheAllianceWasCalled) {
    lookAtTile(wood);
    auto& field = *world().findTile(wood);
    // The field keeps the old name while the alliance takes the new one. Their names now differ,
    // so just the id can tell whose ground it is.
    field.territoryName = std::exchange(ownAlliance().name, "Ravens of the North");
    for (auto [owner, isAsked] : {std::pair("al_wolves", true), {"al_ravens", false}}) {
        field.territoryAllianceId = owner;
        WorldMapView::instance()->openTilePanel(wood);
        pass(1);
        tapAndWait(menu()->getButtonByState(Occupy));
        // The count is compared with a truth value: the question must stand there once for the
        // wolves' ground and not at all for the ravens'.
        EXPECT_EQ(std::ranges::count(screen(), textFor(Text::otherAllianceGathersHere)), isAsked) << owner;
        popups().removeAllPopupView();
    }
}

TEST_F(TileMenusTest, WhoWaitsForADetailThatIsRefusedReadsWhy) {
    // The refusal is arranged before the village is opened. The reason given by the server must
    // reach the player who has tapped for the profile.
    refuse("world.get.detail", Text::targetIsGone);
    lookAtTile(strangersVillage);
    open(strangersVillage);
    tapAndWait(menu()->getButtonByState(Profile));
    EXPECT_THAT(screen(), Contains(textFor(Text::targetIsGone)));
}

TEST_F(TileMenusTest, AnEmptiedPointIsNotAskedForInEveryFrame) {
    // Nothing is left to gather while the speed is still 100, so the point counts as run out from
    // the start and the menu wants fresh details.
    answerWith("world.get.detail", R"({"point": 768003, "resInitValue": 10, "collectResTotal": 0, "collectSpdTotal": 100})");
    open(wood);
    pass(4);
    // One request comes from opening the tile and one from finding it empty. Since the second
    // answer is just as empty, asking whenever it is seen so would send a request in each frame of
    // the four seconds.
    EXPECT_EQ(sent.count("world.get.detail"), 2);
}

}  // namespace
