/*
 * Plays hunts, relic explorations, scouting and fishing through the screen, against a server whose
 * answers the tests can delay, lose or refuse. One long story goes from the city to a monster and
 * back to the replay of the battle. The shorter tests put a chosen monster in place of the wolf or
 * open a relic, tap as a player would, and compare the texts shown with the requests sent. Much of
 * it concerns timing: answers that come late, days that end and taps that come too early. Tests
 * that need an exploration under way begin with sendExplorers.
 */
#include "engine/system/KeyValueStore.h"
#include "game/app/News.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/WindowSize.h"
#include "game/hud/UIComponent.h"
#include "game/items/ItemId.h"
#include "game/items/ToolController.h"
#include "game/models/State.h"
#include "game/texts/army/Deploy.h"
#include "game/texts/world/Marches.h"
#include "game/troops/ArmyController.h"
#include "game/troops/march/BattleView.h"
#include "game/troops/TroopsController.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/world/commands/MapCommands.h"
#include "game/world/commands/MarchCommands.h"
#include "game/world/popups/FishInfoView.h"
#include "game/world/popups/monsters/ActBossPopUp.h"
#include "game/world/popups/monsters/MonsterAttackDetailView.h"
#include "game/world/popups/monsters/MonsterDetailView.h"
#include "game/world/popups/monsters/QoShakeLayer.h"
#include "game/world/popups/monsters/WildMonsterPopUp.h"
#include "game/world/popups/TipsWithPicView.h"
#include "game/world/WorldTravel.h"
#include "host/server/player/Goods.h"
#include "host/server/ServerCity.h"
#include "tests/game/app/PoorLine.h"
#include "tests/game/battle/Reports.h"
#include "tests/game/storm/Agreeing.h"
#include "tests/game/ui/Reading.h"
#include "tests/game/world/MapGame.h"
#include "tests/game/world/Places.h"

using namespace engine;
using namespace Tiles;
using testing::AllOf;
using testing::Contains;
using testing::Ge;
using testing::HasSubstr;
using testing::Le;
using testing::Not;

namespace {

// A march home starts at the tile it was sent to, so both ends are compared. The result stays true
// from the departure until the army is back.
bool isOwnMarchAbout(int tile) {
    return std::ranges::any_of(world().marches, [=](auto& entry) {
        return entry.second.isOwn() && (entry.second.targetIndex == tile || entry.second.startIndex == tile);
    });
}

using HuntStory = Agreeing<Story>;

TEST_F(HuntStory, ThePlayerLeavesTheCityBeatsAMonsterComesHomeWithItsPrizeAndWatchesTheReplay) {
    // The monster may leave any of three items, so their counts are summed and the sum must grow
    // by exactly one.
    auto prizes = [] {
        int64_t count = 0;
        for (int id : {200201, 200401, 200431}) count += countOf(id);
        return count;
    };
    auto& riders = *ArmyController::findSoldiers("107102");
    auto prizesBefore = prizes();
    int stamina = world().stamina;

    tap(hud().getNodeByIndex("UI_world_go"));
    ASSERT_TRUE(passUntil([&] { return WorldMapView::instance() && world().hasFirstTiles; }));
    hurry(2);
    auto* map = WorldMapView::instance()->getMap();
    // The place is worked out anew at each call, because every drag moves the map beneath it.
    auto placeOfWolf = [&] { return map->toWorld(map->getViewPointByTilePoint(world().getPointByIndex(wolf))); };
    constexpr Vec2 middle{320, 560};
    for (int drags = 0; drags < 10 && placeOfWolf().distance(middle) > 200; ++drags) {
        // The factor gives each drag a length of 200 towards the middle. A wolf 500 away comes to
        // 300 and then to 100, where the loop ends.
        dragMap(middle, (middle - placeOfWolf()) * (200 / placeOfWolf().distance(middle)));
        hurry(1);
    }
    tap(placeOfWolf());
    hurry(1);
    ASSERT_THAT(screen(), Contains("Dire Wolf"));
    tapText("Attack");
    tapText("March");
    EXPECT_FALSE(isAnyViewOpen());
    EXPECT_EQ(world().stamina, stamina - 5);
    EXPECT_EQ(riders.march, 260);

    // This waits for the way out and the way home, 400 seconds at most.
    for (int steps = 0; steps < 40 && isOwnMarchAbout(wolf); ++steps) skip(10);
    hurry(18);  // it dies slowly
    EXPECT_EQ(world().findTile(wolf)->cityType, WorldCityType::Ground);
    EXPECT_EQ(prizes(), prizesBefore + 1);
    EXPECT_EQ(riders.march, 0);
    EXPECT_GT(riders.free, 250);

    tap(hud().getNodeByIndex("UI_world_back"));
    EXPECT_TRUE(passUntil([] { return scenes().currentSceneId == SceneController::City; }));

    hurry(2);
    tapPicture("icon_op_mail.png");
    hurry(1);
    tapText("Monster reports");
    hurry(1);
    tapText("Replay");
    ASSERT_TRUE(passUntil(Reports::shownReplay));
    for (int seconds = 0; seconds < 90 && !Reports::shownReplay()->isOver(); ++seconds) hurry(1);
    hurry(3);
    EXPECT_THAT(screen(), Contains("The field is yours!"));
}

struct MonsterPopupsTest : MapGame {
    /// In place of the wolf, and with no view open.
    static WorldCityInfo& placeMonster(const char* id) {
        // The tile has to be on the map already, since the result of findTile is used unchecked.
        // What comes back is the map's own record, so a test changes the world through it.
        popups().removeAllPopupView();
        auto& tile = *world().findTile(wolf);
        tile.monster.id = id;
        return tile;
    }
    static void openMonster(const char* id) { openAsPopup(WildMonsterPopUp::create(placeMonster(id))); }
    static std::string actions() {
        std::string offered;
        // The labels are joined in the order in which they are found, so a popup with both buttons
        // gives "AttackRally", and one with neither gives an empty string.
        for (auto& text : textsOn(front()))
            if (text == "Attack" || text == "Rally" || text == "Search") offered += text;
        return offered;
    }
    /// Through the popups, and waits for their first find.
    void sendExplorers() {
        tapTile(relic);
        tapButton(TileButtonState::AttackMonster);
        pass(0.5f);
        tapText("Vaults");
        EXPECT_THAT(screen(), Contains("Halls: clear this level first."));
        tapText("Gatehouse");
        // The power is read before the march screen opens, while it still contains the lord's
        // share alone. The recommendation must lie 200 above it.
        int64_t lordsPower = troops().retArmyForces();  // no soldier is chosen yet
        EXPECT_THAT(screen(), Contains(textFor(Text::recommendedPower, CC_CMDITOA(lordsPower + 200))));
        tapText("Explore");
        tapText("March");
        ASSERT_TRUE(sent.has("world.march", R"({"ept": 1, "ownerFlag": 0})"));
        // Four minutes at most, in steps of 8 seconds. Finds come every 12 seconds, so the loop
        // stops soon after the first and leaves the rest to the test.
        for (int steps = 0; steps < 30 && world().explorationResults.empty(); ++steps) skip(8);
    }
};

TEST_F(MonsterPopupsTest, EachKindOffersItsOwnActions) {
    world().monsterLevel = 9;
    world().bossLevel = 1;
    // The two levels set above draw the line between monsters that can be attacked and those that
    // can only be searched for: 9660 against 9661, and 9702 against 9703.
    for (auto [id, offered] :
         {std::pair{"9660", "Attack"}, {"9661", "Search"}, {"9702", "AttackRally"}, {"9703", "Search"}, {"91003", "Rally"}}) {
        openMonster(id);
        EXPECT_EQ(actions(), offered) << id;
        tapPicture("march_soldiers.png");
        EXPECT_EQ(actions(), offered) << id << " with its troops in sight";
    }
    openMonster("9661");
    tapText("Search");
    // The search asks for the level after the one reached, 9 + 1 = 10.
    EXPECT_TRUE(sent.has("world.search.point", R"({"type": 0, "level": 10})"));
}

TEST_F(MonsterPopupsTest, NoMarchWithoutTheMeansOrWithoutTheMonster) {
    openMonster("9651");
    world().resetStaime(4, mapTime());
    tapText("Attack");
    EXPECT_TRUE(front<WildMonsterPopUp>());

    openMonster("9701");
    player().attm = player().attmmax;
    tapText("Attack");
    EXPECT_THAT(screen(), Contains("You have no more attempts today."));

    openMonster("9701");
    // The monster dies while its popup is open. The tap must then close the popup without opening
    // the march screen.
    world().tiles.at(wolf).monster.currentHp = 0;
    tapText("Attack");
    EXPECT_FALSE(isAnyViewOpen());

    world().tiles.at(wolf).monster.currentHp = 1;
    openMonster("9701");
    EXPECT_EQ(actions(), "AttackRally");
    world().tiles.at(wolf).monster.currentHp = 0;
    // Here nothing is tapped: the open popup has a little over a second to notice the death and to
    // take its buttons away.
    hurry(1.1f);
    EXPECT_EQ(actions(), "");
    EXPECT_THAT(textsOn(front()), Contains(textFor(Text::targetIsGone)));
}

TEST_F(MonsterPopupsTest, NoAttemptsAreUsedUpBeforeTheServerHasCountedThem) {
    constexpr auto noneLeft = "You have no more attempts today.";
    server.delay = 3;
    auto& lord = player();
    for (bool isYesterday : {false, true}) {
        // Both rounds look like a day whose attempts are used up. In the first the counts are 0 of
        // 0, because the server has told none yet; in the second they are full, but belong to the
        // day before.
        lord.attm = lord.attmmax = isYesterday ? 5 : 0;
        lord.attruins = lord.attruinsmax = isYesterday ? 3 : 0;
        if (isYesterday) skip(double(state().getTomorrowTime() - unixTime() + 5));
        popups().removeAllPopupView();
        openPopup(WildMonsterPopUp::create(placeMonster("9701")));
        pass(1);
        tapText("Attack");
        // The answer needs three seconds, so the march screen has to open on what the client knows
        // by itself. The true count appears after the next wait.
        pass(1);
        EXPECT_TRUE(front<BattleView>()) << isYesterday;
        hurry(3);
        EXPECT_THAT(screen(), Contains("Left today: 5"));

        popups().removeAllPopupView();
        tapTile(relic);
        tapButton(TileButtonState::AttackMonster);
        hurry(4);
        EXPECT_THAT(screen(), Contains("Explorations left today: 3"));
        tapText("Explore");
        EXPECT_THAT(screen(), Not(Contains(noneLeft)));
        popups().removeAllPopupView();
    }
}

TEST_F(MonsterPopupsTest, ARelicThatIsLookedAtAtMidnightOffersTheNewDaysExplorations) {
    tapTile(relic);
    tapButton(TileButtonState::AttackMonster);
    hurry(1);
    // This is about 23 days ahead, so that the relic does not vanish in the jump to midnight.
    world().findTile(relic)->endTime = mapTime() + 2e9;
    player().attruins = player().attruinsmax;
    hurry(1);
    ASSERT_THAT(screen(), Contains("Explorations left today: 0"));
    skip(double(state().getTomorrowTime() - unixTime() + 5));
    hurry(1);
    EXPECT_THAT(screen(), Contains("Explorations left today: 3"));
}

TEST_F(MonsterPopupsTest, ABossShowsTheHealthThatTheServerTells) {
    answerWith("world.get.detail", R"({"point": 771606, "mmhp": 1000, "mchp": 250})");
    openAsPopup(ActBossPopUp::create(placeMonster("9801")));
    EXPECT_THAT(screen(), Contains("25.0%"));
    // The answer has to reach the map's tile too, not just the popup's text: 250 of 1000 is the
    // 25.0% shown.
    EXPECT_EQ(world().findTile(wolf)->monster.currentHp, 250);
    // One point less than the rally costs, so the popup stays and no rally begins.
    world().resetStaime(state().worldConfig.bossDecr - 1, mapTime());
    tapText("Call a rally");
    EXPECT_TRUE(front<ActBossPopUp>());
    deliverPush("push.al.leave");
    press(Key::Back);
    EXPECT_THAT(screen(), Contains(textFor(Text::findAllianceForBoss)));
}

TEST_F(MonsterPopupsTest, ARelicIsExploredToItsEnd) {
    sendExplorers();
    tapTile(relic);
    pass(0.5f);
    ASSERT_TRUE(front<MonsterAttackDetailView>());
    EXPECT_THAT(screen(), Contains(world().explorationResults.front()->description));
    // The times are compared as text, which works because all have the same width. Five finds a
    // minute leave at most 12 seconds until the next.
    EXPECT_THAT(textsOn(front<MonsterAttackDetailView>()), Contains(AllOf(Ge("00:00:00"), Le("00:00:12"))))
        << "a minute brings five finds";
    tap(Vec2{596, windowSize().height - 44});  // the "?" in the title bar
    settle();
    EXPECT_THAT(screen(), Contains("Troop details"));
    popups().goBackPopupView();
    for (int steps = 0; steps < 30 && front<MonsterAttackDetailView>(); ++steps) skip(8);
    ASSERT_TRUE(front<YesNoDialog>());
    tapText("Confirm");
    EXPECT_FALSE(isAnyViewOpen());
}

TEST_F(MonsterPopupsTest, FindsThatWereToldWhileTheLineWasDownAreShownToo) {
    sendExplorers();
    open(MonsterAttackDetailView::create(relic));
    // The first find has already been told. Twenty-eight seconds without a line hold two more at
    // 12 seconds each, so round 3 must be read once the line is back.
    loseAnswerTo(server, [] { skip(28); });
    EXPECT_THAT(screen(), Contains(HasSubstr("Round 3:")));
}

TEST_F(MonsterPopupsTest, AnExplorationEndsNeitherWithAnEarlierOneNorByAYesThatComesTooLate) {
    sendExplorers();
    // An end that lies long past must not close the view of the exploration now under way. With
    // the loaded mark cleared as well, its times have to be fetched again.
    world().explorationEnd = 1;  // of another, whose end was not heard
    world().isExplorationLoaded = false;
    open(MonsterAttackDetailView::create(relic));
    ASSERT_TRUE(front<MonsterAttackDetailView>());
    tapText("Call home");
    ASSERT_TRUE(front<YesNoDialog>());
    // Ten minutes pass while the question is still open, and the exploration ends meanwhile. The
    // question has to go along with the view behind it.
    loseAnswerTo(server, [] { skip(600); });
    EXPECT_FALSE(isAnyViewOpen());
}

TEST_F(MonsterPopupsTest, TheRuinsTellWhichSoldiersExploreThemUntilTheseHaveLeft) {
    sendExplorers();
    openAsPopup(TipsWithPicView::create("MonsterIng", *world().findTile(relic)));
    EXPECT_THAT(screen(), Contains("Troop details"));
    loseAnswerTo(server, [] { skip(300); });
    EXPECT_THAT(screen(), Not(Contains("Troop details")));
}

TEST_F(MonsterPopupsTest, AnExplorationOfUnknownTimesGoesOnUntilItIsCalledOff) {
    sendExplorers();
    refuse("world.get.detail", Text::targetIsGone);
    // The times are forgotten and the server refuses to tell them again. The march at the tile is
    // then the only sign that the exploration goes on, and the view must not take missing times
    // for an end.
    world().forgetExploration();
    openFullView(MonsterAttackDetailView::create(relic));
    hurry(3);
    ASSERT_TRUE(world().marchAtTile.contains(relic));
    tapText("Call home");
    tapText("Confirm");
    EXPECT_EQ(sent.count("world.march.retreat"), 1);
    EXPECT_FALSE(isAnyViewOpen());
}

TEST_F(MonsterPopupsTest, RuinsWhoseExplorersHaveTurnedBackOnTheWayAreFreeForOthers) {
    auto march = fmt::format(R"("uuid": "m", "o": "Rowena", "tType": 6, "st": {0:.0f}, "et": {1:.0f}, "mt": 600000)", mapTime(),
                             mapTime() + 600'000);
    // Both kinds of news turn the march round: its start is now the relic and its target the own
    // city. The relic must be released at once, although the march keeps its uuid and is still on
    // its way.
    for (auto* news : {"retreat", "fail"}) {
        deliverPush("push.world.march", fmt::format(R"({{{}, "sp": {}, "dp": {}}})", march, ownCity, relic));
        ASSERT_TRUE(world().marchAtTile.contains(relic));
        deliverPush(fmt::format("push.world.march.{}", news),
                    fmt::format(R"({{{}, "sp": {}, "dp": {}}})", march, relic, ownCity));
        tapTile(relic);
        pass(0.5f);
        EXPECT_TRUE(menu() && menu()->getButtonByState(TileButtonState::AttackMonster)) << news;
        EXPECT_FALSE(isAnyViewOpen()) << news;
        popups().removeAllPopupView();
        closeTilePanels();
    }
}

TEST_F(MonsterPopupsTest, ARelicThatIsAboutToVanishIsNotExplored) {
    lookAtTile(relic);
    // With half an hour left the popup opens, and the tap on Explore closes it. With the end a
    // second past, it has to close without a tap.
    for (int seconds : {1800, -1}) {
        world().findTile(relic)->endTime = mapTime() + seconds * 1000;
        player().attruinsmax = 3;
        openPopup(MonsterDetailView::create(relic));
        if (seconds > 0) tapText("Explore");
        hurry(1);
        EXPECT_FALSE(isAnyViewOpen()) << seconds;
    }
}

TEST_F(MonsterPopupsTest, AnImpatientTapOnAMonsterGivesNoOrderInThePopupThatComesUp) {
    lookAtTile(wolf);
    // The drag puts the monster where the popup will have its button, so the second tap of an
    // impatient player lands on that button.
    dragMap({320, 800}, {0, -356});  // to where the popup has its button
    auto place = map().toWorld(map().getViewPointByTilePoint(world().getPointByIndex(wolf)));
    tap(place);
    ASSERT_TRUE(passUntil([] { return front<WildMonsterPopUp>(); }));
    pass(0.2f);
    tap(place);
    EXPECT_TRUE(front<WildMonsterPopUp>());
}

TEST_F(MonsterPopupsTest, WhoKnowsWhereTheButtonWillStandTapsItAtOnce) {
    tapTile(wolf);
    pass(0.5f);
    // The popup is opened once just to learn where its button stands, and is closed again before
    // the real attempt.
    auto button = middleOf(front<WildMonsterPopUp>()->getGuideNode(""));
    popups().removeAllPopupView();
    pass(1);
    tap(map().toWorld(map().getViewPointByTilePoint(world().getPointByIndex(wolf))));
    pass(0.15f);
    // This tap comes early as well but has to count, since it is aimed at another place than the
    // monster. A plain delay before the popup takes touches would satisfy the test above and break
    // this one.
    tap(button);
    pass(1);
    EXPECT_TRUE(front<BattleView>());
}

TEST_F(MonsterPopupsTest, AMonsterThatTheMapBringsLateOpensNothingOverAnotherView) {
    // The dialog opens while the map's answer is under way, and it must still be in front when the
    // tile arrives.
    answerLate(
        server, [] { openWorldTile(wolf); }, [] { YesNoDialog::showYesDialog("Read this first"); });
    pass(1);
    EXPECT_TRUE(front<YesNoDialog>());
}

TEST_F(MonsterPopupsTest, AShakesFindLeadsToTheMarchScreen) {
    openPopup(QoShakeLayer::create(relic, 9657));
    // The layer began with another place and monster. The coordinates read below are the wolf's,
    // which shows that the refresh replaced them.
    front<QoShakeLayer>()->refreshInfo(wolf, 9651);
    pass(0.5f);
    EXPECT_THAT(screen(), Contains("X:563 Y:642"));
    tapText("Attack");
    EXPECT_TRUE(front<BattleView>());
    // The shake's layer must be gone and not wait beneath the march screen.
    EXPECT_EQ(popups().getCurrViewCount(), 1);
}

TEST_F(MonsterPopupsTest, EachShakeShowsAMonsterThatIsFartherAway) {
    state().shakeK8 = 1;
    auto shake = [] {
        post(News::phoneShaken);
        hurry(1);
    };
    shake();  // the server looks for some
    std::vector<int> distances;
    for (int i = 0; i < 5; ++i) {
        shake();
        for (auto& text : screen())
            if (int distance = 0; std::sscanf(text.c_str(), "Distance: %d km", &distance) == 1) distances.push_back(distance);
    }
    EXPECT_EQ(distances.size(), 5u);
    // Sorted order lets neighbours be equally far. The next line therefore asks that the last is
    // truly farther than the first.
    EXPECT_TRUE(std::ranges::is_sorted(distances)) << testing::PrintToString(distances);
    EXPECT_LT(distances.front(), distances.back());
}

TEST_F(MonsterPopupsTest, AShakesFindThatTheMapDoesNotShowIsLookedAtFirst) {
    lookAtTile({900, 300});
    // Without the tile the popup has nothing to show, so the tap must lead the map there and open
    // it once the tile has come.
    world().tiles.erase(wolf);  // as after a long journey
    openAsPopup(QoShakeLayer::create(wolf, 9651));
    tapText("Attack");
    EXPECT_TRUE(passUntil([] { return front<WildMonsterPopUp>(); }));
}

TEST_F(MonsterPopupsTest, ARelicsPriceIsToldAlsoWhenItsDetailComesLate) {
    constexpr int scroll = 200318;
    // With no scroll in store, going on has to be paid for. Until the detail has come the view
    // offers a plain Explore, and afterwards the price of 75.
    toolOf(scroll).setCNT(0);
    lookAtTile(relic);
    openPopup(MonsterDetailView::create(relic));
    EXPECT_THAT(screen(), Contains("Explore"));
    answerWith("world.get.detail", R"({"point": 760800, "attruins": 1, "attruinsmax": 3, "attruinsone": 75})");
    deliver(new WorldDetailCommand(relic, ownKingdom()));
    hurry(1.2f);
    EXPECT_THAT(screen(), AllOf(Contains("75"), Not(Contains("Explore"))));
}

TEST_F(MonsterPopupsTest, AShakeGuideWithoutItsPictureLeavesUnseen) {
    hud().showShakeGuideLayer();
    tapTile(world().ownCityPoint);
    EXPECT_TRUE(menu()) << "it takes no touches";
    EXPECT_THAT(screen(), Not(Contains(HasSubstr("Shake"))));
    // Eleven seconds outlast the guide. It must leave its marks in the store even though nothing
    // was seen.
    skip(11);
    EXPECT_EQ(KeyValueStore::shared().integer("shakeTime"), -1);
    EXPECT_EQ(KeyValueStore::shared().integer("shakeGuideTime"), 1);
}

TEST_F(MonsterPopupsTest, ScoutsNeedTheirWoodAndFishermenTheirBait) {
    answerWith("world.scout.detail", R"({"point": 775211, "scoutTime": 61900, "scoutCost": 700})");
    // Scouting costs 700 wood, so 699 is one short. The expectations follow from that: 699 - 699 =
    // 0 marches and 699 wood left, then 700 - 699 = 1 march and none left.
    for (int wood : {699, 700}) {
        tapTile(strangersCamp);
        tapButton(TileButtonState::Scout);
        pass(0.5f);
        if (front<YesNoDialog>()) tapText("Confirm");
        // The server tells 61,900 milliseconds, and the part of a second is cut off, not rounded
        // up.
        EXPECT_THAT(screen(), Contains("00:01:01"));
        state().resourceInfo.wood = wood;
        server.delay = 1;
        tapText("Send scouts");
        EXPECT_EQ(sent.count("world.march"), wood - 699);
        EXPECT_EQ(state().resourceInfo.wood, wood % 700) << "it is taken ahead of the answer";
        server.delay = 0;
        pass(1);
    }
    giveItem(server, ItemId::Bait, 2);
    tapTile(pond);
    tapButton(TileButtonState::Fish);
    pass(0.5f);
    server.delay = 1;
    tapText("Cast the nets");
    EXPECT_EQ(toolOf(ItemId::Bait).getCNT(), 1);
    server.delay = 0;
    pass(1);
    // The bait was already taken when the order went out, so the answer must not take a second
    // one.
    EXPECT_EQ(toolOf(ItemId::Bait).getCNT(), 1);
    EXPECT_TRUE(sent.has("world.march", R"({"type": 13, "ownerFlag": 1})"));
    EXPECT_TRUE(isOwnMarchAbout(pond));
}

TEST_F(MonsterPopupsTest, ScoutsAndBaitArePaidForOnceAlsoWhenNewsOfTheStorePrecedeTheAnswer) {
    tapTile(strangersCamp);
    tapButton(TileButtonState::Scout);
    pass(0.5f);
    if (front<YesNoDialog>()) tapText("Confirm");
    auto line = PoorLine::holdingAnswers(server);
    auto wood = state().resourceInfo.wood;
    tapText("Send scouts");
    pass(0.3f);
    EXPECT_LT(state().resourceInfo.wood, wood);
    // The store's news has come while the answer is held back. The client must then agree with the
    // server and not subtract the price again.
    EXPECT_EQ(state().resourceInfo.wood, ServerCity(server).resources()->integer64("wood"));
    line.heal();
    pass(0.5f);

    giveItem(server, ItemId::Bait, 2);
    tapTile(pond);
    tapButton(TileButtonState::Fish);
    pass(0.5f);
    // The first line was healed above, so answers have to be held back anew for the fishing.
    line = PoorLine::holdingAnswers(server);
    tapText("Cast the nets");
    pass(1);
    EXPECT_EQ(countOf(ItemId::Bait), 1);
}

TEST_F(MonsterPopupsTest, WhoseBaitIsUsedUpElsewhereReadsWhatFishingCosts) {
    giveItem(server, ItemId::Bait);
    tapTile(pond);
    tapButton(TileButtonState::Fish);
    pass(0.5f);
    auto price = std::to_string(rowFor(+ItemId::Bait)->integer("price"));
    EXPECT_THAT(screen(), Not(Contains(price)));

    // The bait is spent on the server alone, as if from another device, and the push tells the
    // open popup.
    pushItem(server, *ServerCity(server).spendItem(ItemId::Bait));
    pass(0.1f);
    EXPECT_THAT(screen(), Contains(price));
    // The price has been on the screen for a tenth of a second, so this tap was meant for the free
    // trip and must send nothing. After a second the same tap counts.
    tapText("Cast the nets");
    EXPECT_EQ(sent.count("world.march"), 0) << "he has had no time to read it";
    pass(1);
    tapText("Cast the nets");
    EXPECT_EQ(sent.count("world.march"), 1);
}

TEST_F(MonsterPopupsTest, EachFishingTripShowsItsWholeCatch) {
    auto& caught = world().fishingResults;
    auto skipUntil = [](auto isSo) {
        // Half an hour at most, in steps of a minute, so that a catch that never comes fails the
        // test and does not hang it.
        for (int minutes = 0; minutes < 30 && !isSo(); ++minutes) skip(60);
    };
    (new WorldMarchCommand({.point = pond, .type = MethodFishing}))->sendAndRelease();
    skipUntil([&] { return caught.size() == 3; });
    ASSERT_EQ(caught.size(), 3u);
    // With the first catch gone the list has two. Opening the view must bring it back to three,
    // with the missing one in front.
    caught.erase(caught.begin());  // it came while the player was away
    openAsPopup(FishInfoView::create());
    ASSERT_EQ(caught.size(), 3u);
    EXPECT_THAT(screen(), Contains(caught.front()->description));

    skipUntil([&] { return caught.empty(); });
    EXPECT_TRUE(caught.empty()) << "for the next trip";
}

}  // namespace
