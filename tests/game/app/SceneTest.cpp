/*
 * Checks how the game goes from one scene to another: with clouds between city and world, at once
 * elsewhere, and not at all for some targets. An empty layer with the right tag stands for the
 * present scene, so that no real city has to be built. The tests then call the scene controller,
 * let game time pass in steps, and look at the current id, the layers on the scene level, the
 * popups and the news.
 */
#include "game/app/SceneTransition.h"
#include "game/base/CCSafeNotificationCenter.h"
#include "game/models/State.h"
#include "game/push/LoginPushes.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/popups/PopupBaseView.h"
#include "game/world/WorldMapView.h"
#include "tests/game/app/RunningGame.h"

using namespace engine;
using testing::ElementsAre;

namespace {

struct SceneTest : RunningGame {
    SceneTest() {
        // The game has to be in some scene before it can leave it. The news this causes are thrown
        // away, so that a test finds only its own.
        showLayer(SceneController::City);
        posted.clear();
    }

    /// Stands in the place of a scene.
    Layer* showLayer(int id) {
        auto* layer = Layer::create();
        // The tag carries the scene's id, which `getSceneIdByTag` reads back from a layer.
        SceneController::setLayerTag(layer, id, false, true);
        auto* level = scenes().getLevelNode(SceneController::SceneLevel);
        level->removeAllChildren();
        level->addChild(layer);
        // Set by hand, because the layer did not come by way of `gotoScene`, which would otherwise
        // start from the scene before.
        scenes().currentSceneId = id;
        return layer;
    }
    static const std::vector<Ref<Node>>& shown() { return scenes().getLevelNode(SceneController::SceneLevel)->getChildren(); }
    static bool isSwitching() { return SceneTransition::isUnderWay(); }

    // Picks out the two kinds of news that a change of scene posts, so that other news do not
    // disturb the comparison.
    Journal::Names takeNews() { return posted.take({"msgSceneChangeFinish", "scene_changed"}); }
};

// The scene changes between 0.4 and 0.6 seconds, when the clouds cover it, and by 1.4 seconds they
// have parted. Until the change the old layer and its popup stay.
TEST_F(SceneTest, CloudsCoverTheWayBetweenCityAndWorld) {
    popups().addPopupInView(make<PopupBaseView>());
    scenes().gotoScene(SceneController::World);
    EXPECT_TRUE(isSwitching());
    pass(0.4f);
    EXPECT_EQ(shown().size(), 1u);  // the clouds are still on their way
    EXPECT_EQ(popups().getCurrViewCount(), 1);
    // A second wish while the clouds are under way has no effect: the way still ends in the world.
    scenes().gotoScene(SceneController::Battle);

    pass(0.2f);
    EXPECT_EQ(scenes().currentSceneId, SceneController::World);
    EXPECT_THAT(shown(), ElementsAre(WorldMapView::instance()));
    EXPECT_EQ(popups().getCurrViewCount(), 0);
    EXPECT_THAT(takeNews(), ElementsAre("scene_changed", "msgSceneChangeFinish", "scene_changed"));  // the first by the popups
    EXPECT_TRUE(isSwitching());
    pass(0.8f);
    EXPECT_FALSE(isSwitching());
}

TEST_F(SceneTest, OtherSwitchesAreAtOnceAndSomeAreNone) {
    struct Case {
        int from, to, arrived;
    };
    // The first two cases arrive. To go where one is, to Siege or to the unknown id 99 leaves the
    // player in the city.
    const Case cases[] = {
        {SceneController::Loading, SceneController::City, SceneController::City},
        {SceneController::City, SceneController::Battle, SceneController::Battle},
        {SceneController::City, SceneController::City, SceneController::City},
        {SceneController::City, SceneController::Siege, SceneController::City},
        {SceneController::City, 99, SceneController::City},
    };
    for (auto [from, to, arrived] : cases) {
        showLayer(from);
        // Each case starts with a HUD, so the check below shows whether the switch has kept it.
        // Only Battle takes it away.
        scenes().addGUI();
        posted.clear();
        scenes().gotoScene(to);
        EXPECT_EQ(scenes().currentSceneId, arrived) << from << " to " << to;
        // A switch posts two news, and one that does not happen posts none.
        EXPECT_EQ(takeNews().size(), from == arrived ? 0u : 2u) << from << " to " << to;
        EXPECT_EQ(state().isHudCreated, arrived != SceneController::Battle) << from << " to " << to;
        EXPECT_FALSE(isSwitching());
    }
}

TEST_F(SceneTest, NothingStaysUnderTheNextScene) {
    scenes().doLastSceneClear(SceneController::Loading);
    // Asking for the layer of an empty level must not leave anything there that would lie beneath
    // the scene loaded next.
    scenes().getCurrentLayerByLevel(SceneController::SceneLevel);  // as the HUD does while pictures are on their way
    scenes().loadScene({.id = SceneController::Loading});
    ASSERT_EQ(shown().size(), 1u);
    EXPECT_EQ(SceneController::getSceneIdByTag(shown().front()->getTag()), SceneController::Loading);
}

TEST_F(SceneTest, AKeyboardThatLiftsThePictureGoesFirst) {
    auto* scene = Director::shared().getRunningScene();
    // The picture stands 300 higher, as when a keyboard is open. The first call only brings it
    // back to 0, and the player stays in the city.
    scene->setPositionY(300);
    scenes().gotoScene(SceneController::Battle);
    EXPECT_EQ(scene->getPositionY(), 0);
    EXPECT_EQ(scenes().currentSceneId, SceneController::City);
}

TEST_F(SceneTest, WhatIsToldUnderTheCloudsIsReadWhenTheyHaveParted) {
    scenes().gotoScene(SceneController::World);
    YesNoDialog::showYesDialog("The alliance has been dissolved.");
    // Both must be true at the same moment: the dialog is in front and the clouds have gone.
    EXPECT_TRUE(passUntil([] { return front<YesNoDialog>() && !isSwitching(); }));
}

TEST_F(SceneTest, NoCloudsStandBeforeTheLastDialogOfTheGame) {
    scenes().gotoScene(SceneController::World);
    // After 0.2 seconds the clouds are on their way but the scene has not changed, so the dialog
    // comes in the middle of the transition.
    pass(0.2f);
    PushUserOff::handleResponse(nullptr);
    pass(1);
    EXPECT_TRUE(front<YesNoDialog>());
    EXPECT_FALSE(isSwitching());
    // The director is shared by all tests, so it is set going again for those that follow.
    Director::shared().resume();
}

TEST_F(SceneTest, LoggingOutUnderTheCloudsEndsAtTheLoadingScene) {
    scenes().gotoScene(SceneController::World);
    pass(0.2f);
    scenes().gotoLoading(false);
    // Longer than a whole transition, so a switch to the world that was still pending would have
    // shown by now.
    pass(2);
    EXPECT_EQ(scenes().currentSceneId, SceneController::Loading);
    EXPECT_FALSE(isSwitching());
}

TEST_F(SceneTest, PicturesThatArriveForAnAbandonedSceneBuildNothing) {
    showLayer(SceneController::Loading);
    // While pictures are outstanding, `gotoScene` waits and the old scene stays. Going to the
    // loading scene gives that wait up, so the later notification must not bring the city.
    state().asyncSceneResources = 1;
    scenes().gotoScene(SceneController::City);
    EXPECT_EQ(scenes().currentSceneId, SceneController::Loading);
    state().asyncSceneResources = 0;
    scenes().gotoLoading(true);
    CCSafeNotificationCenter::sharedNotificationCenter()->postNotification("spriteLoadComplete");
    EXPECT_EQ(scenes().currentSceneId, SceneController::Loading);

    // The counterpart: the same notification does complete a switch that nobody has given up.
    // Without this, the first half would also pass if nobody listened.
    state().asyncSceneResources = 1;
    scenes().gotoScene(SceneController::City);
    CCSafeNotificationCenter::sharedNotificationCenter()->postNotification("spriteLoadComplete");
    EXPECT_EQ(scenes().currentSceneId, SceneController::City);
}

TEST_F(SceneTest, TheBackKeyLeavesOneViewAfterTheOther) {
    popups().addPopupInView(make<PopupBaseView>());
    popups().addPopupInView(make<PopupBaseView>());
    popups().addPopupView(make<PopupBaseView>());
    // The first press closes the popup on top, the second brings back the earlier full view, so
    // one is left both times. The third closes that one too.
    for (int left : {1, 1, 0}) {
        press(Key::Back);
        EXPECT_EQ(popups().getCurrViewCount(), left);
    }
    EXPECT_EQ(popups().getGoBackViewCount(), 0);
}

}  // namespace
