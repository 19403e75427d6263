#pragma once

#include "game/ui/popups/PopupBaseView.h"

/// The gate of the trial: begins one with a countdown, or goes on with the one that runs.
class Training1View : public PopupBaseView {
public:
    static Training1View* create() { return engine::makeInitialised<Training1View>(); }
    bool init();

    /// Closes everything and comes back here.
    static void reopen();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onEnter() override;
    void refreshInterface();
    void onOKClick();
    void onGetMsgTrialStartSuc();
    void showCountDown();
    void showDigit(int digit);
    void openTraining2View();

    Sheets m_sheets{Sheet::common(6), Sheet::common(305)};
    bool m_needsStart = false;
    CCSafeObject<engine::ControlButton> m_OKBtn;
    CCSafeObject<engine::Node> m_countNode;
};
