#pragma once

#include "engine/widgets/Control.h"
#include "engine/widgets/ProgressBar.h"
#include "engine/widgets/ScrollView.h"

namespace engine {

/// A thumb on a track that picks a value. It feels fingers on its whole length as high as the thumb is.
///
/// In a list, a finger that lands beside the thumb may be there to scroll: sideways it slides, up and down it moves the list.
///
/// `ValueChanged` is sent at every setting, from code too and even to the value it has: owners that correct the value within
/// their handler count on hearing of it.
class Slider : public Control {
public:
    /// As large as the track. The fill shows what lies before the thumb; it and the thumb's second look may be missing.
    static Slider* create(Node* track, ProgressBar* fill, Node* thumb, Node* pressedThumb = nullptr);

    /// Sets the range, and keeps the value within it.
    void setRange(float minimum, float maximum);
    void setValue(float value);
    float getValue() const { return m_value; }

    void setContentSize(Size size) override;
    bool hitTest(Vec2 world) const override;
    void onTouchMoved(Touch* touch) override;
    void onTouchEnded(Touch* touch) override;
    void onTouchCancelled(Touch* touch) override;

protected:
    /// Puts thumb and fill where the value is, a share of the way from 0 to 1.
    virtual void showShare(float share);
    void onTouch(TouchEvent event, Touch* touch) override;
    void setHighlighted(bool highlighted) override;
    bool keepsDrags() const override { return true; }

    void setParts(Node* track, ProgressBar* fill, Node* thumb, Node* pressedThumb);
    float share() const { return m_maximum > m_minimum ? (m_value - m_minimum) / (m_maximum - m_minimum) : 0; }

private:
    void land(Touch* touch);
    void keepFromList(Touch* touch);
    void follow(const Touch* touch);

    Ref<Node> m_track, m_thumb, m_pressedThumb;
    Ref<ProgressBar> m_fill;
    float m_minimum = 0, m_maximum = 1, m_value = 0;
    float m_grip = 0;         // from the finger to the thumb's middle
    Weak<ScrollView> m_list;  // while the finger may still be there to scroll it
};

}  // namespace engine
