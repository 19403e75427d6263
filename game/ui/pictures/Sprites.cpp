/*
 * Sizes, tints and animates sprites. The effect functions share one path: framesOf gathers the
 * frames that exist, prepare resets the sprite and stops what ran on it, and then a single new
 * action is started, unless no frame was found. As prepare also sets the anchor and the scale, a
 * caller who wants other values, or a further action on the same sprite, has to set them after the
 * effect function and not before.
 */
#include "game/ui/pictures/Sprites.h"

#include "engine/draw/FrameAnimation.h"
#include "engine/scene/Actions.h"
#include "game/base/text/Strings.h"
#include "game/models/State.h"
#include "game/ui/pictures/FilterSprite.h"
#include "game/ui/sheets/CCLoadSprite.h"

using namespace engine;

namespace CCCommonUtils {

void setSpriteGray(Sprite* sprite, bool gray) {
    if (sprite) sprite->setGrey(gray);
}

// The factor comes from the larger side: a picture of 200 by 100 with a size of 50 gets the scale
// 50 / 200 = 0.25. One of 40 by 20 keeps the scale it has, or gets 1.25 with `enlarge`. A picture
// without extent is left alone, which also avoids a division by 0.
void setSpriteMaxSize(Node* sprite, float size, bool enlarge) {
    Size now = sprite->getContentSize();
    float side = std::max(now.width, now.height);
    if (side > 0 && (enlarge || side > size)) sprite->setScale(size / side);
}

Sprite* addFilterSprite(std::string_view frameName, Color3 color, float brightness, float contrast, float saturation) {
    auto* sprite = FilterSprite::createWithSpriteFrameName(frameName);
    // Without a filter sprite the caller gets a plain one, on which colour, brightness, contrast
    // and saturation have no effect.
    if (!sprite) return CCLoadSprite::createSprite(frameName);
    sprite->setParam(color, brightness, contrast, saturation);
    return sprite;
}

Sprite* getRomanSprite(int number) { return CCLoadSprite::createSprite("Roman_" + std::to_string(number) + ".png"); }

void fitContainerSizeAndAddChild(Node* container, Node* child, Fit fit) {
    Size room = container->getContentSize(), size = child->getContentSize();
    // Both sides of the child are divisors, so they must not be 0. For a room of 100 by 50 and a
    // child of 50 by 50 this gives 2 and 1: ToWidth then makes the child 100 by 100, higher than
    // the room, while ToHeight leaves it at 50 by 50.
    Vec2 scale{room.width / size.width, room.height / size.height};
    switch (fit) {
        case Fit::Stretched: child->setScale(scale.x, scale.y); break;
        case Fit::ToWidth: child->setScale(scale.x); break;
        case Fit::ToHeight: child->setScale(scale.y); break;
        // For a value outside the enum the child is not added at all.
        default: return;
    }
    child->setAnchorPoint({0.5f, 0.5f});
    child->setPosition(room.width / 2, room.height / 2);
    container->addChild(child);
}

// Splits the colour circle into six sectors of 60 degrees. Hue 90 with full saturation and
// brightness gives sector 1.5, so f = 0.5, p = 0 and q = 0.5; case 1 then yields (127, 255, 0),
// since fractions are cut off. Hues from 360 on wrap round, so that 390 equals 30, and a negative
// hue stands for black.
Color3 covertHSBToRGB(float hue, float saturation, float brightness) {
    if (hue < 0) return black;
    float sector = std::fmod(hue / 60, 6.f);
    float f = sector - std::floor(sector);
    float p = brightness * (1 - saturation), q = brightness * (1 - f * saturation), t = brightness * (1 - (1 - f) * saturation);
    auto color = [](float red, float green, float blue) {
        return Color3{uint8_t(red * 255), uint8_t(green * 255), uint8_t(blue * 255)};
    };
    switch (int(sector)) {
        case 0: return color(brightness, t, p);
        case 1: return color(q, brightness, p);
        case 2: return color(p, brightness, t);
        case 3: return color(p, q, brightness);
        case 4: return color(t, p, brightness);
        default: return color(brightness, p, q);
    }
}

namespace {

using Frames = std::vector<Ref<SpriteFrame>>;

/// The frames of a series from one number to another, without those that don't exist.
Frames framesOf(std::string_view pattern, int first, int last) {
    Frames frames;
    for (int number = first; number <= last; ++number) {
        auto* frame = CCLoadSprite::loadResource(numbered(pattern, number));
        // A gap closes up, so an index into the result is not always the number less 1: if 2 is
        // missing from 1 to 4, index 1 holds frame 3.
        if (!frame) continue;
        frame->texture->setSmooth(true);
        frames.push_back(frame);
    }
    return frames;
}

TimedAction* animationOf(const Frames& frames, float frameDelay) {
    return actions::animate(FrameAnimation::create(frames, frameDelay));
}

void prepare(Sprite* sprite, const Frames& frames, int shown) {
    sprite->setAnchorPoint({});
    sprite->setScale(1);
    // The test for a negative number has to come first, as the cast would turn it into a huge one.
    // Outside the range the sprite keeps its present frame.
    if (shown >= 0 && size_t(shown) < frames.size()) sprite->setFrame(frames[size_t(shown)]);
    sprite->stopAllActions();
}

}  // namespace

void makeEffectSpr(Sprite* sprite, std::string_view pattern, int count, float frameDelay, int start) {
    makeInternalEffectSpr(sprite, pattern, count, frameDelay, start, 0);
}

void makeInternalEffectSpr(Sprite* sprite, std::string_view pattern, int count, float frameDelay, int start, float pause) {
    auto frames = framesOf(pattern, 1, count);
    prepare(sprite, frames, start);
    if (frames.empty()) return;
    auto* animation = animationOf(frames, frameDelay);
    // The delay is part of what is repeated, so it also comes before the first run.
    sprite->runAction(actions::repeatForever(pause > 0 ? actions::sequence({actions::delay(pause), animation}) : animation));
}

void makeOnceEffectSpr(Sprite* sprite, std::string_view pattern, int count, float initialDelay, float frameDelay) {
    auto frames = framesOf(pattern, 1, count);
    // The first frame is shown already here and so stands on the sprite during the initial delay.
    prepare(sprite, frames, 0);
    if (!frames.empty()) sprite->runAction(actions::sequence({actions::delay(initialDelay), animationOf(frames, frameDelay)}));
}

// Frame `split` itself still belongs to the repeated part: with a count of 10 and a split of 6,
// frames 1 to 6 are repeated and 7 to 10 follow once. Either part may be empty.
void makeTwoAnimatSpr(Sprite* sprite, std::string_view pattern, int count, int split, float frameDelay, int start) {
    // The whole series is loaded just for prepare, so that `start` can point into either part.
    auto frames = framesOf(pattern, 1, count);
    prepare(sprite, frames, start);
    auto first = framesOf(pattern, 1, split), second = framesOf(pattern, split + 1, count);
    std::vector<TimedAction*> steps;
    // The random numbers are drawn once, while the action is built. Every round on this sprite
    // therefore has the same number of repeats and the same rest.
    if (!first.empty()) steps.push_back(actions::repeat(animationOf(first, frameDelay), unsigned(state().getRand(4, 24))));
    if (!second.empty()) steps.push_back(animationOf(second, frameDelay));
    // Without this, a sprite with no frames would repeat a bare pause for ever.
    if (steps.empty()) return;
    steps.push_back(actions::delay(float(state().getRand(2, 5))));
    sprite->runAction(actions::repeatForever(actions::sequence(steps)));
}

}  // namespace CCCommonUtils
