#pragma once

#include "engine/draw/Canvas.h"
#include "engine/draw/ShaderState.h"
#include "engine/draw/SpriteFrame.h"
#include "engine/scene/Node.h"

#include <string_view>

namespace engine {

/// One picture: a frame of a sheet, a whole file or texture, or nothing yet.
class Sprite : public Node {
public:
    static Sprite* create() { return make<Sprite>(); }
    static Sprite* create(SpriteFrame* frame);
    static Sprite* create(Texture* texture);
    /// A frame of that name, else a picture file of that name; null when there is neither.
    static Sprite* create(std::string_view name);

    /// Exchanges the picture; position and scale stay, the size becomes the picture's. Null for none.
    void setFrame(SpriteFrame* frame);
    SpriteFrame* getFrame() const { return m_frame; }
    void setTexture(Texture* texture);
    Texture* getTexture() const { return m_frame ? m_frame->texture.get() : nullptr; }
    /// Shows only this part of the texture, and takes its size: bars are cut, not scaled. A sprite without texture shows the
    /// part of its batch's texture, or plain colour outside a batch.
    void setTextureRect(const Rect& rect);
    Rect getTextureRect() const { return m_frame ? m_frame->rect : Rect(); }

    void setFlipX(bool flipped);
    void setFlipY(bool flipped);
    bool isFlipX() const { return m_flipX; }
    bool isFlipY() const { return m_flipY; }

    void setBlend(Blend blend);
    Blend getBlend() const { return m_material.blend; }
    void setShader(ShaderState* shader);
    ShaderState* getShader() const { return m_shader; }
    void setGrey(bool grey) { setShader(grey ? ShaderState::grey() : nullptr); }

    /// Stretches the picture.
    void setContentSize(Size size) override;

protected:
    void draw(Canvas& canvas, const Transform& world) override;

private:
    void arrange();
    void placeInTexture(const SpriteFrame& frame, Vec2 (&corners)[4]) const;

    Ref<SpriteFrame> m_frame;
    Ref<ShaderState> m_shader;
    Rect m_box;                // the visible part in the node's space
    Vec2 m_textureCorners[4];  // as `Canvas::quads` wants them
    Material m_material;
    bool m_flipX = false;
    bool m_flipY = false;
};

}  // namespace engine
