/*
 * Flies points back as balls, each an empty node that carries the movement and a picture inside it
 * that carries the fading. `launch` starts the node on its way and returns the picture, on which
 * the two callers run the fades. Both sequences start together, so a wait in one has to match the
 * wait in the other.
 */
#include "game/lord/skills/SkillBalls.h"

#include "game/base/CCMathUtils.h"
#include "game/ui/sheets/CCLoadSprite.h"

using namespace engine;
using namespace engine::actions;

namespace {

Vec2 placeOn(const Node* layer, const Node* node) {
    auto [width, height] = node->getContentSize();
    return layer->toNode(node->toWorld({width / 2, height / 2}));
}

/// Sends a ball off after a wait, in a bow to either side. Returns its picture, which is not yet seen.
Sprite* launch(Node* layer, Vec2 from, Vec2 to, float wait, float seconds) {
    float side = CCMathUtils::getRandomInt(1, 99) % 2 == 1 ? -1 : 1, angle = CCMathUtils::getAngle(from, to);
    // Both control points shift by 30 to 59 to the same side, which makes a single bow and not an
    // S.
    auto bowed = [=](Vec2 point) { return Vec2{point.x + side * float(CCMathUtils::getRandomInt(30, 59)), point.y}; };
    auto* ball = Node::create();
    ball->setPosition(from);
    // The node removes itself after landing and takes its picture along, however far that has
    // faded.
    ball->runAction(sequence({delay(wait),
                              parallel({bezierTo(seconds, bowed(from), bowed(to), to),
                                        rotateTo(0.7f * seconds, std::abs(angle) < 15 ? 0 : 90 - angle)}),
                              delay(0.05f), removeSelf()}));
    layer->addChild(ball);
    auto* picture = CCLoadSprite::createSprite("skill_fly_ball.png");
    picture->setOpacity(0);
    ball->addChild(picture);
    return picture;
}

TimedAction* melt() { return parallel({scaleTo(0.5f, 0.3f), fadeOut(0.5f)}); }

}  // namespace

void flySkillBalls(Node* layer, const Node* skill, const Node* goal, int level) {
    constexpr float wait = 0.4f;
    // Each ball flies 0.04 seconds longer than the one before: 0.5 to 0.66 at level 5, 0.35 to
    // 0.75 at level 11.
    for (int i = 0; i < level; ++i)
        launch(layer, placeOn(layer, skill), placeOn(layer, goal), wait, i * 0.04f + (level > 10 ? 0.35f : 0.5f))
            ->runAction(sequence({delay(wait), fadeIn(0.01f), delay(0.3f), melt()}));
}

void flyTreeBalls(Node* layer, const Node* tree, const Node* goal, int points) {
    constexpr int mostBalls = 35;
    int count = std::min(points, mostBalls);
    // The closer spacing above 30 keeps the whole flight short: the last of 35 balls takes 3.58
    // seconds, the last of 30 takes 3.52.
    for (int i = 0; i < count; ++i)
        launch(layer, placeOn(layer, tree), placeOn(layer, goal), 0, i * (count > 30 ? 0.07f : 0.08f) + 1.2f)
            ->runAction(sequence({delay(0.2f), fadeIn(0.1f), melt()}));
}
