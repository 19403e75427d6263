/*
 * Makes itself the canvas's batch while its subtree is visited, which is how `Sprite::draw` finds
 * it. Putting the outer batch back afterwards lets batches nest.
 */
#include "engine/draw/SpriteBatch.h"

#include "engine/draw/TextureCache.h"

namespace engine {

SpriteBatch* SpriteBatch::create(std::string_view path) {
    auto* texture = TextureCache::shared().get(path);
    return texture ? create(texture) : nullptr;
}

void SpriteBatch::setTexture(Texture* texture) { change(m_texture, texture); }

void SpriteBatch::setBlend(Blend blend) { change(m_blend, blend); }

void SpriteBatch::visit(Canvas& canvas, const Transform& parent) {
    auto* outer = canvas.exchangeBatch(this);
    Node::visit(canvas, parent);
    canvas.exchangeBatch(outer);
}

}  // namespace engine
