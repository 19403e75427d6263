/*
 * Draws one row of a mail list and turns taps and sideways swipes into opening, marking or
 * deleting what it shows. `setData` gives the row its line and `refreshView` fills the widgets
 * from it; news about the selection or a reward redraws just the marks. A finger passes through
 * `slide` while it moves and `settle` when it lifts, which leaves a row that has slid either shut
 * or open. The rows share `s_swipedOpen`: while one is open no other can slide, and a tap that
 * reaches `onTapped` closes it and does nothing else.
 */
#include "game/mail/mailbox/MailCell.h"

#include "engine/scene/Actions.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/NumberTexts.h"
#include "game/base/text/TimeTexts.h"
#include "game/base/text/Utf8Utils.h"
#include "game/common/texts/AgeText.h"
#include "game/common/texts/NameTexts.h"
#include "game/mail/commands/MailKeepingCommands.h"
#include "game/mail/mailbox/MailSummary.h"
#include "game/mail/mailbox/MailSystemListPopUp.h"
#include "game/mail/MailOpening.h"
#include "game/mail/MailService.h"
#include "game/mail/News.h"
#include "game/mail/reports/ReportWording.h"
#include "game/mail/store/MailContents.h"
#include "game/mail/store/MailRemoval.h"
#include "game/mail/store/MailReward.h"
#include "game/mail/store/MailSelection.h"
#include "game/models/State.h"
#include "game/quests/tutorial/GuideController.h"
#include "game/texts/mail/Mail.h"
#include "game/texts/mail/Mailbox.h"
#include "game/ui/dialogs/YesNoDialog.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/sound/SoundEffects.h"

using namespace engine;

namespace {

constexpr float openPlace = -155;
// Where the row must stand when the finger lifts, judged by the way the finger went. Swiped left
// from shut it opens past -40: at -50 it opens, at -30 it falls back. Pushed right from open it
// starts at -155 and stays open while left of -114: 30 to the right gives -125 and it stays, 50
// gives -105 and it shuts.
constexpr float opensBeyond = -40, staysOpenBeyond = -114;

// Gives an age up to two days and a date from then on, without the year if that is the current
// one. The age needs the creation time put through `changeTime` to match `gameTime`; the dates are
// made from the unchanged stamp.
std::string ageOf(const MailInfo& mail) {
    int64_t age = gameTime() - state().changeTime(mail.createTime);
    if (age < 2 * Seconds::day) return textOfAge(age);
    auto date = CCCommonUtils::timeStampToYMD(mail.createTime), today = CCCommonUtils::timeStampToYMD(unixTime());
    bool isOfThisYear = date.substr(0, 4) == today.substr(0, 4);
    return isOfThisYear ? CCCommonUtils::timeStampToMD(mail.createTime) : date;
}

/// Null where the sender's portrait stands.
const char* iconOf(const MailLine& line) {
    auto& mail = *line.mail;
    auto either = [&](auto* ofFolder, auto* inFolder) { return line.isFolder ? ofFolder : inFolder; };
    // Goes by the tab and so stands before the switch: the mail that represents the folder may
    // have a type with another picture.
    if (line.isFolder && mail.tabType == MailTab::Moderator) return "mange-mod.png";
    switch (mail.type) {
        case MailType::Battle:
            if (MailContents::isAttacker(mail)) return either("mail_pic_flag_4_1.png", "icon_mail_zhandou.png");
            return either("mail_pic_flag_4.png", "icon_mail_gongji.png");
        case MailType::ResourceFolder: return "mail_pic_flag_5.png";
        case MailType::Scout:
        case MailType::ScoutReport: return either("mail_pic_flag_8.png", "icon_mail_zhencha.png");
        case MailType::Occupation: return either("mail_pic_flag_9.png", "icon_mail_zhanling.png");
        case MailType::Exploration: return "mail_pic_flag_14.png";
        case MailType::Announcement: return "mail_pic_flag_16.png";
        case MailType::MonsterFolder: return "mail_pic_flag_18.png";
        case MailType::WorldBoss: return either("mail_pic_flag_2.png", "mail_pic_flag_19.png");
        case MailType::ChatRoom: return "mail_pic_flag_31.png";
        case MailType::Notice:
        case MailType::Notice2:
        case MailType::Studio: return either("mail_pic_flag_2.png", "icon_mail_xitong.png");
        case MailType::KeyedNotice:
        case MailType::ResourceHelpFolder:
        case MailType::AllianceApplication:
        case MailType::Gift:
        case MailType::FormattedNotice: return "mail_pic_flag_2.png";
        // A type without a case gets the general picture if the mail names no `pic` or the type is
        // `TimedNotice` or above. Otherwise null makes `addPicFlag` draw the portrait.
        default: return mail.pic.empty() || mail.type >= MailType::TimedNotice ? "mail_pic_flag_2.png" : nullptr;
    }
}

/// Shortens what does not fit into two lines.
void showInTwoLines(Label& label, const std::string& text) {
    constexpr float room = 60;
    label.setString(text);
    // The next length is scaled by how far the text is too high: 200 characters at height 120
    // become 100. `length - 1` makes each round shorter whatever the rounding does, so the loop
    // ends, at the latest with length 0.
    for (int length = Utf8Utils::strlen(text); length > 0 && label.getContentSize().height > room;) {
        length = std::min(int(float(length) * room / label.getContentSize().height), length - 1);
        label.setString(shortened(text, length));
    }
}

}  // namespace

MailCell::MailCell() {
    setLayout("MailRenderNew");
    followFingers();
    onTap(m_deleteBG, &MailCell::onDeleteMail);
    onTap(m_removeBG, &MailCell::onRemoveSaveClick);
    observe(News::swipedMailsClose, [this] { setDeleteStatusFlag(false); });
    observe(News::mailSelectionChanged, &MailCell::showDelState);
    observe(News::mailRewardAnswered, &MailCell::showDelState);
}

void MailCell::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_deleteBG, m_moveNode, m_picNode, m_unreadNumBG, m_unreadNumText, m_nameText, m_timeText, m_gainIcon,
                           m_summaryText, m_resultText, m_mailRwardIcon, m_removeBG, m_editNode, m_sprSel, m_touchLayer));
}

void MailCell::setData(const MailLine& line) {
    // Must be asked before `m_line` is overwritten. The same mail or folder set again keeps its
    // swipe; a row that now serves another starts shut.
    bool isAnother = !m_line.mail || m_line.identity() != line.identity();
    m_line = line;
    if (isAnother) {
        // Also stops a running `onPlayRemove`, whose last step deletes whatever mail `m_line`
        // holds by then. The scale is reset because that action may have shrunk the row.
        stopAllActions();
        setScale(1);
        m_touchLayer->setVisible(false);
        setDeleteStatusFlag(true);
    }
    refreshView();
}

void MailCell::onTapped() {
    // The open swipe is asked about first, so that closing it neither marks nor opens a mail.
    if (s_swipedOpen) post(News::swipedMailsClose);
    else if (mailSelection().getIsInEditMode()) deleteMailByOp();
    else showReadPopUp();
}

/// Closes the row: one that has gone can't be closed by a tap.
void MailCell::onExit() { setDeleteStatusFlag(true); }

void MailCell::refreshView() {
    m_timeText->setString(ageOf(*m_line.mail));
    showSummary();
    refreshStatus();
    addPicFlag();
    showDelState();
}

void MailCell::showSummary() {
    constexpr int longestUnreadName = 23;
    constexpr float pictureSize = 45, behindPicture = 50, wholeWidth = 380, besideResult = 270;
    auto [name, line, result, picture] = MailSummary::of(*m_line.mail);
    if (m_line.isFolder) name = textFor(folderNameKey(m_line.mail->tabType));
    m_nameText->setString(isUnread(*m_line.mail) ? resizeString(name, longestUnreadName) : name);
    m_resultText->setString(result);
    m_gainIcon->setVisible(!picture.empty());
    if (!picture.empty()) showIcon(m_gainIcon, picture, pictureSize);
    m_summaryText->setPositionX(picture.empty() ? 0 : behindPicture);
    // The width has to be set before the text is fitted, since `showInTwoLines` goes by the height
    // that wrapping gives. Height 0 leaves the label free to grow.
    m_summaryText->setDimensions({result.empty() ? wholeWidth : besideResult, 0});
    showInTwoLines(*m_summaryText, line);
}

void MailCell::refreshStatus() {
    constexpr int mostShown = 99;
    int count = m_line.unreadCount();
    // A single mail without entries has count 0 and, if unread, shows the badge without a number.
    // A count of 120 is shown as 99.
    m_unreadNumBG->setVisible(count > 0 || isUnread(*m_line.mail));
    m_unreadNumText->setString(count > 0 ? CC_CMDITOA(std::min(count, mostShown)) : "");
    m_removeBG->setVisible(!m_line.isFolder && !m_line.mail->hasEntries() && m_line.mail->save != 0);
}

void MailCell::addPicFlag() {
    constexpr float size = 94;
    auto& mail = *m_line.mail;
    // The grey is set either way, not just for lost battles, because the row may have shown
    // another mail before.
    if (auto* icon = iconOf(m_line)) showIcon(m_picNode, icon, size)->setGrey(!m_line.isFolder && isLostBattle(mail));
    else showPortrait(m_picNode, mail.fromUid, mail.pic, mail.picVer, size);
}

/// Shows the box to tick while mails are marked: it takes the place of a fight's result, and pushes the reward aside.
void MailCell::showDelState() {
    constexpr float rewardPlace = 559, besideBox = 60;
    bool isEditing = mailSelection().getIsInEditMode();
    m_editNode->setVisible(isEditing);
    m_sprSel->setVisible(isEditing && m_line.isSelected());
    m_resultText->setVisible(!isEditing);
    // A folder's row knows just the mail that represents it, so the reward is that mail's, and it
    // is shown only for tabs above `Studio`.
    m_mailRwardIcon->setVisible(m_line.mail->hasRewardToTake() && (!m_line.isFolder || m_line.mail->tabType > MailTab::Studio));
    m_mailRwardIcon->setPositionX(isEditing ? rewardPlace - besideBox : rewardPlace);
}

// Swiping

ScrollView* MailCell::list() const { return getParent() ? dynamic_cast<ScrollView*>(getParent()->getParent()) : nullptr; }

void MailCell::followFingers() {
    auto* fingers = TouchListener::create();
    // Returning false leaves the touch alone. The place must be visible both in the list and in
    // this row, since a row can reach beyond the list's edge.
    fingers->onBegan = [this](Touch* touch) {
        Vec2 place = touch->getLocation();
        if (!list() || list()->isTouchMoved() || !isSeenAt(list(), place) || !isSeenAt(this, place)) return false;
        m_touchLayer->setVisible(true);
        return true;
    };
    fingers->onMoved = [this](Touch* touch) { slide(touch); };
    // A cancelled touch settles like a lifted one; otherwise the row could stay half open.
    fingers->onEnded = fingers->onCancelled = [this](Touch* touch) { settle(touch); };
    EventDispatcher::shared().addListener(fingers, this);
}

void MailCell::slide(const Touch* touch) {
    constexpr float widestStray = 20;
    Vec2 way = touch->getLocation() - touch->getStartLocation();
    // Straying too far up or down, or a list that is scrolling, ends the highlight and moves
    // nothing. A row already slid keeps its place and `m_isSliding`, so `settle` still decides
    // where it goes.
    if (std::abs(way.y) > widestStray || !list() || list()->isDragging()) return m_touchLayer->setVisible(false);
    bool isOpen = s_swipedOpen.get() == this;
    if (m_line.isFolder || (s_swipedOpen && !isOpen) || std::abs(way.x) <= std::abs(way.y)) return;
    // A slide still running would pull against the finger, and its last step could hide the delete
    // button.
    m_moveNode->stopAllActions();
    // Counted from where the row rested when touched, and kept between -155 and 0. From shut, 60
    // to the left gives -60 and 200 gives -155; from open, 30 to the right gives -125.
    m_moveNode->setPositionX(std::clamp((isOpen ? openPlace : 0) + way.x, openPlace, 0.f));
    m_deleteBG->setVisible(true);
    m_isSliding = true;
}

void MailCell::settle(const Touch* touch) {
    m_touchLayer->setVisible(false);
    if (s_swipedOpen && s_swipedOpen.get() != this) {
        // A swipe closes the open row here. A tap does so in `onTapped`, which opens no mail then.
        if (!touch->isTap(ScrollView::deadZone)) post(News::swipedMailsClose);
        return;
    }
    // Clears the flag for the next touch. A touch that never slid the row leaves it as it stands.
    if (!std::exchange(m_isSliding, false)) return;
    float way = touch->getLocation().x - touch->getStartLocation().x;
    if (m_moveNode->getPositionX() >= (way < 1 ? opensBeyond : staysOpenBeyond)) return setDeleteStatusFlag(false);
    s_swipedOpen = this;
    slideTo(openPlace);
}

void MailCell::slideTo(float x) {
    using namespace actions;
    m_moveNode->stopAllActions();
    // The button stays visible until the row has covered it again, so it is hidden at the end of
    // the move and not at its start.
    m_moveNode->runAction(sequence({backOut(moveTo(0.4f, {x, 0})), call([this, x] { m_deleteBG->setVisible(x != 0); })}));
}

void MailCell::setDeleteStatusFlag(bool atOnce) {
    // Given up before the row has finished sliding, so that `onDeleteMail` refuses a tap on the
    // button while it closes.
    if (s_swipedOpen.get() == this) s_swipedOpen = nullptr;
    // The closing news reaches shut rows too; being at 0 already, they take the way without
    // animation.
    if (!atOnce && m_moveNode->getPositionX() != 0) return slideTo(0);
    m_moveNode->stopAllActions();
    m_moveNode->setPositionX(0);
    m_deleteBG->setVisible(false);
}

// What taps do

void MailCell::showReadPopUp() {
    playSoundEffect("currency");
    auto [mail, isFolder] = m_line;  // news may give the row another
    if (isFolder) {
        popups().addPopupInViewWithAnim(MailSystemListPopUp::create(mail->tabType));
        return;
    }
    if (mail->tabType == MailTab::Personal) return MailOpening::openConversation(*mail);

    // Read before opening, which may mark the mail as read; the news is then posted only if the
    // mail was unread.
    bool wasUnread = isUnread(*mail);
    MailOpening::openMailReadPop(mail->key());
    if (mail->type == MailType::MonsterFolder) tellGuide("Mail_list");
    if (wasUnread) post(News::mailsChanged);
}

void MailCell::deleteMailByOp() {
    m_line.setSelected(!m_line.isSelected());
    showDelState();
}

void MailCell::onDeleteMail() {
    if (s_swipedOpen.get() != this) return;
    auto mail = m_line.mail;
    // A reward that can be collected now, or a saved mail, stops the deletion and leaves the row
    // open.
    if (MailReward::canCollect(*mail)) return CCCommonUtils::flyWarning(textFor(Text::mailStillHasReward));
    if (MailRemoval::tellIfSaved(*mail)) return;
    setDeleteStatusFlag(true);
    // Holds the mail and the row number itself: the dialog may be answered after this cell has
    // been given another line.
    auto remove = [mail = CCSafeObject<MailInfo>(mail), row = getIdx()] { MailRemoval::deleteMail(*mail, row); };
    if (MailReward::isForLaterApp(*mail)) YesNoDialog::show(textFor(Text::askToGiveUpReward), remove);
    else remove();
}

void MailCell::onRemoveSaveClick() {
    (new MailCancelSaveCommand(m_line.mail->uid, m_line.mail->type))->sendAndRelease();
    // Reads `save` again, so the button goes at once only if the command has already changed it.
    refreshStatus();
}

// Nothing in the game calls these.

void MailCell::onPlayRemove() {
    using namespace actions;
    runAction(sequence({elasticIn(scaleTo(0.3f, 0)), call([this] { MailRemoval::deleteMail(*m_line.mail, getIdx()); })}));
}
