#pragma once

#include "game/base/CCSafeObject.h"
#include "game/ui/layout/CCAniNode.h"

/// The HUD's entry to the fight between kingdoms. It counts down the player's protection, and after that the round.
class CSAWorldBtn : public CCAniNode {
public:
    static CSAWorldBtn* create() { return engine::makeInitialised<CSAWorldBtn>(); }
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void showTime();

    Sheets m_sheets{Sheet::common(4)};
    CCSafeObject<engine::Label> m_timeTxt;
};
