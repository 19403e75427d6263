#pragma once

#include "engine/draw/Sprite.h"

#include <string_view>

/// Pictures sized, coloured and brought to life.
namespace CCCommonUtils {

void setSpriteGray(engine::Sprite* sprite, bool gray);
/// Scales a picture so that its larger side takes a size. Smaller ones stay as they are unless they may grow.
void setSpriteMaxSize(engine::Node* sprite, float size, bool enlarge = false);
/// A picture drawn through a colour filter.
engine::Sprite* addFilterSprite(std::string_view frameName, engine::Color3 color, float brightness, float contrast,
                                float saturation);

/// The picture of a Roman numeral.
engine::Sprite* getRomanSprite(int number);

enum class Fit { Stretched, ToWidth, ToHeight };
/// Adds the child to the middle of the container, scaled to its size.
void fitContainerSizeAndAddChild(engine::Node* container, engine::Node* child, Fit fit);

/// The hue in degrees, the rest from 0 to 1.
engine::Color3 covertHSBToRGB(float hue, float saturation, float brightness);

// Series of frames: `pattern` has a "%d" for their numbers, which begin with 1. `start`, from 0, is the one shown at once.
void makeEffectSpr(engine::Sprite* sprite, std::string_view pattern, int count, float frameDelay, int start = 0);
/// Plays a series again and again, with a pause before each run.
void makeInternalEffectSpr(engine::Sprite* sprite, std::string_view pattern, int count, float frameDelay, int start, float pause);
void makeOnceEffectSpr(engine::Sprite* sprite, std::string_view pattern, int count, float initialDelay, float frameDelay);
/// Repeats the frames before `split` some times, then shows the rest once and rests a while.
void makeTwoAnimatSpr(engine::Sprite* sprite, std::string_view pattern, int count, int split, float frameDelay, int start = 0);

}  // namespace CCCommonUtils
