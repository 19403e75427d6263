/*
 * Carries one scene switch from closing the clouds to parting them. The constructor moves the HUD
 * away, start plays FadeIn, and changeScene then clears the old scene and loads the new one; for
 * the kingdom fight map, update first waits for a download. The news sceneEntered leads to
 * handleFinishMsg, which brings the HUD back and plays FadeOut, after which the transition removes
 * itself. The static methods find a switch under way by its tag on the running scene.
 */
#include "game/app/SceneTransition.h"

#include "engine/input/EventDispatcher.h"
#include "engine/scene/Director.h"
#include "game/app/News.h"
#include "game/app/SceneController.h"
#include "game/base/LocalController.h"
#include "game/base/Observing.h"
#include "game/base/WindowSize.h"
#include "game/hud/UIComponent.h"
#include "game/login/DynamicResourceController.h"
#include "game/models/State.h"
#include "game/texts/Scenes.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/layout/CCBLoadFile.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/world/model/WorldGeometry.h"
#include "game/world/WorldMapView.h"

using namespace engine;

namespace {

constexpr int transitionTag = 3479;
constexpr int aboveAllLevels = 10000;
constexpr float longestWait = 30;  // seconds

void moveHud(bool in) {
    if (state().isHudCreated) hud().UIMove(in);
}

/// Swallows taps on what lies behind the cover: what a player can't see he doesn't mean to tap.
void keepFingersFromBehind(Node* cover) {
    auto* touches = TouchListener::createSwallowing();
    touches->onBegan = [](Touch*) { return true; };
    EventDispatcher::shared().addListener(touches, cover);
}

}  // namespace

// Needs a running scene, since isUnderWay also answers false without one. The caller must still
// call start: until then the HUD is away, but no scene changes.
SceneTransition* SceneTransition::createTransition(const SceneRequest& request, bool animated) {
    auto* scene = Director::shared().getRunningScene();
    if (isUnderWay()) {
        logInfo("There is a transition layer already!");
        return nullptr;
    }
    auto* transition = make<SceneTransition>(request, animated);
    scene->addChild(transition, aboveAllLevels, transitionTag);
    return transition;
}

void SceneTransition::cancel() {
    if (auto* scene = Director::shared().getRunningScene()) scene->removeChildByTag(transitionTag);
}

bool SceneTransition::isUnderWay() {
    auto* scene = Director::shared().getRunningScene();
    return scene && scene->getChildByTag(transitionTag);
}

SceneTransition::SceneTransition(const SceneRequest& request, bool animated) : m_request(request), m_animated(animated) {
    setPosition(windowMiddle() + Vec2{0, 100});
    if (animated) {
        CCBLoadFile("Cloud", this, this);
        keepFingersFromBehind(this);
    }
    observe(News::sceneEntered, &SceneTransition::handleFinishMsg);
    moveHud(false);
}

void SceneTransition::start() {
    if (needsDownload()) resourcePacks().checkServerFightResource();
    playSoundEffect("interlude");
    play("FadeIn", &SceneTransition::onTransitionMiddleFinish);
}

// The completion is set before the timeline starts. Without an animation manager, or when the
// timeline can't be played, the next step is called directly, so the switch doesn't get stuck.
void SceneTransition::play(std::string_view timeline, void (SceneTransition::*next)()) {
    auto* clouds = getAnimationManager();
    if (clouds) clouds->setCompletion(this, next);
    if (!clouds || !clouds->play(timeline)) (this->*next)();
}

bool SceneTransition::needsDownload() const {
    return m_request.id == SceneController::World && m_request.mapType == MapType::KingdomFight;
}

void SceneTransition::onTransitionMiddleFinish() {
    if (needsDownload()) scheduleUpdate();
    else changeScene();
}

/// Waits behind the clouds for the map's download, but not for long: there is nothing to see or to tap there, and a slow download
/// goes on without the player.
void SceneTransition::update(float seconds) {
    m_waited += seconds;
    if (resourcePacks().isServerFightResourceLoading() && m_waited < longestWait) return;
    // Each way out below ends the wait, so the updates stop first; otherwise the next frame would
    // go through them again.
    unscheduleUpdate();
    if (resourcePacks().checkServerFightResource() && WorldMapView::hasMapFile(MapType::KingdomFight)) return changeScene();
    CCCommonUtils::flyWarning(textFor(Text::mapDownloadFailed));
    // The old scene has not been cleared yet, so outside the loading scene it is enough to part
    // the clouds over it.
    if (!isInScene(SceneController::Loading)) return handleFinishMsg();
    m_request = {.id = SceneController::City};  // the loading scene is no place to stay
    changeScene();
}

void SceneTransition::changeScene() {
    // From here on there is no old scene to return to, which is why update deals with a failed
    // download before coming here.
    scenes().doLastSceneClear(m_request.id);
    scenes().loadScene(m_request);
}

void SceneTransition::handleFinishMsg() {
    // A further sceneEntered must not start a second FadeOut.
    stopObserving(News::sceneEntered);
    moveHud(true);
    // The new scene appears on the screen before the clouds part.
    if (m_animated) scheduleOnce(&SceneTransition::playTransitionEnd, 0);
    else doFinish();
}

void SceneTransition::playTransitionEnd(float) { play("FadeOut", &SceneTransition::doFinish); }

void SceneTransition::doFinish() { removeFromParent(); }
