#pragma once

#include "game/base/CCSafeObject.h"
#include "game/ui/layout/CCAniNode.h"

class OfferButton;

/// The HUD's button for the events, and beside it those of the offers, which fold away behind a handle.
class MainButtonsView : public CCAniNode {
public:
    static MainButtonsView* create();
    bool init();
    ~MainButtonsView() override;

    // Nothing in the game calls these.
    /// Petals and a glow over the gift.
    void showPartical(bool shown);

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    /// Shows the buttons that have something to offer now, each with its red dot.
    void pushAllCells();
    void onHandleTap();

    CCSafeObject<OfferButton> m_events;
    std::vector<CCSafeObject<OfferButton>> m_buttons;
    bool m_isOpen = true;
    CCSafeObject<engine::Node> m_activeNode, m_slots, m_MainButtonSpr;
    CCSafeObject<engine::Sprite> m_arrow;
};
