#pragma once

#include "engine/draw/SpriteFrame.h"
#include "engine/scene/Node.h"

namespace engine {

struct Vertex;

/// The way in which a progress picture appears, the turning ones from the top.
enum class ProgressWay : uint8_t { LeftToRight, RightToLeft, BottomToTop, TopToBottom, Clockwise, CounterClockwise };

/// A picture of which a share is shown, cut and not scaled. Stretched to a long bar, it keeps the shape of its ends.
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
    void drawRound(Canvas& canvas, const Transform& stretched);
    void drawStraight(Canvas& canvas, const Transform& stretched, Size stretch);
    /// A corner by its place on the bar and in the picture, both as shares of what the picture shows. `stretched` leads from the
    /// picture's own size to the screen.
    Vertex cornerAt(const Transform& stretched, Vec2 inBar, Vec2 inPicture) const;

    Ref<SpriteFrame> m_frame;
    ProgressWay m_way = ProgressWay::Clockwise;
    float m_percentage = 0;
};

}  // namespace engine
