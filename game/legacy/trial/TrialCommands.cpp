/*
 * Carries the trial's requests to the server and passes each successful reply to the shared trial
 * state, which does the bookkeeping. Only the chest command adds something to see: after the state
 * is updated, it opens the chest view with the rewards and lets particles glow over it.
 */
#include "game/legacy/trial/TrialCommands.h"

#include "engine/scene/Actions.h"
#include "game/app/SceneController.h"
#include "game/base/WindowSize.h"
#include "game/events/ActivityController.h"
#include "game/items/chests/ChestUseView.h"
#include "game/ui/animations/ParticleSeries.h"
#include "game/ui/popups/ViewOpening.h"

using namespace engine;

namespace {

void showGlow() {
    auto window = windowSize();
    auto* glow = Node::create();
    glow->setPosition(window.width / 2, window.height * 0.75f);
    addParticles(glow, "MallBag", 1);
    // Added to the popup layer at a high order, so that the glow lies over the chest; it removes
    // itself after ten seconds.
    scenes().getCurrentLayerByLevel(SceneController::PopupLevel)->addChild(glow, 100);
    glow->runAction(actions::sequence({actions::delay(10), actions::removeSelf()}));
}

/// Opens the view of the chest, which also gives the player what it shows.
void openChest(Array* rewards) {
    // ChestUseView gets the rewards nested as an item's effect: itemEffectObj holds reward, which
    // holds the array.
    auto* effect = Dictionary::create();
    effect->set("reward", rewards);
    auto* opened = Dictionary::create();
    opened->set("itemEffectObj", effect);
    openPopup(ChestUseView::create(opened));
    showGlow();
}

}  // namespace

void TrialStartCmd::handleSuccess(Dictionary* params) {
    // The type is copied from the request into the reply, so that endStartTrialCmd learns how the
    // trial was paid for.
    params->set("type", getData()->text("type"));
    trial().endStartTrialCmd(params);
}

TrialAtkCmd::TrialAtkCmd(const Dictionary* attack) : DialogCommand("trial.atk") {
    for (auto* key : {"gold", "ids"}) putParam(key, attack->object(key));
}

void TrialAtkCmd::handleSuccess(Dictionary* params) { trial().endAtkCmd(params); }

// Without this the flag would stay set after a failed attack.
void TrialAtkCmd::handleFailure() { trial().trialAttacking = false; }

void TrialBuyCmd::handleSuccess(Dictionary* params) { trial().endTrialBuyCmd(params); }

void TrialRwdCmd::handleSuccess(Dictionary* params) {
    trial().endTrialRwdCmd(params);
    if (params->has("reward")) openChest(params->array("reward"));
}

void TrialFinishCmd::handleSuccess(Dictionary* params) { trial().endTrialFinishCmd(params); }
