/*
 * Switches a screen between its content for members and an invitation to join an alliance. Derived
 * screens call `admit` when they fill themselves and go on only if it returns true.
 */
#include "game/alliance/joining/MembersOnlyView.h"

#include "game/alliance/AllianceManager.h"
#include "game/alliance/joining/JoinAllianceView.h"
#include "game/ui/popups/ViewOpening.h"

void MembersOnlyView::bindLayout(engine::LayoutBinder& layout) {
    layout.members(BY_NAME(m_memberNode, m_noAllianeNode));
    layout.handler("openJoinAlliance", this, &MembersOnlyView::openJoinAlliance);
}

void MembersOnlyView::openJoinAlliance() { openFullView(JoinAllianceView::create()); }

// Both nodes are set on each call, so a screen may be filled again after the membership has
// changed. Only an admitted screen is tied to the membership.
bool MembersOnlyView::admit(bool isMember) {
    m_memberNode->setVisible(isMember);
    m_noAllianeNode->setVisible(!isMember);
    if (isMember) alliances().closeWithMembership(this);
    return isMember;
}
