#pragma once

#include "engine/draw/Sprite.h"
#include "engine/widgets/Control.h"

namespace engine {

/// A box to tick. A tap turns it over and sends `ValueChanged`; setting it from code sends nothing.
class CheckBox : public Control {
public:
    /// As large as the background; the tick stands in its middle.
    static CheckBox* create(SpriteFrame* background, SpriteFrame* tick);
    CheckBox();

    void setSelected(bool selected) { m_tick->setVisible(selected); }
    bool isSelected() const { return m_tick->isVisible(); }

    void setContentSize(Size size) override;

protected:
    void onTouch(TouchEvent event, Touch* touch) override;

private:
    Ref<Sprite> m_background, m_tick;
};

}  // namespace engine
