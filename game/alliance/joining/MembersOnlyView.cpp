#include "game/alliance/joining/MembersOnlyView.h"

#include "game/alliance/joining/JoinAllianceView.h"
#include "game/ui/popups/ViewOpening.h"

void MembersOnlyView::bindLayout(engine::LayoutBinder& layout) {
    layout.members(BY_NAME(m_noAllianeNode));
    layout.handler("openJoinAlliance", this, &MembersOnlyView::openJoinAlliance);
}

void MembersOnlyView::openJoinAlliance() { openAlone<JoinAllianceView>(); }

void MembersOnlyView::showInvitation(bool isShown) { m_noAllianeNode->setVisible(isShown); }
