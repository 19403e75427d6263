/*
 * Fills two kinds of row for member lists: the heading of a rank, and a footer whose buttons write
 * to the allies, open a full view and ask to leave the alliance.
 */
#include "game/unopened/alliance/members/MemberListParts.h"

#include "game/alliance/members/AllianceRankAttrView.h"
#include "game/alliance/OwnAlliance.h"
#include "game/base/text/NumberTexts.h"
#include "game/ui/controls/Buttons.h"
#include "game/ui/popups/ViewOpening.h"

using namespace engine;

void AllianceTitleRankCell::setData(int rank, const std::string& title) {
    m_rankTxt->setString(CC_ITOA(rank));
    m_titleTxt->setString(title);
}

void AllianceTitleRankCell::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_rankTxt, m_titleTxt)); }

// Only the leaving button gets its title in code, so it is the only one bound as a member; the
// others are reached through their handlers alone.
void AllianceMembersFooter::setData() { CCCommonUtils::setButtonTitle(m_btn4, titleOfLeaving()); }

void AllianceMembersFooter::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_btn4));
    layout.handler("onBtnClick1", this, &AllianceMembersFooter::onBtnClick1);
    layout.handler("onBtnClick2", this, &AllianceMembersFooter::onBtnClick2);
    layout.handler("onBtnClick4", this, &AllianceMembersFooter::onBtnClick4);
}

void AllianceMembersFooter::onBtnClick1() { writeToAllies(); }

void AllianceMembersFooter::onBtnClick2() { openFullView(AllianceRankAttrView::create()); }

void AllianceMembersFooter::onBtnClick4() { askToLeaveAlliance(); }
