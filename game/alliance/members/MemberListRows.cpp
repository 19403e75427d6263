#include "game/alliance/members/MemberListRows.h"

#include "game/alliance/members/AllianceRankAttrView.h"
#include "game/alliance/OwnAlliance.h"
#include "game/base/News.h"
#include "game/base/text/NumberTexts.h"
#include "game/ui/controls/Buttons.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

void AllianceInfoMembersCell::setData(int rank, const std::string& title, int members, bool isOpen) {
    m_rank = rank;
    m_titleTxt->setString(title);
    m_numTxt->setString(CC_ITOA(members));
    m_arrow->setRotation(isOpen ? 90 : 0);
    showIcon(m_rankIcon, rank == 0 ? "newAlliance_icon.png" : fmt::format("Alliance_R{}.png", rank), 52);
}

void AllianceInfoMembersCell::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_rankIcon, m_titleTxt, m_numTxt, m_arrow));
}

void AllianceInfoMembersCell::onTapped() {
    playSoundEffect("currency");
    auto* click = Dictionary::create();
    click->set("rank", CC_ITOA(m_rank));
    post("alliance_rank_title_click", click);
}

// Nothing in the game calls these.

void AllianceTitleRankCell::setData(int rank, const std::string& title) {
    m_rankTxt->setString(CC_ITOA(rank));
    m_titleTxt->setString(title);
}

void AllianceTitleRankCell::bindLayout(LayoutBinder& layout) { layout.members(BY_NAME(m_rankTxt, m_titleTxt)); }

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
