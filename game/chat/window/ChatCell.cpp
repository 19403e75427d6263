/*
 * Shows one line of a chat channel or comment board as a row, and answers taps on it. rowsOf()
 * measures the lines and fixes the height of each row; setData() later fills a cell, using the
 * same text height and the same helpers for width and growth, so that drawing and row agree. The
 * cell works on its own copy, m_line. What must outlast the cell's content is written to the line
 * in the list, which heldLine() finds anew.
 */
#include "game/chat/window/ChatCell.h"

#include "game/alliance/AllianceFlagPar.h"
#include "game/alliance/commands/MemberCommands.h"
#include "game/alliance/joining/Applying.h"
#include "game/alliance/OwnAlliance.h"
#include "game/base/LocalController.h"
#include "game/base/News.h"
#include "game/base/text/NumberLists.h"
#include "game/chat/ChatCommands.h"
#include "game/chat/ChatController.h"
#include "game/chat/News.h"
#include "game/chat/service/ChatServiceVantor.h"
#include "game/chat/window/ChatFunView.h"
#include "game/chat/window/CommentBoard.h"
#include "game/common/texts/AgeText.h"
#include "game/common/texts/NameTexts.h"
#include "game/common/VipUtil.h"
#include "game/mail/reports/ReportedPlace.h"
#include "game/mail/reports/SharedReports.h"
#include "game/models/alliance/AllianceInfo.h"
#include "game/models/lord/PlayerGrade.h"
#include "game/models/lord/PlayerInfo.h"
#include "game/models/State.h"
#include "game/net/SendAndThen.h"
#include "game/settings/options/LanguageTile.h"
#include "game/texts/mail/ChatWindow.h"
#include "game/texts/mail/Letters.h"
#include "game/ui/controls/Buttons.h"
#include "game/ui/hints/Hints.h"
#include "game/ui/pictures/Icons.h"
#include "game/ui/popups/PopupViewController.h"
#include "game/ui/popups/ViewOpening.h"
#include "game/ui/text/TextColors.h"
#include "game/world/WorldController.h"
#include "game/world/WorldTravel.h"

using namespace engine;

namespace {

// rowHeight includes the time above the line; rowsOf takes timeHeight off again where none is
// shown.
constexpr float rowHeight = 130, timeHeight = 30;

bool isOwn(const ChatInfo& line) { return line.uid == player().uid; }

// textWidthOf and showButton both ask this and isOpenCall, so the text makes room exactly when
// there is a button. Change the conditions here, not in one of the callers.
bool isSharedReport(const ChatInfo& line, int list) {
    return list == ChatChannel::Alliance && (line.post == ChatPost::Battle || line.post == ChatPost::Report) &&
           player().isInAlliance();
}

bool isOpenCall(const ChatInfo& line, int list) {
    return list == ChatChannel::Country && line.post == ChatPost::Recruitment && !line.isAnswered && !player().isInAlliance();
}

/// Marks an alliance's calls as answered. It may turn the player down, and call again: he can answer that anew.
void noteAnswered(const std::string& allianceId) {
    // Marks are only added: a line that was answered before stays so, whichever alliance it is
    // from.
    for (auto& line : *chatLinesOf(ChatChannel::Country)) line.isAnswered |= line.allianceId == allianceId;
    post(News::chatChanged);
}

float textWidthOf(const ChatInfo& line, int list) {
    constexpr float besideButton = 370, wholeBubble = 450;
    return isSharedReport(line, list) || isOpenCall(line, list) ? besideButton : wholeBubble;
}

/// By how much a bubble is higher than that of a short line.
float growthFor(float textHeight) {
    // A text of height 50 adds nothing, one of 80.6 adds 80 - 45 = 35.
    constexpr float shortText = 50, roomForText = 45;
    return textHeight > shortText ? std::floor(textHeight) - roomForText : 0;
}

/// The alliance's lines stand a little closer when they are long.
float riseFor(float textHeight, int list) {
    // With a growth of 35 the row rises by 30 in the alliance's list and by 35 elsewhere. The
    // lower bound keeps a short line at 0, where it would otherwise sink by 5.
    return std::max(growthFor(textHeight) - (list == ChatChannel::Alliance ? 5.f : 0.f), 0.f);
}

/// Whether the last time that stands above a line is long past.
bool needsTime(const std::vector<ChatInfo>& lines, size_t index) {
    // Searches upwards for the nearest line that shows its time. The first line finds none and so
    // tells its own. Were the gap 300 and the last time shown 1000, a line of 1299 would stay
    // without and one of 1300 would get it.
    auto above = std::span(lines).first(index);
    auto told = std::ranges::find_if(above.rbegin(), above.rend(), [](auto& line) { return !line.timeText.empty(); });
    return told == above.rend() || lines[index].time - told->time >= chat().m_timeGap;
}

/// Whether a line tells its time is decided once: others may come before it. How it does changes with the day.
const std::string& timeTextOf(std::vector<ChatInfo>& lines, size_t index) {
    auto& line = lines[index];
    // The first call decides and sets timeTextReady; from then on a non-empty timeText is itself
    // the record of that decision. As needsTime reads the texts of the lines above, the lines have
    // to be decided from the top down, as rowsOf does.
    bool tellsTime = std::exchange(line.timeTextReady, 1) ? !line.timeText.empty() : needsTime(lines, index);
    return line.timeText = tellsTime ? momentText(line.time, unixTime()) : "";
}

bool hasUsefulTranslation(const ChatInfo& line) {
    return !line.translationMsg.empty() && line.translationMsg != line.msg && state().isTranslationOn && !isOwn(line) &&
           !checkSameLangBySystem(line.originalLang);
}

// A non-zero showTranslation stands for the original wording: onTranslateClick sets it when the
// player leaves the translation.
bool isReadTranslated(const ChatInfo& line) {
    bool hasChosenOriginal = line.showTranslation != 0;
    return hasUsefulTranslation(line) && !hasChosenOriginal && !ChatTranslation::isReadAsWritten(line.originalLang);
}

/// A place that an ally has shared: "100:200" at home, "K:5 100:200" or "100:200:5" in another kingdom.
struct SharedPlace {
    explicit SharedPlace(const std::string& text) {
        // Without a space, find gives npos, and adding 1 wraps round to 0, so the whole text is
        // read. "K:5 100:200" is read from "100:200" on.
        auto numbers = numbersIn<int>(text.substr(text.find(' ') + 1), ":");
        // Brings both foreign forms to one order: "K:5 100:200" becomes 100, 200, 5, just as
        // "100:200:5" does.
        if (text.starts_with("K:")) numbers.push_back(intOf(text.substr(2)));
        // Fewer than two numbers are no place. Both fields stay 0, and onWordsTap takes the tap as
        // one on the line.
        if (numbers.size() < 2) return;
        if (numbers.size() > 2) kingdom = numbers[2];
        tile = world().getIndexIn(kingdom != 0 ? kingdom : nativeKingdom(), {float(numbers[0]), float(numbers[1])});
    }
    // There are three ways: a place at home, a fight kingdom while the player is not in a cross
    // fight, and any other kingdom, whose tile is opened directly. Only the last one calls
    // stopReturnToChat, and does so before it opens the tile.
    void goThere() const {
        if (kingdom == 0) return ReportedPlace{tile}.goThere();
        bool isOutOfReach = isFightKingdom(kingdom) && !state().isCrossFight;
        if (isOutOfReach) return ReportedPlace{tile, MapType::KingdomFight}.goThere();
        ChatServiceVantor::stopReturnToChat();
        openWorldTile(tile, kingdom);
    }

    int kingdom = 0;  // 0 for home
    int tile = 0;     // 0 for none on the map
};

// Searches by identity and not by index, since lines may have been added or removed meanwhile. The
// result is null when the line or the whole list is gone. It points into the vector, so use it at
// once and don't keep it.
ChatInfo* findLine(int list, const ChatInfo& wanted) {
    auto* lines = chatLinesOf(list);
    if (!lines) return nullptr;
    auto found = std::ranges::find(*lines, wanted.identity(), [](auto& line) { return line.identity(); });
    return found == lines->end() ? nullptr : &*found;
}

struct Standing {
    const char* badge;
    Color3 nameColor;
};

// Any other flag gives a null badge, which showName takes as a sign to keep no room for one.
Standing standingOf(int gmFlag) {
    switch (gmFlag) {
        case PlayerGrade::Moderator: return {"mod.png", goodInkColor};
        case PlayerGrade::HighModerator: return {"gm.png", {33, 111, 169}};
        case PlayerGrade::SeniorModerator: return {"smod.png", goodInkColor};
        case PlayerGrade::TrialModerator: return {"tmod.png", goodInkColor};
        default: return {nullptr, {111, 26, 0}};
    }
}

}  // namespace

// Goes through the lines from first to last, for whether a line tells its time depends on those
// above it. A missing list gives no rows.
ListRows ChatCell::rowsOf(int list, const std::string& boardAllianceId, TextMeasure& measure) {
    ListRows rows;
    auto* lines = chatLinesOf(list);
    for (size_t i = 0; lines && i < lines->size(); ++i) {
        auto& line = (*lines)[i];
        // Both wordings are measured, because a tap can switch between them while the row keeps
        // its height.
        float textHeight = measure.heightOf(line.msg, line.translationMsg, textWidthOf(line, list));
        // A short line without a time is 130 - 30 = 100 high. An alliance line with a time and a
        // text height of 80 is 130 + 30 = 160 high.
        float height = rowHeight + riseFor(textHeight, list) - (timeTextOf(*lines, i).empty() ? timeHeight : 0);
        auto& row = rows.add<ChatCell>(list, int(i), boardAllianceId, textHeight);
        row.setHeight(height);
        row.id = RowId::of(line);
    }
    return rows;
}

ChatCell::ChatCell() {
    setLayout("ChatCell");
    // The size is noted while the bubble is still as the layout made it, since showBubble changes
    // it later. setLayout has to come first: the nodes are there only after it.
    m_bubbleSize = m_chatBG->getContentSize();
    onTap(m_touchNode1, &ChatCell::onWordsTap);
    onTap(m_touchNode2, &ChatCell::onLineTap);
    onTap(m_langNode, &ChatCell::onTranslateClick);
}

void ChatCell::bindLayout(LayoutBinder& layout) {
    layout.members(BY_NAME(m_topNode, m_timeNode, m_timeLabel, m_userNode, m_picNode, m_touchNode2, m_msgNode, m_chatBG, m_sysBG,
                           m_noticeBG, m_left, m_right, m_noticeleft, m_noticeright, m_touchNode1, m_msgLabel, m_vipLabel,
                           m_nameLabel, m_badgeNode, m_translateNode, m_translateLabel, m_langNode, m_joinBtn));
    layout.handler("onJoinClick", this, &ChatCell::onJoinClick);
}

// The list may have become shorter since the rows were made. An index beyond its end hides the
// content and leaves the rest of the cell as it was.
void ChatCell::setData(int list, int index, const std::string& boardAllianceId, float textHeight) {
    auto* lines = chatLinesOf(list);
    m_topNode->setVisible(lines && size_t(index) < lines->size());
    if (!m_topNode->isVisible()) return;
    // Must come before the copy is taken: timeTextOf writes the text into the line in the list,
    // and m_line would miss it.
    m_timeLabel->setString(timeTextOf(*lines, size_t(index)));
    m_list = list;
    // A copy, since a pointer into the list would not survive its growth.
    m_line = (*lines)[size_t(index)];
    // The line counts as seen once a cell has shown it, so the mark is cleared in the list as well
    // as in the copy.
    m_line.isNew = (*lines)[size_t(index)].isNew = false;
    m_boardAllianceId = boardAllianceId;

    // Lifts the content by just as much as rowsOf has added to the row, so the portrait and the
    // name stay at its top.
    m_topNode->setPositionY(riseFor(textHeight, list));
    m_timeNode->setVisible(!m_line.timeText.empty());
    // Has to be set before showName, which ends the name earlier when this node is visible.
    m_translateNode->setVisible(hasUsefulTranslation(m_line));
    showHead();
    showName();
    showBubble(growthFor(textHeight));
    showButton();
    showText(isReadTranslated(m_line));
}

void ChatCell::showHead() {
    constexpr float size = 80;
    auto& pic = m_line.headPic;
    if (isBoard() && m_line.msgType == CommentBoard::withFlag)
        return showAllianceFlag(m_picNode, AllianceInfo::flagPicture(pic), size);
    // In the alliance's list, a missing picture or "0" gets a fixed portrait. Elsewhere the value
    // goes to showPortrait as it is.
    bool isUnknownAlly = m_list == ChatChannel::Alliance && (pic.empty() || pic == "0");
    showPortrait(m_picNode, m_line.uid, isUnknownAlly ? "hero_xiao" : pic, m_line.headPicVer, size);
}

/// Shows the VIP's title, the name and the badge, which follow each other; a long name is made smaller.
void ChatCell::showName() {
    constexpr float gap = 10, badgeWidth = 54, bubbleEnd = 612;
    // On a board nobody has a badge or a VIP title, whatever the line holds.
    auto standing = standingOf(isBoard() ? 0 : m_line.gmFlag);
    bool isVip = !isBoard() && m_line.vip > 0;
    m_vipLabel->setString(isVip ? VipUtil::getVipName(m_line.vip) : "");
    float x = m_vipLabel->getPositionX() + (isVip ? m_vipLabel->getContentSize().width * m_vipLabel->getScaleX() + gap : 0);

    m_nameLabel->setString(readable(nameWithAlliance(m_line.asn, m_line.name), longestShownName));
    m_nameLabel->setColor(standing.nameColor);
    // An empty name has no width; the 1 keeps the division below from being one by zero.
    float width = std::max(m_nameLabel->getContentSize().width, 1.f);
    float end = m_translateNode->isVisible() ? m_translateNode->getPositionX() - gap : bubbleEnd;
    // With x at 100, a badge and no translation, the room is 612 - 100 - 64 = 448. A name 560 wide
    // is then scaled to 0.8.
    float room = end - x - (standing.badge ? badgeWidth + gap : 0);
    m_nameLabel->setScale(std::min(room / width, 1.f));
    m_nameLabel->setPositionX(x);

    m_badgeNode->removeAllChildren();
    // The smaller of the two is the width of the name as shown. In the example above the badge's
    // middle is at 100 + 448 + 10 + 27 = 585, so it ends at 612, the end of the bubble.
    m_badgeNode->setPositionX(x + std::min(width, room) + gap + badgeWidth / 2);
    if (standing.badge) showIcon(m_badgeNode, standing.badge, badgeWidth);
}

void ChatCell::showBubble(float growth) {
    // On a board the side tells the alliances apart: all lines from the player's own stand at the
    // right. Elsewhere only his own lines do.
    bool isRight = isBoard() ? isOwnAlliance(m_line.senderAllianceId) : isOwn(m_line);
    constexpr float portraitAtRight = 510, bubbleBesideIt = -102;
    m_userNode->setPositionX(isRight ? portraitAtRight : 0);
    m_msgNode->setPositionX(isRight ? bubbleBesideIt : 0);

    // Exactly one of the three backgrounds is visible. A horn counts as one in the country's list
    // alone; in others it gets the background of system lines.
    bool isPlain = m_line.post == ChatPost::Plain, isHorn = m_line.post == ChatPost::Horn && m_list == ChatChannel::Country;
    m_chatBG->setVisible(isPlain);
    m_left->setVisible(isPlain && !isRight);
    m_right->setVisible(isPlain && isRight);
    m_noticeBG->setVisible(isHorn);
    m_noticeleft->setVisible(isHorn && !isRight);
    m_noticeright->setVisible(isHorn && isRight);
    m_sysBG->setVisible(!isPlain && !isHorn);

    // Starts from the layout's size, not from the present one: a cell is filled again for other
    // lines, and the growth would add up.
    Size size{m_bubbleSize.width, m_bubbleSize.height + growth};
    // The hidden backgrounds are sized too, as is the touch node, so that a tap anywhere on a long
    // bubble counts.
    for (Node* part : std::initializer_list<Node*>{m_chatBG, m_sysBG, m_noticeBG, m_touchNode1}) part->setContentSize(size);
    // The label moves down by half of the growth, which keeps it in place relative to the taller
    // bubble.
    m_msgLabel->setPositionY(m_chatBG->getPositionY() - size.height / 2);
}

void ChatCell::showButton() {
    bool isReport = isSharedReport(m_line, m_list);
    m_joinBtn->setVisible(isReport || isOpenCall(m_line, m_list));
    if (!m_joinBtn->isVisible()) return;
    CCCommonUtils::setButtonSprite(m_joinBtn, isReport ? "mail_battlereport.png" : "btn_green3.png");
    CCCommonUtils::setButtonTitle(m_joinBtn, isReport ? "" : textFor(Text::chatJoinAlliance));
}

void ChatCell::showText(bool translated) {
    m_isTranslated = translated;
    // Must be the width that rowsOf has measured with. A narrower one would break the text into
    // more lines than the row has room for.
    m_msgLabel->setDimensions({textWidthOf(m_line, m_list), 0});
    m_msgLabel->setString(readable(translated ? m_line.translationMsg : m_line.msg));
    m_translateLabel->setString(translated ? translationNote(m_line.originalLang) : textFor(Text::originalWording));
}

ChatInfo* ChatCell::heldLine() const { return findLine(m_list, m_line); }
bool ChatCell::isBoard() const { return m_list == CommentBoard::list; }

// Taps

/// Leads to the place that was shared, if there is one. Who has shared it is behind his portrait.
void ChatCell::onWordsTap() {
    if (SharedPlace place(m_line.place); place.tile != 0) place.goThere();
    else onLineTap();
}

// In the country's list the sender is checked first. On a board the menu opens only for members of
// the alliance it belongs to, and not for their own lines; in the other lists it opens for each
// line.
void ChatCell::onLineTap() {
    if (m_list == ChatChannel::Country) return checkSender();
    bool isOwnBoard = player().isInAlliance() && player().getAllianceId() == m_boardAllianceId;
    if (!isBoard() || (isOwnBoard && !isOwn(m_line))) openPopup(ChatFunView::create(m_line, m_list));
}

/// Asks whether the sender has an alliance, which his menu needs to know. The menu opens for the line that was tapped, unless the
/// player has gone on.
void ChatCell::checkSender() {
    // Further taps are dropped until the reply is there, so that one menu opens and not several.
    if (std::exchange(m_isChecking, true)) return;
    auto inFront = [] { return popups().getCurrentPopupView(); };
    auto* command = new ChatIsInAllanceCommand(m_line.uid);
    // The line is captured as a copy, since the cell may show another one when the reply comes.
    // The window is held weakly: it may be closed by then, and waiting must not keep it alive.
    sendAndHear(command, this, [this, inFront, line = m_line, window = Weak(inFront())](NetResult* result) {
        // Comes before the test of the result: after a failure the cell would otherwise ignore all
        // later taps.
        m_isChecking = false;
        if (result->isSuccess() && window && inFront() == window) openPopup(ChatFunView::create(line, ChatChannel::Country));
    });
}

// The kind of post decides what the button does. The two reports are looked up by different ids: a
// battle by reportUid, the other by postUid. What remains is an alliance's call, whose lines are
// marked when answerCall calls back; the id is copied for that, as the cell may have changed.
void ChatCell::onJoinClick() {
    if (m_line.post == ChatPost::Battle) return SharedReports::viewBattleReport(m_line.uid, m_line.reportUid);
    if (m_line.post == ChatPost::Report) return SharedReports::viewDetectReport(m_line.uid, m_line.postUid);
    answerCall(m_line.allianceId, m_line.asn, [alliance = m_line.allianceId] { noteAnswered(alliance); });
}

// A tap switches between the wordings; if the original is shown and there is no translation yet,
// it asks for one instead.
void ChatCell::onTranslateClick() {
    bool wantsOriginal = m_isTranslated;
    if (!wantsOriginal && m_line.translationMsg.empty()) return askForTranslation();
    // Written to the line in the list, so that the choice holds when setData fills a cell with it
    // again. If the line is gone, just this cell changes.
    if (auto* line = heldLine()) line->showTranslation = wantsOriginal;
    showText(!wantsOriginal);
}

void ChatCell::askForTranslation() {
    // A line of a chat stays as it was written, whenever its translation comes, until the player taps again.
    if (auto* line = heldLine()) line->showTranslation = !isBoard();
    if (!isBoard()) return chat().addLocalTranslate(m_line);
    // The board may have changed before the reply comes, so the line is searched for again by the
    // copy. The news goes out only if the line is still there and the reply has a translation.
    sendAndThen(new TranslateCommand(m_line.msg), [asked = m_line](Dictionary* params) {
        auto* line = findLine(CommentBoard::list, asked);
        if (line && params->readIfPresent("translationMsg", line->translationMsg)) post(News::chatChanged);
    });
}

// Nothing in the game calls these.

void ChatCell::onShieldClick() const {
    if (state().chatShieldInfo.isReachLimit()) return CCCommonUtils::flyText(textFor(Text::blockedListIsFull));
    YesNoDialog::show(textFor(Text::askToBlockPlayer, readable(m_line.name, longestShownName)), [] {});
}
