#pragma once

#include "engine/draw/Sprite.h"

namespace engine {

/// A texture that nodes are painted onto. What is to be painted is remembered until a graphics context needs the picture;
/// when the context is lost, so is the picture.
class PaintedTexture : public Texture {
public:
    explicit PaintedTexture(Size size);

    /// Covers everything with one colour.
    void clear(Color4 color);
    /// Paints a node as it stands now; its parent's place is the texture's lower left corner.
    void paint(Node* node);
    /// The pixels; needs a graphics context, and is empty without.
    Image read();

    void prepare() override;

private:
    void forgetPainted();

    Canvas m_waiting;
    std::vector<Ref<Object>> m_kept;  // what the waiting picture needs
};

/// Shows a picture that other nodes are painted onto, once and not in every frame. Its sprite is centred on the node and not
/// among its children.
class RenderTexture : public Node {
public:
    static RenderTexture* create(Size size) { return make<RenderTexture>(size); }
    explicit RenderTexture(Size size);

    void clear(Color4 color) { m_texture->clear(color); }
    void paint(Node* node) { m_texture->paint(node); }
    /// Paints what the player sees now. It stays when the scene changes.
    void paintRunningScene();

    // Nothing in the game calls these.
    Image read() const { return m_texture->read(); }
    Texture* getTexture() const { return m_texture; }

protected:
    Node* companion() const override { return m_sprite; }
    void draw(Canvas& canvas, const Transform& world) override { m_sprite->visit(canvas, world); }

private:
    Ref<PaintedTexture> m_texture;
    Ref<Sprite> m_sprite;
};

}  // namespace engine
