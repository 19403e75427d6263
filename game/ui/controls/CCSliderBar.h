#pragma once

#include "engine/draw/NineSlice.h"
#include "engine/widgets/Slider.h"
#include "game/base/CCSafeObject.h"

/// The slider for quantities. Its progress picture stretches up to the thumb.
class CCSliderBar : public engine::Slider {
public:
    /// The selected thumb shows grey under the finger; it may be missing.
    static CCSliderBar* createSlider(engine::NineSlice* background, engine::Sprite* progress, engine::Sprite* thumb,
                                     engine::Sprite* selectedThumb = nullptr);

    /// Sets by what the progress picture's width is multiplied when the slider is full. Without this, it then fills the
    /// background.
    void setProgressScaleX(float scale);

    // Nothing in the game calls these.
    /// False while a finger slides. When it lifts, the value is told once more.
    bool isTouchFinished() const { return m_touchFinished; }

protected:
    void showShare(float share) override;
    void onTouch(engine::TouchEvent event, engine::Touch* touch) override;

private:
    CCSafeObject<engine::Sprite> m_progress;
    float m_progressScaleX = 0;  // 0 to fill the background
    bool m_touchFinished = true;
};
