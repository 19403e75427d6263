#pragma once

#include "engine/base/Callback.h"
#include "engine/draw/FrameAnimation.h"
#include "engine/draw/Sprite.h"
#include "game/base/CCSafeObject.h"

#include <string>
#include <vector>

/// Plays a series of frames, "PREFIX0.png" and on.
class SpriteSheetAni : public engine::Sprite {
public:
    /// `loop` counts the rounds, -1 is for ever. The series ends with the first frame that is missing, or with number
    /// `totalFrame`.
    static SpriteSheetAni* create(const std::string& namePrefix, int loop, bool endRemove, int type, float delayPerUnit,
                                  int totalFrame) {
        return engine::make<SpriteSheetAni>(namePrefix, loop, endRemove, type, delayPerUnit, totalFrame);
    }
    SpriteSheetAni(const std::string& namePrefix, int loop, bool endRemove, int type, float delayPerUnit, int totalFrame);

    /// Takes other frames than the series.
    void setAF(const std::vector<engine::Ref<engine::SpriteFrame>>& frames);
    void setCallback(engine::Callback* onEnd) { m_onEnd = onEnd; }
    void play(float delay);

    bool getEndRemove() const { return m_endRemove; }
    void setEndRemove(bool remove) { m_endRemove = remove; }
    int getLoop() const { return m_loop; }
    int getType() const { return m_type; }
    float getDelayPerUnit() const { return m_delayPerUnit; }

protected:
    void onExit() override { stopAllActions(); }

private:
    void onAnimationEnd();

    bool m_endRemove;
    int m_loop;
    int m_type;
    float m_delayPerUnit;
    CCSafeObject<engine::FrameAnimation> m_animation;
    CCSafeObject<engine::Callback> m_onEnd;
};
