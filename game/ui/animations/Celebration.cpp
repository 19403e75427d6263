/*
 * Decorates a congratulation with six glitter effects at once, then sets off fireworks one after
 * another at random places in the view.
 */
#include "game/ui/animations/Celebration.h"

#include "engine/scene/Actions.h"
#include "game/models/State.h"
#include "game/ui/animations/ParticleSeries.h"

using namespace engine;

namespace {

void addFirework(Node* view) {
    auto anywhereIn = [](float length) { return float(state().getRand(0, int(length))); };
    auto* burst = Node::create();
    burst->setPosition({anywhereIn(view->getContentSize().width), anywhereIn(view->getContentSize().height)});
    addParticles(burst, "Fireworks", 4);
    view->addChild(burst);
}

}  // namespace

void celebrate(Node* view, Node* left, Node* right, unsigned fireworks) {
    using namespace actions;
    // Effects 1 to 3 go to the left, 4 to 6 to the right.
    for (int number = 1; number <= 6; ++number)
        if (auto* glitter = ParticleController::createParticle(fmt::format("DailyActivity_{}", number)))
            (number <= 3 ? left : right)->addChild(glitter);
    // The action runs on `left` but keeps a plain pointer to `view`, which must live as long as
    // the action runs. Five fireworks take about a second.
    left->runAction(repeat(sequence({delay(0.2f), call([view] { addFirework(view); })}), fireworks));
}
