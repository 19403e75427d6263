#pragma once

#include "engine/draw/text/TextBlock.h"
#include "engine/widgets/Widget.h"

namespace engine {

/// What all texts have in common: letters in a box, set when someone asks for the size or the picture.
class TextWidget : public Widget {
public:
    /// Sets the box the text is set in. A width of 0 never wraps; a height of 0 grows with the text.
    void setDimensions(Size box) { setAnew(m_box.size, box); }
    Size getDimensions() const { return m_box.size; }
    void setAlignment(HorizontalAlignment horizontal, VerticalAlignment vertical = VerticalAlignment::Top);
    HorizontalAlignment getHorizontalAlignment() const { return m_box.horizontal; }
    VerticalAlignment getVerticalAlignment() const { return m_box.vertical; }
    /// Sets the distance of two lines; 0 for the fonts' own.
    void setLineHeight(float height) { setAnew(m_box.lineHeight, height); }

    int getLineCount() const { return block().lineCount(); }
    /// Where each letter stands, from the lower left corner.
    const TextBlock& getBlock() const { return block(); }
    Size getContentSize() const override { return block().size(); }
    /// Gives the text a box: without one it is as large as its letters.
    void setContentSize(Size size) override { setDimensions(size); }

protected:
    void draw(Canvas& canvas, const Transform& world) override;

    virtual void setLetters(TextBlock& block) const = 0;
    /// Has the letters set anew.
    void textChanged();
    /// Changes something on which the text's look and size depend.
    template <class T, class Value>
    void setAnew(T& member, const Value& value) {
        if (reshape(member, value)) m_blockStale = true;
    }

    TextBox m_box;

private:
    TextBlock& block() const;

    mutable TextBlock m_block;
    mutable bool m_blockStale = true;
};

}  // namespace engine
