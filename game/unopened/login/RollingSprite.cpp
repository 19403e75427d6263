/*
 * Lays copies of one picture side by side in a strip and moves the strip left on each update,
 * jumping back by whole picture widths so that the jump can't be seen.
 */
#include "game/unopened/login/RollingSprite.h"

#include "engine/draw/SpriteBatch.h"
#include "game/base/WindowSize.h"
#include "game/ui/sheets/CCLoadSprite.h"

using namespace engine;

bool RollingSprite::init(std::string_view picture, float speed) {
    auto* frame = CCLoadSprite::getSF(picture);
    m_pictureWidth = frame ? std::floor(frame->sourceSize.width) : 0;
    // This catches a missing frame as well as an empty one. With a width of 0 the loop below would
    // never end.
    if (m_pictureWidth < 1) return false;
    m_speed = speed;
    m_strip = SpriteBatch::create(frame->texture);
    addChild(m_strip);
    // One picture more than the screen needs covers the gap on the right: for a screen of 1000 and
    // a picture of 300 the pieces start at 0, 300, 600, 900 and 1200.
    for (float x = 0; x < windowSize().width + m_pictureWidth; x += m_pictureWidth) {
        auto* piece = Sprite::create(frame);
        piece->setAnchorPoint({0, 0.5f});
        piece->setPosition(x, 0);
        m_strip->addChild(piece);
    }
    scheduleUpdate();
    return true;
}

void RollingSprite::update(float seconds) {
    // fmod keeps the sign, so the position stays above -width and at most 0 while the speed is
    // positive: with a width of 300, -304 becomes -4.
    m_strip->setPositionX(std::fmod(m_strip->getPositionX() - seconds * m_speed, m_pictureWidth));
}
