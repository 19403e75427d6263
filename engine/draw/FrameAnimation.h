/*
 * Holds the data of an animation: a list of frames in order, one duration shared by them all and a
 * loop count; it has no playing logic of its own.
 */
#pragma once

#include "engine/draw/SpriteFrame.h"

#include <vector>

namespace engine {

/// Pictures shown one after the other.
class FrameAnimation : public Object {
public:
    static FrameAnimation* create(std::vector<Ref<SpriteFrame>> frames, float secondsPerFrame, unsigned loops = 1) {
        return make<FrameAnimation>(std::move(frames), secondsPerFrame, loops);
    }
    // Parameters and members share their names: in each initialiser the name in the brackets means
    // the parameter.
    FrameAnimation(std::vector<Ref<SpriteFrame>> frames, float secondsPerFrame, unsigned loops)
        : frames(std::move(frames)), secondsPerFrame(secondsPerFrame), loops(loops) {}

    std::vector<Ref<SpriteFrame>> frames;
    float secondsPerFrame;
    unsigned loops;
    bool restoresFormerFrame = false;  // what the sprite showed before
};

}  // namespace engine
