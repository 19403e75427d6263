#pragma once

#include "game/base/CCSafeObject.h"
#include "game/ui/popups/PopupBaseView.h"

/// Base of the screens that show something of the player's own alliance, and invite him to join one where he has none.
class MembersOnlyView : public PopupBaseView {
protected:
    void bindLayout(engine::LayoutBinder& layout) override;
    void showInvitation(bool isShown);

private:
    void openJoinAlliance();

    CCSafeObject<engine::Node> m_noAllianeNode;
};
