/*
 * Plays the old city as a whole: its camera, places, touches, guide, sky and the news that it
 * posts and hears. The fixture puts an ImperialScene in place of the shown one, and the tests tap
 * places or post news, let time pass and look at the scene, the shared state and the recorded
 * requests. Tests about entering leave the scene first, prepare the state and enter anew. The last
 * three check plain rules without a scene.
 */
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/buildings/FunBuildController.h"
#include "game/buildings/News.h"
#include "game/castle/CityFocus.h"
#include "game/hud/UIComponent.h"
#include "game/legacy/buildings/FunBuild.h"
#include "game/legacy/buildings/FunBuildBtnsView.h"
#include "game/legacy/city/OldCityCamera.h"
#include "game/legacy/city/OldCityGuide.h"
#include "game/legacy/city/OldCityMap.h"
#include "game/legacy/city/OldCityPlaces.h"
#include "game/legacy/city/OldCitySky.h"
#include "game/legacy/city/OldCityTouches.h"
#include "game/legacy/city/SoldierSquares.h"
#include "game/legacy/city/StartRequests.h"
#include "game/legacy/News.h"
#include "game/models/city/ResourceInfo.h"
#include "game/models/State.h"
#include "game/models/world/TileInfo.h"
#include "game/quests/News.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/quests/tutorial/GuideView.h"
#include "game/texts/Dialogs.h"
#include "game/texts/world/WorldPlaces.h"
#include "game/ui/News.h"
#include "game/world/WorldController.h"
#include "tests/game/app/Story.h"
#include "tests/game/legacy/BuildingYard.h"
#include "tests/game/legacy/OldCity.h"

using namespace engine;

namespace {

class OldCity : public Story {
protected:
    // The base comes first, so the game is running when the scene is created from its state; the
    // second that follows lets the city settle.
    explicit OldCity(std::string_view player = rowena) : Story(player), scene(enterOldCity()) { hurry(1); }

    // Moves the camera in no time, at zoom 1, and returns where the middle of the place then lies
    // in the window, ready to be tapped.
    Vec2 lookAtPlace(int place) {
        Vec2 middle = pointOn(scene->places().at(place), 0.5f);
        scene->onMoveToPos(middle, OldCityCamera::Centre, 0, 1, true);
        return scene->onGetSceenPt(middle);
    }
    void tapPlace(int place) {
        tap(lookAtPlace(place));
        hurry(1.5f);
    }

    /// Whether something flies over the HUD whose film has this picture.
    static bool fliesOverHud(std::string_view picture) {
        auto* frame = FrameCache::shared().getFrame(picture);
        // A lambda cannot name itself, so it is handed to itself as `self` to walk down the tree.
        auto shows = [&](auto& self, Node* node) -> bool {
            auto* sprite = dynamic_cast<Sprite*>(node);
            return (sprite && sprite->getFrame() == frame) ||
                   std::ranges::any_of(node->getChildren(), [&](auto& child) { return self(self, child); });
        };
        // An unknown picture has no frame and would otherwise match sprites without one.
        return frame && shows(shows, &hud());
    }

    // Not owned: leaving the city destroys the scene, so a test that enters again must assign this
    // anew.
    ImperialScene* scene;
};

TEST_F(OldCity, TheCameraPutsAPointAtItsAnchor) {
    struct {
        MapCamera::Anchor anchor;
        float zoom, zoomAfter;
        Vec2 inWindow;
    } cases[] = {{MapCamera::BesideList, 1.3f, 1.3f, {198, 716}},
                 {MapCamera::Centre, 0.8f, 0.8f, {320, 568}},
                 {MapCamera::CentreAtSameZoom, 1.5f, 0.8f, {320, 568}},
                 {MapCamera::BesideRing, 1, 1, {198, 625}}};
    for (auto& move : cases) {
        scene->onMoveToPos({1500, 1100}, move.anchor, 0.3f, move.zoom, true);
        scene->onMoveToPos({100, 100}, MapCamera::Centre, 0.3f, 1.9f, true);  // dropped: the camera is under way
        // Twice the length of the move, so the first one has arrived; had the second been taken,
        // the zoom would be 1.9.
        hurry(0.6f);
        EXPECT_LT(scene->onGetSceenPt({1500, 1100}).distance(move.inWindow), 2) << move.anchor;
        EXPECT_FLOAT_EQ(scene->onGetTouchLayerScale(), move.zoomAfter);
    }
}

TEST_F(OldCity, TheCameraReturnsUnlessTheHandKeepsTheView) {
    Vec2 before = scene->map().getPosition();
    // The returning case goes first, as it ends where it began and `before` still holds for the
    // second.
    for (bool keepsView : {false, true}) {
        post(News::cameraLeavesPlace);
        scene->onMoveToBuildAndPlay(30, keepsView);
        hurry(1.5f);
        post(News::cameraMayReturn);
        hurry(0.5f);
        EXPECT_EQ(scene->map().getPosition().distance(before) > 1, keepsView);
    }
}

TEST_F(OldCity, AFreePlaceIsFoundOnTheSameSideOfTheWall) {
    auto& places = scene->places();
    // Starts from a city in which each place shows a tile and is locked, so that the two buildings
    // and the two opened places below are the only differences.
    for (int place = 0; place < placeCount; ++place) {
        places.showTile(place);
        city().tiles[place].state = TileState::Locked;
    }
    places.showBuilding(400000000);
    int outside = FunBuildController::getBuildKey(BuildingType::Food, 17);
    // The field needs an entry in the state before it can be shown; it is made from the data of
    // building 400000000.
    state().imperialInfo.try_emplace(outside, &city().getFunbuildById(400000000));
    places.showBuilding(outside);
    EXPECT_EQ(scene->findCanBuildTile(0), -1);

    for (int place : {53, 55}) city().tiles[place].state = TileState::Open;
    // Places 0 and 17 are built on and yield the open place on their own side, 53 and 55. Place 5
    // still shows a tile and is returned as it is, though locked. For 59 and -1 there is no
    // answer.
    for (auto [wanted, found] : {std::pair{0, 53}, {17, 55}, {5, 5}, {59, -1}, {-1, -1}})
        EXPECT_EQ(scene->findCanBuildTile(wanted), found) << wanted;
}

TEST_F(OldCity, TapsOpenAndCloseABuildingsRing) {
    for (bool isOpen : {true, false, true}) {
        tapPlace(0);
        EXPECT_EQ(scene->touches().ring().isVisible(), isOpen);
    }
}

TEST_F(OldCity, AFingerThatComesDownInThePauseAfterATapTouchesNothing) {
    constexpr Vec2 besideTheCastle{320, 820};
    tapPlace(0);
    // This tap closes the ring again, and the next finger comes down without a wait in between.
    // Held for a second and lifted, it must not bring the ring back.
    tap(lookAtPlace(0));
    EventDispatcher::shared().touchDown(0, besideTheCastle);
    hurry(1);
    EventDispatcher::shared().touchUp(0, besideTheCastle);
    hurry(1.5f);
    EXPECT_FALSE(scene->touches().ring().isVisible());
}

TEST_F(OldCity, AFingerThatComesDownOnWhatCoversTheCityTouchesNothing) {
    Vec2 castle = lookAtPlace(0);
    touch(castle, castle + Vec2{0, 60});
    hurry(1);
    Ref<Node> siege = make<Node>();
    // The overlay has a child only while the finger comes down and is empty again when it lifts,
    // so the test shows that the decision falls at the beginning of the touch.
    scene->map().overlayLayer->addChild(siege);
    EventDispatcher::shared().touchDown(0, castle);
    pass(0.1f);
    siege->removeFromParent();
    EventDispatcher::shared().touchUp(0, castle);
    hurry(1.5f);
    EXPECT_FALSE(scene->touches().ring().isVisible());
}

TEST_F(OldCity, AFinishedUpgradeBringsANewNode) {
    int key = roomToUpgrade();
    int level = city().getFunbuildById(key).level;
    // The reference keeps the old node alive after its replacement; its address could otherwise be
    // used again and the comparison below would mean nothing.
    Ref<FunBuild> before = scene->places().building(key);
    tapPlace(FunBuildController::posOfKey(key));
    auto* upgrade = scene->guide().getBuildNameById(FunBuildController::typeOfKey(key), "up");
    ASSERT_TRUE(upgrade);
    tap(upgrade);
    hurry(1);
    tapText("Upgrade");
    hurry(2);
    // While the work goes on the node stays the same; only the finished level replaces it.
    EXPECT_EQ(scene->places().building(key), before.get());

    skip(city().getFunbuildById(key).workEndTime - gameTime());
    hurry(2);
    EXPECT_EQ(city().getFunbuildById(key).level, level + 1);
    EXPECT_NE(scene->places().building(key), before.get());
    EXPECT_FALSE(before->getParent());
}

TEST_F(OldCity, ALevelThatIsTakenBackIsNotCelebrated) {
    int key = roomToUpgrade(), level = city().getFunbuildById(key).level;
    auto celebrated = fmt::format(R"("MC_{}_2")", key);
    ASSERT_TRUE(city().startUpFunBuild(key, 0, false, 0));
    hurry(1.2f);
    refuse("queue.ccd", Text::notEnoughGold);
    // The game raises the level before the server has answered. After 1.5 of the 2 seconds it is
    // still the higher one, and the refusal then takes it back.
    server.delay = 2;
    ASSERT_TRUE(city().costCD(key, "", 1, 0));
    hurry(1.5f);
    ASSERT_EQ(scene->places().buildsByKey().at(key).level, level + 1);
    // Forgets what was posted on the way up, so that a celebration found below could only come
    // from the way back.
    posted.clear();
    hurry(3);
    EXPECT_EQ(scene->places().buildsByKey().at(key).level, level);
    EXPECT_FALSE(posted.has(News::guidePointUsed, celebrated));
}

TEST_F(OldCity, OnlyAnInstantUpgradeHidesItsWork) {
    int key = roomToUpgrade();
    // Gold is 1 here instead of the 0 of the other upgrades, and that alone must not make the work
    // pass for an instant one.
    ASSERT_TRUE(city().startUpFunBuild(key, 1, false, 0));
    EXPECT_FALSE(city().getFunbuildById(key).isTimeBarPending);
    EXPECT_TRUE(posted.has(News::buildingWorkBegan, std::to_string(key)));
}

TEST_F(OldCity, AViewThatSendsThePlayerToABuildingFindsThisCity) {
    // The call names no scene and no time passes after it, so the city has to hear of the request
    // and point at once.
    focusBuilding(city().getMaxLvBuildByType(BuildingType::Food));
    EXPECT_TRUE(scene->guide().isPointing());
}

TEST_F(OldCity, AFullFarmIsCollectedByATap) {
    int key = city().getMaxLvBuildByType(BuildingType::Food);
    auto& farm = city().getFunbuildById(key);
    // Makes the farm full by setting both amounts alike; the wait below gives the city time to
    // offer the collecting.
    farm.alreadyOwnRes = farm.para2 = 5000;
    lookAtPlace(farm.pos);
    hurry(1.1f);
    auto* collect = scene->guide().getBuildNameById(BuildingType::Food, "collect");
    ASSERT_TRUE(collect);
    sent.clear();
    tap(collect);
    hurry(0.5f);
    EXPECT_EQ(sent.count("build.collect"), 1);
}

TEST_F(OldCity, ARefundFliesAsWhatItIs) {
    int sawmill = city().getMaxLvBuildByType(BuildingType::Wood);
    ASSERT_GT(sawmill, 0);
    // The resource handed over decides on the picture, not the building: a sawmill gives back iron
    // here.
    scene->onFlyOutPut(sawmill, 500, Resource::Iron);
    EXPECT_TRUE(fliesOverHud("Iron_1.png"));
    EXPECT_FALSE(fliesOverHud("Wood_1.png"));
}

TEST_F(OldCity, TheNewsOfALostCityDoesNotOutliveItsScene) {
    // The news comes on entering, so the city must be left before its point is taken away.
    leaveOldCity();
    world().ownCityPoint = {-1, -1};
    scene = enterOldCity();
    hurry(0.5f);
    auto news = textFor(Text::cityWasDrivenOff);
    ASSERT_THAT(screen(), testing::Contains(news));
    leaveOldCity();
    EXPECT_THAT(screen(), testing::Not(testing::Contains(news)));
}

TEST_F(OldCity, ABuildingThatIsGoneLeavesATile) {
    int key = city().getMaxLvBuildByType(BuildingType::Food);
    // Only the state is changed; within the next second or so the city itself must drop the entry
    // and show a tile in its place.
    city().getFunbuildById(key).state = BuildingState::ConstructionCancelled;
    hurry(1.1f);
    EXPECT_FALSE(state().imperialInfo.contains(key));
    EXPECT_TRUE(scene->places().at(FunBuildController::posOfKey(key))->isTile());
}

TEST_F(OldCity, TheHarvestHintEndsAlsoWithoutFields) {
    // Takes away the places from 17 on, which leaves the hint nothing to point at. It must still
    // report its end after about ten seconds, or a step that waits for this news would never go
    // on.
    std::erase_if(state().imperialInfo, [](auto& entry) { return entry.second.pos >= 17; });
    scene->makeCanPlayArrowPoint();
    EXPECT_FALSE(scene->guide().isPointing());
    hurry(10.5f);
    EXPECT_TRUE(posted.has(News::guidePointUsed, R"("fengshou1")"));
}

TEST_F(OldCity, TheHarvestSkillYieldsOnce) {
    int64_t before = state().resourceInfo.food;
    state().harvestEffectName = "3600|2350|700";
    // Both posts ask for the same harvest, but only one may yield; the count of 1 below shows that
    // the second finds nothing left.
    for (int look = 0; look < 2; ++look) post(News::harvestSkillUsed);
    EXPECT_GT(state().resourceInfo.food, before);
    EXPECT_EQ(posted.count(News::skillHarvested), 1);
    EXPECT_TRUE(posted.has(News::skillHarvested, R"("3600")"));  // the seconds as a text
}

TEST_F(OldCity, TheTutorialShowsTheHarvestAndLetsTapsThrough) {
    auto* tutorial = GuideController::share();
    tutorial->start();
    tutorial->setGuide("3076750");
    ASSERT_TRUE(tutorial->getGView());
    EXPECT_TRUE(scene->camera().isLocked());  // on its way to the fields
    // Touches are held back while the camera travels. Afterwards the view has left the tree and
    // can stop no taps.
    EXPECT_TRUE(tutorial->getGView()->swallowAll);
    hurry(1.5f);
    EXPECT_FALSE(tutorial->getGView()->getParent());
    // The controller is shared, so the step is ended here and does not reach into the next test.
    tutorial->setGuide({});
}

TEST_F(OldCity, TheTypeToVisitIsPointedAtOnEntering) {
    for (int type : {int(BuildingType::Food), 499000}) {  // for what is not built, a free place
        leaveOldCity();
        // Has to be set between leaving and entering, since the scene takes it up on its way in
        // and resets it to 0, so that it points only once.
        ImperialScene::buildingTypeToVisit() = type;
        scene = enterOldCity();
        hurry(1.5f);
        EXPECT_TRUE(scene->guide().isPointing()) << type;
        EXPECT_EQ(ImperialScene::buildingTypeToVisit(), 0);
    }
}

TEST_F(OldCity, LeavingHandsOverTheCameraAndLeavesNothing) {
    scene->onMoveToPos({1000, 1000}, OldCityCamera::Centre, 0, 1, true);
    // Weak pointers do not keep the nodes alive; one that is still set after leaving tells of
    // something that holds on to the city.
    Weak<Node> door(scene), map(&scene->map()), castle(scene->places().at(0));
    leaveOldCity();
    hurry(0.2f);
    EXPECT_FALSE(door || map || castle);
    // What is handed over is the map's position, the window's middle less the point looked at:
    // -680 and -432 at zoom 1.
    EXPECT_EQ(city().camera.x, 320 - 1000);
    EXPECT_EQ(city().camera.y, 568 - 1000);
}

struct OldCityOfNewcomer : OldCity {
    OldCityOfNewcomer() : OldCity(newcomer) {}
};

TEST_F(OldCityOfNewcomer, BuildsOnAFreePlaceByTaps) {
    tapPlace(19);
    tapText("Build");
    hurry(1);
    tapText("Build");
    hurry(2);
    int key = city().getBuildIdByPos(19);
    ASSERT_TRUE(scene->places().building(key));

    // The node is there as soon as the work begins; an hour is enough to bring the building to
    // level 1.
    skip(3600);
    hurry(2);
    EXPECT_EQ(scene->places().buildsByKey().at(key).level, 1);
}

TEST(OldCityRules, NightFallsAndLifts) {
    // Darkness grows over the hour from 1 to 2 and fades from 3 to 4, in step with the minutes:
    // 1:15 gives 15 / 60 = 0.25, and 3:45 has the same quarter left.
    for (auto [hour, minute, darkness] : {std::tuple{0, 59, 0.f}, {1, 15, 0.25f}, {2, 30, 1.f}, {3, 45, 0.25f}, {4, 0, 0.f}})
        EXPECT_FLOAT_EQ(OldCitySky::darkness(hour, minute), darkness) << hour;
}

TEST(OldCityRules, EnginesBeginARowAndAbsentKindsGetASquare) {
    // A square is its place, its kind and its number of soldiers. No square exceeds 360, so 800
    // become 360, 360 and 80. Kind 4 skips places 4 and 5 to begin a row at 6, and kind 3, which
    // has no soldiers, still gets a square with 0.
    std::vector<SoldierSquares::Square> expected{{0, 2, 100}, {1, 1, 360}, {2, 1, 360}, {3, 1, 80}, {6, 4, 5}, {7, 3, 0}};
    EXPECT_EQ(SoldierSquares::arrange({1, 3, 0, 1, 100, 800, 0, 5}), expected);
}

TEST(OldCityRules, TrackingTextsAreEncodedAndScrambled) {
    // A space turns into a plus sign, and é is encoded as its two UTF-8 bytes, C3 and A9.
    EXPECT_EQ(StartRequests::UrlEncode("a-1~ /é"), "a-1~+%2F%C3%A9");
    // The key is repeated over the text: a and c meet the space, 0x20, which flips their case,
    // while b meets 1 and becomes c.
    EXPECT_EQ(StartRequests::simple_xor("abc", " \x01"), "AcC");
    EXPECT_EQ(StartRequests::simple_xor("abc", ""), "");
}

}  // namespace
