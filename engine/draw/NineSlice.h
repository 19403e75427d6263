#pragma once

#include "engine/draw/Sprite.h"

#include <optional>

namespace engine {

/// A picture whose corners keep their size while its edges and middle stretch to the content size.
class NineSlice : public Node {
public:
    struct Insets {
        float left = 0, top = 0, right = 0, bottom = 0;  // in the picture's own units
        friend bool operator==(const Insets&, const Insets&) = default;
    };

    /// Without insets, each side keeps a third.
    static NineSlice* create(SpriteFrame* frame = nullptr);
    static NineSlice* create(SpriteFrame* frame, Insets insets);

    /// Exchanges the picture; size and scale stay. Only a slice without a size takes the picture's.
    void setFrame(SpriteFrame* frame);
    SpriteFrame* getFrame() const { return m_frame; }
    void setInsets(Insets insets);
    Insets getInsets() const;
    void setBlend(Blend blend);
    void setShader(ShaderState* shader);
    void setGrey(bool grey) { setShader(grey ? ShaderState::grey() : nullptr); }

protected:
    void draw(Canvas& canvas, const Transform& world) override;

private:
    Ref<SpriteFrame> m_frame;
    Ref<ShaderState> m_shader;
    Blend m_blend;
    std::optional<Insets> m_insets;
};

}  // namespace engine
