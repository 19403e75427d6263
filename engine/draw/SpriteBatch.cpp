#include "engine/draw/SpriteBatch.h"

namespace engine {

SpriteBatch* SpriteBatch::create(std::string_view path) {
    auto* texture = TextureCache::shared().get(path);
    return texture ? create(texture) : nullptr;
}

void SpriteBatch::setTexture(Texture* texture) {
    m_texture = texture;
    markChanged();
}

void SpriteBatch::setBlend(Blend blend) {
    m_blend = blend;
    markChanged();
}

void SpriteBatch::visit(Canvas& canvas, const Transform& parent) {
    auto* outer = canvas.exchangeBatch(this);
    Node::visit(canvas, parent);
    canvas.exchangeBatch(outer);
}

}  // namespace engine
