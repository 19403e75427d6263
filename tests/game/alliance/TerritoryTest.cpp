/*
 * Plays through what an alliance does with its territory: the overview and its lists, placing
 * buildings, promotion, the teleport, the effects and what the map shows of it. Refusals are
 * mostly provoked by changing one number in the game's own models or in a prepared answer, and
 * successes are checked against the server's records. A model changed only in the game differs
 * from the server until the next update, and several tests make use of that.
 */
#include "engine/scene/Director.h"
#include "engine/scene/Scene.h"
#include "engine/system/Json.h"
#include "game/alliance/commands/GroundCommands.h"
#include "game/alliance/News.h"
#include "game/alliance/territory/AllianceBannerManagerView.h"
#include "game/alliance/territory/AllianceMoveCityConfirmView.h"
#include "game/alliance/territory/AllianceTerritoryView.h"
#include "game/alliance/territory/TerritoryFunctionView.h"
#include "game/alliance/territory/TerritoryOverview.h"
#include "game/base/LocalController.h"
#include "game/items/ItemId.h"
#include "game/items/ToolController.h"
#include "game/models/items/ToolInfo.h"
#include "game/models/State.h"
#include "game/texts/alliance/Alliance.h"
#include "game/texts/alliance/AllianceJoining.h"
#include "game/texts/alliance/Territory.h"
#include "game/texts/Dialogs.h"
#include "game/texts/items/Bag.h"
#include "game/texts/world/Realm.h"
#include "game/texts/world/TileMenus.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/world/TileTexts.h"
#include "host/server/people/Alliances.h"
#include "host/server/Records.h"
#include "host/server/world/Place.h"
#include "host/server/world/Realm.h"
#include "host/server/world/Territory.h"
#include "tests/game/alliance/Ranks.h"
#include "tests/game/app/PoorLine.h"
#include "tests/game/world/MapGame.h"
#include "tests/game/world/Places.h"

using namespace engine;
using namespace std::string_literals;
using namespace Tiles;
using testing::Contains, testing::ElementsAre, testing::HasSubstr, testing::IsSupersetOf, testing::Not;

namespace {

constexpr auto ravens = "al_ravens", wolves = "al_wolves";

// Helpers for the stories below. They work in kingdom 1, where the player's alliance has its
// buildings.
class TerritoryStory : public Story {
protected:
    Territory territory() { return {server, 1}; }

    static void choosePicture(const char* picture) {
        tapPicture(picture);
        settle();
    }
    static void awaitPlacing() {
        // The order of the conditions matters: until the map exists there is no instance, and the
        // later ones are not asked. The 2 seconds afterwards let the map come to rest, so that a
        // tap hits the button.
        ASSERT_TRUE(passUntil([] { return WorldMapView::instance() && world().getisAsyEnd() && isAnyViewOpen(); }));
        pass(2);
    }
    static void confirmPlacing() {
        awaitPlacing();
        // The button belongs to the map's scene and not to the view in front, hence the search
        // from the running scene.
        tap(Director::shared().getRunningScene()->findNode("m_confirmBtn"));
        settle();
    }
    /// Closes all views, and takes away the notice of a refusal: it would be read again.
    static void clearScreen() {
        popups().removeAllPopupView();
        popups().removeAllFlyHints();
        pass(0.5f);
    }
    int freeTileNear(int x, int y, int width) {
        // Looks up to 5 tiles around the point. The result is used unchecked, so a free place must
        // exist there; tests pick their points accordingly.
        return findNear({1, x, y}, 5, [&](Place place) { return Realm(server).isFree(place, width); })->index();
    }

    TerritoryOverview overviewOf(std::string_view json) {
        answerWith("territory.check", json);
        deliver(new AllianceTerritoryShowCommand);
        // Delivering the command makes the game post the answer as news, and the overview is built
        // from the last one posted. The prepared answer must therefore come first.
        return TerritoryOverview(*static_cast<Dictionary*>(posted.last(News::territoryCame)));
    }
    /// Describes each building as "name state": placed, free, locked, or waiting for a fortress.
    static std::vector<std::string> summary(const TerritoryBuildings& buildings) {
        std::vector<std::string> lines;
        // openFlag is asked first: markFlag matters only for a building that isn't open, and
        // pointId only for one that is.
        for (auto& one : buildings)
            lines.push_back(one->name + (one->openFlag   ? (one->pointId ? " placed" : " free")
                                         : one->markFlag ? " locked"
                                                         : " waiting"));
        return lines;
    }
};

TEST_F(TerritoryStory, PlaceholdersStandForWhatTheAllianceLacks) {
    using namespace TerritoryKind;
    auto bare = overviewOf(R"({"num": 2})");
    EXPECT_THAT(summary(bare.of(Fortresses)), ElementsAre("Fortress 1 locked", "Fortress 2 locked"));
    EXPECT_THAT(summary(bare.of(Towers)), ElementsAre("Tower 1 locked"));
    EXPECT_THAT(summary(bare.of(Warehouse)), ElementsAre("Alliance warehouse waiting"));
    EXPECT_THAT(summary(bare.of(Banners)), ElementsAre("Alliance banner waiting"));
    EXPECT_FALSE(bare.isFortressPlaced);

    // Entries are sorted into lists by their type. 20 goes to the towers, and 18 with resType 2 to
    // the iron mine, which is placed because it has a pointId. The other three mines are filled in
    // as placeholders. Type 99 appears in none of the lists.
    auto built = overviewOf(R"({"num": 1, "territory": [{"type": 20, "count": 1}, {"type": 14, "stat": 3, "pointId": 9},
        {"type": 20, "count": 2}, {"type": 18, "resType": 2, "pointId": 7}, {"type": 99}]})");
    EXPECT_THAT(summary(built.of(Towers)), ElementsAre("Tower 1 waiting", "Tower 2 free"));
    EXPECT_THAT(summary(built.of(Mines)), ElementsAre("Alliance farm locked", "Alliance sawmill locked",
                                                      "Alliance iron mine placed", "Alliance quarry locked"));
    EXPECT_THAT(summary(built.of(Warehouse)), ElementsAre("Alliance warehouse free"));

    state().territoryTowerSwitch = state().territoryBannerSwitch = 0;
    // A banner is in the answer, yet the list must stay empty: the switch counts for more than
    // what the server sends.
    auto switchedOff = overviewOf(R"({"num": 2, "territoryFlag": [{"type": 23}]})");
    EXPECT_TRUE(switchedOff.of(Towers).empty() && switchedOff.of(Banners).empty());
}

TEST_F(TerritoryStory, OnlyAnOfficerWithFundsPlacesAFortress) {
    territory().demolish(*territory().of(ravens, WorldCityType::AllianceFortress).front());
    for (auto& member : membersOf(server, ravens))  // too few are left for a second fortress
        if (member.rank < 3) setMembership(server, member.uid, "", 0);
    int tile = freeTileNear(540, 660, 2);
    open(AllianceTerritoryView::create(tile, true));
    tapAndWait("Alliance fortresses (can be placed)");
    tapAndWait("Place");
    EXPECT_THAT(screen(), Contains(textFor(Text::needsLeaderOrOfficer)));

    takeRank(server, AllianceRank::Officer);
    clearScreen();
    open(AllianceTerritoryView::create(tile, true));  // it is still unfolded
    // Only the game's copy is lowered, to one less than the price of 2,000. The true sum is kept,
    // to be put back before the second try and compared after the payment.
    int64_t funds = std::exchange(ownAlliance().alliancepoint, 1999);
    tapAndWait("Place");
    EXPECT_THAT(screen(), Contains(textFor(Text::fortressNeedsAlliancePoints)));
    tapAndWait(textFor(Text::confirm));

    ownAlliance().alliancepoint = funds;
    tapAndWait("Place");
    confirmPlacing();
    // Payment is asked for only after the place has been confirmed.
    tapAndWait(textFor(Text::confirm));
    ASSERT_TRUE(territory().on(tile));
    EXPECT_EQ(ownAlliance().alliancepoint, funds - 2000);

    open(AllianceTerritoryView::create(tile, false));
    EXPECT_THAT(screen(), IsSupersetOf({"Alliance fortresses"s, "Unfinished"s, placeText(tile)}));
}

TEST_F(TerritoryStory, AFortressCanBePlacedOnlyOnceOneIsUnlocked) {
    answerWith("territory.check", R"({"num": 5})");
    open(AllianceTerritoryView::create(1, false));
    // Whole texts are compared, so this also proves that the heading lacks the words "(can be
    // placed)", although the answer speaks of 5.
    EXPECT_THAT(screen(), Contains("Alliance fortresses"));
}

TEST_F(TerritoryStory, WhoMayNotBuildOrSummonIsToldBeforeHeChoosesAPlace) {
    using namespace TerritoryKind;
    struct Case {
        int kind, rank;
        const char *changes, *reason;
    };
    for (auto [kind, rank, changes, reason] : {
             Case{Banners, 3, "{}", Text::needsLeaderOrOfficer},
             {Banners, 4, R"({"flagBuildCount": 1})", "territory_banners_unfinished"},
             {Banners, 4, R"({"flagnum": 30})", Text::allianceHasAllBanners},
             {Banners, 4, R"({"territory": []})", Text::finishFortressFirst},
             {Boss, 3, "{}", Text::needsLeaderOrOfficer},
             {Boss, 4, R"({"boosPutCount": 2})", "territory_boss_calls_used"},
             {Boss, 4, R"({"bossPrice": 99999999})", "world_no_alliance_points"},
         }) {
        SCOPED_TRACE(testing::Message() << kind << changes);
        takeRank(server, rank);
        state().territorySelectedIndex = kind;
        // An answer with which building and summoning would be possible: a finished fortress, 1 of
        // 30 banners, none of them under construction, and 1 of 2 summonings used. Each case
        // changes at most one value to reach a limit, such as flagBuildCount 1 of 1. The two with
        // rank 3 change nothing and fail by rank.
        auto* reply = json(R"({"territory": [{"type": 14, "stat": 3, "pointId": 9}], "flagnum": 1, "flagBuildAllMax": 30,
            "flagBuildCount": 0, "flagBuildMax": 1, "bossId": 91001, "bossPrice": 5000, "boosPutCount": 1, "bossPutMax": 2})");
        update(*reply, *json(changes));
        answerWith("territory.check", writeJson(reply));
        auto* view = open(AllianceTerritoryView::create(1, false));
        tapAndWait(kind == Boss ? "Summon" : "Build");
        EXPECT_THAT(screen(), Contains(textFor(reason)));
        // The same view is still in front, so the refusal came before the map was opened to choose
        // a place.
        EXPECT_EQ(front(), view);
        clearScreen();
    }
}

TEST_F(TerritoryStory, EachFreeFortressTakesFundsAndRoomAtHome) {
    takeRank(server, AllianceRank::Officer);
    // The free fortress is once the first entry and once the second, with the other one placed, so
    // the checks are proved for both.
    for (int fortress : {1, 2}) {
        answerWith("territory.check", fortress == 1 ? R"({"num": 2, "territory": [{"type": 14}, {"type": 14, "pointId": 9}]})"
                                                    : R"({"num": 2, "territory": [{"type": 14, "pointId": 9}, {"type": 14}]})");
        // Each row has one wrong value: funds one short of 2,000, a territory already at its limit
        // of 30, or a stay in another kingdom.
        for (auto [funds, size, kingdom, reason] : {std::tuple(1999, 1, 1, Text::fortressNeedsAlliancePoints),
                                                    {2000, 30, 1, Text::territoryLimitReached},
                                                    {2000, 1, 2, Text::onlyInOwnKingdom}}) {
            state().territorySelectedIndex = TerritoryKind::Fortresses;
            open(AllianceTerritoryView::create(1, true));
            // Set after the view has opened and before the tap, so that the button has to go by
            // the present values.
            ownAlliance().alliancepoint = funds;
            ownAlliance().territoryNum = size;
            player().currentServerId = kingdom;
            tapAndWait("Place");
            EXPECT_THAT(screen(), Contains(textFor(reason))) << fortress;
            // Without this the old refusal would still be on the screen, and could be taken for
            // the next one.
            clearScreen();
        }
    }
}

TEST_F(TerritoryStory, TowersAndMinesCostNeitherFundsNorRoom) {
    takeRank(server, AllianceRank::Officer);
    // Frees a mine, as the alliance could otherwise have none left to place.
    territory().demolish(*territory().of(ravens, WorldCityType::AllianceSuperMine).front());
    for (auto [heading, type, x, y] : {std::tuple("Alliance resource sites", 18, 557, 638), {"Tower ", 20, 553, 640}}) {
        int tile = freeTileNear(x, y, 2);
        open(AllianceTerritoryView::create(tile, true));
        // No funds and a full territory: either one stops a fortress, but here placing must
        // succeed.
        ownAlliance().alliancepoint = 0;
        ownAlliance().territoryNum = 30;
        tapAndWait(heading);
        tapAndWait("Place");
        confirmPlacing();
        ASSERT_TRUE(territory().on(tile)) << heading << testing::PrintToString(screen());
        EXPECT_EQ(territory().on(tile)->integer("type"), type);
    }
}

TEST_F(TerritoryStory, ABannerIsRaisedWhileTheLevelAllowsMoreTerritory) {
    takeRank(server, AllianceRank::Officer);
    int tile = findNear({1, 579, 636}, 2, [&](Place place) { return Realm(server).isFree(place); })->index();
    open(AllianceTerritoryView::create(tile, true));
    tapAndWait("Alliance banner (being built: 0/1)");
    // A territory of 30 is full at this level. The former size is kept and put back for the second
    // try.
    int size = std::exchange(ownAlliance().territoryNum, 30);
    tapAndWait("Build");
    EXPECT_THAT(screen(), Contains(textFor(Text::territoryLimitReached)));

    ownAlliance().territoryNum = size;
    popups().removeAllFlyHints();
    tapAndWait("Build");
    confirmPlacing();
    tapAndWait(textFor(Text::payWithAlliancePoints));
    ASSERT_TRUE(territory().on(tile));

    open(AllianceBannerManagerView::create());
    EXPECT_THAT(screen(), Contains(placeText(tile)));
    tapAndWait("Finished");
    // The new banner is still being built, so the list of finished ones must leave it out.
    EXPECT_THAT(screen(), Not(Contains(placeText(tile))));
    choosePicture("search_target.png");
    EXPECT_TRUE(passUntil([] { return WorldMapView::instance()->panels().getMenu(); }));
}

TEST_F(TerritoryStory, TheAllianceIsPromotedOnlyWithEnoughTerritoryAndNotBeyondTheTop) {
    takeRank(server, AllianceRank::Officer);
    // 29 is one tile short of what the promotion below needs. At level 6 even 500 are of no use,
    // as there is no higher level.
    for (auto [level, size, reason] : {std::tuple(2, 29, Text::allianceCannotBePromoted), {6, 500, Text::allianceIsAtTop}}) {
        ownAlliance().allianceLevel = level;
        ownAlliance().territoryNum = size;
        open(AllianceTerritoryView::create(1, false));
        tapAndWait("Promote");
        EXPECT_THAT(screen(), Contains(textFor(reason))) << level;
        popups().removeAllPopupView();
    }
    // Writes to the server and pushes the result, so that both sides have the same numbers. This
    // also replaces what the loop above changed only in the game.
    auto own = [&](int64_t points) {
        update(*ownAlliance(server), *recordOf({{"territoryNum", 30}, {"alliancepoint", points}}));
        pushAllianceUpdate(server);
        pass(0.1f);
    };
    // One point less than the price of 50,000.
    own(49999);
    open(AllianceTerritoryView::create(1, false));
    tapAndWait("Promote");
    EXPECT_THAT(screen(), Contains(textFor(Text::notEnoughAlliancePoints)));
    tapAndWait(textFor(Text::confirm));
    own(60000);
    // Lowered in the game alone, after the funds have become sufficient, so that the rank is the
    // one thing left to refuse.
    ownAlliance().rank = AllianceRank::Officer - 1;
    tapAndWait("Promote");
    EXPECT_THAT(screen(), Contains(textFor(Text::needsLeaderOrOfficer)));
    tapAndWait(textFor(Text::confirm));
    ownAlliance().rank = AllianceRank::Officer;
    tapAndWait("Promote");
    EXPECT_THAT(screen(), Contains(textFor(Text::askToPromoteAlliance, "50,000", "Order")));
    tapAndWait(textFor(Text::confirm));
    EXPECT_THAT(screen(), IsSupersetOf({"Order", "60"}));
}

TEST_F(TerritoryStory, AnOfficerWhoAgreesToAPromotionDoesNotPayForTheNext) {
    takeRank(server, AllianceRank::Officer);
    auto& alliance = *ownAlliance(server);
    // Far more than one promotion needs. If the old question led to another promotion, nothing
    // else would stop it.
    update(alliance, *recordOf({{"territoryNum", 500}, {"alliancepoint", 900'000}}));
    pushAllianceUpdate(server);
    open(AllianceTerritoryView::create(1, false));
    tapAndWait("Promote");
    int raised = addTo(alliance, "allianceLevel", 1);  // by another officer
    pushAllianceUpdate(server);
    pass(0.1f);
    // The question may have closed by itself when the level changed, or may still be open. Both
    // will do, as long as agreeing to it doesn't raise the level a second time.
    if (front<YesNoDialog>()) tapAndWait(textFor(Text::confirm));
    EXPECT_EQ(alliance.integer("allianceLevel"), raised);
}

TEST_F(TerritoryStory, APromotionIsAskedForOnceAndCountsWhereverThePlayerIsByThen) {
    takeRank(server, AllianceRank::Officer);
    ownAlliance().territoryNum = 500;
    ownAlliance().alliancepoint = 900'000;
    open(AllianceTerritoryView::create(1, false));
    answerWith("al.level.up", R"({"allianceLevel": 5, "allianceMaxMan": 70})");
    // The answer takes 2 seconds. The second tap falls into that time and must not bring up the
    // question again.
    server.delay = 2;
    tapText("Promote");
    tapText(textFor(Text::confirm));
    tapText("Promote");
    EXPECT_FALSE(front<YesNoDialog>());
    // The views are closed before the answer arrives. The level and the room for members must
    // reach the alliance all the same, so they can't depend on the view that asked.
    popups().removeAllPopupView();
    pass(2);
    EXPECT_EQ(std::pair(ownAlliance().allianceLevel, ownAlliance().maxMember), std::pair(5, 70));
}

TEST_F(TerritoryStory, ItsListsAreRightAfterTheLineWasDown) {
    open(AllianceTerritoryView::create(1, false));
    tapAndWait("Alliance fortresses");
    // Prepared after the list has been opened, so the name can only appear if fetching the state
    // makes the open view ask again.
    answerWith("territory.check", R"({"num": 1, "territory": [{"type": 14, "stat": 4, "pointId": 9, "name": "Ravenhold"}]})");
    fetchState();
    EXPECT_THAT(screen(), Contains("Ravenhold"));

    open(AllianceBannerManagerView::create());
    answerWith("territory.check", R"({"territoryFlag": [{"type": 23, "stat": 0, "pointId": 9, "curDef": 4321}]})");
    fetchState();
    EXPECT_THAT(screen(), Contains("4,321"));
}

TEST_F(TerritoryStory, ALockTellsWhatUnlocksItsFortress) {
    answerWith("territory.check", R"({"num": 2, "territory": [{"type": 14, "pointId": 9}]})");
    // The second fortress needs 20 members, so the lock must show 12/20.
    ownAlliance().curMember = 12;
    open(AllianceTerritoryView::create(1, false));
    tapAndWait("Alliance fortresses");
    choosePicture("iron_lock.png");
    EXPECT_THAT(screen(), Contains("12/20"));
    EXPECT_THAT(screen(), Not(Contains(HasSubstr("research"))));
}

TEST_F(TerritoryStory, TheTeleportLeadsToTheTerritoryIfThereIsOne) {
    auto& teleport = toolOf(ItemId::AllianceMove);
    // Sets how many teleports the player holds and presses the button of a new view.
    auto ask = [&](int held) {
        teleport.setCNT(held);
        openAsPopup(AllianceMoveCityConfirmView::create());
        tapAndWait("Into the territory");
    };
    ask(0);
    EXPECT_EQ(sent.count("al.point.find"), 0);
    // With none in the bag the view closes and no place is asked for.
    EXPECT_FALSE(isAnyViewOpen());
    state().isCrossFight = true;
    ask(1);
    EXPECT_EQ(sent.count("al.point.find"), 0);
    EXPECT_THAT(screen(), Contains(textFor(Text::notDuringKingdomWar)));
    // Put back before the last two tries, which need the player to be free to move.
    state().isCrossFight = false;
    popups().removeAllPopupView();
    pass(0.3f);

    ask(1);
    awaitPlacing();
    EXPECT_TRUE(sent.has("al.point.find", R"({"op": 1})"));
    popups().removeAllPopupView();
    // Now the player has a teleport but the alliance has no fortress, so the reason must be the
    // missing territory.
    territory().demolish(*territory().of(ravens, WorldCityType::AllianceFortress).front());
    ask(1);
    EXPECT_THAT(screen(), Contains(textFor(Text::allianceHasNoTerritory)));
}

TEST_F(TerritoryStory, APlaceThatIsFoundLateCallsNobodyAwayFromWhatHeHasGoneOnTo) {
    toolOf(ItemId::AllianceMove).setCNT(1);
    openAsPopup(AllianceMoveCityConfirmView::create());
    PopupBaseView* other = nullptr;
    // The first step asks for a place, and the second opens another view before the answer is in.
    // The late answer must leave that view in front.
    answerAfterWheel(
        server, [] { tapText("Into the territory"); }, [&] { other = open(TerritoryFunctionView::create(2)); });
    EXPECT_EQ(front(), other);
}

TEST_F(TerritoryStory, AnEffectTellsItsValueNowAndNext) {
    auto& effect = *rowFor(6106);
    auto usual = effect.text("k2");
    // The values are a list by level, beginning with level 1: level 3 has the third, 5, and next
    // the fourth, 10. At level 1 the value is still 0, so the first one above 0 is shown along
    // with the level that unlocks it. Level 0 and the level after the end of the list count as 0.
    const std::tuple<const char*, int, const char*, const char*> cases[] = {
        {"0;0;5;10;15;20", 3, "+5% health", "Next level +10% health"},
        {"0;0;5;10;15;20", 1, "+5% health", "Unlocked when the alliance becomes: Order"},
        {"0;0;5;10;15;20", 6, "+20% health", "Highest level reached"},
        {"1;2", 0, "+0% health", "Next level +1% health"},
        {"1;2", 2, "+2% health", "Next level +0% health"},
    };
    for (auto [values, level, now, next] : cases) {
        effect.set("k2", values);
        ownAlliance().allianceLevel = level;
        open(TerritoryFunctionView::create(2));
        EXPECT_THAT(screen(), IsSupersetOf({now, next})) << values << " at " << level;
    }
    // The row outlives the view, so its usual text is put back before the last check.
    effect.set("k2", usual);
    player().setAllianceId("");
    open(TerritoryFunctionView::create(1));
    EXPECT_THAT(screen(), Contains("+0% health")) << "of an alliance that the player has left";
    EXPECT_THAT(screen(), Not(Contains("Empire:")));
    tapAndWait("Troop health");
    // These words show only once the row has been unfolded, which is why they were ruled out
    // before the tap.
    EXPECT_THAT(screen(), Contains("Empire:"));
}

using TerritoryOnMap = MapGame;

TEST_F(TerritoryOnMap, TheTipOfAForeignTowerLeadsToItsOwners) {
    tapTile(wolvesTower);
    pass(0.5f);
    tapButton(TileButtonState::TerritoryEffects);
    pass(0.5f);
    EXPECT_THAT(screen(), Contains(textFor(Text::towerPurpose)));
    tapText("View alliance");
    pass(1);
    EXPECT_TRUE(sent.has("al.search", R"({"key": "Iron Wolves"})"));
    EXPECT_THAT(screen(), Contains(HasSubstr("We hunt at dawn")));
}

TEST_F(TerritoryOnMap, WhoseAllianceHasANewNameIsFoundAtTheSecondTap) {
    auto openTip = [] {
        tapTile(wolvesTower);
        pass(0.5f);
        tapButton(TileButtonState::TerritoryEffects);
        pass(0.5f);
    };
    openTip();
    // Renamed after the tip has been opened, so the tip still searches for the old name and finds
    // nobody. Opening it again must bring the new name.
    allianceOf(server, wolves)->set("alliancename", "Grey Hunters");
    tapAndWait("View alliance");
    EXPECT_THAT(screen(), Contains(textFor(Text::allianceSearchFoundNone)));
    openTip();
    tapAndWait("View alliance");
    EXPECT_THAT(screen(), Contains(HasSubstr("We hunt at dawn")));
}

TEST_F(TerritoryOnMap, AFallenBannerLeavesTheFortressItsGround) {
    Territory territory(server, 1);
    // The furthest tile is 4 to the right of the banner. Its neighbour at 572 must be claimed by
    // nobody, which proves where the range ends.
    Place site{1, 567, 630}, shared{1, 562, 630}, furthest{1, 571, 630};
    auto* banner = recordOf({{"type", int(WorldCityType::AllianceBanner)}, {"pointId", site.index()}, {"allianceId", ravens}});
    territory.found(*banner);
    auto hasBorder = [&] {
        // The game may not know the tile yet, so it is tested for null. A border shows as a
        // direction set on the tile.
        auto* tile = world().findTile(furthest.index());
        return tile && !tile->territoryDirection.empty();
    };
    ASSERT_TRUE(passUntil(hasBorder));
    EXPECT_FALSE(territory.claimantOf(furthest.moved(1, 0))) << "as many tiles as its range";

    territory.demolish(*territory.on(site.index()));
    // Losing the border is not enough: the tile shared with the fortress must still count as the
    // alliance's own. at() is reached only once the border has gone.
    EXPECT_TRUE(passUntil([&] { return !hasBorder() && world().tiles.at(shared.index()).inOwnArea; }));
}

}  // namespace
