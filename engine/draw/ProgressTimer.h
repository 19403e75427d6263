#pragma once

#include "engine/draw/SpriteFrame.h"
#include "engine/scene/Node.h"

namespace engine {

/// The way in which a progress picture appears, the turning ones from the top.
enum class ProgressWay : uint8_t { LeftToRight, RightToLeft, BottomToTop, TopToBottom, Clockwise, CounterClockwise };

/// A picture of which a share is shown, cut and not scaled.
class ProgressTimer : public Node {
public:
    static ProgressTimer* create(SpriteFrame* frame, ProgressWay way = ProgressWay::Clockwise);

    void setFrame(SpriteFrame* frame);
    void setWay(ProgressWay way);
    void setPercentage(float percent);  // held within 0 to 100
    float getPercentage() const { return m_percentage; }

protected:
    void draw(Canvas& canvas, const Transform& world) override;

private:
    Ref<SpriteFrame> m_frame;
    ProgressWay m_way = ProgressWay::Clockwise;
    float m_percentage = 0;
};

}  // namespace engine
