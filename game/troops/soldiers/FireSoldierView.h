/*
 * Declares the popup that dismisses wounded: init ties it to one type, and the slider's count is
 * what gets sent once the player confirms.
 */
#pragma once

#include "engine/widgets/ControlButton.h"
#include "engine/widgets/Label.h"
#include "game/ui/controls/CountSlider.h"
#include "game/ui/popups/PopupBaseView.h"

class TreatInfo;

/// Dismisses wounded of one type for good.
class FireSoldierView : public PopupBaseView {
public:
    static FireSoldierView* create(const TreatInfo* wounded) { return engine::makeInitialised<FireSoldierView>(wounded); }
    // Fails on null, on an unknown type or when the layout cannot be loaded.
    bool init(const TreatInfo* wounded);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void refresh();
    void onFireBtnClick();
    void dismiss();

    std::string m_id;
    CCSafeObject<engine::Node> m_sprBG, m_sliderContainer;
    CCSafeObject<engine::Label> m_fireLabel, m_numMaxText;
    CCSafeObject<engine::ControlButton> m_fireBtn;
    // Not part of the layout: init creates it inside m_sliderContainer, after the layout is bound.
    CCSafeObject<CountSlider> m_count;
};
