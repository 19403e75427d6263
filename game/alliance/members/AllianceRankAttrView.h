/*
 * A popup that is only read: it needs nothing from its caller, since `init` works out the rows,
 * and it posts news when it leaves the screen.
 */
#pragma once

#include "game/base/CCSafeObject.h"
#include "game/ui/popups/PopupBaseView.h"

/// The table of which rank has which right.
class AllianceRankAttrView : public PopupBaseView {
public:
    static AllianceRankAttrView* create() { return engine::makeInitialised<AllianceRankAttrView>(); }
    bool init();

private:
    void bindLayout(engine::LayoutBinder& layout) override;
    void onExit() override;

    CCSafeObject<engine::Node> m_scrollNode;
    CCSafeObject<engine::Label> m_tip;
};
