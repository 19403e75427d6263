/*
 * Runs a question with up to two buttons, and optionally a price, a countdown, a check line or a
 * choice of mute times. `countDown` ticks once a second: it closes the dialog when its reason or
 * time has run out, and otherwise refreshes price and time. The OK button repeats these checks
 * before it says yes, as things may have changed since the last tick. Every time shown is derived
 * from `m_madeAt`, and whatever changes the OK button's contents ends in `arrangeOkButton`.
 */
#include "game/ui/dialogs/YesNoDialog.h"

#include "engine/system/Clock.h"
#include "game/base/LocalController.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/TimeTexts.h"
#include "game/chat/ChatController.h"
#include "game/models/State.h"
#include "game/texts/Dialogs.h"
#include "game/ui/controls/Buttons.h"
#include "game/ui/dialogs/GoldCheck.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/sheets/CCLoadSprite.h"
#include "game/ui/sound/SoundEffects.h"
#include "game/ui/text/ScrollingText.h"
#include "game/ui/text/TextColors.h"

#include <cmath>

using namespace engine;

namespace {

constexpr int dialogTag = 5001, otherDialogTag = 5000;  // by which others find out whether one is open

}  // namespace

// What it shows

bool YesNoDialog::init(std::string_view text, std::string_view buttonTitle, int seconds) {
    if (!setLayout("YesNoDialog")) return false;
    closeOnTapOutside(m_sprBG, &YesNoDialog::keyPressedBtnClose);
    addMessage(text);
    setYesButtonTitle(buttonTitle);
    m_madeAt = Clock::shared().wallTime();
    // This time is only shown: `isOver` doesn't look at it, so its end doesn't close the dialog.
    if (seconds > 0) m_timeLabel->setString(CC_SECTOA(m_updateSeconds = seconds));
    // Ticks in every dialog, also without a countdown, for `m_holds` may turn false and a price
    // may change.
    schedule(&YesNoDialog::countDown, 1);
    return true;
}

void YesNoDialog::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_sprBG, m_titleM, m_subNode, m_subLayer, m_timeLabel, m_btnOk, m_btnText, m_goldIcon, m_goldNum,
                           m_btnCancel, m_noticeNode, m_noticeSpr, m_noticeLabel, m_muteTimeNode, m_selectSpr));
    // The layout counts from 1 and the arrays from 0: `m_box1` is `m_boxes[0]`.
    for (size_t i = 0; i < m_boxes.size(); ++i) {
        layout.member("m_box" + std::to_string(i + 1), m_boxes[i]);
        layout.member("m_txt" + std::to_string(i + 1), m_muteTimes[i]);
    }
    layout.handler("keyPressedBtnOk", this, &YesNoDialog::keypressedBtnOk);
    layout.handler("keyPressedBtnCancel", this, &YesNoDialog::keypressedBtnCancel);
    layout.handler("keyPressedBtnClose", this, &YesNoDialog::keyPressedBtnClose);
    layout.handler("onClickNoticeBtn", this, &YesNoDialog::onClickNoticeBtn);
}

void YesNoDialog::addMessage(std::string_view text) {
    Size room = m_subLayer->getContentSize();
    m_message = Label::create(text, 24);
    m_message->setMaxLineWidth(room.width);
    m_message->setAlignment(HorizontalAlignment::Center);
    m_message->setLineHeight(34);
    m_message->setColor(inkColor);
    // Has to be measured after the line width and height are set, since these decide how the text
    // wraps. What is too high for its room scrolls there; the rest goes to `m_subNode`.
    float height = m_message->getContentSize().height;
    if (height > room.height) showScrollingText(m_subLayer, m_message);
    else m_subNode->addChild(m_message);
}

// Puts the OK button at the mirror image of the cancel button: with that at -120, it stands at
// 120.
void YesNoDialog::showCancelButton() {
    m_btnCancel->setVisible(true);
    m_btnOk->setPositionX(-m_btnCancel->getPositionX());
}

void YesNoDialog::setYesButtonTitle(std::string_view title) { CCCommonUtils::setButtonTitle(m_btnOk, title); }
void YesNoDialog::setNoButtonTitle(std::string_view title) { CCCommonUtils::setButtonTitle(m_btnCancel, title); }

void YesNoDialog::setYesText(std::string_view text) {
    // Kept besides the label, because `showPresentPrice` puts another caption there while the
    // thing is free and needs this one back afterwards.
    m_yesText = text;
    m_btnText->setString(text);
    m_btnText->setVisible(true);
    arrangeOkButton();
}

void YesNoDialog::showPrice(std::string_view price, std::string_view icon, float iconHeight) {
    m_goldNum->setString(price);
    m_goldNum->setVisible(true);
    m_goldIcon->setVisible(!icon.empty());
    // Without such a frame the icon keeps the picture it has.
    if (auto* frame = CCLoadSprite::getSF(icon)) {
        m_goldIcon->setFrame(frame);
        // Comes after the frame, whose height it needs: for an `iconHeight` of 40, a picture 80
        // high is scaled by 0.5.
        m_goldIcon->setScale(iconHeight / m_goldIcon->getContentSize().height);
    }
    if (icon == goldIcon) CCCommonUtils::setButtonSprite(m_btnOk, "bnt_02.png");
    arrangeOkButton();
}

/// Places the caption above the icon and the price; what stands alone, in the middle.
void YesNoDialog::arrangeOkButton() {
    constexpr float rowOffset = 15, gap = 6;
    m_btnText->setPositionY(m_goldNum->isVisible() ? rowOffset : 0);
    float y = m_btnText->isVisible() ? -rowOffset : 0;
    float number = m_goldNum->getContentSize().width, icon = m_goldIcon->getBoundingBox().size.width;
    float shift = m_goldIcon->isVisible() ? (icon + gap) / 2 : 0;
    m_goldNum->setPosition(shift, y);
    m_goldIcon->setPosition(shift - number / 2 - gap - icon / 2, y);
}

void YesNoDialog::quote(QuotedPrice price) {
    m_price = std::move(price);
    // Sets up the icon and its size with an empty number, which the next call fills in.
    showPrice("", goldIcon, smallIcon);
    showPresentPrice();
}

/// Shows the present price, or says on a green button that something has become free.
void YesNoDialog::showPresentPrice() {
    auto price = m_price->quote();
    bool isFree = price < 1;
    m_goldNum->setString(CC_CMDITOA(price));
    for (Node* part : {static_cast<Node*>(m_goldNum), static_cast<Node*>(m_goldIcon)}) part->setVisible(!isFree);
    m_btnText->setString(isFree ? textFor(Text::freeNow) : m_yesText);
    // Set each time, since a price can become free and cost something again while the dialog is
    // open.
    CCCommonUtils::setButtonSprite(m_btnOk, isFree ? "btn_green3.png" : "bnt_02.png");
    arrangeOkButton();
}

void YesNoDialog::showCheckLine(Callback* onCheck) {
    m_selCallback = onCheck;
    m_noticeNode->setVisible(true);
    // Acts as a first tap: it flips the tick and runs the callback at once, so `m_selCallback` has
    // to be set before.
    onClickNoticeBtn();
}

void YesNoDialog::showMuteTimeNode() {
    constexpr float aboveChoices = 88;
    m_muteTimeNode->setVisible(true);
    m_subNode->setPositionY(aboveChoices);
    for (size_t i = 0; i < m_muteTimes.size(); ++i) {
        m_muteTimes[i]->setString(std::to_string(i + 1) + textFor(Text::shortHours));
        onTap(m_boxes[i], [=, this] { chooseMuteTime(int(i)); });
    }
    // The first choice, one hour, is in force from the start, also if the player taps none.
    chooseMuteTime(0);
}

void YesNoDialog::chooseMuteTime(int choice) {
    constexpr Vec2 tickInBox{-76, 0};
    m_selectSpr->setPosition(m_boxes[size_t(choice)]->getPosition() + tickInBox);
    // Goes to the chat controller with the tap, not only when the player says yes.
    chat().setBanTime(getBannedTime(choice));
}

// Choices 0 to 3 stand for one to four hours, so 2 gives 10800 seconds; any other number gives 0.
int YesNoDialog::getBannedTime(int choice) { return choice >= 0 && choice < 4 ? (choice + 1) * 3600 : 0; }

// Its time

/// The game may have been in the background meanwhile, where no second is counted.
int YesNoDialog::secondsShown() const { return int(std::lround(double(Clock::shared().wallTime() - m_madeAt) / 1000)); }

// Counts from when the dialog was made, not from this call. With 0 or less no end is set, and the
// dialog stays until it is answered or no longer holds.
void YesNoDialog::closeAfter(int seconds) {
    if (seconds > 0) m_secondsLeft = [=, this] { return seconds - secondsShown(); };
}

/// Whether there is nothing to say yes to any more. The countdown is one second ahead.
bool YesNoDialog::isOver() const { return (m_holds && !m_holds()) || (m_secondsLeft && m_secondsLeft() <= 1); }

// The end is tested before anything is drawn, so no time below 1 is left to show. After
// `closeAfter(10)` the first tick shows 10 - 1 - 1 = 8, and the ninth finds 1 second left and
// closes.
void YesNoDialog::countDown(float) {
    if (m_updateSeconds > 0) m_timeLabel->setString(CC_SECTOA(m_updateSeconds - secondsShown()));
    if (isOver()) return closeSelf();
    if (m_price) showPresentPrice();
    if (!m_secondsLeft) return;
    // With a queue text the time stands within the message, and `m_timeLabel` is left alone.
    if (!m_queueHead.empty()) return showQueueMessage();
    m_timeLabel->setString(m_timePrefix + CC_SECTOA(m_secondsLeft() - 1));
}

// Builds the whole message anew from its parts, as the time stands in the middle of it. Without a
// time the middle line is left out.
void YesNoDialog::showQueueMessage() {
    auto waiting = m_secondsLeft ? fmt::format("\n{} {}", m_queueCaption, CC_SECTOA(m_secondsLeft())) : "";
    m_message->setString(m_queueHead + waiting + "\n" + m_queueSecondLine);
}

// What the player does

void YesNoDialog::onEnter() {
    // Only one dialog of a parent bears the tag; a further one on top stays without, so a search
    // by tag finds the first.
    if (!getParent()->getChildByTag(dialogTag) && !getParent()->getChildByTag(otherDialogTag)) setTag(dialogTag);
}

void YesNoDialog::keypressedBtnOk() {
    logInfo("---------keypressedBtnOk--------------");
    // Up to a second may have passed since `countDown` last looked, so a late tap must not say yes
    // any more.
    if (isOver()) return closeSelf();
    // The player has agreed to the old price only. He sees the new one and has to tap again.
    if (m_price && tellIfPriceHasRisen(*m_price)) return showPresentPrice();
    // The closure runs while the dialog is still open, unlike the callback in `finish`, which as a
    // rule runs after it has closed.
    if (m_yesClosure) m_yesClosure();
    finish();
}

/// Closes the dialog before it says yes, for the answer may open the next one. Where all views are to close, that comes last.
void YesNoDialog::finish() {
    // A reference of its own, so that the callback outlives the dialog if `closeSelf` frees it.
    CCSafeObject<Callback> onYes = m_yesCallback;
    if (!m_closesAll) {
        closeSelf();
        if (onYes) onYes->run();
        else playSoundEffect("currency");
        return;
    }
    if (onYes) onYes->run();
    popups().removeAllPopupView();
}

void YesNoDialog::keypressedBtnCancel() {
    logInfo("---------keypressedBtnCancel--------------");
    bool doesMoreThanClose = m_closeCallback || m_closesAll;
    if (doesMoreThanClose && !m_btnCancel->isVisible()) return keyPressedBtnClose();  // the back key
    if (m_closeOnNoButton) closeSelf();
    else if (m_disableWhenTouched) m_btnCancel->setEnabled(false);
    if (m_noCallback) m_noCallback->run();
}

// Runs its own callback first. Where all views are to close, it goes on through `finish`, which
// runs the yes callback too.
void YesNoDialog::keyPressedBtnClose() {
    if (m_closeCallback) m_closeCallback->run();
    if (m_closesAll) finish();
    else closeSelf();
}

void YesNoDialog::onClickNoticeBtn() {
    if (!m_selCallback) return;
    // The tick changes before the callback runs; without a callback it can't be changed at all.
    m_noticeSpr->setVisible(!m_noticeSpr->isVisible());
    m_selCallback->run();
}
