#include "game/quests/tutorial/ArrowAni.h"

#include "engine/scene/Actions.h"
#include "game/ui/sheets/CCLoadSprite.h"

using namespace engine;

ArrowAni::ArrowAni(float)
    : m_frame(CCLoadSprite::createScale9Sprite("rect.png")), m_arrow(CCLoadSprite::createSprite("guide_arrow_new.png")) {
    addChild(m_frame);
    addChild(m_arrow);
}

void ArrowAni::play(Vec2 point, float width, float height, int side) {
    constexpr float swing = 50;
    if (width == 0) width = 100;
    if (height == 0) height = 100;
    stop();
    Vec2 middle = point + Vec2{std::floor(width / 2), std::floor(height / 2)};
    m_frame->setContentSize({width, height});
    m_frame->setPosition(middle);

    Size arrow = m_arrow->getContentSize();
    struct Way {
        float rotation;
        Vec2 from, to;
    };
    auto way = [&]() -> Way {
        switch (side) {
            case Below: return {0, {middle.x, point.y - arrow.height / 2 - swing}, {middle.x, point.y - arrow.height / 2}};
            case Above:
                return {180,
                        {middle.x, point.y + height + arrow.height / 2 + swing},
                        {middle.x, point.y + height + arrow.height / 2}};
            case Right: return {-90, {middle.x + arrow.width, middle.y}, {middle.x + arrow.width + swing, middle.y}};
            case Left: return {90, {point.x - arrow.width / 2, middle.y}, {point.x - arrow.width / 2 - swing, middle.y}};
            default: return {};
        }
    }();
    m_arrow->setVisible(side >= Below && side <= Left);
    m_arrow->setRotation(way.rotation);
    m_arrow->setPosition(way.from);
    m_arrow->runAction(
        actions::repeatForever(actions::sequence({actions::moveTo(0.5f, way.to), actions::moveTo(0.5f, way.from)})));
}
