#pragma once

#include "engine/draw/NineSlice.h"
#include "engine/widgets/Widget.h"

#include <string_view>

namespace engine {

/// A picture that can be tapped. It stretches to its size, which is the picture's until it is given another; with insets its
/// borders keep theirs.
class ImageView : public Widget {
public:
    /// A frame of that name, else a picture file of that name.
    static ImageView* create(std::string_view name);
    static ImageView* create(SpriteFrame* frame = nullptr);
    ImageView();

    void setPicture(std::string_view name);
    void setFrame(SpriteFrame* frame);
    SpriteFrame* getFrame() const { return m_picture->getFrame(); }
    void setInsets(NineSlice::Insets insets) { m_picture->setInsets(insets); }
    void setGrey(bool grey) { m_picture->setGrey(grey); }

    void setContentSize(Size size) override;

private:
    void resize(Size size);

    Ref<NineSlice> m_picture;
    bool m_sizeGiven = false;
};

}  // namespace engine
