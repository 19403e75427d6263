/*
 * Shows the heading of a group in the member list and reports taps on it. It does not open or
 * close the group itself: a tap posts the rank, and the arrow turns only when `setData` is called
 * with the new state.
 */
#include "game/alliance/members/MemberListRows.h"

#include "game/alliance/News.h"
#include "game/base/News.h"
#include "game/base/text/NumberTexts.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

void AllianceInfoMembersCell::setData(int rank, const std::string& title, int members, bool isOpen) {
    m_rank = rank;
    m_titleTxt->setString(title);
    m_numTxt->setString(CC_ITOA(members));
    m_arrow->setRotation(isOpen ? 90 : 0);
    // Applicants have rank 0, for which a separate picture stands in place of a badge.
    showIcon(m_rankIcon, rank == 0 ? "newAlliance_icon.png" : fmt::format("Alliance_R{}.png", rank), 52);
}

void AllianceInfoMembersCell::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_rankIcon, m_titleTxt, m_numTxt, m_arrow));
}

void AllianceInfoMembersCell::onTapped() {
    playSoundEffect("currency");
    auto* click = Dictionary::create();
    click->set("rank", CC_ITOA(m_rank));
    post(News::rankHeadingTapped, click);
}
