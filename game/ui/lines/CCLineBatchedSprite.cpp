/*
 * Draws a line as a row of cells that show a repeating footprint texture. init turns and scales
 * the whole sprite and cuts its length into cells; each cell then shifts its own texture rectangle
 * every frame, which makes the footprints walk. The cells start together at one speed and so stay
 * in step.
 */
#include "game/ui/lines/CCLineBatchedSprite.h"

using namespace engine;

namespace {

constexpr float longestCell = 15'360;  // beyond, places in the texture get inexact

}  // namespace

// The angle grows clockwise: an end to the right of the start gives 0, one straight below 90, one
// straight above 270.
float rotationAlong(Vec2 start, Vec2 end) {
    return (1 - std::atan2(start.y - end.y, start.x - end.x) / std::numbers::pi_v<float>)*180;
}

CCLineBatchedSpriteCell::CCLineBatchedSpriteCell(float speed, float halfWidth, const Rect& rect)
    : m_rect(rect), m_speed(speed), m_halfWidth(halfWidth) {
    setAnchorPoint({0, 0.5f});
    setTextureRect(rect);
    scheduleUpdate();
}

void CCLineBatchedSpriteCell::update(float seconds) {
    m_phase += seconds * m_speed / m_halfWidth;
    // Keeps the phase from 0 up to 1, for negative speeds too: -0.25 becomes 0.75.
    m_phase -= std::floor(m_phase);
    // A full phase shifts by twice the half width: at half width 16, a phase of 0.25 gives -8.
    // Whole steps keep to the texture's pixels.
    m_rect.origin.x = -std::floor(2 * m_phase * m_halfWidth);
    setTextureRect(m_rect);
}

CCLineBatchedSprite* CCLineBatchedSprite::create(Vec2 start, Vec2 end, float thickness, float speed) {
    return makeInitialised<CCLineBatchedSprite>(TextureCache::shared().get(CCLineBatchedLayer::footprints), start, end, thickness,
                                                speed);
}

bool CCLineBatchedSprite::init(Texture* texture, Vec2 start, Vec2 end, float thickness, float speed) {
    if (!texture) return false;
    texture->setSmooth(true);
    // The cells' rectangles are longer than the texture and start at negative places, which only a
    // repeating one can fill.
    texture->setWrap(TextureWrap::Repeat);
    Size size = texture->getSize();
    if (thickness <= std::numeric_limits<float>::min()) thickness = size.height;
    float scale = thickness / size.height;
    m_speed = speed;

    setAnchorPoint({0, 0.5f});
    setPosition(start);
    setRotation(rotationAlong(start, end));
    setScale(scale);

    // Measured before scaling: 300 units at a scale of 0.5 need 600 pixels of texture. Equal ends
    // give 0 and no cells.
    float length = std::floor(start.distance(end) / scale);
    // Rounded up to whole textures, so that the pattern runs on across cells: a width of 100 gives
    // 15,400.
    float cellWidth = std::ceil(longestCell / size.width) * size.width;
    for (float x = 0; x < length; x += cellWidth) {
        auto* cell = CCLineBatchedSpriteCell::create(speed, std::floor(size.width / 2),
                                                     {0, 0, std::min(cellWidth, length - x), size.height});
        cell->setPosition(x, 0);
        addChild(cell);
    }
    return true;
}

void CCLineBatchedSprite::setColor(Color3 color) {
    Sprite::setColor(color);
    for (auto& cell : getChildren()) cell->setColor(color);
}

void CCLineBatchedSprite::changeUpdatingSpeed(float speed) {
    if (std::abs(speed - m_speed) < 0.001f) return;
    m_speed = speed;
    // The cells keep their phase, so the footprints change pace without a jump.
    for (auto& cell : getChildren()) static_cast<CCLineBatchedSpriteCell&>(*cell).setSpeed(speed);
}
