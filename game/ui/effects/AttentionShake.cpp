#include "game/ui/effects/AttentionShake.h"

#include "engine/scene/Actions.h"
#include "game/models/GlobalData.h"

using namespace engine;
using namespace engine::actions;

TimedAction* attentionShake() { return attentionShake(float(GlobalData::shared()->getRand(3000, 5000)) / 1000); }

TimedAction* attentionShake(float pauseSeconds) {
    std::vector<TimedAction*> steps;
    for (float degrees : {15, -30, 22, -14, 7}) steps.push_back(rotateBy(0.1f, degrees));
    steps.push_back(delay(pauseSeconds));
    return sequence(steps);
}
