/*
 * Plays through what a lord does with villages: conquering, upgrading, collecting, putting out
 * fires, moving and losing them. A test typically sets up the game's own record of the village at
 * ownVillage, opens a view, taps texts found on the screen, and then checks the screen, the
 * requests sent or the record. Game and server keep separate records, so a test that needs both to
 * know of a change makes it twice. Tests under VillageStory run the same fixture wrapped in
 * Agreeing.
 */
#include "engine/draw/Particles.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/SpriteFrame.h"
#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/base/text/NumberTexts.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/income/VillageYield.h"
#include "game/common/texts/ResourceTexts.h"
#include "game/items/ItemId.h"
#include "game/items/ToolController.h"
#include "game/items/use/UseResToolView.h"
#include "game/models/State.h"
#include "game/texts/castle/Requirements.h"
#include "game/texts/castle/ResearchScreens.h"
#include "game/texts/castle/RoomBuild.h"
#include "game/texts/Dialogs.h"
#include "game/texts/items/ItemUse.h"
#include "game/texts/lord/Community.h"
#include "game/texts/world/Marches.h"
#include "game/texts/world/TileMenus.h"
#include "game/texts/world/Villages.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/world/map/CityMoves.h"
#include "game/world/News.h"
#include "game/world/placing/MoveCityPopUpView.h"
#include "game/world/TileTexts.h"
#include "game/world/villages/Village.h"
#include "game/world/villages/VillageExplain.h"
#include "game/world/villages/VillageManagePopView.h"
#include "game/world/villages/VillageMoveView.h"
#include "game/world/villages/VillageUp.h"
#include "host/java/Environment.h"
#include "host/server/world/Realm.h"
#include "tests/game/storm/Agreeing.h"
#include "tests/game/ui/Finding.h"
#include "tests/game/world/MapGame.h"
#include "tests/game/world/Places.h"

using namespace engine;
using namespace Tiles;
using testing::AllOf;
using testing::Contains;
using testing::Not;

namespace {

constexpr auto villageName = "building_406000";

struct VillagesTest : MapGame {
    // Gives a reference into the game's own data, so that tests can change the village in place.
    // The server learns nothing of such a change.
    static FunBuildInfo& record() { return *city().getVillageByWorldPoint(ownVillage); }
    static int levelOf(int type, int tile = ownVillage) { return Village::at(tile)->building(type).level; }
    // The counterpart to record(): it changes the server's entry for the same village and leaves
    // the game's as it is.
    void changeOnServer(Dictionary* changes) {
        update(*findRecord(*server.player()->array("building"), "worldPointId", ownVillage), *changes);
    }
};

using VillageStory = Agreeing<VillagesTest>;

TEST_F(VillageStory, ThePlayerTakesAVillageAndUpgradesIt) {
    // The inner assignment hands its 1 on to the server's setting, so that game and server both
    // ask for level 1 only.
    server.settings().dictionary("village_count")->set("k2", state().villageOpenLevel2 = 1);
    tapTile(wildVillage);
    tapButton(TileButtonState::Attack);
    pass(0.5f);
    tapText("March");
    // Steps a minute at a time, for an hour at most, and stops as soon as the village is the
    // player's. The assertion after it tells success from running out of steps.
    for (int steps = 0; steps < 60 && !Village::at(wildVillage); ++steps) skip(60);
    ASSERT_TRUE(Village::at(wildVillage));
    int level = levelOf(BuildingType::Village, wildVillage);

    skip(120);  // until the army no longer stands in front of it
    tapTile(wildVillage);
    tapButton(TileButtonState::Build);
    pass(0.5f);
    tapAndWait(textFor(Text::villageHall));
    tapAndWait(textFor(Text::upgradeVillagePart));
    ASSERT_TRUE(Village::at(wildVillage)->workOn(BuildingType::Village));
    // One second more than the work still needs, so that the clock is past its end and not right
    // on it.
    skip(Village::at(wildVillage)->work()->seconds + 1);
    EXPECT_EQ(levelOf(BuildingType::Village, wildVillage), level + 1);
    EXPECT_THAT(screen(), Contains(levelText(level + 1)));
}

TEST_F(VillageStory, WhoMayHaveNoFurtherVillageSendsNobodyToConquerOne) {
    for (auto [level, reason] : {std::pair(25, "You can't have another village yet. Your castle needs level 25 for that."),
                                 {99, "You have as many villages as a lord can have."}}) {
        // Both limits get the same value, so the reason shown doesn't depend on which of the two
        // is consulted. With 25 the text names the level that is needed; with 99 it says that
        // there are no more villages to be had.
        state().villageOpenLevel2 = state().villageOpenLevel3 = level;
        tapTile(wildVillage);
        tapButton(TileButtonState::Attack);
        pass(0.5f);
        EXPECT_THAT(screen(), AllOf(Contains(reason), Not(Contains("March"))));
        // Clears the screen for the next round, which begins with a tap on the map again.
        popups().removeAllPopupView();
    }
}

TEST_F(VillageStory, AnUpgradeEndsAtOnceOrEarlyWithoutAVisitToTheCity) {
    open(VillageManagePopView::create(ownVillage));
    tapAndWait(textFor(Text::villagePalisade));
    tapAndWait(textFor(Text::upgradeBuildingNow));
    // Upgrading at once has finished by now, which leaves the builder free for the ordinary
    // upgrade that follows.
    EXPECT_EQ(levelOf(BuildingType::VillagePalisade), 2);

    tapAndWait(textFor(Text::upgradeVillagePart));
    ASSERT_TRUE(Village::at(ownVillage)->work());
    tapAndWait(textFor(Text::villageWatch));
    // The palisade is being worked on, so the watch, another part of the same village, can't be
    // ordered.
    EXPECT_FALSE(static_cast<Widget*>(front<VillageUp>()->getGuideNode("build"))->isEnabled());
    popups().removeLastPopupView();
    pass(0.4f);
    // Ends the running upgrade from the list of parts. Level 3 shows that it was completed and not
    // called off: the part stood at 2 when the work began.
    tap(front<VillageManagePopView>()->getGuideNode("free"));
    pass(0.2f);
    EXPECT_EQ(levelOf(BuildingType::VillagePalisade), 3);
}

TEST_F(VillageStory, ItsBuilderTakesNoSecondOrderWhileTheFirstIsUnderWay) {
    open(VillageManagePopView::create(ownVillage));
    tapAndWait(textFor(Text::villagePalisade));
    // Holds back the server's answer, so that the taps below fall into the time when the order is
    // sent but not yet confirmed.
    server.delay = 3;
    tapText(textFor(Text::upgradeVillagePart));
    pass(0.5f);
    tapText(textFor(Text::villageWatch));
    pass(0.5f);
    // The watch's view already names the palisade as being upgraded, although no answer has come.
    // A second order at this moment must not reach the server, hence the count of 1.
    EXPECT_THAT(screen(), Contains(testing::StartsWith("Upgrading Village Palisade")));
    tapText(textFor(Text::upgradeVillagePart));
    EXPECT_EQ(sent.count("build.upgrade"), 1);
    // Together with the two half seconds above this makes up the 3 seconds of delay, after which
    // the work must be known.
    pass(2);
    EXPECT_TRUE(Village::at(ownVillage)->workOn(BuildingType::VillagePalisade));
}

TEST_F(VillagesTest, AVillageThatIsBeingFoundedShowsItsWork) {
    city().startUpFunBuild(Village::at(ownVillage)->record().itemId, 0, false, 0);
    pass(0.2f);
    // Makes the village look as it does while it is being founded: work is under way, but there is
    // no level yet. The hall's view must open even so.
    record().level = 0;
    open(VillageManagePopView::create(ownVillage));
    tapAndWait(textFor(Text::villageHall));
    EXPECT_TRUE(front<VillageUp>());
    EXPECT_THAT(screen(), Contains(textFor(Text::villageHallExplained)));
}

TEST_F(VillagesTest, AVillageKeepsItsYieldThroughAnUpgrade) {
    int yield = Village::at(ownVillage)->record().starNum, level = Village::at(ownVillage)->record().level;
    // Were the yield 0 to begin with, losing it in the upgrade would go unnoticed.
    ASSERT_NE(yield, 0);
    // With 1 and true the upgrade is complete within the 0.2 seconds below, unlike the calls with
    // 0 and false, which leave work running.
    city().startUpFunBuild(Village::at(ownVillage)->record().itemId, 1, true, 0);
    pass(0.2f);
    EXPECT_EQ(Village::at(ownVillage)->record().level, level + 1);
    EXPECT_EQ(Village::at(ownVillage)->record().starNum, yield);
}

TEST_F(VillagesTest, WhatIsMissingIsBoughtAfterTheViewHasClosed) {
    // Without wood the first tap on the upgrade can't order anything. It leads to an offer
    // instead, and the second tap accepts that and starts the work.
    state().resourceInfo.wood = 0;
    open(VillageManagePopView::create(ownVillage));
    tapAndWait(textFor(Text::villageWatch));
    tapAndWait(textFor(Text::upgradeVillagePart));
    EXPECT_EQ(sent.count("build.upgrade"), 0);
    tapAndWait(textFor(Text::upgradeBuilding));
    EXPECT_TRUE(Village::at(ownVillage)->workOn(BuildingType::VillageWatch));
}

TEST_F(VillagesTest, AnUpgradeStaysOpenWhileItsHelpIsLookedFor) {
    open(VillageManagePopView::create(ownVillage));
    // Takes the wood away and remembers how much there was, because the second half of the test
    // needs an upgrade that can be paid for.
    auto wood = std::exchange(state().resourceInfo.wood, 0);
    tapAndWait(textFor(Text::villageWatch));
    tapAndWait(textFor(Text::getMoreItems));
    EXPECT_TRUE(front<UseResToolView>());
    press(Key::Back);
    pass(0.5f);
    EXPECT_TRUE(front<VillageUp>());

    state().resourceInfo.wood = wood;
    city().startUpFunBuild(Village::at(ownVillage)->building(BuildingType::VillageWatch).itemId, 0, false, 0);
    pass(0.5f);
    // Leaves no speed-up of this type in the bag, so that asking for one gives a message. The
    // upgrade's view must remain beneath it.
    for (auto& [id, item] : tools().m_toolInfos)
        if (item.type == ToolType::SpeedUp) item.CNT = 0;
    tapAndWait(textFor(Text::useSpeedUpItems));
    EXPECT_THAT(screen(), Contains(textFor(Text::noVillageSpeedUps)));
    EXPECT_TRUE(front<VillageUp>());
}

TEST_F(VillagesTest, TheVillageAndItsPartsHaveHighestLevelsOfTheirOwn) {
    // With 3 here the fields say that they have reached their highest level, while the hall still
    // shows its usual explanation. The limit of the parts is thus not that of the village.
    state().villageProperDegreeK12 = 3;
    open(VillageManagePopView::create(ownVillage));
    tapAndWait(textFor(Text::villageFields));
    EXPECT_THAT(screen(), Contains(textFor(Text::buildingHasHighestLevel)));
    tapAndWait(textFor(Text::villageHall));
    EXPECT_THAT(screen(), Contains(textFor(Text::villageHallExplained)));
}

// A point of prosperity is lost for each full 300,000 of burning, counted from the start until now
// or until the fire stopped, whichever came first. From 84, a fire begun 3.5 units ago and still
// burning takes 3 points and leaves 81. One from 20 to 10 units ago burnt for 10 and leaves 74. A
// hundred units would take more than there is, and the result stays at 0.
TEST_F(VillagesTest, FireCostsProsperityForAsLongAsItHasBurnt) {
    constexpr double timePerPoint = 300'000;
    struct Case {
        double start, stop;
        int prosperity;
    };
    for (auto [start, stop, prosperity] : {Case{0, 0, 84}, {-3.5, 9, 81}, {-20, -10, 74}, {-100, 1, 0}}) {
        record().startFireTime = mapTime() + start * timePerPoint;
        record().stopFireTime = mapTime() + stop * timePerPoint;
        EXPECT_EQ(Village::at(ownVillage)->prosperity(), prosperity) << start;
    }
}

TEST_F(VillagesTest, WhoHasAgreedToUseHisLastBucketPaysNoGoldWhenItIsGone) {
    auto& bucket = toolOf(ItemId::VillageFireFighters);
    bucket.setCNT(1);
    record().stopFireTime = mapTime() + 600'000;
    open(VillageExplain::create(ownVillage));
    tapAndWait(textFor(Text::putOutVillageFire));
    // The dialog on the screen was opened when there was still a bucket. Agreeing to it must not
    // turn into a purchase, so the game sends nothing and asks anew.
    bucket.setCNT(0);  // another village's fire has taken it meanwhile
    front<YesNoDialog>()->keypressedBtnOk();
    pass(0.5f);
    EXPECT_EQ(sent.count("world.village.outfire"), 0);
    EXPECT_THAT(screen(), Contains(textFor(Text::askToBuyBucket)));

    // One gold short of the price: agreeing to buy still sends no request, and the player is told
    // where to get more.
    player().gold = bucket.price - 1;
    front<YesNoDialog>()->keypressedBtnOk();
    pass(0.5f);
    EXPECT_EQ(sent.count("world.village.outfire"), 0);
    EXPECT_THAT(screen(), Contains(textFor(Text::treasuryHasMoreGold)));
}

TEST_F(VillagesTest, OneThatStandsStillYieldsNothing) {
    EXPECT_GT(Village::at(ownVillage)->output().plain, 0);
    // One below the threshold is enough to bring the output from something to nothing.
    record().properDegree = state().villageProperDegreeK5 - 1;
    EXPECT_EQ(Village::at(ownVillage)->output().plain, 0);
}

TEST_F(VillagesTest, AllItsGarrisonsAreListed) {
    // The two marches are entered without their soldiers, which come from the server's answer to
    // world.get.march for each of them.
    for (auto* uuid : {"first", "second"}) {
        auto& march = world().marches[uuid];
        march.uuid = uuid;
        march.targetIndex = ownVillage;
        march.marchType = MethodType11;
        march.stateType = MarchState::Staying;
    }
    server.on("world.get.march", [](const Dictionary& request, Reply& reply) {
        bool isFirst = request.text("uuid") == "first";
        reply.set("uuid", request.text("uuid"));
        auto& soldiers = listAt(*reply.params, "soldiers");
        soldiers.add(recordOf({{"armyId", "107001"}, {"count", 100}}));
        // Both garrisons have 100 of the one kind, and only the first has 30 of the other. The
        // totals on the screen are therefore 200 and 30, and an answer that was left out or
        // overwrote the other would show in them.
        if (isFirst) soldiers.add(recordOf({{"armyId", "107101"}, {"count", 30}}));
    });
    open(VillageExplain::create(ownVillage));
    pass(0.5f);
    auto* list = shown<ListView>();
    // The soldiers' rows may lie below the visible part, and the check reads what is on the
    // screen.
    list->scrollToEnd();
    pass(0.2f);
    EXPECT_THAT(screen(), testing::IsSupersetOf({testing::HasSubstr(" 200\n"), testing::HasSubstr(" 30\n")}));
}

TEST_F(VillagesTest, ItsTitleFollowsItsLevel) {
    open(VillageExplain::create(ownVillage));
    // Changes the record behind the open view and announces nothing, so the title must notice the
    // new level by itself.
    int level = ++record().level;
    pass(0.1f);
    EXPECT_THAT(screen(), Contains(textFor(Text::myVillage) + " " + levelText(level)));
}

TEST_F(VillagesTest, ThePlayerPutsOutAFireInspectsAndCollects) {
    record().startFireTime = mapTime();
    record().stopFireTime = mapTime() + 600'000;
    // The server gets the same times as the game, so that it knows of the fire it is asked to put
    // out.
    changeOnServer(
        recordOf({{"startFireTime", int64_t(record().startFireTime)}, {"stopFireTime", int64_t(record().stopFireTime)}}));
    open(VillageExplain::create(ownVillage));
    tapAndWait(textFor(Text::putOutVillageFire));
    front<YesNoDialog>()->keypressedBtnOk();
    pass(1.2f);
    EXPECT_THAT(screen(), Contains(textFor(Text::manageVillage)));

    tapAndWait(textFor(Text::inspectVillage));
    // Prosperity is 84 without a fire, and this one was out before it could cost a point. The
    // inspection has added ten.
    EXPECT_THAT(screen(), Contains("94%"));
    EXPECT_THAT(screen(), Contains(textFor(Text::nextVillageVisit)));

    tapAndWait(textFor(Text::collectFromVillage));
    EXPECT_FALSE(isAnyViewOpen());
    open(VillageExplain::create(ownVillage));
    tapAndWait(textFor(Text::collectFromVillage));
    // The first collecting closed the view and sent a march. The second tap must not send another,
    // so the count stays at 1.
    EXPECT_EQ(sent.count("world.march"), 1);
}

// The answer to the first cart takes 3 seconds. Within that time the village is asked for again,
// once with all the others and once from its own view, and neither may send a second march. The
// long wait at the end would bring to light one that was merely put off.
TEST_F(VillagesTest, NoSecondCartGoesOutWhileTheFirstIsBeingAnswered) {
    server.delay = 3;
    world().collectAllVillages();
    hurry(1.5f);
    ASSERT_EQ(sent.count("world.march"), 1);
    world().collectAllVillages();
    hurry(1.2f);
    open(VillageExplain::create(ownVillage));
    tapAndWait(textFor(Text::collectFromVillage));
    hurry(9);
    EXPECT_EQ(sent.count("world.march"), 1);
}

// Counts the particle systems in a whole tree, the given node included, by adding up what each
// child reports for its own branch.
int effectsOn(Node* node) {
    int count = dynamic_cast<ParticleSystem*>(node) ? 1 : 0;
    for (auto& child : node->getChildren()) count += effectsOn(child);
    return count;
}

// Collecting must pass over the empty first place and still reach a village at the second. With no
// village left it must not claim that a cart is under way.
TEST_F(VillagesTest, TheCartsGoRoundAPlaceWhoseVillageIsLost) {
    auto says = [](const char* text) { return std::ranges::count(screen(), textFor(text)) > 0; };
    FunBuildInfo second = record();
    state().imperialInfo.erase(second.itemId);
    second.pos = FunBuildInfo::firstVillagePos + 1;
    // The key is made from type and place, so the copy needs one of its own. The original has been
    // erased above, which leaves the first place empty.
    second.itemId = FunBuildController::getBuildKey(BuildingType::Village, second.pos);
    state().imperialInfo[second.itemId] = second;
    world().collectAllVillages();
    EXPECT_TRUE(passUntil([=] { return says(Text::villageStockTooSmall); }, 3)) << "its barn was not looked at";

    hurry(5);
    state().imperialInfo.erase(second.itemId);
    world().collectAllVillages();
    EXPECT_FALSE(passUntil([=] { return says(Text::cartAlreadyUnderway); }, 3)) << "nobody has a village";
}

TEST_F(VillagesTest, NewsOfAVillageShowsAFireOnlyWhereOneBurns) {
    lookAtTile(ownVillage);
    // The map may have particle effects of its own, so fire is recognised by an increase over this
    // number.
    int atPeace = effectsOn(&view());
    for (bool burns : {false, true}) {
        // The push is the same in both rounds and says nothing about fire. What differs is the
        // time noted for the tile. The peaceful round has to come first, because the entry isn't
        // removed again.
        if (burns) world().villageFireTimes[ownVillage] = mapTime() + 600'000;
        deliverPush("push.village.res.change", fmt::format(R"({{"villageId": {}}})", ownVillage));
        EXPECT_EQ(effectsOn(&view()) > atPeace, burns);
    }
    // Looks at the tile of the same number in kingdom 2, where the fire noted above must not
    // count.
    lookAtTile(ownVillage, 2);
    EXPECT_FALSE(world().isVillageBurning(ownVillage)) << "the same place in another kingdom burns, too";
}

TEST_F(VillagesTest, WhoLosesAVillageThatHeManagesLeavesItsScreen) {
    open(VillageManagePopView::create(ownVillage));
    // The record no longer belongs to the tile for which the view was opened, and the view has to
    // close by itself.
    record().worldPointId = 0;
    pass(0.1f);
    EXPECT_FALSE(isAnyViewOpen());
}

TEST_F(VillagesTest, TheChoiceOfWhatMovesCountsOnlyWhenConfirmed) {
    for (bool confirms : {false, true}) {
        openAsPopup(VillageMoveView::create());
        tapAndWait(textFor(villageName));
        tapPicture("cunzhuang_jianying.png");
        // The other way out is a tap at a spot away from the choices. Both ways close the view,
        // but only going on may post the choice.
        confirms ? tapAndWait(textFor(Text::goOn)) : tap(Vec2{320, 100});
        pass(0.2f);
        EXPECT_FALSE(isAnyViewOpen());
        EXPECT_EQ(posted.count(News::movingPlaceChosen), int(confirms));
    }
}

TEST_F(VillagesTest, AVillageMovesUnderTheNumberOfItsPlace) {
    // Places count from firstVillagePos, and the number posted counts from 1. Two places further
    // on gives "3", although it is the only village here.
    record().pos = FunBuildInfo::firstVillagePos + 2;  // two others have been lost
    openAsPopup(VillageMoveView::create());
    tapAndWait(textFor(villageName));
    tapAndWait(textFor(Text::goOn));
    EXPECT_TRUE(posted.has(News::movingPlaceChosen, "3"));
}

TEST_F(VillagesTest, EachVillageThatCanMoveHasItsPlaceAndItsPicture) {
    record().level = 2;
    auto other = record();
    other.pos += 1;
    other.level = 7;  // there is no picture beyond the fourth
    other.worldPointId = wildVillage;
    // The key only has to differ from the first village's, lest the copy replace it.
    state().imperialInfo[other.itemId + 1] = other;
    auto shows = [](const char* picture) {
        // Compares the frames of the sprites shown with the cached frame of that name, so it finds
        // a picture wherever it is on the screen.
        return std::ranges::count(allShown<Sprite>(), FrameCache::shared().getFrame(picture), &Sprite::getFrame) > 0;
    };
    openAsPopup(VillageMoveView::create());
    EXPECT_THAT(screen(), testing::IsSupersetOf({placeText(ownVillage), placeText(wildVillage)}));
    EXPECT_TRUE(shows("Village_lv2.png") && shows("Village_lv4.png"));
    popups().removeAllPopupView();
    // The number given to the view picks the village by its place: 1 is the one of level 2, and 2
    // is the one of level 7, which shows the fourth picture.
    for (auto [number, picture] : {std::pair(1, "Village_lv2.png"), {2, "Village_lv4.png"}}) {
        open(MoveCityPopUpView::create(MoveCityType::City, 0, {}, number));
        EXPECT_TRUE(shows(picture));
        popups().removeAllPopupView();
    }
}

/// The player taps open land and says that his village shall move there.
struct VillageOnTheMove : VillagesTest {
    // Stops before the choice is confirmed, so that a test can still change something, such as
    // closing the menu, before it calls agree().
    void chooseVillageFor(Vec2 tile) {
        tapTile(tile);
        tapButton(TileButtonState::MoveCity);
        pass(0.5f);
        tapAndWait(textFor(villageName));
    }
    void agree() { tapAndWait(textFor(Text::goOn)); }
};

TEST_F(VillageOnTheMove, GoesWhereThePlayerHasTapped) {
    // Asks the server's realm for a free place, since the move would fail on one that is taken
    // there.
    int meadow = Realm(server).freePlaceNear({ownKingdom(), 557, 650})->index();
    chooseVillageFor(world().getPointByIndex(meadow));
    agree();
    pass(0.5f);
    tap(front<MoveCityPopUpView>()->findNode("m_confirmBtn"));
    pass(0.5f);
    tapAndWait(textFor(Text::buyAndUse));
    // Index 1 names the first village. That the record then has the meadow's number shows that the
    // move was carried out, not just requested.
    EXPECT_TRUE(sent.has("world.mv.gold", R"({"index": 1})"));
    EXPECT_EQ(city().findHighest(BuildingType::Village)->worldPointId, meadow);
}

// The player agrees to move a village but doesn't go through with it, with the menu either still
// open or already closed. That choice must not cling to the next move: the city's request has to
// carry index 0, not the village's 1.
TEST_F(VillageOnTheMove, StaysWhenTheNextScrollMovesTheCity) {
    for (bool isMenuOpen : {true, false}) {
        // A low castle level brings up the refusal for young cities near the throne at the tile
        // tapped next, so no move follows from the menu.
        city().getFunbuildById(FunBuildController::getBuildKey(BuildingType::Main, 0)).level = 5;
        chooseVillageFor({600, 618});
        if (!isMenuOpen) menu()->closeImmediately();
        agree();
        if (isMenuOpen) EXPECT_THAT(screen(), Contains(textFor(Text::youngCityNearThrone)));
        CityMoves::afterCityMove({.point = world().getOwnCityIndex(), .goodsId = toolOf(ItemId::Move).uuid});
        EXPECT_TRUE(sent.has("world.mv", R"({"index": 0})"));
        closeTilePanels();
        settle();
    }
}

TEST_F(VillagesTest, ItsBarnHoldsTheSameOnEveryScreen) {
    // Occupied since the beginning of time, so to speak: the barn has long been full, and its
    // stock equals what it can hold. The overview must show the same figure twice and the barn's
    // own view must show it too.
    record().startOccupyTime = 1;
    auto full = CC_CMDITOA(city().getOutPut(record().itemId));
    open(VillageExplain::create(ownVillage));
    EXPECT_THAT(screen(), Contains(full + "/" + full));
    constexpr int barnPlace = 203;
    open(VillageUp::create(barnPlace, ownVillage));
    EXPECT_THAT(screen(), Contains(full)) << "before the next level's";
}

TEST_F(VillagesTest, ItsStockHasThePictureOfWhatGrowsThere) {
    // Two yields in turn, because a picture that was fixed would still pass with one of them.
    for (auto [yield, picture] : {std::pair(VillageFood, Resource::Food), {VillageIron, Resource::Iron}}) {
        record().starNum = yield;
        open(VillageExplain::create(ownVillage));
        auto* frame = FrameCache::shared().getFrame(CCCommonUtils::getResourceIconByType(picture));
        EXPECT_THAT(allShown<Sprite>(), Contains(testing::Property(&Sprite::getFrame, frame)));
    }
}

TEST_F(VillageStory, ItsBarnGrowsByWhatItIsSaidToYield) {
    int before = Village::at(ownVillage)->stock();
    auto [plain, bonus] = Village::at(ownVillage)->output();
    // Without a bonus the sum below couldn't show whether the barn counts it.
    EXPECT_GT(bonus, 0);
    skip(3600);
    // Output is per hour and an hour has been skipped. The stock is a whole number, so rounding
    // may shift the difference by one.
    EXPECT_NEAR(Village::at(ownVillage)->stock() - before, plain + bonus, 1);
}

}  // namespace
