/*
 * Runs a speech bubble beside a helper's place on the map in an endless cycle of three timed
 * steps: typing, resting and hiding, each of which schedules the next. One method sets the
 * visibility of all the bubble's parts, so text and letter never show together. Taps are tested
 * apart from the cycle.
 */
#include "game/legacy/city/HelpCharacter.h"

#include "game/base/LocalController.h"
#include "game/base/text/Utf8Utils.h"
#include "game/legacy/city/OldCityMap.h"
#include "game/legacy/specials/SpeBuild.h"
#include "game/texts/legacy/OldCity.h"
#include "game/ui/dialogs/Support.h"
#include "game/ui/popups/ModelLayer.h"

using namespace engine;

HelpCharacter::HelpCharacter(ImperialScene& scene)
    : OldCityPart(scene),
      m_text(textFor(Text::needHelpFirstPart) + textFor(Text::needHelpSecondPart)),
      m_helpBuild(SpeBuild::create(SpeBuild::Mail)) {
    constexpr float besideText = 28;
    auto& place = *m_map.m_desNode1;
    place.addChild(m_helpBuild);

    Vec2 bubble = place.getPosition() + Vec2{0, 80};
    // Each place owns a range of drawing orders in the batch, and the offsets put the letter and
    // the small picture in front of the bubble.
    int z = place.getLocalZ() * ordersPerPlace;
    m_helpHead = addPicture(m_map.buildBatch, "feedback_head.png", bubble, z + 6);
    m_helpHeadBack = addPicture(m_map.buildBatch, "feedback_head1.png", place.getPosition() + Vec2{0, 40}, z + 7);
    m_helpHeadBack->setScaleX(-1);
    m_mailIcon = addPicture(m_map.buildBatch, "icon_op_mail.png", bubble, z + 7);
    m_mailIcon->runAction(actions::repeatForever(actions::sequence({actions::scaleTo(0.8f, 1.3f), actions::scaleTo(1, 1)})));
    m_helpLabel = Label::create(m_text, 16);
    m_helpLabel->setColor({66, 36, 10});
    // Measured while the label holds the whole text, so the bubble keeps its width as the letters
    // appear. A text 172 wide in a picture 100 wide gives (172 + 28) / 100 = 2.
    m_textScale = (m_helpLabel->getContentSize().width + besideText) / m_helpHead->getContentSize().width;
    m_helpLabel->setPosition(bubble);
    // The label lives outside the batch that holds the bubble, so hiding the pictures doesn't hide
    // it.
    m_map.upperParticleLayer->addChild(m_helpLabel);

    showBubble(true);
    onShowHTPAgainLaterAnim();
    m_helpBuild->play("Default");
}

HelpCharacter::~HelpCharacter() = default;

bool HelpCharacter::tap(Touch* touch) {
    // The place takes taps at all times, but the bubble only while it is shown; a hidden one must
    // not catch them.
    if (!isTouchInside(m_map.m_desNode1, touch) && !(m_helpHead->isVisible() && isTouchInside(m_helpHead, touch))) return false;
    m_helpBuild->play("Default");
    CCCommonUtils::showHelpShiftFAQ();
    return true;
}

void HelpCharacter::showBubble(bool shown) {
    // The negative width mirrors the picture. A letter needs only a fixed size, the text its
    // measured one.
    m_helpHead->setScale(replyCount > 0 ? -0.9f : -m_textScale, 0.6f);
    m_helpHead->setVisible(shown);
    m_helpHeadBack->setVisible(shown);
    m_mailIcon->setVisible(shown && replyCount > 0);
    m_helpLabel->setVisible(shown && replyCount == 0);
}

void HelpCharacter::onShowHTPAnim(float) {
    showBubble(true);
    ++m_typed;
    // The text is cut by characters, not bytes, so that no letter is split. In Russian the whole
    // text stands from the start, but the count still runs and times the cycle.
    if (localization().getLanguageFileName() != "ru") m_helpLabel->setString(Utf8Utils::utf8sub(m_text, 0, m_typed));
    if (m_typed < Utf8Utils::strlen(m_text)) return;
    // Without this, the typing timer would go on and ask for a new rest at each tick. Thirty
    // characters take 6 seconds, then come 2 of rest and 10 hidden.
    unschedule(&HelpCharacter::onShowHTPAnim);
    after(2, &HelpCharacter::onShowHTPAgainAnim);
}

void HelpCharacter::onShowHTPAgainAnim(float) {
    showBubble(false);
    after(10, &HelpCharacter::onShowHTPAgainLaterAnim);
}

void HelpCharacter::onShowHTPAgainLaterAnim(float) {
    m_typed = 0;
    schedule(&HelpCharacter::onShowHTPAnim, 0.2f);
}
