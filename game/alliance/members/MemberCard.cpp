#include "game/alliance/members/MemberCard.h"

#include "game/alliance/OwnAlliance.h"
#include "game/base/LocalController.h"
#include "game/base/text/FigureTexts.h"
#include "game/common/texts/AgeText.h"
#include "game/texts/alliance/AllianceHome.h"
#include "game/texts/Effects.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/text/FittedText.h"

using namespace engine;

void MemberCard::setCardLayout(std::string_view name) {
    setLayout(name);
    m_powerTxt->setString(textFor(Text::overallPower));
}

void MemberCard::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_headIcon, m_onLineBg, m_nameTxt, m_powerTxt, m_powerValue, m_offLineTime));
}

void MemberCard::showMember(AllianceInfoMember* member) {
    m_member = member;
    showPortrait(m_headIcon, member->uid, member->pic, member->picVer, 96);
    showFitted(m_nameTxt, member->name);
    m_powerValue->setString(shortAmount(double(member->power)));
    showPresence();
}

/// Shows whether a member is online. That is said only of allies; nothing is known of a stranger, nor of an ally who has just
/// been accepted.
void MemberCard::showPresence() {
    bool isOnline = m_member->online && isOwnAlliance(m_member->allianceId);
    int64_t away = m_member->secondsOffline();
    m_onLineBg->setVisible(isOnline);
    m_offLineTime->setColor(isOnline ? Color3{54, 96, 59} : Color3{71, 71, 71});
    m_offLineTime->setString(isOnline ? textFor(Text::memberIsOnline) : away > 0 ? textOfAge(away) : "");
}
