/*
 * Computes four corners of a frame's visible box, relative to the centre of the untrimmed picture.
 */
#include "engine/draw/FrameCorners.h"

namespace engine {

FrameCorners::FrameCorners(const SpriteFrame& frame) {
    Rect box = frame.visibleBox();
    Vec2 center{frame.sourceSize.width / 2, frame.sourceSize.height / 2};
    for (int i = 0; i < 4; ++i) {
        // Bit 0 of i selects the side across, bit 1 the one along the height: (0,0), (1,0), (0,1),
        // (1,1).
        Vec2 share{float(i & 1), float(i >> 1)};
        place[i] = box.origin + Vec2{share.x * box.size.width, share.y * box.size.height} - center;
        texture[i] = frame.inTexture(share);
    }
}

}  // namespace engine
