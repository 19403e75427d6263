#pragma once

#include "game/ui/popups/PopupBaseView.h"

/// Asks how to pay for a trial, or whether to buy more attacks or give up.
class TrainingConfirmView : public PopupBaseView {
public:
    enum Mode : int { Start = 1, MoreAttacks = 2 };

    /// Null for more attacks while some are left.
    static TrainingConfirmView* create(Mode mode) { return engine::makeInitialised<TrainingConfirmView>(mode); }
    bool init(Mode mode);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void showStart();
    void showMoreAttacks();
    void showFree();
    void showGold(std::string_view title, int gold);
    void onClickLeftBtn();
    void onClickRightBtn();
    void startWithoutTicket();
    void buyAttacks();

    Mode m_mode = Start;
    CCSafeObject<engine::NineSlice> m_touchNode;
    CCSafeObject<engine::Label> m_infoLabel, m_leftLabel, m_leftNumLabel, m_rightLabel, m_numLabel;
    CCSafeObject<engine::Sprite> m_leftIcon;
    CCSafeObject<engine::ControlButton> m_leftBtn, m_rightBtn;
    CCSafeObject<engine::Node> m_iconNode;
};
