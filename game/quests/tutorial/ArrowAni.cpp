/*
 * Draws a frame around a rectangle and swings an arrow beside it. Each call of play places both
 * anew: swingAt turns the rectangle, the side and the arrow's size into a rotation and the two
 * ends of the swing, between which the arrow moves until it is stopped.
 */
#include "game/quests/tutorial/ArrowAni.h"

#include "engine/scene/Actions.h"
#include "game/ui/sheets/CCLoadSprite.h"

using namespace engine;

namespace {

/// How the arrow swings at one side of what it points at.
struct Swing {
    float rotation = 0;
    Vec2 from, to;
};

Swing swingAt(int side, const Rect& target, Size arrow) {
    constexpr float way = 50;
    float x = target.origin.x + std::floor(target.size.width / 2), y = target.origin.y + std::floor(target.size.height / 2);
    // Half the arrow's height keeps its tip at the edge. For a target from y 300 to 400 and an
    // arrow 80 high, below is 260, and the swing runs between 210 and 260.
    float below = target.minY() - arrow.height / 2, above = target.maxY() + arrow.height / 2;
    float left = target.minX() - arrow.width / 2, right = x + arrow.width;
    switch (side) {
        case ArrowAni::Below: return {0, {x, below - way}, {x, below}};
        case ArrowAni::Above: return {180, {x, above + way}, {x, above}};
        case ArrowAni::Right: return {-90, {right, y}, {right + way, y}};
        case ArrowAni::Left: return {90, {left, y}, {left - way, y}};
        default: return {};
    }
}

}  // namespace

ArrowAni::ArrowAni(float)
    : m_frame(CCLoadSprite::createScale9Sprite("rect.png")), m_arrow(CCLoadSprite::createSprite("guide_arrow_new.png")) {
    addChild(m_frame);
    addChild(m_arrow);
}

void ArrowAni::play(Vec2 point, float width, float height, int side) {
    constexpr float usualSize = 100;
    Rect target{point, {width == 0 ? usualSize : width, height == 0 ? usualSize : height}};
    m_frame->setContentSize(target.size);
    m_frame->setPosition(point + Vec2{std::floor(target.size.width / 2), std::floor(target.size.height / 2)});

    // Otherwise the endless swing of an earlier call would go on moving the arrow along with the
    // new one.
    stop();
    auto [rotation, from, to] = swingAt(side, target, m_arrow->getContentSize());
    m_arrow->setVisible(side >= Below && side <= Left);
    m_arrow->setRotation(rotation);
    m_arrow->setPosition(from);
    m_arrow->runAction(actions::repeatForever(actions::sequence({actions::moveTo(0.5f, to), actions::moveTo(0.5f, from)})));
}
