/*
 * Lets pieces of one resource fall in a heap. The constructor picks the animation by type; on
 * entering the scene, the landing points become a sequence of drops with small random pauses, and
 * a timer removes the node.
 */
#include "game/ui/animations/DropRdCCB.h"

#include "engine/scene/Actions.h"
#include "game/base/CCMathUtils.h"
#include "game/ui/figures/QoSkeletonAnimation.h"
#include "game/ui/layout/CCBLoadFile.h"

using namespace engine;

DropRdCCB::DropRdCCB(int type) {
    CCBLoadFile("DropRdCCB", this, this);
    switch (type) {
        case Wood: m_animation = "wood"; break;
        case Stone: m_animation = "Stone"; break;
        case Iron: m_animation = "Iron"; break;
        case Food: m_animation = "food"; break;
        case Coins: m_animation = "ActivitiesCoin"; break;
        default: break;
    }
}

std::vector<Vec2> DropRdCCB::getDropPoints() {
    constexpr int distance = 80;
    std::vector<Vec2> points;
    // The rows widen downwards: at height 100, x runs from 320 to below 400, which gives one
    // piece; at 40, from 80 to below 640, which gives seven. Together that makes 28.
    for (int height = 100; height >= 40; height -= 10) {
        for (int x = 4 * height - distance; x < 800 - 4 * height; x += distance)
            points.push_back(
                {float(x + CCMathUtils::getRandomInt(0, 40) - 20), float(height + CCMathUtils::getRandomInt(0, 40) - 20)});
    }
    return points;
}

void DropRdCCB::onEnter() {
    std::vector<TimedAction*> drops;
    for (Vec2 place : getDropPoints()) {
        drops.push_back(actions::call([this, place] { dropCell(place); }));
        drops.push_back(actions::delay(float(CCMathUtils::getRandomInt(0, 1)) * 0.1f));
    }
    runAction(actions::sequence(drops));
    // Pauses of at most 0.1 seconds after 28 pieces add up to 2.8 seconds, so the last one starts
    // before the node leaves.
    scheduleOnce(&DropRdCCB::leave, 3);
}

void DropRdCCB::dropCell(Vec2 place) {
    constexpr float fallHeight = 600;
    auto* piece = QoSkeletonAnimation::create("Spine/World/DropRdCCB.json", "Imperial/Imperial_30.atlas");
    if (!piece) return;
    // The node stays 600 above the landing point; the fall itself is left to the animation.
    piece->setPosition(place + Vec2{0, fallHeight});
    piece->play(m_animation, Plays::Once);
    addChild(piece);
}
