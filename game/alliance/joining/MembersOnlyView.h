#pragma once

#include "game/base/CCSafeObject.h"
#include "game/ui/popups/PopupBaseView.h"

/// Base of the screens that show something of the player's own alliance, and invite him to join one where he has none.
class MembersOnlyView : public PopupBaseView {
protected:
    void bindLayout(engine::LayoutBinder& layout) override;
    /// Shows a member what the layout has for members, until he leaves the alliance, and anybody else the invitation. Returns
    /// `isMember`. For the method that fills the screen.
    bool admit(bool isMember);

private:
    void openJoinAlliance();

    CCSafeObject<engine::Node> m_memberNode, m_noAllianeNode;
};
