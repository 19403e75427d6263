/*
 * Checks how marches appear, move, fight and end on the world map, together with the HUD rows,
 * menus, notices and alliance areas around them. An army enters either through a deploy command
 * that the test server answers or through showMarch, which puts one on the map from a few JSON
 * keys. A test then lets time pass, taps or delivers a push, and reads the outcome from scene
 * nodes, screen texts and the log of sent commands. A march is the link between these: its uuid
 * finds it in world().marches, its marchTag finds its figure, line and flag. Nodes follow the data
 * only when time passes, so most checks of them come after a frame or a longer wait.
 */
#include "engine/scene/Scheduler.h"
#include "game/base/LocalController.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/queues/BuildQueueView.h"
#include "game/buildings/queues/QueueController.h"
#include "game/hud/notices/FlySystemUpdateHint.h"
#include "game/hud/notices/LocalHintController.h"
#include "game/hud/notices/RollingNotices.h"
#include "game/hud/UIComponent.h"
#include "game/items/ItemId.h"
#include "game/items/ToolController.h"
#include "game/items/use/UseCDToolView.h"
#include "game/models/State.h"
#include "game/net/NetController.h"
#include "game/scripts/LuaController.h"
#include "game/texts/army/Deploy.h"
#include "game/texts/castle/City.h"
#include "game/texts/Dialogs.h"
#include "game/texts/Hud.h"
#include "game/texts/items/Items.h"
#include "game/texts/items/ItemUse.h"
#include "game/ui/lines/CCLineBatchedSprite.h"
#include "game/world/commands/MarchCommands.h"
#include "game/world/map/MapLayers.h"
#include "game/world/marches/AllianceAreas.h"
#include "game/world/marches/MarchCourse.h"
#include "game/world/marches/MarchDeparture.h"
#include "game/world/marches/MarchDetailInfo.h"
#include "game/world/marches/MarchSprites.h"
#include "game/world/marches/Missiles.h"
#include "game/world/marches/Soldier.h"
#include "game/world/placing/PlacementRules.h"
#include "host/server/world/Realm.h"
#include "tests/game/ui/Finding.h"
#include "tests/game/ui/Reading.h"
#include "tests/game/world/Crowd.h"
#include "tests/game/world/MapGame.h"
#include "tests/game/world/Places.h"

using namespace engine;
using namespace Tiles;
using enum WorldCityType;
using testing::Contains;
using testing::ElementsAre;

namespace {

// The texts "X:566 Y:637" in ARowCountsDownOrNamesItsPlace spell out these coordinates, so the two
// must change together.
constexpr Vec2 away{566, 637};

// The helpers are static so that lambdas without a capture, such as those given to passUntil, can
// call them.
struct MarchMapTest : MapGame {
    static MapLayers& layers() { return view().layers(); }
    // Gives null while no figure carries the march's tag. Tests use that as a result in itself, so
    // a figure must have been drawn before its position is read.
    static Node* figureOf(const MarchInfo& march) { return layers().m_marchTopNode->getChildByTag(march.marchTag); }
    static Node* lineOf(const MarchInfo& march) { return lines()->getChildByTag(march.marchTag); }
    static Node* lines() { return layers().m_marchLineLayer; }
    // Map time is in milliseconds, hence the factor 1000. The result is one key with its value and
    // no braces, to be joined to other keys or wrapped by the caller; ".0f" keeps the number free
    // of a fraction and an exponent.
    static std::string endingIn(int seconds) { return fmt::format(R"("et": {:.0f})", mapTime() + seconds * 1000); }
    static void frame() { pass(1 / 30.f); }
    // Needs a TilePanel under the popup node, as front() has no defined result for an empty list.
    static TilePanel* shownMenu() { return childrenOf<TilePanel>(layers().m_tilePopupNode.get()).front(); }

    // Looks at direct children only and keeps their order. The cast also accepts classes derived
    // from Kind. The pointers are borrowed, so they hold only as long as the children live.
    template <class Kind>
    static std::vector<Kind*> childrenOf(const Node* node) {
        std::vector<Kind*> found;
        for (auto& child : node->getChildren())
            if (auto* each = dynamic_cast<Kind*>(child.get())) found.push_back(each);
        return found;
    }
};

TEST_F(MarchMapTest, AHuntIsSentFoughtAndComesHomeWithItsRowInTheHud) {
    int stamina = world().stamina;
    MarchDeparture::afterMarchDeploy({.point = wolf, .soldiers = recordOf({{"107001", 500}})})->sendAndRelease();
    // No time has passed since sending, so the stamina is taken when the command goes out, not
    // when the answer comes.
    EXPECT_EQ(world().stamina, stamina - world().getMonsterUsePower(wolf));
    // One march is there from the start, so a size of two means that the server has answered with
    // the new one.
    ASSERT_TRUE(passUntil([] { return world().marches.size() == 2; }));
    EXPECT_TRUE(sent.has("world.march", R"({"type": 6})"));
    auto& march = std::ranges::find(world().marches, MethodMonster, [](auto& each) { return each.second.marchType; })->second;
    // Copied because the march is removed at the end of the test, after which the reference to it
    // may no longer be used.
    auto uuid = march.uuid;
    frame();
    EXPECT_THAT(screen(), Contains("Speed up"));
    EXPECT_EQ(childrenOf<Soldier>(figureOf(march)).size(), 3u);

    // The difference is in milliseconds and skip takes seconds. This lands on the moment of
    // arrival, when the line goes and the figure stays near the wolf.
    skip((march.endTime - mapTime()) / 1000);
    EXPECT_EQ(march.displayState, MarchDisplay::Placed);
    EXPECT_FALSE(lineOf(march));
    EXPECT_LT(figureOf(march)->getPosition().distance(world().getViewPoint(world().getPointByIndex(wolf))), 390);

    // endTime is read afresh instead of being reused from above, and the extra second carries the
    // clock past it.
    skip((march.endTime - mapTime()) / 1000 + 1);
    EXPECT_FALSE(world().findMarch(uuid));
    // The march that was there from the start is a gathering one, which has neither figure nor
    // line, so the sum can reach zero.
    EXPECT_EQ(layers().m_marchTopNode->getChildrenCount() + lines()->getChildrenCount(), 0u);
    EXPECT_THAT(screen(), testing::Not(Contains("Speed up")));
}

TEST_F(MarchMapTest, ASpeedUpThatIsBoughtFromItsRowBringsAnArmyToItsTarget) {
    auto far = Realm(server).freePlaceNear({1, 60, 60})->index();
    MarchDeparture::afterMarchDeploy({.point = far, .soldiers = recordOf({{"107001", 500}})})->sendAndRelease();
    ASSERT_TRUE(passUntil([] { return world().marches.size() == 2; }));

    constexpr int hour = 200212;  // the item that the tap below buys: all rows say "Buy and use", and it finds the last
    auto gold = player().gold;
    pass(0.5f);
    // A purchase takes two taps on buyAndUse, which is why that text stands here twice.
    for (auto text : {textFor(Text::speedUp), textFor(Text::buyAndUse), textFor(Text::buyAndUse)}) tapAndWait(text);
    // The price is paid once and no item is left over: what is bought is used at once.
    EXPECT_EQ(player().gold, gold - int(toolOf(hour).price));
    EXPECT_EQ(countOf(hour), 0);
    EXPECT_TRUE(passUntil([] { return std::ranges::count(screen(), "Encamped") > 0; }));
    EXPECT_FALSE(isAnyViewOpen());
}

TEST_F(MarchMapTest, WhatIsSentFollowsFromTheTarget) {
    // Clearing the log first lets each check see just its own order. afterMarchDeploy can give
    // null, in which case nothing is sent.
    auto send = [this](const MarchOrder& order) {
        sent.clear();
        if (auto* command = MarchDeparture::afterMarchDeploy(order)) command->sendAndRelease();
        frame();
    };
    // The server turns the next march down. As stamina is charged on sending, the unchanged value
    // below shows that a refusal gives it back.
    refuse("world.march", Text::notEnoughStamina);
    int stamina = world().stamina;
    send({.point = wolf});
    EXPECT_EQ(world().stamina, stamina);
    // This order names no ownerFlag, yet the command carries 1; the relic's order below passes its
    // own 0 and its ept through.
    send({.point = ownVillage});
    EXPECT_TRUE(sent.has("world.march", R"({"type": 11, "ownerFlag": 1})"));
    send({.point = relic, .ownerFlag = 0, .ept = 2});
    EXPECT_TRUE(sent.has("world.march", R"({"type": 0, "ownerFlag": 0, "ept": 2})"));

    // The time is set along with the stamina so that the zero counts from now.
    world().stamina = 0;
    world().lastStaminaTime = mapTime();
    send({.point = wolf});
    EXPECT_EQ(sent.count("world.march"), 0);
    // The tile is the same and the stamina is still zero: the monster's id alone decides that this
    // march may go.
    world().tiles[wolf].monster.id = "9703";
    send({.point = wolf});
    EXPECT_TRUE(sent.has("world.march", R"({"type": 6})"));
}

TEST_F(MarchMapTest, AMarchWalksByTheClockAndGoesOnFromWhereItIsWhenSpedUp) {
    // Without times among the keys, the march stands halfway along its course, which the first
    // distance check relies on.
    auto& march = showMarch("a", home, away);
    auto [start, end] = MarchCourse::wayOf(march);
    frame();
    EXPECT_LT(figureOf(march)->getPosition().distance((start + end) / 2), 2);
    EXPECT_FALSE(childrenOf<Soldier>(figureOf(march)).front()->isFlipX());

    // The push changes only the end. The half of the way still ahead must now fit into ten
    // seconds, while the figure stays near the middle instead of jumping.
    deliverPush("push.world.march.spd", fmt::format(R"({{"uuid": "a", {}}})", endingIn(10)));
    EXPECT_LT(figureOf(march)->getPosition().distance((start + end) / 2), 30);
    // Five of the ten seconds cover half of the remaining half: 1/2 + 1/4 = 3/4 of the way, which
    // is (start + 3 * end) / 4.
    hurry(5);
    EXPECT_LT(figureOf(march)->getPosition().distance((start + end * 3) / 4), 30);

    // The reference keeps the node alive after its removal, so its parent can still be asked for
    // at the end. It also keeps the address from being reused, without which comparing pointers
    // would prove little.
    Ref<Node> figure = figureOf(march);
    map().updateDynamicMap({-1, -1});
    pass(0.3f);
    EXPECT_EQ(figureOf(march), figure.get()) << "new tiles don't make marches flicker";
    world().clearMarchInfo();
    hurry(1.1f);
    EXPECT_FALSE(figure->getParent());
}

TEST_F(MarchMapTest, LinesTellFriendFromFoe) {
    constexpr Color3 friendly{48, 255, 233}, hostile{250, 109, 115}, neutral{232, 241, 225};
    // Without keys a march is hostile if it heads for home and neutral if it heads elsewhere; each
    // remaining case adds one key that changes this.
    const std::tuple<Vec2, const char*, Color3> cases[] = {
        {home, "", hostile},
        {home, R"("mType": 7)", neutral},
        {home, R"("oType": 1)", friendly},
        {{570, 640}, "", neutral},
        {{570, 640}, R"("tali": "al_ravens")", hostile},
    };
    // The uuid is the same in each round, so a new case takes the place of the one before.
    for (auto [target, keys, colour] : cases)
        EXPECT_EQ(MarchCourse::lineColourOf(showMarch("a", away, target, keys)), colour) << keys;
}

TEST_F(MarchMapTest, AnAttackFightsUnderArrowsLosesItsFallenAndWalksHome) {
    auto& march = showMarch("a", {590, 640}, home, R"("tType": 1, )" + endingIn(1));
    hurry(1.2f);
    // stateType turns at the target at once, while displayState still plays the fight there. Code
    // that asks whether an army is on its way back has to know which of the two it means.
    EXPECT_EQ(march.stateType, MarchState::Returning);
    Ref<Node> army = figureOf(march);
    EXPECT_EQ(childrenOf<Arrow>(army.get()).size(), 20u);

    // A figure stands for many soldiers: 600 dead footmen make one of them fall. The army's node
    // must stay the same meanwhile, or the fight would start over on screen.
    march.soldiers[Soldier::Footman].dead = 600;
    march.displayState = MarchDisplay::Fighting;
    frame();
    EXPECT_EQ(figureOf(march), army.get());
    EXPECT_EQ(std::ranges::count_if(childrenOf<Soldier>(army.get()), &Soldier::isDead), 1);

    // Once the fight is over, the node that fought is taken off the map, and the way home gets a
    // new figure and a line.
    skip(10);
    EXPECT_FALSE(army->getParent());
    EXPECT_TRUE(figureOf(march) && lineOf(march));
}

TEST_F(MarchMapTest, NotEveryArrivalIsAFight) {
    // Calls the turn at the target directly, so no clock has to run. The explicit reference type
    // matters: a plain auto would return a copy instead of the march on the map.
    auto arrive = [](std::string_view keys) -> auto& {
        auto& march = showMarch("a", away, home, keys);
        march.displayState = MarchDisplay::Moving;
        MarchCourse::turnAtTarget(march, mapTime());
        return march;
    };
    EXPECT_EQ(arrive(R"("tType": 1, "mType": 1)").stateType, MarchState::Outbound);
    EXPECT_EQ(arrive(R"("tType": 3)").stateType, MarchState::Outbound);
    // With no activities in the world, an arrival with tType 10 does not turn either.
    world().activities.clear();
    EXPECT_EQ(arrive(R"("tType": 10)").stateType, MarchState::Outbound);
    // Protection that ends 500 ms from now does not stop the fight. The 1500 added below make it
    // about 2000 ms, and then the army just keeps moving.
    world().playerTiles["Rowena"].protectEndTime = mapTime() + 500;
    EXPECT_EQ(arrive(R"("tType": 1)").displayState, MarchDisplay::Fighting);
    world().playerTiles["Rowena"].protectEndTime += 1500;
    EXPECT_EQ(arrive(R"("tType": 1)").displayState, MarchDisplay::Moving);
}

TEST_F(MarchMapTest, BlackKnightsFightAndVanish) {
    // Only the tag is kept, because the march itself is gone before the last check.
    int tag = showMarch("a", away, home, R"("tType": 1, "mType": 8, )" + endingIn(1)).marchTag;
    // The knights arrive after one second, so this is one second into the fight. With the 4.5
    // seconds below, 5.5 have passed since the arrival, and by then both march and figure have
    // vanished.
    hurry(2);
    EXPECT_TRUE(layers().m_battleArmyNode->getChildByTag(tag));
    EXPECT_TRUE(layers().m_cityTopNode->getChildByTag(tag));
    hurry(4.5f);
    EXPECT_FALSE(world().findMarch("a"));
    EXPECT_EQ(layers().m_battleArmyNode->getChildrenCount(), 0u);
}

TEST_F(MarchMapTest, ABlackKnightIsTappedButDoesNotHoldTheMap) {
    auto& march = showMarch("a", home + Vec2{2, 2}, home, R"("tType": 1, "mType": 8)");
    frame();
    // Worked out anew at each call, since dragging the map moves the knight on the screen.
    auto knight = [&] { return layers().m_battleArmyNode->getChildByTag(march.marchTag)->toWorld({}); };
    Vec2 before = map().getPosition();
    // The touch starts on the knight but moves, so it must shift the map and select nobody; only
    // the tap without a movement selects.
    dragMap(knight(), {100, 100});
    EXPECT_GT(map().getPosition().distance(before), 50);
    EXPECT_EQ(view().panels().getShownTroop(), "");
    tap(knight());
    EXPECT_EQ(view().panels().getShownTroop(), "a");
}

TEST_F(MarchMapTest, GatherersAreRecalledFromTheirRowAndTakeTheirFlagAlong) {
    lookAtTile(gatheredField);
    auto& march = *world().findMarch("march_1");
    frame();
    // While the army gathers, it is marked by a flag under its marchTag instead of a walking
    // figure. The recall swaps one for the other.
    EXPECT_TRUE(layers().m_markLineNode->getChildByTag(march.marchTag));
    tapAndWait("Recall");
    tapText(textFor(Text::confirm));
    ASSERT_TRUE(passUntil([&] { return figureOf(march); }));
    EXPECT_FALSE(layers().m_markLineNode->getChildByTag(march.marchTag));

    pass(0.5f);
    tapText("Returning");
    EXPECT_EQ(view().panels().getShownTroop(), "march_1");
    pass(0.5f);
    // (320, 568) is the middle of a window of 640 by 1136: tapping the row brings the army to the
    // centre.
    EXPECT_LT(figureOf(march)->toWorld({}).distance({320, 568}), 2);
    tapAndWait("Troops");
    EXPECT_THAT(screen(), Contains("Total: 300"));
    EXPECT_EQ(view().panels().getShownTroop(), "");
    // Two seconds past the end of the march, whatever was opened for it must have closed by
    // itself.
    skip((march.endTime - mapTime()) / 1000 + 2);
    EXPECT_EQ(layers().m_tilePopupNode->getChildrenCount(), 0u) << "the soldiers are home";
}

TEST_F(MarchMapTest, AStrangersFlagGoesWhenTheNewsOfHisLeavingWasLost) {
    lookAtTile(gatheredField);
    // The map that the server sends again below does not contain this march, and that is how the
    // client learns that it has left.
    int tag = showMarch("gone", away, world().getPointByIndex(gatheredField), R"("sType": 1, "tType": 3)").marchTag;
    frame();
    ASSERT_TRUE(layers().m_markLineNode->getChildByTag(tag));

    // Earlier requests for the map would otherwise satisfy the wait at once.
    sent.clear();
    transport().doubtState();
    ASSERT_TRUE(passUntil([&] { return sent.count("world.get") > 0; })) << "those that are left come with the map";
    pass(0.5f);
    EXPECT_FALSE(world().findMarch("gone"));
    EXPECT_FALSE(layers().m_markLineNode->getChildByTag(tag));
}

TEST_F(MarchMapTest, ATapOnAnArmyOpensTheMenuThatFitsIt) {
    using enum TileButtonState;
    // Each entry gives the keys of the tapped march and the buttons expected, in their order. The
    // march's uuid is "a", so with mType 4 the team "a" makes it the rally's own leader, who may
    // recall; with another team RecallMarch is missing.
    const std::pair<const char*, std::vector<TileButtonState>> cases[] = {
        {R"("oType": 2)", {}},
        {R"("oType": 0)", {RecallMarch, ViewTroops, SpeedUpMarch}},
        {R"("oType": 0, "mType": 1)", {RecallMarch, SpeedUpMarch}},
        {R"("oType": 0, "mType": 5)", {ViewTroops, SpeedUpMarch}},
        {R"("oType": 0, "mType": 10)", {}},
        {R"("oType": 0, "mType": 3, "sType": 2)", {SpeedUpMarch}},
        {R"("oType": 0, "mType": 4, "team": "a")", {RecallMarch, ViewTroops, SpeedUpMarch}},
        {R"("oType": 0, "mType": 4, "team": "an ally's")", {ViewTroops, SpeedUpMarch}},
        {R"("oType": 2, "mType": 4)", {ViewTroops, SpeedUpMarch}},
    };
    // The player's own army in the rally of "a". It is the reason why the stranger's march with
    // oType 2 and mType 4 offers buttons at all, so it has to exist before the cases run.
    showMarch("in an ally's rally", home, away, R"("oType": 0, "mType": 5, "team": "a")");
    auto offeredFor = [&](const char* keys) {
        auto& march = showMarch("a", home, home + Vec2{2, 2}, keys);
        // The uuid is reused for each case, so a new figure has to be asked for before the tap.
        march.needRedraw = true;
        pass(0.4f);
        tap(figureOf(march)->toWorld({0, 20}));
        EXPECT_EQ(view().panels().getShownTroop(), "a") << keys;
        auto* menu = shownMenu();
        std::vector<TileButtonState> offered;
        // Buttons are numbered from 1, and the first None ends the list.
        for (int number = 1; menu && menu->getButtonState(number) != None; ++number)
            offered.push_back(menu->getButtonState(number));
        closeTilePanels();
        return offered;
    };
    for (auto& [keys, offered] : cases) EXPECT_EQ(offeredFor(keys), offered) << keys;
    // Reuses the uuid and so replaces the player's army in the rally. In this new state it no
    // longer earns the leader's menu any buttons.
    showMarch("in an ally's rally", away, home, R"("oType": 0, "mType": 5, "tType": 1, "sType": 2, "team": "a")");
    EXPECT_THAT(offeredFor(R"("oType": 2, "mType": 4)"), testing::IsEmpty()) << "he has come too late";

    showMarch("a", home, home + Vec2{2, 2}, R"("oType": 0, "mType": 13)");
    view().showTroopInfo("a");
    EXPECT_THAT(screen(), testing::Not(Contains("Troops"))) << "fishermen have none";
    // Takes the march away without any push: the menu has to notice by itself that its army is
    // gone.
    world().marches.erase("a");
    pass(0.5f);
    EXPECT_EQ(layers().m_tilePopupNode->getChildrenCount(), 0u);
}

TEST_F(MarchMapTest, ARallyIsSeenAsItsLeadersArmyFromWhereverTheMapKnowsHim) {
    // The leader "l" is not on the map yet, so the member's army is drawn itself.
    auto& member = showMarch("m", home, away, R"("oType": 0, "mType": 4, "team": "l")");
    frame();
    ASSERT_TRUE(figureOf(member));
    // The uuid equals the team, which makes this the leader's march. From the next frame on its
    // figure stands for the whole rally.
    auto& leader = showMarch("l", home, away, R"("oType": 1, "mType": 4, "team": "l")");
    frame();
    EXPECT_TRUE(figureOf(leader));
    EXPECT_FALSE(figureOf(member));
}

TEST_F(MarchMapTest, ARallysMembersWalkHomeWhenItsFightIsOver) {
    // Both references are held while the second march is inserted, which relies on a container
    // that leaves its elements in place.
    auto &member = showMarch("a", home, away, R"("oType": 0, "mType": 4, "team": "l")"),
         &leader = showMarch("l", home, away, R"("oType": 1, "mType": 4, "team": "l")");
    for (auto* march : {&member, &leader}) {
        // The way back takes 100 seconds, far longer than the 15 allowed for the fight below, so
        // neither march can reach home before it is checked.
        march->turnBack(mapTime(), 100'000);
        march->displayState = MarchDisplay::Fighting;
    }
    frame();
    EXPECT_FALSE(figureOf(member));
    ASSERT_TRUE(passUntil([&] { return !leader.isInBattle(); }, 15));
    // Gives the member time to follow its leader out of the battle.
    pass(0.1f);
    EXPECT_FALSE(member.isInBattle());
    EXPECT_TRUE(lineOf(member));
}

TEST_F(MarchMapTest, WhoIsOnHisWayBackIsNotCalledBackForGold) {
    constexpr auto turnsBack = "push.world.march.retreat";
    // With none in stock, a recall has to be bought, which is what puts gold at stake.
    toolOf(ItemId::Recall).setCNT(0);
    auto gold = player().gold;
    auto wayBack = fmt::format(R"({{"uuid": "a", "sp": {}, "dp": {}, {}}})", indexOf(away), ownCity, endingIn(600));

    // First case: the menu is already open when the push arrives, so its recall button has to
    // disappear.
    showMarch("a", home, away, R"("oType": 0, )" + endingIn(600));
    view().showTroopInfo("a");
    pass(0.5f);
    deliverPush(turnsBack, wayBack);
    pass(0.5f);
    EXPECT_FALSE(shownMenu()->getButtonByState(TileButtonState::RecallMarch));
    closeTilePanels();

    // Second case: the march is set outbound again, and the push arrives between the two taps of
    // the purchase. The last tap must then send nothing and only tell the player that there is
    // nobody to recall.
    showMarch("a", home, away, R"("oType": 0, )" + endingIn(600));
    view().showTroopInfo("a");
    pass(0.5f);
    tapAndWait(shownMenu()->getButtonByState(TileButtonState::RecallMarch));
    tapAndWait(textFor(Text::buyAndUse));
    deliverPush(turnsBack, wayBack);
    tapAndWait(textFor(Text::buyAndUse));
    EXPECT_EQ(player().gold, gold);
    EXPECT_EQ(sent.count("item.buy") + sent.count("world.march.retreat"), 0);
    EXPECT_THAT(screen(), Contains(textFor(Text::nobodyToRecall)));
    EXPECT_FALSE(isAnyViewOpen());
}

TEST_F(MarchMapTest, ARecallThatComesTooLateIsKept) {
    toolOf(ItemId::Recall).setCNT(0);
    auto& march = showMarch("a", home, away, R"("oType": 0, )" + endingIn(600));
    view().showTroopInfo("a");
    pass(0.5f);
    tapAndWait(shownMenu()->getButtonByState(TileButtonState::RecallMarch));
    tapAndWait(textFor(Text::buyAndUse));
    // Delays the answer to the purchase so that the army can turn round in between. The item is
    // paid for by then, so it has to stay in stock, and the player is told that he now owns it.
    server.delay = 2;
    tapText(textFor(Text::buyAndUse));
    march.stateType = MarchState::Returning;
    hurry(3);
    EXPECT_EQ(countOf(ItemId::Recall), 1);
    EXPECT_EQ(sent.count("world.march.retreat"), 0);
    auto bought = textFor(Text::itemBought, toolOf(ItemId::Recall).getName());
    EXPECT_TRUE(passUntil([&] { return std::ranges::count(screen(), bought) > 0; }));
}

TEST_F(MarchMapTest, ARowCountsDownOrNamesItsPlace) {
    const std::pair<std::string, const char*> cases[] = {
        {endingIn(90'001), "1d 01:00:00"},
        {R"("sType": 1, "tType": 1)", "X:566 Y:637"},
        {R"("sType": 1, "tType": 24)", "X:566 Y:637"},
        {R"("sType": 1, "tType": 3, "q": 500, "spd": 0)", "X:566 Y:637"},
    };
    frame();
    for (auto& [keys, time] : cases) {
        showMarch("a", home, away, R"("oType": 0, )" + keys);
        EXPECT_THAT(screen(), Contains(time)) << keys;
    }
}

TEST_F(MarchMapTest, TheTitleOfAMenuStaysFree) {
    for (auto* uuid : {"a", "b", "c"}) showMarch(uuid, home, away, R"("oType": 0, )" + endingIn(600));
    // Three marches and the player's gathering make four rows. The folded list shows two of them
    // and offers "2 more"; this tap unfolds it.
    tapText("2 " + textFor(Text::moreQueues));
    auto rows = [] {  // with the player's own gathering
        return std::ranges::count_if(screen(), [](auto& text) { return text.starts_with("To X:") || text == "Gathering"; });
    };
    EXPECT_EQ(rows(), 4);
    // How many rows remain above an open menu depends on the height: in the tall window one over a
    // tile's menu and two over a march's, in the low one none. Closing the menu must bring back
    // all four.
    for (auto [windowHeight, aboveTile, aboveMarch] : {std::tuple{1136, 1, 2}, {852, 0, 0}}) {
        Director::shared().setWinSize({640, float(windowHeight)});
        tapTile(home);
        EXPECT_EQ(rows(), aboveTile) << "in a window " << windowHeight << " high";
        closeTilePanels();
        view().showTroopInfo("a");
        EXPECT_EQ(rows(), aboveMarch) << "in a window " << windowHeight << " high";
        closeTilePanels();
        EXPECT_EQ(rows(), 4);
    }
    Director::shared().setWinSize({640, 1136});
    tapTile(home);
    // Over a tile one row of four remains, so the button counts 3; over a march two remain, and it
    // counts 2. Either tap closes the menu in favour of the list.
    tapAndWait("3 " + textFor(Text::moreQueues));
    EXPECT_FALSE(menu());
    EXPECT_EQ(rows(), 4);
    view().showTroopInfo("a");
    tapAndWait("2 " + textFor(Text::moreQueues));
    EXPECT_EQ(view().panels().getShownTroop(), "");
    EXPECT_EQ(rows(), 4);
}

TEST_F(MarchMapTest, AButtonOfTheListIsHeardThoughAnotherArmySetsOutOrComesHome) {
    auto order = [](const char* uuid) { showMarch(uuid, home, away, R"("oType": 0, )" + endingIn(600)); };
    auto rows = [] { return firstOf<BuildQueueView>(&hud())->getParent(); };
    order("a");
    frame();
    // The rows carry the queue's id as their tag, so a row can be found again after the list has
    // changed.
    int own = rows()->getChildren().front()->getTag(), his = queues().getMarchQueueQid("a");
    // The list changes while the finger is down, first by a row that is added, then by one that is
    // removed. A list that rebuilt its rows would lose the touched button and with it the tap.
    for (auto& meanwhile : {std::function([&] { order("b"); }), {[=] { queues().removeQueue(own); }}}) {
        // Measured before the touch and used for the release too, as a finger does not follow a
        // row that moves.
        Vec2 button = middleOf(static_cast<BuildQueueView*>(rows()->getChildByTag(his))->getGuideNode("cd"));
        EventDispatcher::shared().touchDown(0, button);
        pass(0.05f);
        meanwhile();
        pass(0.05f);
        EventDispatcher::shared().touchUp(0, button);
        pass(0.5f);
        EXPECT_TRUE(front<UseCDToolView>());
        // Clears the window so that the second round cannot pass because of the first.
        popups().removeAllPopupView();
        pass(0.5f);
    }
    EXPECT_FALSE(rows()->getChildByTag(own));
}

TEST_F(MarchMapTest, NoticesRollBelowTheListOfMarches) {
    constexpr float halfNotice = 20, halfRow = 30;
    // The lower edge of the last row minus the upper edge of the notice. As y grows upwards, a
    // positive result means that the notice lies below the list without touching it.
    auto roomBetween = [] {
        auto& notice = scripts().getChatNoticeContainer()->getChildren().front();
        auto& rows = firstOf<BuildQueueView>(&hud())->getParent()->getChildren();
        return middleOf(rows.back()).y - halfRow - (notice->getParent()->toWorld(notice->getPosition()).y + halfNotice);
    };
    announce("The harvest is in.", FlyHintType::Tip, 60, "");
    for (auto* uuid : {"a", "b", "c"}) showMarch(uuid, home, away, R"("oType": 0, )" + endingIn(600));
    EXPECT_GT(roomBetween(), 0);
    // Unfolding makes the list longer, so a notice that is already rolling has to give way.
    tapText("2 " + textFor(Text::moreQueues));
    EXPECT_GT(roomBetween(), 0);

    constexpr float pause = 121;  // who is idle so long reads a tip
    // The container must be empty first, or the wait below would end with the old notice instead
    // of the tip.
    scripts().notices().clearChatNotice();
    localHints();
    Scheduler::shared().step(pause);
    skip(pause);
    ASSERT_TRUE(passUntil([] { return scripts().getChatNoticeContainer()->getChildrenCount() > 0; }));
    EXPECT_GT(roomBetween(), 0);
    tapTile(home);
    EXPECT_EQ(scripts().getChatNoticeContainer()->getChildrenCount(), 0u) << "now he reads a menu";
}

TEST_F(MarchMapTest, NoticesLeaveTheTitleOfAMenuFree) {
    constexpr float halfNotice = 20, halfName = 15;
    auto lowerEdge = [&](int channel) {
        auto& notice = scripts().getChatNoticeContainer(channel)->getChildren().front();
        return notice->getParent()->toWorld(notice->getPosition()).y - halfNotice;
    };
    // A low window, where menu and notices compete for the same space.
    Director::shared().setWinSize({640, 852});
    announce("The harvest is in.", FlyHintType::Tip, 60, "");
    announce("Come to my feast!", FlyHintType::Chat, 60, "");
    tapTile(home);
    pass(0.5f);
    // Adding half its height gives the title's upper edge, while call is the lower edge of the
    // player's notice. So call + halfNotice is that notice's middle, and the top channel must
    // begin above it.
    float title = middleOf(firstOf<Label>(menu())).y + halfName, call = lowerEdge(LuaController::PlayerChannel);
    EXPECT_GT(call, title);
    EXPECT_GT(lowerEdge(LuaController::TopChannel), call + halfNotice);
    closeTilePanels();
    // With the menu closed the notice returns to its place, which is below where the title was.
    EXPECT_LT(lowerEdge(LuaController::TopChannel), title);
}

TEST_F(MarchMapTest, TheListLeavesTheArrowThatLeadsHomeInSight) {
    for (auto* uuid : {"a", "b", "c"}) showMarch(uuid, home, away, R"("oType": 0, )" + endingIn(600));
    tapText("2 " + textFor(Text::moreQueues));
    // Three directions away from home put the pointer in different places beside the unfolded
    // list. A row lying over it would take the tap, and the view would not return home.
    for (Vec2 way : {Vec2{12, 4}, {12, 12}, {4, 12}}) {
        lookAtTile(home + way);
        tap(view().getHomePointer());
        EXPECT_EQ(view().getViewCenterTilePoint(), home) << way.x;
    }
}

TEST_F(MarchMapTest, WinPointsSpeedUpOnlyWhileTheySuffice) {
    showMarch("a", home, away, R"("oType": 0)");
    answerWith("winpoints.use", "{}");
    auto* row = BuildQueueView::create(queues().getMarchQueueQid("a"), 5, BuildQueueView::Pays::WinPoints);
    row->setPosition(20, 500);
    layers().m_guiNode->addChild(row);
    auto* skill = rowFor("610003");
    // The item is the other way to pay. It is in stock from the start, so the first round shows
    // that win points go first.
    tools().addTool(skill->integer("item_id"), 1, "boots");
    server.delay = 0.3f;
    // The log is not cleared between the rounds. With enough points one winpoints.use is sent and
    // no world.march.spd; one point short, the item is used, so winpoints.use stays at 1 and
    // world.march.spd rises to 1.
    for (int lacking : {0, 1}) {
        player().winPoint = skill->integer("skill_point") - lacking;
        // The answer takes 0.3 seconds, so the second tap falls into the wait and must not pay
        // again.
        for (int taps = 0; taps < 2; ++taps) tap(row->getGuideNode("cd"));  // the second before the answer
        pass(0.5f);
        EXPECT_EQ(sent.count("winpoints.use"), 1);
        EXPECT_EQ(sent.count("world.march.spd"), lacking);
    }

    toolOf(skill->integer("item_id")).setCNT(0);
    tap(row->getGuideNode("cd"));
    pass(0.5f);
    // The army turns back while the offer to buy is open, so the tap that follows must not spend
    // anything.
    world().marches.at("a").turnBack(mapTime(), 600'000);
    tapAndWait(textFor(Text::buyAndUse));
    EXPECT_EQ(sent.count("item.buy"), 0) << "for an army that has arrived";
}

TEST_F(MarchMapTest, AFortressRisesOnFourTilesAndFallsAgain) {
    fillEveryTile(server);
    // A step of mapWidth is one row, so corner lies one tile back in both x and y. Together with
    // index it spans the two by two square, and each tile refers to index as its main one.
    int index = indexOf(home + Vec2{0, 3}), corner = index - world().mapWidth - 1;
    view().doAllianceArea(true, index, AllianceFortress, "al_ravens");
    EXPECT_EQ(world().tiles[corner].cityType, AllianceFortress);
    EXPECT_EQ(world().tiles[corner].getMainIndex(), index);
    view().openTilePanel(corner);
    EXPECT_FALSE(menu());

    view().doAllianceArea(false, index, AllianceFortress);
    EXPECT_EQ(world().tiles[corner].cityType, Ground);
    sent.clear();
    // Leaves time for the effect of the fall to end. The log was cleared before, so exactly one
    // new request for the map is expected.
    hurry(2.2f);
    EXPECT_EQ(layers().m_teleportNode->getChildrenCount(), 0u);
    EXPECT_EQ(sent.count("world.get"), 1);
}

TEST_F(MarchMapTest, GroundIsClaimedInSquaresAndHasNoInnerBorders) {
    lookAtTile(bareLand);
    auto at = [](float x, float y) -> auto& { return world().tiles.at(indexOf(bareLand + Vec2{x, y})); };
    // Set before the claim, so that the square meets a tile that is already taken.
    at(1, 0).territoryAllianceId = "others";
    // With size 4 the square reaches from -2 to +1 around its centre: (-2, -2) and (1, 1) are
    // inside, 2 and -3 are outside. The tile at (1, 0) is inside but belongs to others, so it does
    // not become the player's own.
    view().allianceAreas().initAAreaBlankInfo(indexOf(bareLand), 4, true);
    EXPECT_TRUE(at(-2, -2).inOwnArea && at(1, 1).inOwnArea);
    EXPECT_FALSE(at(2, 0).inAreaRange || at(-3, 0).inAreaRange || at(1, 0).inOwnArea);

    // Now (0, 0) and its neighbour (1, 0) have the same owner. The side between them is no border
    // any more, so "r" becomes "y" in the direction while the other three letters stay.
    at(0, 0).territoryAllianceId = "others";
    at(0, 0).territoryDirection = "0_lrtb";
    view().allianceAreas().hideSameBoard(indexOf(bareLand));
    EXPECT_EQ(at(0, 0).territoryDirection, "0_lytb");
    at(1, 1).territoryName = "Ravens";
    view().resetAAreaInfo(indexOf(bareLand), 4);
    EXPECT_FALSE(at(1, 1).inAreaRange || !at(1, 1).territoryName.empty());

    player().setAllianceId("");
    view().allianceAreas().initAAreaBlankInfo(indexOf(bareLand), 4, false);
    EXPECT_FALSE(PlacementRules::maySettle(at(1, 1))) << "nor may somebody without an alliance";
}

TEST_F(MarchMapTest, ALineLeadsToTheRallyPointFromALeaderWhoHasACity) {
    ownAlliance().rallyPoint = indexOf(away);
    // A city index of 0 means that the leader has no city, so no line is drawn. Otherwise there is
    // exactly one, and the comparison with the bool expects just this 0 or 1.
    for (int city : {0, indexOf(home)}) {
        ownAlliance().leaderPoint = city;
        view().allianceAreas().onShowMarkLine();
        EXPECT_EQ(lines()->getChildrenCount(), city != 0);
    }
}

TEST_F(MarchMapTest, TowersShootOnceInTwoSecondsAndCoverForEachOther) {
    lookAtTile(bareLand);
    auto towerAt = [](Vec2 tile) {
        auto& tower = world().tiles.at(indexOf(tile));
        tower.cityType = AllianceTower;
        tower.tower.ttstat = 3;
        tower.territoryAllianceId = "al_ravens";
        tower.territoryAbbr = "RVN";
        view().initTowerRange(tower.cityIndex, true);
        return tower.cityIndex;
    };
    int first = towerAt(bareLand + Vec2{1, 0});
    towerAt(bareLand + Vec2{0, 1});
    // Withdraws the first tower's range again. The tiles it shared with the second must stay
    // covered, or the march through them would draw no shot.
    view().initTowerRange(first, false);
    // The two marches differ in uuid and asn only; the second has the towers' own abbreviation.
    showMarch("foe", bareLand - Vec2{2, 0}, bareLand + Vec2{2, 0}, R"("tali": "al_ravens", "asn": "WLF")");
    showMarch("own", bareLand - Vec2{2, 0}, bareLand + Vec2{2, 0}, R"("tali": "al_ravens", "asn": "RVN")");
    ASSERT_TRUE(passUntil([] { return layers().m_towerShotNode->getChildrenCount() > 0; }, 2));
    pass(0.2f);
    EXPECT_EQ(layers().m_towerShotNode->getChildrenCount(), 2u);
}

TEST_F(MarchMapTest, VillagesAndExplorersCountDownOverTheirTiles) {
    auto* village = city().getVillageByWorldPoint(ownVillage);
    auto& work = std::ranges::find(state().allQueuesInfo, QueueType::VillageBuilding, [](auto& each) {
                     return each.second.type;
                 })->second;
    // The queue entry finds its village through this key, the item id written as text.
    work.key = std::to_string(village->itemId);
    // 90'061 seconds are one day, one hour, one minute and one second. The check leaves the last
    // digit open, since it changes as time passes.
    work.updateTime = double(gameTime()) + 90'061;
    showMarch("a", home, away,
              fmt::format(R"("oType": 0, "sType": 1, "tType": 6, "exploreSt": {}000, "exploreTime": 60000)", secondIn(5)));
    frame();
    EXPECT_THAT(textsOn(layers().m_selfVillageNode), ElementsAre(testing::StartsWith("1d 01:01:0"), "00:01:00"));

    work.updateTime = 0;
    world().doWhenBackToGame();
    frame();
    EXPECT_EQ(layers().m_selfVillageNode->getChildrenCount(), 0u);
}

TEST_F(MarchMapTest, ACrowdOverFullLandComesByDegreesAndTakesFewDrawingCalls) {
    fillEveryTile(server);
    map().setScale(0.6f);
    lookAtTile(crowdedLand);
    auto drawingCalls = [] {
        Canvas canvas;
        canvas.begin({640, 1136});
        map().visit(canvas, {});
        return canvas.calls().size();
    };
    pass(0.3f);
    // Counted before the crowd comes, so that the later difference is due to the marches alone.
    size_t forLand = drawingCalls();
    addCrowd(200);
    pass(1 / 60.f);
    // One short step adds 20 figures. At that rate 200 take ten steps, which spreads the cost of a
    // crowd over several frames.
    EXPECT_EQ(layers().m_marchTopNode->getChildrenCount(), 20u);
    pass(0.3f);
    EXPECT_EQ(layers().m_marchTopNode->getChildrenCount(), 200u);
    EXPECT_LE(drawingCalls(), forLand + 2) << "one for all lines, one for all figures";
}

TEST(MarchDetailInfoTest, SoldiersAreGroupedByWhoBroughtThem) {
    auto read = [](std::string_view owner) {
        MarchDetailInfo march;
        march.setInfo(parseJsonDictionary(fmt::format(
            R"({{"uid": "{}", "totalTroops": 99, "soldiers": [{{"armyId": "own", "count": 1}}], "members": [{{"uid": "a"}},
                {{"uid": "b", "soldiers": [{{"armyId": "x", "count": 5}}, {{"armyId": "y", "count": 7, "leader": true}}]}}]}})",
            owner)));
        // The total comes first, then for each group its number and the armyId of its first
        // soldier.
        std::vector<std::string> seen{std::to_string(march.totalTroops)};
        for (auto& [group, soldiers] : march.soldierGroups) seen.push_back(std::to_string(group) + soldiers.front().armyId);
        return seen;
    };
    // A viewer who is among the members gets the total of the members' soldiers, 5 + 7 = 12, and
    // no group for the march's own list. The soldier marked as leader goes into group 1, the other
    // into group 3, and a member without soldiers adds nothing.
    EXPECT_THAT(read("a"), ElementsAre("12", "1y", "3x"));
    // For an owner who is not among the members the given total of 99 stands, and the march's own
    // soldiers follow as group 4.
    EXPECT_THAT(read("c"), ElementsAre("99", "1y", "3x", "4own"));
}

}  // namespace
