#pragma once

#include "engine/widgets/Label.h"
#include "engine/widgets/ProgressBar.h"
#include "game/ui/popups/PopupBaseView.h"

/// How long the hospital still heals, with a button to finish for gold. It closes when the time is up.
class HealthingView : public PopupBaseView {
public:
    static HealthingView* create(int buildingKey) { return engine::makeInitialised<HealthingView>(buildingKey); }
    bool init(int buildingKey);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onEnter() override { updateInfo(); }
    void updateInfo();
    void onSecond(float);
    void onInstantClick();

    int m_gold = 0;  // as shown
    CCSafeObject<engine::ProgressBar> m_timeBar;
    CCSafeObject<engine::Label> m_timeLabel, m_inBtnGoldNum;
};
