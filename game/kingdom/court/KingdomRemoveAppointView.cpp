/*
 * Shows one court office in a popup and offers what the player may do with it. What depends on the
 * record alone is set once in init; what changes with time, kingship or a war between kingdoms is
 * worked out again every second in freshTime. A held office shows the buttons for profile, mail
 * and dismissal, a vacant one the way to fill it. Profile, mail and the way to fill it close the
 * popup first, while a dismissal leaves it open until the news of it arrives.
 */
#include "game/kingdom/court/KingdomRemoveAppointView.h"

#include "game/alliance/members/AllianceInfoMembersView.h"
#include "game/alliance/members/AllianceInviteView.h"
#include "game/base/LocalController.h"
#include "game/base/text/TimeTexts.h"
#include "game/kingdom/court/OfficeTexts.h"
#include "game/kingdom/KingdomOffices.h"
#include "game/kingdom/News.h"
#include "game/lord/cards/RoleInfoView.h"
#include "game/mail/MailOpening.h"
#include "game/models/State.h"
#include "game/texts/items/Bag.h"
#include "game/texts/lord/Kingdom.h"
#include "game/texts/world/TileMenus.h"
#include "game/ui/controls/Buttons.h"
#include "game/ui/controls/Offers.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/ui/text/FittedText.h"
#include "game/ui/text/TextColors.h"

using namespace engine;

bool KingdomRemoveAppointView::init(OfficeInfo* office, int kingdom) {
    // A null office ends init here; everything below reads the record without asking again.
    if (!office || !setLayout("KingdomRemoveAppointView")) return false;
    m_office = office;
    m_kingdom = kingdom;
    closeOnTapOutside(m_clickArea);
    m_titleTxt->setString(office->name);
    showFitted(m_nameTxt, holderName(*office));
    m_effectsTxt->setString(effectsOf(*office));
    if (office->isServant) m_effectsTxt->setColor(alarmInkColor);
    if (office->isServant) m_iconBg->setFrame(CCLoadSprite::loadResource("king_nuli.png"));
    showOfficePicture(m_iconNode, *office, 140);

    // An empty uid is how a vacant office is told from a held one, here and in the lines below.
    m_btnNode->setVisible(!office->uid.empty());
    offer(m_mailBtn, MailOpening::obstacleToWriteTo(office->uid));
    if (office->uid.empty()) showVacancy();
    everySecond(&KingdomRemoveAppointView::freshTime);
    if (isThrone()) {
        m_btnNode3->setVisible(false);
        // Without the third button the group moves by half that button's x, so that the other two
        // stay centred. Were the three at -200, 0 and 200, the group would move to 100 and the two
        // left would stand at -100 and 100.
        m_btnNode->setPositionX(m_btnNode3->getPositionX() / 2);
    }
    observe(News::officerDismissed, &KingdomRemoveAppointView::closeSelf);
    return true;
}

void KingdomRemoveAppointView::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_clickArea, m_titleTxt, m_iconBg, m_iconNode, m_nameTxt, m_effectsTxt, m_introTxt, m_goBtn, m_btnNode,
                           m_mailBtn, m_btnNode3));
    layout.handler("Btnguanyuan", this, &KingdomRemoveAppointView::closeWithSound);
    layout.handler("onGoWorldClick", this, &KingdomRemoveAppointView::onGoWorldClick);
    layout.handler("btnClick1", this, &KingdomRemoveAppointView::onProfileClick);
    layout.handler("btnClick2", this, &KingdomRemoveAppointView::onMailClick);
    layout.handler("btnClick3", this, &KingdomRemoveAppointView::onDismissClick);
}

void KingdomRemoveAppointView::showVacancy() {
    // The right to choose a king comes before the office itself: who has it reads "choose king"
    // even on another vacant office. Without that right a vacant throne shows neither button nor
    // text, and any other vacant office shows both.
    bool mayChooseKing = KingdomOffices::mayChooseKingOf(m_kingdom);
    m_goBtn->setVisible(!isThrone() || mayChooseKing);
    m_introTxt->setVisible(!isThrone() && !mayChooseKing);
    CCCommonUtils::setButtonTitle(m_goBtn, textFor(mayChooseKing ? Text::chooseKing : Text::appointToOffice));
}

/// Shows what the player may do with the office. Everybody may look at it. Who may fill or free it changes with the kings and
/// their wars.
void KingdomRemoveAppointView::freshTime() {
    auto barred = barredText();
    m_introTxt->setString(barred.empty() ? textFor(Text::officeIsVacant) : barred);
    m_introTxt->setColor(barred.empty() ? inkColor : alarmInkColor);

    // During a cross fight the right counts as missing, so that the next line falls through to
    // obstacleToRule, which answers with the war notice.
    bool mayChooseKing = KingdomOffices::mayChooseKingOf(m_kingdom) && !state().isCrossFight;
    // A barred office gives its countdown as the obstacle to everybody. If it isn't barred, who
    // may choose the king meets no obstacle, and for all others obstacleToRule decides.
    offer(m_goBtn, barred.empty() && !mayChooseKing ? obstacleToRule(Text::onlyKingAppoints) : barred);
    offer(m_btnNode3, obstacleToRule(Text::onlyKingDismisses));
}

std::string KingdomRemoveAppointView::barredText() const {
    // The throne counts as 0 seconds and so is never barred. Another office with 90 seconds to go
    // gives a text with that time; at 0 or less the text is empty, which freshTime takes as open.
    auto seconds = isThrone() ? 0 : secondsBarred(*m_office);
    return seconds > 0 ? textFor(Text::officeIsBarred, CC_SECTOA(seconds)) : "";
}

std::string KingdomRemoveAppointView::obstacleToRule(const char* onlyForKing) const {
    // The war is asked about before kingship, since it stops the king, too.
    if (state().isCrossFight) return textFor(Text::notDuringKingdomWar);
    return KingdomOffices::isPlayerKingOf(m_kingdom) ? "" : textFor(onlyForKing);
}

void KingdomRemoveAppointView::onProfileClick() {
    playSoundEffect("currency");
    closeSelf();
    RoleInfoView::createInfoByUid(m_office->uid);
}

void KingdomRemoveAppointView::onMailClick() {
    playSoundEffect("currency");
    closeSelf();
    MailOpening::openMailDialogViewFirst(m_office->playerName, m_office->uid);
}

void KingdomRemoveAppointView::onDismissClick() {
    playSoundEffect("currency");
    askToDismiss(m_office);
}

void KingdomRemoveAppointView::onGoWorldClick() {
    playSoundEffect("cancel");
    closeSelf();
    // The right is asked for again at the tap, not remembered from showVacancy. The members' list
    // is for choosing a king, the invite view for filling this office, whose id it gets.
    if (KingdomOffices::mayChooseKingOf(m_kingdom)) openFullView(AllianceInfoMembersView::create(ownAlliance().uid));
    else openFullView(AllianceInviteView::create({.mode = AllianceInviteView::Office, .posId = m_office->id}));
}
