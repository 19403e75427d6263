/*
 * Edits how the alliance recruits: open to all or not, by two boxes or a sliding switch, and the
 * castle and power asked of applicants. The switch moves at once, but the record changes only with
 * a successful answer, after which showRecruitment() sets boxes, switch and restrictions from the
 * record. The restrictions can be edited only while the alliance is not open to all. m_isSending
 * spans the time from sending to the answer and holds off further touches, taps and redraws.
 */
#include "game/alliance/settings/RecruitmentEditors.h"

#include "engine/system/Clock.h"
#include "game/alliance/commands/SettingsCommands.h"
#include "game/alliance/News.h"
#include "game/alliance/settings/UpdateAllianceInfoView.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/NumberTexts.h"
#include "game/models/State.h"
#include "game/net/NetResult.h"
#include "game/net/SendAndThen.h"
#include "game/net/Waiting.h"
#include "game/texts/alliance/AllianceSettings.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

namespace {

// The turning point lies nearer the open end. A closed knob must travel more than 79 to open,
// while an open one closes after 48.
constexpr float knobClosed = 189, knobOpen = 316, knobTurningPoint = 268;
constexpr float shortestDrag = 30;
constexpr int64_t pauseBetweenTouches = 500;  // milliseconds

// Only plain digits pass, so a sign, a space or an empty text is refused.
bool isNumStr(const std::string& text) {
    return !text.empty() && std::ranges::all_of(text, [](char letter) { return letter >= '0' && letter <= '9'; });
}

// The most that an alliance may ask of applicants
int64_t highestCastleToAsk() { return state().allianceGiftK2; }
int64_t highestPowerToAsk() { return state().allianceGiftK3; }

bool isOpenToAll(const AllianceInfo& alliance) { return alliance.recruit != 0; }

// With a limit of 30, "45" becomes "30" and "12" stays. Text that is not a number, such as "12a"
// or nothing at all, becomes "0".
void limitTo(EditBox* box, int64_t most) {
    auto text = box->getText();
    box->setText(CC_ITOA(isNumStr(text) ? std::min(integerOf(text), most) : 0));
}

}  // namespace

RestrictionEditor::RestrictionEditor() {
    setLayout("AllianceRestrictionEditor");
    for (auto& box : {m_castleEditBox, m_powerEditBox}) {
        box->setDelegate(this);
        box->setStartsAnew(true);
    }
}

void RestrictionEditor::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_castleEditBox, m_powerEditBox, m_strictBtn));
    layout.handler("onStrictBtnclick", this, &RestrictionEditor::onStrictBtnclick);
}

void RestrictionEditor::open() {
    // m_castle and m_power remember what the boxes were given, so that followRecord() can tell
    // typing from a record that has changed.
    m_castleEditBox->setText(m_castle = CC_ITOA(ownAlliance().castleRestriction));
    m_powerEditBox->setText(m_power = CC_ITOA(ownAlliance().powerRestriction));
    followRecruitment();
}

void RestrictionEditor::followRecord() {
    // The comparison is with the text last shown and not with the record. If 10 was shown and the
    // record now says 12, an untouched box still reads "10", and open() brings in the 12; a box
    // changed to "15" is left alone.
    bool isTyped = m_castleEditBox->getText() != m_castle || m_powerEditBox->getText() != m_power;
    isTyped ? followRecruitment() : open();
}

void RestrictionEditor::followRecruitment() {
    for (auto& box : {m_castleEditBox, m_powerEditBox}) box->setEnabled(!isOpenToAll(ownAlliance()));
    checkAllianceRestrictChange();
}

// Both limits are applied when editing ends and not during typing, so a half-typed number is not
// rewritten.
void RestrictionEditor::editBoxEnded(EditBox*) {
    limitTo(m_castleEditBox, highestCastleToAsk());
    limitTo(m_powerEditBox, highestPowerToAsk());
    checkAllianceRestrictChange();
}

void RestrictionEditor::checkAllianceRestrictChange() {
    bool differs = m_castleEditBox->getText() != CC_ITOA(ownAlliance().castleRestriction) ||
                   m_powerEditBox->getText() != CC_ITOA(ownAlliance().powerRestriction);
    // Open recruitment always disables the button. Otherwise a difference from the record enables
    // it, and while m_watchesChanges is false even unchanged numbers may be sent.
    m_strictBtn->setEnabled(!isOpenToAll(ownAlliance()) && (differs || !m_watchesChanges));
}

void RestrictionEditor::onStrictBtnclick() {
    playSoundEffect("determine");
    for (auto& box : {m_castleEditBox, m_powerEditBox}) box->closeKeyboard();
    auto castle = m_castleEditBox->getText(), power = m_powerEditBox->getText();
    // The handler has copies of the texts that were sent, so the record gets those even if the
    // boxes change before the answer.
    save(new checkAllianceRestrictcommamd(castle, power), [this, castle, power](Dictionary*) {
        ownAlliance().castleRestriction = intOf(castle);
        ownAlliance().powerRestriction = integerOf(power);
        CCCommonUtils::flyWarning(textFor(Text::recruitmentRestrictionsSaved));
        checkAllianceRestrictChange();
    });
}

RecruitmentEditor::RecruitmentEditor() {
    setLayout("AllianceRecruitEditor");
    addChild(m_restrictions);

    auto* touches = TouchListener::createSwallowing();
    touches->takesQuickTaps = true;
    touches->onBegan = [this](Touch* touch) { return grabSwitch(touch); };
    touches->onMoved = [this](Touch* touch) { dragSwitch(touch); };
    touches->onEnded = [this](Touch* touch) { releaseSwitch(touch->isTap()); };
    // A cancelled touch may have left the knob halfway, so it goes back to the side that the
    // record gives.
    touches->onCancelled = [this](Touch*) { showSwitch(isOpenToAll(ownAlliance())); };
    EventDispatcher::shared().addListener(touches, m_touchBtnBg);
}

void RecruitmentEditor::bindLayout(LayoutBinder& layout) {
    layout.member("boxGroup1", m_boxGroup1);
    layout.member("yesSpr1", m_yesSpr1);
    layout.member("boxGroup2", m_boxGroup2);
    layout.member("yesSpr2", m_yesSpr2);
    layout.members(BY_NAME(m_touchBtnBg, m_touchTxt1, m_touchTxt2, m_touchBtn1));
    layout.handler("boxGroup1CallBack", this, &RecruitmentEditor::boxGroup1CallBack);
    layout.handler("boxGroup2CallBack", this, &RecruitmentEditor::boxGroup2CallBack);
}

void RecruitmentEditor::open() {
    m_restrictions->open();
    showRecruitment();
}

void RecruitmentEditor::followRecord() {
    m_restrictions->followRecord();
    // Until the answer comes the record has the old choice, and showing it would turn the switch
    // back under the player. The answer's handler shows it in any case.
    if (!m_isSending) showRecruitment();
}

void RecruitmentEditor::showRecruitment() {
    bool isOpen = isOpenToAll(ownAlliance());
    // The box of the choice in force is disabled, so only the other one can be tapped.
    m_boxGroup1->setEnabled(!isOpen);
    m_boxGroup2->setEnabled(isOpen);
    m_yesSpr1->setVisible(isOpen);
    m_yesSpr2->setVisible(!isOpen);
    showSwitch(isOpen);
    m_restrictions->followRecruitment();
}

void RecruitmentEditor::showSwitch(bool isOpen) {
    m_touchBtn1->setPositionX(isOpen ? knobOpen : knobClosed);
    m_touchTxt1->setVisible(!isOpen);
    m_touchTxt2->setVisible(isOpen);
}

bool RecruitmentEditor::grabSwitch(Touch* touch) {
    int64_t now = Clock::shared().steadyTime();
    // A touch is refused while a choice is being sent, off the switch, or within 500 ms of the
    // last accepted one. Refused touches do not restart the pause.
    if (m_isSending || !isSeenAt(m_touchBtnBg, touch->getLocation()) || now - m_lastTouchTime < pauseBetweenTouches) return false;
    m_lastTouchTime = now;
    m_isDragging = false;
    return true;
}

void RecruitmentEditor::dragSwitch(Touch* touch) {
    float way = touch->getLocation().x - touch->getStartLocation().x;
    // Once the finger has moved more than 30 sideways the touch stays a drag, even if it comes
    // back.
    m_isDragging |= std::abs(way) > shortestDrag;
    if (m_isDragging)
        m_touchBtn1->setPositionX(std::clamp((isOpenToAll(ownAlliance()) ? knobOpen : knobClosed) + way, knobClosed, knobOpen));
}

/// Turns the switch over when it was dragged far enough, or tapped.
void RecruitmentEditor::releaseSwitch(bool isTapped) {
    if (!m_isDragging && !isTapped) return;
    // A drag is judged by where the knob ends, a tap by the opposite of the record. Dragged 100
    // from closed, it stands at 289 and opens; dragged 60, it stands at 249 and stays closed.
    bool isOpen = m_isDragging ? m_touchBtn1->getPosition().x > knobTurningPoint : !isOpenToAll(ownAlliance());
    showSwitch(isOpen);
    if (!isOpen) m_restrictions->watchChanges();
    send(isOpen);
    post(News::settingOpened, IntValue::create(UpdateAllianceInfoView::switchMoved));
}

/// Sends the choice itself, not a change: another officer may have changed the recruitment since the boxes were shown.
void RecruitmentEditor::MtouchBtnss(bool opens) {
    // A tap during sending is dropped, so there are not two choices under way at once.
    if (m_isSending) return;
    playSoundEffect("determine");
    Waiting waiting;
    send(opens);
}

void RecruitmentEditor::send(bool isOpen) {
    m_isSending = true;
    auto* command = new ChangeAllianceAttributesCommand("recruit", int(isOpen));
    sendAndHear(command, this, [this, isOpen](NetResult* result) {
        m_isSending = false;
        // After a failure the record is unchanged, so the redraw below puts the switch back where
        // it was. The flag is cleared first in either case, or the editor would stay blocked.
        if (result->isSuccess()) ownAlliance().recruit = isOpen;
        showRecruitment();
    });
}
