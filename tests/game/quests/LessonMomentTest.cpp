/*
 * Tests when the lessons that follow the tutorial begin, wait, or stay away. An event such as a
 * new castle level, a finished quest or an opened view calls for a lesson; the guide holds it back
 * while the player is on the map, busy in a view or in another lesson, and gives it later. What
 * waits, and what has been taught, has to outlast a restart. The tests compare step() with the id
 * of the first step of a lesson, and end a lesson early with setGuide("").
 */
#include "engine/system/Files.h"
#include "engine/system/KeyValueStore.h"
#include "game/alliance/home/AllianceInfoView.h"
#include "game/app/SceneController.h"
#include "game/base/DeviceStore.h"
#include "game/base/LocalController.h"
#include "game/buildings/FunBuildController.h"
#include "game/castle/MainLayer.h"
#include "game/common/Bonuses.h"
#include "game/models/State.h"
#include "game/quests/tutorial/GuideView.h"
#include "game/research/ScienceController.h"
#include "game/research/ScienceListView.h"
#include "game/research/SciencePopupView.h"
#include "game/texts/quests/Tutorial.h"
#include "game/troops/BuildingHospitalPopUpView.h"
#include "game/world/WorldController.h"
#include "host/server/ServerCity.h"
#include "tests/game/app/Restart.h"
#include "tests/game/quests/Pupil.h"

#include <filesystem>

using namespace engine;

namespace {

// An empty id is what step() gives while no lesson runs.
constexpr auto none = "", village = "3160010", gathering = "3031100", research = "3040100", battleReport = "3150700";
constexpr int firstResearch = 700100;
constexpr double scholarsWork = 4 * 3600;  // until then they are busy

/// When the lessons begin that follow the tutorial.
struct LessonMomentTest : Pupil {
    /// Rowena, before she had come so far that she needs no lesson.
    LessonMomentTest() {
        begin(rowena);
        dismissGreetings();
        ServerCity(server).bestBuilding(BuildingType::Main)->set("level", 7);
        fetchState();
    }
    // Raises the level in the game alone and tells the guide directly, so a lesson can be called
    // for without any building work.
    static void reachCastleLevel(int level) {
        int castle = city().getMaxLvBuildByType(BuildingType::Main);
        city().getFunbuildById(castle).level = level;
        guide().buildingUpdate(castle);
    }
    static bool begins(std::string_view lesson) {
        return passUntil([=] { return step() == lesson; });
    }
};

TEST_F(LessonMomentTest, ThoseAboutBuildingsWaitForTheCityOneAfterTheOther) {
    tapText("World");
    ASSERT_TRUE(passUntil(isInWorld));
    // Level 4 calls for the village and level 5 for gathering, both while he is on the map. In the
    // city they have to come in that order, each once.
    reachCastleLevel(4);
    for (int news = 0; news < 2; ++news) reachCastleLevel(5);  // they may come twice
    hurry(20);
    EXPECT_EQ(step(), none);
    scenes().gotoScene(SceneController::City);
    ASSERT_TRUE(begins(village));
    guide().setGuide("");
    EXPECT_TRUE(begins(gathering));
    reachCastleLevel(5);
    guide().setGuide("");
    hurry(1);
    EXPECT_EQ(step(), none) << "he has had it";
}

TEST_F(LessonMomentTest, WhatWaitsIsNotForgottenWhenTheGameEnds) {
    tapText("World");
    ASSERT_TRUE(passUntil(isInWorld));
    reachCastleLevel(5);
    restartApp(*this, 60);
    begin(rowena);
    // Greetings are closed one by one, but no longer than until a lesson begins, and at most five
    // times.
    for (int views = 0; views < 5 && step().empty(); ++views) dismissGreetings();
    EXPECT_TRUE(begins(gathering));
}

TEST_F(LessonMomentTest, WhatWasFinishedWhileHeWasAwayIsTaughtOnHisReturn) {
    restartApp(*this, 60);
    // The level changes on the server while the game is not running, so the game can learn of it
    // only from the log-in.
    ServerCity(server).bestBuilding(BuildingType::Main)->set("level", 5);
    begin(rowena);
    for (int views = 0; views < 5 && step().empty(); ++views) dismissGreetings();
    EXPECT_TRUE(begins(gathering));
}

TEST_F(LessonMomentTest, OnANewPhoneHeIsTaughtOnlyWhatIsNewToHim) {
    auto store = Files::shared().getWritablePath() + "store.json";
    restartApp(*this, 60);
    // Without its file the store opens empty, as on a new phone. This must happen before the
    // log-in, which reads what the phone remembers.
    std::filesystem::remove(store);
    KeyValueStore::shared().open(store);
    // To a phone without memory these buildings and castle level 4 would all look new, yet none
    // may start a lesson.
    for (int type : {BuildingType::Research, BuildingType::Storehouse, BuildingType::Forge})
        ServerCity(server).bestBuilding(type)->set("level", 1);
    auto* castle = ServerCity(server).bestBuilding(BuildingType::Main);
    castle->set("level", 4);
    begin(rowena);
    for (int views = 0; views < 5; ++views) dismissGreetings();
    EXPECT_EQ(step(), none);
    open(AllianceInfoView::create(&ownAlliance()));
    open(BuildingHospitalPopUpView::create(city().getMaxLvBuildByType(BuildingType::Hospital)));
    EXPECT_EQ(step(), none);

    // This time the store is kept, so only level 5 is new to him.
    restartApp(*this, 60);
    castle->set("level", 5);
    begin(rowena);
    for (int views = 0; views < 5 && step().empty(); ++views) dismissGreetings();
    EXPECT_TRUE(begins(gathering));
}

TEST_F(LessonMomentTest, WhatHasOnlyToBeReadIsLeftByAnyTapAndByTheBackKey) {
    constexpr auto leader = "3150801", functions = "3150802", members = "3150803";
    // Waits for the frame as well as for the step, as the id may change before the view has framed
    // anything.
    auto isShown = [](std::string_view id) { return passUntil([=] { return step() == id && guide().getGView()->hasHole(); }); };
    // Clears the mark of a first visit, so that opening the alliance starts its lesson again.
    deviceStore().set(std::string(rowena) + "firstInAllianceView", std::string());
    open(AllianceInfoView::create(&ownAlliance()));
    ASSERT_TRUE(begins("3150800"));
    ASSERT_TRUE(doStep());
    ASSERT_TRUE(isShown(leader));
    EXPECT_THAT(screen(), testing::Contains(textFor(Text::tapToGoOn)));
    tap(Vec2{320, 60});  // far from the card that is framed
    ASSERT_TRUE(isShown(functions));
    // The key has to move the lesson on and leave the alliance view open, which the last line
    // checks.
    press(Key::Back);
    ASSERT_TRUE(isShown(members));
    tap(Vec2{320, 900});
    EXPECT_EQ(step(), none);
    EXPECT_TRUE(front<AllianceInfoView>());
}

TEST_F(LessonMomentTest, ThatOfAQuestWaitsForTheOneThatIsGivenAndIsNotRepeated) {
    auto finishQuest = [this] { deliverPush("push.task.complete", R"({"task": [{"id": "2102202", "state": 1, "num": 5}]})"); };
    dismissGreetings();
    reachCastleLevel(4);
    ASSERT_EQ(step(), village);
    finishQuest();
    // The quest is finished during the lesson on the village, and its own lesson must not push
    // that one aside.
    EXPECT_EQ(step(), village);
    guide().setGuide("");
    EXPECT_TRUE(begins(battleReport));
    guide().setGuide("");
    finishQuest();
    EXPECT_EQ(step(), none);
}

TEST_F(LessonMomentTest, TheyDoNotCallHimAwayFromWhereGoThereHasLedHim) {
    skip(scholarsWork);
    dismissGreetings();
    academy().findScience(firstResearch)->buildingCondition = "411030";
    openAsPopup(SciencePopupView::create(firstResearch));
    // The lesson on gathering falls due while a view is open. It has to wait through the way to
    // the academy and the view opened there, until Back closes that view.
    reachCastleLevel(5);
    tapText("Go there");
    hurry(5);
    EXPECT_EQ(step(), none);
    tap(MainLayer::getInstance()->getBuildNameById(BuildingType::Research, "upgradeBtn"));
    hurry(1);
    ASSERT_TRUE(isAnyViewOpen());
    press(Key::Back);
    EXPECT_TRUE(begins(gathering));
}

TEST_F(LessonMomentTest, GatheringIsTaughtWhenAnArmyCanLeave) {
    // With the bonus one below the number of marches under way no further army can leave. One more
    // frees a place, and the lesson that was waiting begins.
    setBonus(Effect::Marches, float(world().getCurrentMarchCount() - 1));
    reachCastleLevel(5);
    hurry(1);
    EXPECT_EQ(step(), none);
    setBonus(Effect::Marches, float(world().getCurrentMarchCount()));
    EXPECT_TRUE(begins(gathering));
}

TEST_F(LessonMomentTest, ResearchIsTaughtWhenItCanBePaid) {
    skip(scholarsWork);
    dismissGreetings();
    academy().findScience(firstResearch)->level = 0;
    auto visitAcademy = [] { open(ScienceListView::create(city().getMaxLvBuildByType(BuildingType::Research))); };
    auto& owned = state().resourceInfo;
    // A copy, while owned is a reference into the state: emptying owned leaves these amounts
    // untouched for later.
    auto rich = owned;
    owned.wood = owned.food = owned.stone = owned.iron = 0;
    visitAcademy();
    EXPECT_EQ(step(), none);
    // The second visit has to open the view anew, as it is the opening that calls for the lesson.
    popups().removeAllPopupView();
    owned = rich;
    visitAcademy();
    EXPECT_EQ(step(), research);
}

}  // namespace
