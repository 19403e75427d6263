#include "game/alliance/members/MemberCard.h"

#include "game/base/java/CCDevice.h"
#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/common/texts/AgeText.h"
#include "game/models/GlobalData.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/text/WrittenText.h"

using namespace engine;

namespace {

bool isEnglish() { return CCDevice::getLanguage() == "en"; }

}  // namespace

void MemberCard::setCardLayout(std::string_view name) {
    setLayout(name);
    m_powerTxt->setString(textFor("102163"));
    if (isEnglish()) m_powerTxt->setFont("pve_fnt_title.fnt");
}

void MemberCard::bindLayout(LayoutBinder& layout) {
    layout.member("m_headIcon", m_headIcon);
    layout.member("m_onLineBg", m_onLineBg);
    layout.member("m_nameTxt", m_nameTxt);
    layout.member("m_powerTxt", m_powerTxt);
    layout.member("m_powerValue", m_powerValue);
    layout.member("m_offLineTime", m_offLineTime);
}

void MemberCard::showMember(AllianceInfoMember* member) {
    constexpr Color3 grey{172, 172, 172}, yellow{239, 211, 0};
    m_member = member;
    showPortrait(m_headIcon, member->uid, member->pic, member->picVer, 96);
    m_nameTxt->setString(readable(member->name, longestShownName));
    m_powerValue->setString(CC_ITOA_K(double(member->power)));
    m_powerTxt->setColor(!member->online ? grey : isEnglish() ? white : yellow);
    showPresence();
}

void MemberCard::showPresence() {
    auto& player = GlobalData::shared()->playerInfo;
    bool isMember = m_member->rank != 0;
    bool isAway = isMember && !m_member->online;
    bool isPresentAlly = !isAway && player.isInAlliance() && m_member->allianceId == player.allianceInfo.uid;
    m_onLineBg->setVisible(isPresentAlly);
    m_offLineTime->setColor(isAway ? Color3{71, 71, 71} : Color3{54, 96, 59});
    m_offLineTime->setString(isAway ? textOfAge(m_member->secondsOffline()) : isPresentAlly ? textFor("115242") : "");
}
