#pragma once

#include "engine/draw/Sprite.h"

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

    /// Exchanges the picture; size and scale stay.
    void setFrame(SpriteFrame* frame);
    SpriteFrame* getFrame() const { return m_frame; }
    void setInsets(Insets insets);
    void setShader(ShaderState* shader);
    void setGrey(bool grey) { setShader(grey ? ShaderState::grey() : nullptr); }

protected:
    void draw(Canvas& canvas, const Transform& world) override;

private:
    Ref<SpriteFrame> m_frame;
    Ref<ShaderState> m_shader;
    Insets m_insets;
    bool m_insetsGiven = false;
};

}  // namespace engine
