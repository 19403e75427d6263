/*
 * Flies a picture from shooter to target along a quadratic curve and counts down the shots that
 * are held. `init` measures the way once, so a target that walks on isn't followed; the action
 * then moves the node by differences, and the node removes itself at the end.
 */
#include "game/battle/ArrowInBattle.h"

#include "game/battle/Depth.h"

using namespace engine;

bool ArrowInBattle::init(const Node* shooter, const Node* target, const std::string& file, float height, float speed) {
    constexpr float shortestFlight = 0.1f;
    auto* picture = Sprite::create(file);
    if (!picture || speed <= 0) return false;
    setFrame(picture->getFrame());

    Vec2 way = target->getPosition() - shooter->getPosition();
    float seconds = std::max(way.length() / speed, shortestFlight);
    // At least 1, thanks to the shortest flight. 300 units at speed 200 take 1.5 s, which gives
    // 15.
    framesLeft = int(seconds * 10);
    setPosition(shooter->getPosition());
    runAction(actions::sequence({ArrowPathBezier::create(seconds, {way, {way.x / 3, height}}), actions::removeSelf()}));
    return true;
}

void ArrowPathBezier::start(Node* target) {
    TimedAction::start(target);
    m_flown = {};
}

void ArrowPathBezier::show(float progress) {
    // The curve starts at zero, so its first term drops out: halfway, `control` counts half and
    // `end` a quarter.
    Vec2 flown = m_curve.control * (2 * (1 - progress) * progress) + m_curve.end * (progress * progress);
    Vec2 step = flown - std::exchange(m_flown, flown);
    auto& node = *target();
    node.setPosition(node.getPosition() + step);
    if (step != Vec2{}) node.setRotation(-std::atan2(step.y, step.x) * 180 / std::numbers::pi_v<float>);
    node.setLocalZ(depthAt(node.getPositionY()));
}

ArrowController* ArrowController::getInstance() {
    static auto* controller = new ArrowController;
    return controller;
}

void ArrowController::updata() {
    for (auto& shot : shots)
        if (shot->framesLeft >= 0) --shot->framesLeft;
    std::erase_if(shots, [](auto& shot) { return shot->framesLeft == 0; });
}
