/*
 * Collects numbered frames into an animation, plays it after a delay, then removes the sprite if
 * asked to and tells the callback.
 */
#include "game/unopened/ui/animations/SpriteSheetAni.h"

#include "engine/scene/Actions.h"

using namespace engine;

SpriteSheetAni::SpriteSheetAni(const std::string& namePrefix, int loop, bool endRemove, int type, float delayPerUnit,
                               int totalFrame)
    : m_endRemove(endRemove), m_loop(loop), m_type(type), m_delayPerUnit(delayPerUnit) {
    std::vector<Ref<SpriteFrame>> frames;
    // Numbers start at 0 and include `totalFrame`, so 5 gives up to six frames. The first gap ends
    // the series, even if later numbers exist.
    for (int number = 0; number <= totalFrame; ++number) {
        auto* frame = FrameCache::shared().getFrame(fmt::format("{}{}.png", namePrefix, number));
        if (!frame) break;
        frames.emplace_back(frame);
    }
    setAF(frames);
}

void SpriteSheetAni::setAF(const std::vector<Ref<SpriteFrame>>& frames) {
    m_animation = frames.empty() ? nullptr : FrameAnimation::create(frames, m_delayPerUnit, unsigned(m_loop));
}

void SpriteSheetAni::play(float delay) {
    if (!expect(m_animation, "there are frames to play")) return;
    runAction(
        actions::sequence({actions::delay(delay), actions::animate(m_animation), actions::call([this] { onAnimationEnd(); })}));
}

void SpriteSheetAni::onAnimationEnd() {
    // Removal may destroy this sprite and its members, so a local reference keeps the callback
    // alive until it has run.
    CCSafeObject<Callback> onEnd = m_onEnd;
    if (m_endRemove) removeFromParent();
    if (onEnd) onEnd->run();
}
