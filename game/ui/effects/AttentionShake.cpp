/*
 * Builds small effects from timed actions: the wobble is returned for the caller to run, while the
 * flash runs on the figure at once.
 */
#include "game/ui/effects/AttentionShake.h"

#include "engine/scene/Actions.h"
#include "engine/scene/Node.h"
#include "game/models/State.h"

using namespace engine;
using namespace engine::actions;

TimedAction* attentionShake() { return attentionShake(float(state().getRand(3000, 5000)) / 1000); }

TimedAction* attentionShake(float pauseSeconds) {
    std::vector<TimedAction*> steps;
    // The turns add up to 0 (15 - 30 + 22 - 14 + 7), so repeated wobbles leave no tilt.
    for (float degrees : {15, -30, 22, -14, 7}) steps.push_back(rotateBy(0.1f, degrees));
    steps.push_back(delay(pauseSeconds));
    return sequence(steps);
}

void flashLimit(Node* figure) {
    // Ends an earlier flash, which would otherwise fight over scale and colour.
    figure->stopAllActions();
    figure->runAction(scaleTo(0.1f, 1.05f));
    figure->runAction(sequence({tintTo(0.25f, {255, 0, 0}), tintTo(0.01f, white), scaleTo(0.08f, 1)}));
}
