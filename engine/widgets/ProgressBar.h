#pragma once

#include "engine/draw/ProgressTimer.h"
#include "engine/widgets/Widget.h"

namespace engine {

/// A bar of which as much is shown as has been reached: it is cut, not scaled.
class ProgressBar : public Widget {
public:
    static ProgressBar* create(SpriteFrame* frame = nullptr, ProgressWay way = ProgressWay::LeftToRight);
    ProgressBar();

    /// Sets the picture, whose size the bar takes unless it was given one.
    void setFrame(SpriteFrame* frame);
    void setWay(ProgressWay way) { m_picture->setWay(way); }
    void setPercent(float percent) { m_picture->setPercentage(percent); }  // held within 0 to 100
    float getPercent() const { return m_picture->getPercentage(); }

    void setContentSize(Size size) override;

private:
    Ref<ProgressTimer> m_picture;
};

}  // namespace engine
