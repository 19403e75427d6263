/*
 * Draws a frame as one quad. Changes of frame, size or flipping go through `arrange`, which works
 * out the visible box and the texture corners once. `draw` then only transforms that box, lets a
 * surrounding batch replace the blend or supply a texture, and writes four vertices. A new setter
 * that affects the box or the corners must call `arrange` too.
 */
#include "engine/draw/Sprite.h"

#include "engine/draw/SpriteBatch.h"

namespace engine {

Sprite* Sprite::create(SpriteFrame* frame) {
    auto* sprite = create();
    sprite->setFrame(frame);
    return sprite;
}

Sprite* Sprite::create(Texture* texture) {
    auto* sprite = create();
    sprite->setTexture(texture);
    return sprite;
}

Sprite* Sprite::create(std::string_view name) {
    auto* frame = SpriteFrame::find(name);
    return frame ? create(frame) : nullptr;
}

void Sprite::setFrame(SpriteFrame* frame) {
    if (frame == m_frame) return;
    // Must be set before the size, because `setContentSize` arranges with the current frame.
    m_frame = frame;
    setContentSize(frame ? frame->sourceSize : Size());
    // Still needed after `setContentSize`, which returns early when the new frame is as large as
    // the old one.
    arrange();
}

void Sprite::setTexture(Texture* texture) { setFrame(texture ? SpriteFrame::create(texture) : nullptr); }

void Sprite::setTextureRect(const Rect& rect) {
    // The size is compared as well, so a stretched sprite given the same part goes back to that
    // part's size.
    if (m_frame && rect == m_frame->rect && getContentSize() == rect.size) return;
    // The texture may be null here; the part then refers to the batch's texture, looked up in
    // `draw`.
    setFrame(make<SpriteFrame>(getTexture(), rect, m_frame && m_frame->rotated, Vec2{}, rect.size));
}

void Sprite::setContentSize(Size size) {
    if (size == getContentSize()) return;
    Node::setContentSize(size);
    arrange();
}

void Sprite::setFlipX(bool flipped) {
    if (change(m_flipX, flipped)) arrange();
}

void Sprite::setFlipY(bool flipped) {
    if (change(m_flipY, flipped)) arrange();
}

void Sprite::setBlend(Blend blend) { change(m_material.blend, blend); }

void Sprite::setShader(ShaderState* shader) {
    if (change(m_shader, shader)) m_material.shader = shader;
}

/// Works out what stays the same from frame to frame.
void Sprite::arrange() {
    markChanged();
    m_material.texture = getTexture();
    // Avoids dividing by zero below; `draw` skips an empty box.
    if (!m_frame || m_frame->sourceSize.width <= 0 || m_frame->sourceSize.height <= 0) {
        m_box = {};
        return;
    }
    Size size = getContentSize();
    // With a source 100 wide shown at 200, the scale is 2: a visible part at 10, 60 wide, lands at
    // 20, 120 wide. Flipped, it starts at 200 - 140 = 60, so the border of 20 moves to the other
    // side.
    float scaleX = size.width / m_frame->sourceSize.width, scaleY = size.height / m_frame->sourceSize.height;
    Rect box = m_frame->visibleBox();
    m_box = {box.minX() * scaleX, box.minY() * scaleY, box.size.width * scaleX, box.size.height * scaleY};
    if (m_flipX) m_box.origin.x = size.width - m_box.maxX();
    if (m_flipY) m_box.origin.y = size.height - m_box.maxY();
    // `inTexture` needs the texture's size, so a frame without one has to wait for a batch.
    if (m_frame->texture) placeInTexture(*m_frame, m_textureCorners);
}

// Goes lower left, lower right, upper left, upper right, the order of the vertices in `draw`.
// Flipping swaps which share each corner reads.
void Sprite::placeInTexture(const SpriteFrame& frame, Vec2 (&corners)[4]) const {
    Vec2* corner = corners;
    for (float y : {0.f, 1.f})
        for (float x : {0.f, 1.f}) *corner++ = frame.inTexture({m_flipX ? 1 - x : x, m_flipY ? 1 - y : y});
}

void Sprite::draw(Canvas& canvas, const Transform& world) {
    if (m_box.size.width == 0 || m_box.size.height == 0) return;
    Vec2 corner = world.apply(m_box.origin);
    // The box's edges as vectors in the world, without the translation, which `corner` already
    // contains.
    Vec2 right{world.a * m_box.size.width, world.b * m_box.size.width};
    Vec2 up{world.c * m_box.size.height, world.d * m_box.size.height};

    // A shader may move the picture: only the usual one can tell that nothing of it will be seen.
    Vec2 center = corner + (right + up) / 2;
    // Half the size of the upright rectangle around the turned quad: edges (6, 8) and (-4, 3) give
    // (5, 5.5).
    Vec2 reach = Vec2{std::abs(right.x) + std::abs(up.x), std::abs(right.y) + std::abs(up.y)} / 2;
    if (!m_shader && !canvas.isVisible(center, reach)) return;

    Material material = m_material;
    const Vec2* inTexture = m_textureCorners;
    Vec2 inBatch[4];
    // The batch's blend always wins, its texture only where the sprite has none. A frame surely
    // exists here, as the box would be empty without one.
    if (auto* batch = canvas.batch()) {
        material.blend = batch->getBlend();
        if (!material.texture && batch->getTexture()) {
            material.texture = batch->getTexture();
            placeInTexture(SpriteFrame(batch->getTexture(), m_frame->rect, m_frame->rotated, {}, m_frame->rect.size), inBatch);
            inTexture = inBatch;
        }
    }

    Color4 color = premultiplied(displayedColor());
    Vertex* vertex = canvas.quads(material, 1);
    vertex[0] = {corner.x, corner.y, inTexture[0].x, inTexture[0].y, color};
    vertex[1] = {corner.x + right.x, corner.y + right.y, inTexture[1].x, inTexture[1].y, color};
    vertex[2] = {corner.x + up.x, corner.y + up.y, inTexture[2].x, inTexture[2].y, color};
    vertex[3] = {corner.x + right.x + up.x, corner.y + right.y + up.y, inTexture[3].x, inTexture[3].y, color};
}

}  // namespace engine
