#pragma once

#include "engine/draw/Canvas.h"
#include "engine/draw/Texture.h"
#include "engine/scene/Node.h"

namespace engine {

/// Carries the texture and the blend of many sprites. All sprites below it blend as the batch says, and those without a
/// texture show parts of the batch's. It grows as needed.
class SpriteBatch : public Node {
public:
    static SpriteBatch* create(Texture* texture) { return make<SpriteBatch>(texture); }
    /// The texture of a picture file; null when there is none.
    static SpriteBatch* create(std::string_view path);
    explicit SpriteBatch(Texture* texture) : m_texture(texture) {}

    void setTexture(Texture* texture);
    Texture* getTexture() const { return m_texture; }
    void setBlend(Blend blend);
    Blend getBlend() const { return m_blend; }

    void visit(Canvas& canvas, const Transform& parent) override;

private:
    Ref<Texture> m_texture;
    Blend m_blend;
};

}  // namespace engine
