#pragma once

#include "game/base/CCSafeObject.h"
#include "game/ui/layout/CCAniNode.h"

/// The balloon that tells how stamina grows, and when next.
class ClickTipView : public CCAniNode {
public:
    static ClickTipView* create() { return engine::make<ClickTipView>(); }
    ClickTipView();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void showCountdown();

    CCSafeObject<engine::Label> m_text, m_countdown;
};
